const { getDefaultConfig } = require("expo/metro-config");

const config = getDefaultConfig(__dirname);
// Modules run when they are first used, so that the start runs only those of the first screen.
config.transformer.getTransformOptions = async () => ({
  transform: { experimentalImportSupport: true, inlineRequires: true },
});
module.exports = config;
