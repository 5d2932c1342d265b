/** The phone's own emoji are flags. */
export const FLAG_FONT: { family?: string; files: Record<string, number> } = { files: {} };
