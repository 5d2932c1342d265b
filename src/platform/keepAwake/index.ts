import { activateKeepAwakeAsync, deactivateKeepAwake } from "expo-keep-awake";
import type { KeepAwake } from "./types";

let holders = 0;

const activate = () => void activateKeepAwakeAsync().catch(() => {});
const deactivate = () => void deactivateKeepAwake().catch(() => {});

export const keepAwake: KeepAwake["keepAwake"] = () => {
  holders += 1;
  // The native module takes the flag for set if a closed window had it, so it is cleared first.
  deactivate();
  activate();
  return () => {
    holders -= 1;
    if (holders === 0) deactivate();
  };
};
