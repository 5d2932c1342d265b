/**
 * Adds keyboard control: the space bar presses the focused control, and arrow keys move between
 * tabs and within radio groups. Returns a function that removes it.
 */
export type AnswerControlKeys = () => () => void;
