import type { HiddenButtonProps } from "./types";

/** Screen readers on phones have a menu for accessibility actions instead. */
export function HiddenButton(_: HiddenButtonProps) {
  return null;
}
