/**
 * Lets the keyboard work controls as people know it: the space bar presses whatever has the focus, and
 * arrows go from tab to tab. Returns the function that ends it.
 */
export type AnswerControlKeys = () => () => void;
