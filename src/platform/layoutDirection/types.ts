/** The direction in which the platform lays out every screen; a change shows after a reload. */
export interface LayoutDirection {
  isRtl: () => boolean;
  setRtl: (rtl: boolean) => void;
  reloadApp: () => Promise<void>;
}
