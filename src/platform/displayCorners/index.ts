import { requireOptionalNativeModule } from "expo";
import type { DisplayCornerRadius } from "./types";

/** Typical corner radius of a phone's display. */
const FALLBACK_CORNER_RADIUS_DP = 24;

interface DisplayCornersModule {
  /** In dp; null before Android 12. */
  getCornerRadius: () => Promise<number | null>;
}

/** From modules/phone. */
const phone = requireOptionalNativeModule<DisplayCornersModule>("PellmoraDisplayCorners");

export async function getDisplayCornerRadius(): Promise<DisplayCornerRadius> {
  const radius = await phone?.getCornerRadius().catch(() => null);
  return radius == null
    ? { radius: FALLBACK_CORNER_RADIUS_DP, measured: false }
    : { radius, measured: true };
}
