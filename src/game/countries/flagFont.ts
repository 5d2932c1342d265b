/** A phone's emoji include flags. */
export const FLAG_FONT: { family?: string; files: Record<string, number> } = { files: {} };
