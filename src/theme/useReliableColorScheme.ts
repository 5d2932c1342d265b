import { useSyncExternalStore } from "react";
import { getColorScheme, onColorSchemeChange } from "@/platform/colorScheme";
import type { SchemeName } from "./types";

/** The system's colour scheme, also after a change that the system has not reported. */
export function useReliableColorScheme(): SchemeName | null {
  return useSyncExternalStore(onColorSchemeChange, getColorScheme);
}
