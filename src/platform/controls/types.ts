/**
 * Adds keyboard control: the space bar presses the focused control, and arrow keys move between
 * tabs and within radio groups. Enter submits a text field also while a phone's keyboard is still
 * completing the word. A long press by touch presses a control, as a short one does. Returns a
 * function that removes all this.
 */
export type StartControls = () => () => void;
