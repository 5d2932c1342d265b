module.exports = (api) => {
  const isWeb = api.caller((caller) => caller?.platform === "web");
  const options = {
    // Fails the build if a component can't be compiled. By default such a component is skipped, and
    // passes new functions to its children: a list then renders all its rows again.
    "react-compiler": { panicThreshold: "all_errors" },
  };
  if (!isWeb) return { presets: [["babel-preset-expo", options]] };
  return {
    presets: [["babel-preset-expo", { ...options, worklets: false, reanimated: false }]],
    // Browsers run worklets as functions; the default adds the text of each, for the UI thread of phones.
    plugins: [["react-native-worklets/plugin", { omitNativeOnlyData: true }]],
  };
};
