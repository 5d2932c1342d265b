// The classes that Expo's native modules and their objects are made from.
import { attempt } from "./problems.ts";

type Listener = (...values: unknown[]) => void;

export class EventEmitter {
  #listeners = new Map<string, Set<Listener>>();

  addListener(event: string, listener: Listener) {
    const listeners = this.#listeners.get(event) ?? new Set();
    // A set keeps one entry for a listener that is added twice, so removing either subscription
    // ends both.
    this.#listeners.set(event, listeners.add(listener));
    return { remove: () => listeners.delete(listener) };
  }
  removeListener(event: string, listener: Listener) {
    this.#listeners.get(event)?.delete(listener);
  }
  emit(event: string, ...values: unknown[]) {
    // Each listener has its own `attempt`: one that throws is reported, and the others still get
    // the event.
    this.#listeners.get(event)?.forEach((listener) => attempt(() => listener(...values)));
  }
}

export class NativeModule extends EventEmitter {}

export class SharedObject extends EventEmitter {
  release() {}
}

export class SharedRef extends SharedObject {}
