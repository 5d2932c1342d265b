// The worker thread that runs the app's bundle and a scenario. Its global object is made to look
// like the phone's, so files of this folder import what they need of Node.
import { readFileSync } from "node:fs";
import process from "node:process";
import { pathToFileURL } from "node:url";
import vm from "node:vm";
import { workerData } from "node:worker_threads";
import { openWindow } from "../person.ts";
import { cancel, date, setRepeatingTimer, setTimer, time } from "./clock.ts";
import { startSensors } from "./device.ts";
import { removeBuiltIns } from "./engine.ts";
import { registerCallable } from "./events.ts";
import { expo, expoModules, otherModule } from "./expo.ts";
import { attempt, report } from "./problems.ts";
import { uiManager } from "./views.ts";

/** React Native's level for errors in its log. */
const ERROR = 3;

/** Reports errors, and exceptions that the app has caught and logged as less. */
function log(text: string, level: number) {
  if (level >= ERROR || /\[(Type|Reference|Range)Error: /.test(text)) report(text);
}

const PhoneDate = new Proxy(Date, {
  construct: (target, values, newTarget) =>
    Reflect.construct(target, values.length > 0 ? values : [date()], newTarget),
});

function installGlobals() {
  Date.now = date;
  Object.assign(globalThis, {
    global: globalThis,
    window: globalThis,
    self: globalThis,
    Date: PhoneDate,
    HermesInternal: { hasPromise: () => true, getRuntimeProperties: () => ({}) },
    setTimeout: setTimer,
    setInterval: setRepeatingTimer,
    clearTimeout: cancel,
    clearInterval: cancel,
    requestAnimationFrame: (draw: (at: number) => void) => setTimer(() => draw(time()), 16),
    cancelAnimationFrame: cancel,
    nativePerformanceNow: time,
    nativeLoggingHook: log,
    nativeFabricUIManager: uiManager,
    nativeModuleProxy: new Proxy({}, { get: (_, name) => otherModule(String(name)) ?? undefined }),
    expo,
    __turboModuleProxy: otherModule,
    __nativeComponentRegistry__hasComponent: () => true,
    RN$Bridgeless: true,
    RN$useAlwaysAvailableJSErrorHandling: true,
    RN$handleException(error: unknown) {
      report(error);
      return true;
    },
    RN$registerCallableModule: registerCallable,
    RN$LegacyInterop_UIManager_getConstants: () => ({}),
  });
}

const { bundleFile, scenarioFile } = workerData;
const { default: scenario } = await import(pathToFileURL(scenarioFile).href);
const bundle = readFileSync(bundleFile, "utf8");
process.on("unhandledRejection", report);
process.on("uncaughtException", report);
removeBuiltIns(globalThis);
installGlobals();
attempt(() => vm.runInThisContext(bundle, { filename: "bundle" }));
startSensors(expoModules);
try {
  await openWindow();
  await scenario();
} catch (error) {
  report(error);
}
// The phone's timers would go on for ever.
process.exit();
