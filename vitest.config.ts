import { existsSync } from "node:fs";
import { fileURLToPath } from "node:url";
import { defineConfig, type Plugin } from "vitest/config";

const src = fileURLToPath(new URL("./src", import.meta.url));

/** Imports from `@/platform` get the fake of a device ability, or its browser version if it has none. */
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

// The workers inherit this locale, for the format of numbers and times.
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
    // A worker for each file would take longer to start than most files to run.
    isolate: false,
    setupFiles: ["./vitest.setup.ts"],
    // Not from the shell: they add a tab and settings.
    env: { EXPO_PUBLIC_DEV_TAB_ENABLED: "", EXPO_PUBLIC_SCREENSHOT_MODE_ENABLED: "" },
    // So long that only a test that hangs reaches it, also on a busy machine.
    testTimeout: 300_000,
    hookTimeout: 300_000,
  },
});
