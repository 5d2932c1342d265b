import type { ConfigContext, ExpoConfig } from "expo/config";

/**
 * The settings stand in app.json. Only the folder of the screens can be another one: the start-up
 * figures compare the app with an empty one on the same stack.
 */
export default ({ config }: ConfigContext): ExpoConfig => ({
  ...(config as ExpoConfig),
  plugins: [
    ...(config.plugins ?? []),
    [
      "expo-router",
      {
        root: process.env["APP_SCREENS"] ?? "./src/app",
        // One waiting place in another delays the first screen by 300 ms each. What can wait is
        // a lazy screen of our own.
        asyncRoutes: false,
      },
    ],
  ],
});
