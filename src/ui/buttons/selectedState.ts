import { Platform } from "react-native";

/** How a chosen button is told to a screen reader: a browser calls it pressed, a phone selected. */
export function selectedState(selected: boolean | undefined): { "aria-selected"?: boolean } {
  const name = Platform.OS === "web" ? "aria-pressed" : "aria-selected";
  return { [name]: selected };
}
