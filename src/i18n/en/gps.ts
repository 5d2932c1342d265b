/**
 * Texts for waiting for a position, pasting coordinates and allowing location access. The `allow…`
 * texts are for browsers, and each answers a different obstacle, so one can't stand in for
 * another.
 */
export const gps = {
  acquiringSignal: "Acquiring signal...",
  acquiringHint: "This usually takes a few seconds",
  acquiringLock: "Acquiring GPS lock...",
  refining: "Refining...",
  yourPosition: "Your position:",
  pasteCoordinates: "Paste Coordinates",
  invalidCoordinates: "Clipboard doesn't contain valid coordinates",
  allowInAddressBar: "Press the icon beside the address of this page and allow Location.",
  allowInPageMenu: "Open the settings for this website in the browser's menu and allow Location.",
  allowInOwnBrowser:
    "This page is open inside another app. Open it in your browser to use your location.",
  allowNeedsSecureAddress:
    "Browsers share your location only with secure pages. Open Pellmora at an address that begins with https.",
};
