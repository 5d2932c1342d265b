import Storage from "expo-sqlite/kv-store";
import type { KeyValueStorage, LastWords } from "./types";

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
  async replaceItem(key, value) {
    await storage.setItem(key, value);
    return true;
  },
  onChangedElsewhere: () => () => {},
};

export const lastWords: LastWords = { read: () => null, leave: () => false, forget() {} };
