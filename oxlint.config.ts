/*
 * Sets the lint rules, above all which folder of `src` may import which. `LAYERS` is turned into
 * one override per folder, each with its own list of closed folders, and these go into the
 * exported config beside the general rules. The order of the layers thus decides what is allowed,
 * and moving a folder changes the rules of others too.
 */
import { defineConfig, type OxlintOverride } from "oxlint";

/**
 * The folders of `src`, in layers. A folder may import only from the layers below its own, so neither
 * from those above nor from others of the same layer.
 */
const LAYERS = [
  ["app"],
  ["shell"],
  // Features. One that shows parts of another stands above it.
  ["dev"],
  ["game", "geocaching"],
  ["navigate"],
  ["mapTab", "compass"],
  ["pins", "search"],
  ["rally", "backup"],
  ["account"],
  ["cloud"],
  ["directions"],
  ["trails"],
  ["map", "weather"],
  ["marks"],
  // Shared by all features.
  ["location"],
  ["sensors"],
  ["ui"],
  ["theme"],
  ["store"],
  ["rules"],
  ["geo"],
  ["i18n"],
  ["platform"],
  ["lib"],
];

/**
 * The patterns work as in a .gitignore, so the exception for expo-router must follow the pattern
 * that covers it.
 */
const DEVICE_PACKAGES = {
  group: ["expo-*", "!expo-router", "@react-native-*/*", "idb-keyval", "expo"],
  message: "Devices and browser APIs are reached through src/platform.",
};

/** Relative imports of other folders would bypass the layers. Tests may import from `services/`. */
const PATHS_UPWARDS = {
  regex: "^\\.\\./(\\.\\./)*([^.s]|s[^e]|se[^r])",
  message: "Import other folders as @/folder/file.",
};

const SYSTEM_TEXTS = {
  name: "react-native",
  importNames: ["Text", "TextInput"],
  message:
    "Import it from @/ui/text/Text, which limits how far the system's text size enlarges it.",
};

const OLD_SAFARI = "Safari lacks it before version 17.4.";

const folderRules = LAYERS.flatMap((layer, index): OxlintOverride[] =>
  layer.map((folder) => {
    // For compass these are app, shell, dev, game, geocaching and navigate from above, and mapTab
    // beside it. For app the list is empty.
    const closed = [...LAYERS.slice(0, index).flat(), ...layer.filter((other) => other !== folder)];
    const patterns = closed.map((other) => ({
      group: [`@/${other}`, `@/${other}/*`],
      message: `${folder} is in a layer below ${other}, or in the same, and may not import it.`,
    }));
    // All bans on imports share one entry, since a second one for the same files would replace its
    // options, not add to them. Only platform may import the device packages, as the others reach
    // them through it.
    return {
      files: [`src/${folder}/**`],
      rules: {
        "no-restricted-imports": [
          "error",
          {
            paths: [SYSTEM_TEXTS],
            patterns: [
              ...patterns,
              PATHS_UPWARDS,
              ...(folder === "platform" ? [] : [DEVICE_PACKAGES]),
            ],
          },
        ],
      },
    };
  }),
);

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
  overrides: [
    ...folderRules,
    {
      files: ["src/**"],
      excludeFiles: ["**/*.test.ts"],
      rules: {
        "no-restricted-properties": [
          "error",
          { property: "toSorted", message: "Phones lack it: sort a copy, [...list].sort()." },
          { object: "AbortSignal", property: "any", message: OLD_SAFARI },
          { object: "URL", property: "canParse", message: OLD_SAFARI },
          { property: "checkVisibility", message: OLD_SAFARI },
        ],
      },
    },
  ],
});
