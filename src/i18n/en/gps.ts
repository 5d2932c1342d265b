export const gps = {
  acquiringSignal: "Acquiring signal...",
  acquiringHint: "This usually takes a few seconds",
  acquiringLock: "Acquiring GPS lock...",
  refining: "Refining...",
  yourPosition: "Your position:",
  pasteCoordinates: "Paste Coordinates",
  invalidCoordinates: "Clipboard doesn't contain valid coordinates",
};
