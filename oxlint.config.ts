import { defineConfig, type OxlintOverride } from "oxlint";

/** Imports point one way: a room may use those below it, never those above. */
const FEATURES =
  "pins compass navigate map trails rally backup weather places geocaching game dev".split(" ");
const ROOMS = [
  ["app"],
  ["shell"],
  FEATURES,
  ["location", "sensors"],
  ["ui"],
  ["theme"],
  ["store"],
  ["geo"],
  ["i18n"],
  ["platform"],
];

const DEVICE_PACKAGES = {
  group: ["expo-*", "!expo-router", "@react-native-*/*", "idb-keyval", "expo"],
  message: "Devices and browser APIs are reached through src/platform.",
};

const SYSTEM_TEXTS = {
  name: "react-native",
  importNames: ["Text", "TextInput"],
  message: "Take it from @/ui/Text, which limits how far the system's text size enlarges it.",
};

const rooms = ROOMS.flatMap((group, level): OxlintOverride[] => {
  const above = ROOMS.slice(0, level).flat();
  const patterns = above.map((room) => ({
    group: [`@/${room}`, `@/${room}/*`],
    message: `${group[0]} stands below ${room} and may not import it.`,
  }));
  return group.map((room) => ({
    files: [`src/${room}/**`],
    rules: {
      "no-restricted-imports": [
        "error",
        {
          paths: [SYSTEM_TEXTS],
          patterns: room === "platform" ? patterns : [...patterns, DEVICE_PACKAGES],
        },
      ],
    },
  }));
});

export default defineConfig({
  plugins: ["typescript", "unicorn", "oxc", "react", "import"],
  categories: { correctness: "error" },
  rules: {
    "import/no-cycle": "error",
    "react/rules-of-hooks": "error",
    "react/exhaustive-deps": "error",
    "typescript/no-explicit-any": "error",
    "typescript/no-non-null-assertion": "off",
    "no-unused-vars": ["error", { ignoreRestSiblings: true, argsIgnorePattern: "^_" }],
    eqeqeq: ["error", "always", { null: "ignore" }],
  },
  ignorePatterns: ["dist", "public/vendor", "assets"],
  overrides: rooms,
});
