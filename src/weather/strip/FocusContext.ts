import { createContext, useContext } from "react";
import type { SharedValue } from "react-native-reanimated";

/**
 * The start of the hour that the user slides to, for every strip of a sheet: they follow it without
 * being drawn again. Null outside such a sheet.
 */
export const FocusContext = createContext<SharedValue<number> | null>(null);

export const useFocusedHour = () => useContext(FocusContext);
