import type { ConfigContext, ExpoConfig } from "expo/config";
import { AndroidConfig, withAndroidManifest, withAndroidStyles } from "expo/config-plugins";

const LAUNCHER = "android.intent.category.LAUNCHER";

/**
 * Gives the default launcher icon an activity alias, as the others have. Android disables the component
 * of an icon that is replaced; without the alias that is the main activity, which opens links and
 * shortcuts.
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
 * Keeps the window when a Bluetooth remote or keyboard connects. Android would open it anew, and
 * guidance would end.
 */
const withNavigationChanges = (config: ExpoConfig): ExpoConfig =>
  withAndroidManifest(config, (mod) => {
    const { $ } = AndroidConfig.Manifest.getMainActivityOrThrow(mod.modResults);
    const changes = new Set($["android:configChanges"]?.split("|")).add("navigation");
    $["android:configChanges"] = [...changes].join("|");
    return mod;
  });

/** Some phones would otherwise swap light and dark colours in dark mode, also those of QR codes. */
const withoutForcedDark = (config: ExpoConfig): ExpoConfig =>
  withAndroidStyles(config, (mod) => {
    mod.modResults = AndroidConfig.Styles.assignStylesValue(mod.modResults, {
      add: true,
      parent: AndroidConfig.Styles.getAppThemeGroup(),
      name: "android:forceDarkAllowed",
      value: "false",
      targetApi: "29",
    });
    return mod;
  });

const withAndroidChanges = (config: ExpoConfig): ExpoConfig =>
  withoutForcedDark(withNavigationChanges(withLauncherAliases(config)));

/**
 * Adds to app.json what depends on the build: the folder of the routes (the gallery and the benchmark of
 * the map have their own) and the `google-services.json` of a Firebase project, for push messages.
 */
export default ({ config }: ConfigContext): ExpoConfig =>
  withAndroidChanges({
    ...(config as ExpoConfig),
    android: { ...config.android, googleServicesFile: process.env["GOOGLE_SERVICES_FILE"] },
    plugins: [
      ...(config.plugins ?? []),
      [
        "expo-router",
        {
          root: process.env["APP_SCREENS"] ?? "./src/app",
          // Async routes are nested Suspense boundaries, and React waits 300 ms before it shows the
          // content of each. Screens that may load later use our `lazyScreen`.
          asyncRoutes: false,
        },
      ],
    ],
  });
