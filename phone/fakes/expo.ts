// The native modules that the app finds, made from what `nativeModules.ts` answers.
import { expoAnswers, otherAnswers } from "../nativeModules.ts";
import { wait } from "./clock.ts";
import { readExpoModules } from "./kotlin.ts";
import { EventEmitter, NativeModule, SharedObject, SharedRef } from "./nativeObjects.ts";
import { isGranted, requestInTurn } from "./permissions.ts";

type Fn = (...values: unknown[]) => unknown;

/**
 * Computed anew on every call, since the user may decide between two of them. An undecided
 * permission can always be asked for again; a final refusal doesn't occur here.
 */
const permissionOf = (module: string) => ({
  status: isGranted(module) ? "granted" : "undetermined",
  granted: isGranted(module),
  canAskAgain: true,
  android: { accuracy: isGranted(module) ? "fine" : "none" },
});

const definitions = readExpoModules();

function createExpoModule(name: string): NativeModule {
  const { functions, asyncFunctions, classes } = definitions[name]!;
  const answers = expoAnswers[name] ?? {};
  // The permission check comes first, so an entry in `expoAnswers` with such a name would be
  // ignored. A function without an answer gives undefined.
  const call = (property: string, values: unknown[]) =>
    property.endsWith("PermissionsAsync")
      ? permissionOf(name)
      : (answers[property] as Fn | undefined)?.(...values);
  const members: Record<string, unknown> = { __expo_module_name__: name };
  // Classes start out empty and the answers come after them, so that SQLite's own `NativeDatabase`
  // can replace an empty one.
  for (const property of classes) members[property] = class extends SharedObject {};
  for (const [property, value] of Object.entries(answers)) {
    const isClass = /^[A-Z]/.test(property);
    // A class is also of type "function", so the capital letter tells them apart. `NativeRequest`
    // is copied at once, while `getLocales` becomes a member only if the Kotlin source names it.
    if (isClass || typeof value !== "function") members[property] = value;
  }
  for (const property of functions)
    members[property] = (...values: unknown[]) => call(property, values);
  for (const property of asyncFunctions) {
    members[property] = async (...values: unknown[]) => {
      await wait(0);
      // The question must be settled before `call` reads the permission, or the result would still
      // be "undetermined". `getForegroundPermissionsAsync` doesn't match and only reads.
      if (/^request\w*PermissionsAsync$/.test(property)) await requestInTurn(name);
      return call(property, values);
    };
  }
  return Object.assign(new NativeModule(), members);
}

/**
 * Each module is made once, so listeners and whoever emits events share the same object.
 */
export const expoModules = Object.fromEntries(
  Object.keys(definitions).map((name) => [name, createExpoModule(name)]),
);

export const expo = {
  EventEmitter,
  NativeModule,
  SharedObject,
  SharedRef,
  modules: expoModules,
  getViewConfig: (name: string) => ({
    validAttributes: Object.fromEntries(definitions[name]!.viewProps.map((prop) => [prop, true])),
    directEventTypes: {},
  }),
  reloadAppAsync: async () => {},
};

/** React Native's modules and all others: a function without an answer does nothing. */
const otherModules = Object.fromEntries(
  Object.entries(otherAnswers).map(([name, answers]) => [
    name,
    new Proxy(answers, {
      get(known, property) {
        // If `then` gave a function, `await` would take the module for a promise and never go on,
        // as that function ignores its callbacks.
        if (typeof property === "symbol" || property === "then" || property in known) {
          return Reflect.get(known, property);
        }
        // Newer modules have a function for each event, which gives a subscription.
        return /^on[A-Z]/.test(property) ? () => ({ remove() {} }) : () => undefined;
      },
    }),
  ]),
);

export const otherModule = (name: string) => otherModules[name] ?? null;
