import { Platform } from "react-native";

/** As its users know it, "15"; null where nobody tells. */
export const OS_VERSION: string | null =
  Platform.OS === "android" ? Platform.constants.Release : null;
