/** Whether an element is on the page for everybody, even if an animation hides it for a moment. */
export const isOnPage = (element: Element) =>
  element.getClientRects().length > 0 && !element.closest("[aria-hidden=true], [inert]");

/** Whether a control or heading can take the focus: it is visible and not hidden from screen readers. */
export const isReachable = (element: Element) =>
  isOnPage(element) && getComputedStyle(element).visibility === "visible";
