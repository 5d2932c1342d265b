/** Marker style of people: drawn above the pins, which can still be pressed. */
export const ABOVE_PINS = { zIndex: 1, pointerEvents: "none" } as const;
