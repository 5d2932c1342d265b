module.exports = (api) => {
  const isWeb = api.caller((caller) => caller?.platform === "web");
  if (!isWeb) return { presets: ["babel-preset-expo"] };
  return {
    presets: [["babel-preset-expo", { worklets: false, reanimated: false }]],
    // Browsers run worklets as functions; the default adds the text of each, for the UI thread of phones.
    plugins: [["react-native-worklets/plugin", { omitNativeOnlyData: true }]],
  };
};
