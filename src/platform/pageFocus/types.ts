/**
 * Moves the focus to the heading of a page that has opened and names the browser's page after it.
 * Going back restores the focus to the control that opened the page above. Returns a function that
 * cancels it.
 */
export type FocusPage = (path: string, isTab: boolean) => () => void;
