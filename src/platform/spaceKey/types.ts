/** Lets the space bar press whatever has the focus; returns the function that ends it. */
export type PressWithSpace = () => () => void;
