// Events from the phone to React Native, and the app's own entry points.
import { attempt } from "./problems.ts";

interface Entries {
  RCTDeviceEventEmitter: { emit(event: string, details: unknown): void };
  AppRegistry: { runApplication(name: string, options: object, displayMode: number): void };
}
const entries: Record<string, () => unknown> = {};

export const registerEntry = (name: string, create: () => unknown) => void (entries[name] = create);

export const entry = <Name extends keyof Entries>(name: Name) => entries[name]?.() as Entries[Name];

export const emitDeviceEvent = (event: string, details: unknown = {}) =>
  attempt(() => entry("RCTDeviceEventEmitter").emit(event, details));
