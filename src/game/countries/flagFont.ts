/** The emoji font of phones has the flags. */
export const FLAG_FONT: { family?: string; files: Record<string, number> } = { files: {} };
