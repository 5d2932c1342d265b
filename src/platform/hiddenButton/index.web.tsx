import type { HiddenButtonProps } from "./types";

const UNSEEN = {
  position: "absolute",
  bottom: 0,
  width: 1,
  height: 1,
  padding: 0,
  border: 0,
  opacity: 0,
  overflow: "hidden",
  // Those of a row lie on one another, so a press by position would reach the wrong one.
  pointerEvents: "none",
} as const;

/** A button for screen readers alone. Lists have several in each row, so it is a plain element. */
export function HiddenButton({ label, onPress }: HiddenButtonProps) {
  return <button type="button" tabIndex={-1} aria-label={label} onClick={onPress} style={UNSEEN} />;
}
