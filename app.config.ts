import type { ConfigContext, ExpoConfig } from "expo/config";
import { AndroidConfig, withAndroidManifest } from "expo/config-plugins";

const LAUNCHER = "android.intent.category.LAUNCHER";

/**
 * Each launcher icon is an alias of its own, the first one too: an icon that is exchanged is switched
 * off, and with it would go the activity to which links and shortcuts lead.
 */
const withLauncherAliases = (config: ExpoConfig): ExpoConfig =>
  withAndroidManifest(config, (mod) => {
    const application = AndroidConfig.Manifest.getMainApplicationOrThrow(mod.modResults);
    const activity = AndroidConfig.Manifest.getMainActivityOrThrow(mod.modResults);
    activity["intent-filter"] = activity["intent-filter"]?.filter(
      ({ category }) => !category?.some(({ $ }) => $["android:name"] === LAUNCHER),
    );
    for (const { $ } of application["activity-alias"] ?? []) {
      if ($?.["android:name"] === ".MainActivityLight") $["android:enabled"] = "true";
    }
    return mod;
  });

/**
 * The settings stand in app.json. The folder of the screens can be another one: the gallery and
 * the map's figures have screens of their own. And the file that connects an Android app with
 * a project's pushes belongs to whoever builds it.
 */
export default ({ config }: ConfigContext): ExpoConfig =>
  withLauncherAliases({
    ...(config as ExpoConfig),
    android: { ...config.android, googleServicesFile: process.env["GOOGLE_SERVICES_FILE"] },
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
