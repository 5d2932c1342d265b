/** Size of a collapsed pill. */
export const PILL_COLLAPSED_SIZE = 44;
