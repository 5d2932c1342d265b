/** Marker style for the user and rally members: above the pins, which can still be pressed. */
export const ABOVE_PINS = { zIndex: 1, pointerEvents: "none" } as const;
