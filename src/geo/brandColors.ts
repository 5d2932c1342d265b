/**
 * Two fixed brand colours, a red and a blue, as hex strings.
 */
export const PELLMORA_RED = "#e53935";
export const PELLMORA_BLUE = "#2196F3";
