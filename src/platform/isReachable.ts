/** Whether a control or heading can take the focus: it is visible and not hidden from screen readers. */
export const isReachable = (element: Element) =>
  element.isConnected &&
  element.checkVisibility({ visibilityProperty: true }) &&
  !element.closest("[aria-hidden=true], [inert]");
