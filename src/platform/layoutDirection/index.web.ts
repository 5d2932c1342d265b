import type { LayoutDirection } from "./types";

const KEY = "pellmora.rtl";

function stored(): boolean {
  try {
    return localStorage.getItem(KEY) === "1";
  } catch {
    return false;
  }
}

/** Read once per page load: a change applies after a reload, as on a phone. */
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
    // Without storage the direction can't change, and the page would reload forever.
    if (stored() !== rtl) location.reload();
  },
};
