import type { ReloadTexts } from "./types";

const PREFIX = "pellmora.";

export const reloadTexts: ReloadTexts = {
  keep(name, text) {
    try {
      sessionStorage.setItem(PREFIX + name, text);
    } catch {
      // Not allowed, or too much for it. An earlier text would be taken for this one.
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
    // Where nothing may be kept there is nothing to forget.
  }
}
