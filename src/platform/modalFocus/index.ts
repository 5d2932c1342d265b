import { AccessibilityInfo, BackHandler } from "react-native";
import type { ModalFocus } from "./types";

export const installFocusKeeping: ModalFocus["installFocusKeeping"] = () => {};

export const focusLayer: ModalFocus["focusLayer"] = () => {};

/**
 * Phones keep the focus in a modal window themselves. The name is announced once: as the label of a
 * view it would hide the texts inside from the screen reader.
 */
export const holdFocus: ModalFocus["holdFocus"] = ({ name, onEscape }) => {
  if (name) AccessibilityInfo.announceForAccessibility(name);
  const back = BackHandler.addEventListener("hardwareBackPress", () => {
    onEscape();
    return true;
  });
  return () => back.remove();
};
