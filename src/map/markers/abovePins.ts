/**
 * Marker style for the user and rally members: above the pins, a selected one included, which can
 * still be pressed.
 */
export const ABOVE_PINS = { zIndex: 2, pointerEvents: "none" } as const;
