import Storage from "expo-sqlite/kv-store";
import type { KeyValueStorage } from "./types";

/** Operations run one after another, so that the last text issued is the one that stays. */
let queue: Promise<unknown> = Promise.resolve();

function inOrder<T>(operation: () => Promise<T>): Promise<T> {
  const result = queue.then(operation);
  queue = result.catch(() => {});
  return result;
}

export const storage: KeyValueStorage = {
  getItem: (key) => inOrder(() => Storage.getItemAsync(key)),
  setItem: (key, value) => inOrder(() => Storage.setItemAsync(key, value)),
  removeItem: (key) => inOrder(async () => void (await Storage.removeItemAsync(key))),
  onChangedElsewhere: () => () => {},
};
