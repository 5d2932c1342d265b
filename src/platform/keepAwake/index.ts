import { activateKeepAwakeAsync, deactivateKeepAwake } from "expo-keep-awake";
import type { KeepAwake } from "./types";

export const keepAwake: KeepAwake["keepAwake"] = (tag) => {
  const held = activateKeepAwakeAsync(tag).catch(() => {});
  return () => void held.then(() => deactivateKeepAwake(tag)).catch(() => {});
};
