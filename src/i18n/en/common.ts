/**
 * Short button labels that aren't tied to one feature.
 */
export const common = {
  cancel: "Cancel",
  close: "Close",
  clear: "Clear",
  delete: "Delete",
  undo: "Undo",
  gotIt: "Got it",
  openSettings: "Open Settings",
  notNow: "Not now",
  ok: "OK",
};
