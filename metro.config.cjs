const { getDefaultConfig } = require("expo/metro-config");
const writeLicenses = require("./scripts/lib/writeLicenses.cjs");

const config = getDefaultConfig(__dirname);
// In browsers, modules run when they are first used: the start runs only those of the first screen.
config.transformer.getTransformOptions = async (_entries, { platform }) => ({
  transform: { experimentalImportSupport: true, inlineRequires: platform === "web" },
});
config.serializer.experimentalSerializerHook = writeLicenses;
module.exports = config;
