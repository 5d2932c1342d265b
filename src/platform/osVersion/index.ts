import { Platform } from "react-native";

/** Android version such as "15"; null if unknown. */
export const OS_VERSION: string | null =
  Platform.OS === "android" ? Platform.constants.Release : null;
