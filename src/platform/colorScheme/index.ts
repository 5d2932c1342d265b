import { getMaterial3Theme } from "@pchmn/expo-material3-theme";
import { Platform } from "react-native";
import type { SystemPalettes } from "./types";

const DYNAMIC_COLORS_SINCE = 31;

/** The system's dynamic palettes; null before Android 12. */
export function readSystemPalettes(): SystemPalettes | null {
  if (Platform.OS !== "android" || Platform.Version < DYNAMIC_COLORS_SINCE) return null;
  try {
    return getMaterial3Theme() as unknown as SystemPalettes;
  } catch {
    return null;
  }
}
