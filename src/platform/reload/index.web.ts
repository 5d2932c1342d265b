import type { OnReload, ReloadTexts } from "./types";

const PREFIX = "pellmora.";

export const reloadTexts: ReloadTexts = {
  keep(name, text) {
    try {
      sessionStorage.setItem(PREFIX + name, text);
    } catch {
      // Storage is blocked or full. Delete the earlier text, which would be mistaken for this one.
      forget(name);
    }
  },
  find(name) {
    try {
      return sessionStorage.getItem(PREFIX + name);
    } catch {
      return null;
    }
  },
};

function forget(name: string): void {
  try {
    sessionStorage.removeItem(PREFIX + name);
  } catch {
    // Storage is blocked, so there is nothing to delete.
  }
}

let keepUnsaved = () => true;
let isReloading = false;

export const onReload: OnReload = (keep) => void (keepUnsaved = keep);

/** Reloads the page; returns false if its unsaved changes can't be kept. */
export function reloadPage(): boolean {
  if (!keepUnsaved()) return false;
  if (isReloading) return true;
  isReloading = true;
  // The page still runs for a moment: keep later changes, too.
  window.addEventListener("pagehide", keepUnsaved);
  location.reload();
  return true;
}
