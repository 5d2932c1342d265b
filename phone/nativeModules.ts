// All that the phone's native modules answer. Whoever adds a package with native code adds it here.
import { randomFillSync } from "node:crypto";
import appConfig from "../app.json" with { type: "json" };
import { installReanimated, installWorklets } from "./fakes/animations.ts";
import { appState } from "./fakes/appState.ts";
import { after, app, cancel, time } from "./fakes/clock.ts";
import { device, foregroundServices, location } from "./fakes/device.ts";
import { keepAwake } from "./fakes/keepAwake.ts";
import { expoFetch, webSockets } from "./fakes/network.ts";
import { isGranted, request } from "./fakes/permissions.ts";
import { attempt } from "./fakes/problems.ts";
import { fileSystem, sqlite } from "./fakes/storage.ts";
import { INSETS, parentOf, SAFE_AREA, SCREEN, uiManager } from "./fakes/views.ts";

type Answers = Record<string, Record<string, unknown>>;

type Report = (value: unknown) => void;

const yes = () => true;
/**
 * For modules whose values React Native reads through `getConstants`; every call gives the same
 * object.
 */
const constants = (values: object) => ({ getConstants: () => values });
/**
 * Kept in memory only, so the secrets last as long as this thread.
 */
const secrets = new Map<string, string>();

let photos = 0;
/** The first photo is taken; after that, the camera stays open. */
function takePhoto() {
  photos += 1;
  const assets = [{ uri: "file:///cache/ImagePicker/photo.jpg", width: 100, height: 100 }];
  // From the second call on, the promise never settles, so whatever awaits the camera stays in
  // that state.
  return photos === 1 ? { canceled: false, assets } : new Promise(() => {});
}

/**
 * Expo's modules and those in `modules/phone`. A function that isn't here answers nothing; one that
 * the module's Kotlin source lacks stays missing.
 */
export const expoAnswers: Answers = {
  ExpoFetchModule: expoFetch,
  ExpoSQLite: sqlite,
  FileSystem: fileSystem,
  ExpoAsset: { downloadAsync: (url: string) => `file:///cache/${url}` },
  ExpoBarometer: { isAvailableAsync: yes },
  ExpoBattery: { getBatteryLevelAsync: () => 0.8, getBatteryStateAsync: () => 1 },
  ExpoClipboard: { getStringAsync: () => "", setStringAsync: yes },
  ExpoCrypto: { getRandomValues: randomFillSync },
  ExpoDocumentPicker: { getDocumentAsync: () => ({ canceled: true, assets: null }) },
  ExpoFontLoader: { getLoadedFonts: () => [] },
  ExpoKeepAwake: keepAwake,
  ExpoLocalization: {
    getCalendars: () => [{ uses24hourClock: true }],
    getLocales: () => [
      {
        languageTag: "en-GB",
        languageCode: "en",
        regionCode: "GB",
        textDirection: "ltr",
        measurementSystem: "metric",
        temperatureUnit: "celsius",
      },
    ],
  },
  ExpoLocation: location,
  ExpoNetwork: {
    // The phone always reports a connection, whatever becomes of its requests.
    getNetworkStateAsync: () => ({ type: "WIFI", isConnected: true, isInternetReachable: true }),
  },
  ExpoPushTokenManager: { getDevicePushTokenAsync: () => "push-token" },
  ExpoQuickActions: { initial: null, maxCount: 4 },
  ExpoSecureStore: {
    // A missing key gives null rather than undefined.
    getValueWithKeyAsync: (key: string) => secrets.get(key) ?? null,
    // The value comes before the key here, unlike in the other two functions.
    setValueWithKeyAsync: (value: string, key: string) => void secrets.set(key, value),
    deleteValueWithKeyAsync: (key: string) => void secrets.delete(key),
  },
  ExpoTaskManager: {
    EVENT_NAME: "TaskManager.executeTask",
    isAvailableAsync: yes,
    // Takes one off the count with each call and doesn't look at which task is meant, so a second
    // notice for the same task would count twice.
    notifyTaskFinishedAsync: () => void (app.openTasks -= 1),
  },
  ExponentConstants: {
    manifest: JSON.stringify(appConfig.expo),
    executionEnvironment: "bare",
    statusBarHeight: INSETS.top,
  },
  ExponentImagePicker: { launchCameraAsync: takePhoto },
  ExponentMagnetometer: { isAvailableAsync: () => device.hasCompass },
  ExponentMagnetometerUncalibrated: { isAvailableAsync: yes },
  ExponentPedometer: { isAvailableAsync: yes },
  PellmoraBackgroundWork: {
    getForegroundServices: foregroundServices,
    // Read from `device` at each call, so a change during a scenario shows at the next one.
    isBackgroundRestricted: () => device.isBackgroundRestricted,
    isIgnoringBatteryOptimizations: () => false,
    isLocationOffWithScreen: () => device.isLocationOffWithScreen,
  },
  PellmoraRotationVector: { isAvailable: yes },
  PellmoraShortcut: {
    // Hands out the shortcut once: it is cleared as it is read, so the next call gives null until
    // `device.shortcut` is set again.
    takeShortcut() {
      const id = device.shortcut;
      device.shortcut = null;
      return id;
    },
  },
  PellmoraStepHistory: {
    hasPlayServices: yes,
    playServicesCanRecord: yes,
    isAvailable: yes,
    read: () => ({ steps: 0, points: 0 }),
  },
  PellmoraSystemColors: {
    getPalettes: () => ({ light: { primary: 0xff36693e }, dark: { primary: 0xff9cd49f } }),
  },
};

const SCALE = 3;
/**
 * The screen is measured in layout units, but React Native expects physical pixels here along with
 * the scale: 360 by 800 at a scale of 3 makes 1080 by 2400.
 */
const pixels = {
  width: SCREEN.width * SCALE,
  height: SCREEN.height * SCALE,
  scale: SCALE,
  fontScale: 1,
};

/**
 * The name under which `permissions.ts` keeps this permission. The Expo module of that name and
 * `PermissionsAndroid` below both look it up, so they agree on whether it is granted.
 */
const NOTIFICATIONS = "ExpoNotificationPermissionsModule";

/** React Native's own modules and those of all other packages. They may lack functions, too. */
export const otherAnswers: Answers = {
  AccessibilityInfo: { isTouchExplorationEnabled: (report: Report) => report(false) },
  Appearance: { getColorScheme: () => "light" },
  AppState: {
    ...constants({ initialAppState: "active" }),
    // Calls back at once, before the function returns, with the state at that moment.
    getCurrentAppState: (report: Report) => report(appState()),
  },
  DeviceInfo: constants({
    Dimensions: { windowPhysicalPixels: pixels, screenPhysicalPixels: pixels },
    isEdgeToEdge: true,
  }),
  I18nManager: constants({ isRTL: false, localeIdentifier: "en-GB" }),
  IntentAndroid: { getInitialURL: async () => null, openURL: async () => true },
  KeyboardController: {
    ...constants({ keyboardBorderRadius: 0 }),
    // Views have no layout of their own, so each one's position is the whole screen, as with
    // `measure`.
    viewPositionInWindow: async () => SCREEN,
  },
  NativeDOMCxx: {
    getParentNode: parentOf,
    linkRootNode: () => ({}),
    measure: uiManager.measure,
  },
  NativeIdleCallbacksCxx: {
    // The job runs on the phone's clock, not when the thread is really idle. The time remaining
    // stays at 40 however long the job works, so a job that loops until it runs out has to end by
    // itself. The result of `after` is passed on for `cancelIdleCallback`.
    requestIdleCallback: (job: Report) =>
      after(1, () => job({ didTimeout: false, timeRemaining: () => 40 })),
    cancelIdleCallback: cancel,
  },
  NativeMicrotasksCxx: {
    // `attempt` reports an exception of the job here, so the promise doesn't reject because of it.
    queueMicrotask: (job: () => void) => void Promise.resolve().then(() => attempt(job)),
  },
  NativePerformanceCxx: { now: time },
  PermissionsAndroid: {
    // Which permission the app names makes no difference: the answer is always that for
    // notifications.
    checkPermission: async () => isGranted(NOTIFICATIONS),
    // Goes straight to `request` and not through `requestInTurn`, so it doesn't wait for an open
    // question. If there is one, `request` returns at once with nothing granted and the result is
    // "never_ask_again", while the earlier request never gets its result. Otherwise this waits
    // until `grant` is called.
    async requestPermission() {
      await request(NOTIFICATIONS);
      return isGranted(NOTIFICATIONS) ? "granted" : "never_ask_again";
    },
  },
  PlatformConstants: constants({
    reactNativeVersion: { major: 0, minor: 88, patch: 1 },
    Version: 35,
    Release: "15",
    Model: "Phone",
  }),
  ReanimatedModule: { installTurboModule: installReanimated },
  RNCSafeAreaContext: constants({ initialWindowMetrics: SAFE_AREA }),
  RNGestureHandlerModule: { installUIRuntimeBindings: yes },
  RNGoogleSignin: constants({ SIGN_IN_CANCELLED: "12501" }),
  ShareModule: { share: async () => ({ action: "sharedAction" }) },
  SourceCode: constants({ scriptURL: "assets://index.android.bundle" }),
  StatusBarManager: constants({ HEIGHT: INSETS.top, DEFAULT_BACKGROUND_COLOR: 0 }),
  WebSocketModule: webSockets,
  WorkletsModule: { installTurboModule: installWorklets },
};

/** Modules that answer nothing. */
const SILENT = `
  BlobModule DeviceEventManager DialogManagerAndroid FrameRateLogger HeadlessJsTaskSupport
  ImageLoader MLRNCameraModule MLRNGeoJSONSourceModule MLRNImagesModule MLRNLocationModule
  MLRNLogModule MLRNMapViewModule MLRNNetworkModule MLRNOfflineModule MLRNStaticMapModule
  MLRNTransformRequestModule MLRNVectorSourceModule NativeAnimatedModule
  NativeReactNativeFeatureFlagsCxx RNHapticFeedback RNSModule SoundManager Vibration`;
// An empty entry is enough: `expo.ts` wraps it so that its functions do nothing, whereas a name
// without an entry gives null. Those wrappers are made once from the entries present, so names
// must be added while this module loads. Without `trim`, the line break at the start would add a
// module with an empty name.
for (const name of SILENT.trim().split(/\s+/)) otherAnswers[name] = {};
