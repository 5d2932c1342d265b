export const FAB_SIZE = 60;
/** From the bottom safe-area edge to the floating button. */
export const FAB_BOTTOM = 120;
export const FAB_STACK_GAP = 12;
export const FAB_EDGE_MARGIN = 16;
/** What screens keep free above the bottom safe-area edge. */
export const FAB_CLEARANCE = FAB_BOTTOM + FAB_SIZE + FAB_STACK_GAP;
