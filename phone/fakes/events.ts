// The JavaScript modules that the native side calls, and the events that it sends through one of
// them.
import { attempt } from "./problems.ts";

interface Callable {
  RCTDeviceEventEmitter: { emit(event: string, details: unknown): void };
  AppRegistry: { runApplication(name: string, options: object, displayMode: number): void };
}
const modules: Record<string, () => unknown> = {};

export const registerCallable = (name: string, create: () => unknown) =>
  void (modules[name] = create);

export const callable = <Name extends keyof Callable>(name: Name) =>
  modules[name]?.() as Callable[Name];

export const emitDeviceEvent = (event: string, details: unknown = {}) =>
  attempt(() => callable("RCTDeviceEventEmitter").emit(event, details));
