import { activateKeepAwakeAsync, deactivateKeepAwake } from "expo-keep-awake";
import type { KeepAwake } from "./types";

let holders = 0;

const activate = () => void activateKeepAwakeAsync().catch(() => {});
const deactivate = () => void deactivateKeepAwake().catch(() => {});

export const keepAwake: KeepAwake["keepAwake"] = () => {
  holders += 1;
  // The native module may still count the flag of a window that was closed, and then wouldn't set it
  // on the new one.
  deactivate();
  activate();
  return () => {
    holders -= 1;
    if (holders === 0) deactivate();
  };
};
