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
} as const;

/** A button for screen readers alone. Lists have several in each row, so it is a plain element. */
export function HiddenButton({ label, onPress }: HiddenButtonProps) {
  return <button type="button" tabIndex={-1} aria-label={label} onClick={onPress} style={UNSEEN} />;
}
