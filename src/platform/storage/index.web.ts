import { createStore, del, get, set } from "idb-keyval";
import type { KeyValueStorage } from "./types";

const texts = createStore("pellmora", "texts");

const channel =
  typeof BroadcastChannel === "undefined" ? null : new BroadcastChannel("pellmora-texts");

// A browser short of space may clear what a page keeps unless the page has asked for it to stay.
void navigator.storage?.persist?.().catch(() => false);

export const storage: KeyValueStorage = {
  getItem: async (key) => (await get<string>(key, texts)) ?? null,
  async setItem(key, value) {
    await set(key, value, texts);
    channel?.postMessage(key);
  },
  async removeItem(key) {
    await del(key, texts);
    channel?.postMessage(key);
  },
  onChangedElsewhere(listener) {
    if (!channel) return () => {};
    const onMessage = (event: MessageEvent<string>) => listener(event.data);
    channel.addEventListener("message", onMessage);
    return () => channel.removeEventListener("message", onMessage);
  },
};
