/** Layout direction of all screens; a change applies after a reload. */
export interface LayoutDirection {
  isRtl: () => boolean;
  setRtl: (rtl: boolean) => void;
  reloadApp: () => Promise<void>;
}
