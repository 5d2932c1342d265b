import type { LayoutDirection } from "./types";

const KEY = "pellmora.rtl";

function stored(): boolean {
  try {
    return localStorage.getItem(KEY) === "1";
  } catch {
    return false;
  }
}

/** Fixed for the life of the page, as it is on a phone. */
const rtl = stored();
document.documentElement.dir = rtl ? "rtl" : "ltr";

export const layoutDirection: LayoutDirection = {
  isRtl: () => rtl,
  setRtl(next) {
    try {
      localStorage.setItem(KEY, next ? "1" : "0");
    } catch {
      // Without storage the page keeps its direction.
    }
  },
  async reloadApp() {
    // A page that can't keep the direction would reload for ever.
    if (stored() !== rtl) location.reload();
  },
};
