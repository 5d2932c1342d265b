import { defineConfig, type OxlintOverride } from "oxlint";

/**
 * Imports point one way: a room may use those on the lines below its own, never those above. Rooms
 * that share a line don't know each other; what they have in common stands below both.
 */
const ROOMS = [
  ["app"],
  ["shell"],
  // The features, each on top of what it shows of others.
  ["dev"],
  ["game", "geocaching"],
  ["navigate"],
  ["mapTab", "compass"],
  ["pins", "search"],
  ["rally", "backup"],
  ["account"],
  ["directions"],
  ["trails"],
  ["map", "weather"],
  ["marks"],
  // What they all stand on.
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

const DEVICE_PACKAGES = {
  group: ["expo-*", "!expo-router", "@react-native-*/*", "idb-keyval", "expo"],
  message: "Devices and browser APIs are reached through src/platform.",
};

/** A path upwards would lead past the order of the rooms. Tests may use `services/`. */
const PATHS_UPWARDS = {
  regex: "^\\.\\./(\\.\\./)*([^.s]|s[^e]|se[^r])",
  message: "Name it from the top: @/room/file.",
};

const SYSTEM_TEXTS = {
  name: "react-native",
  importNames: ["Text", "TextInput"],
  message: "Take it from @/ui/text/Text, which limits how far the system's text size enlarges it.",
};

const rooms = ROOMS.flatMap((group, level): OxlintOverride[] =>
  group.map((room) => {
    const closed = [...ROOMS.slice(0, level).flat(), ...group.filter((other) => other !== room)];
    const patterns = closed.map((other) => ({
      group: [`@/${other}`, `@/${other}/*`],
      message: `${room} stands below or beside ${other} and may not import it.`,
    }));
    return {
      files: [`src/${room}/**`],
      rules: {
        "no-restricted-imports": [
          "error",
          {
            paths: [SYSTEM_TEXTS],
            patterns: [
              ...patterns,
              PATHS_UPWARDS,
              ...(room === "platform" ? [] : [DEVICE_PACKAGES]),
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
    ...rooms,
    {
      files: ["src/**"],
      excludeFiles: ["**/*.test.ts"],
      rules: {
        "no-restricted-properties": [
          "error",
          { property: "toSorted", message: "Phones lack it: sort a copy, [...list].sort()." },
        ],
      },
    },
  ],
});
