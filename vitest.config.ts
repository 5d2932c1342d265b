import { existsSync } from "node:fs";
import { fileURLToPath } from "node:url";
import { defineConfig, type Plugin } from "vitest/config";

const src = fileURLToPath(new URL("./src", import.meta.url));

/** Unit tests run in plain Node: an ability's fake stands in for the device, else its browser version. */
const platformFakes: Plugin = {
  name: "platform-fakes",
  enforce: "pre",
  resolveId(id) {
    // The alias has turned "@/platform/…" into a path before any plugin is asked.
    if (!id.startsWith(`${src}/platform/`)) return null;
    return (
      ["fake.ts", "index.web.ts", "index.ts"]
        .map((file) => `${id}/${file}`)
        .find((file) => existsSync(file)) ?? null
    );
  },
};

// Numbers and times are written as the machine's language has it: the tests' workers inherit this one.
process.env["LC_ALL"] = "en_US.UTF-8";

export default defineConfig({
  plugins: [platformFakes],
  define: { __DEV__: "false" },
  resolve: {
    alias: { "@": src, "@assets": fileURLToPath(new URL("./assets", import.meta.url)) },
    extensions: [".web.ts", ".web.tsx", ".ts", ".tsx", ".mjs", ".js", ".json"],
  },
  test: {
    include: ["*.test.ts", "{src,services,scripts}/**/*.test.ts"],
    // Starting a worker takes longer than most files.
    isolate: false,
    setupFiles: ["./vitest.setup.ts"],
    // A build for developers has one more tab.
    env: { EXPO_PUBLIC_DEV_TAB_ENABLED: "", EXPO_PUBLIC_SCREENSHOT_MODE_ENABLED: "" },
    // Only a test that hangs takes this long, also on a machine with much else to do.
    testTimeout: 300_000,
    hookTimeout: 300_000,
  },
});
