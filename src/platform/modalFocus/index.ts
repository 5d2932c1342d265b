import { AccessibilityInfo } from "react-native";
import type { ModalFocus } from "./types";

/**
 * On a phone a window holds the focus by itself and the back button closes it. Its name is spoken once:
 * as the label of a view it would hide the texts inside from the screen reader.
 */
export const holdFocus: ModalFocus["holdFocus"] = ({ name }) => {
  if (name) AccessibilityInfo.announceForAccessibility(name);
  return () => {};
};
