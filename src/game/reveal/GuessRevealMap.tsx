import { lazy, Suspense } from "react";
import type { LatLng } from "@/geo/types";
import { untilLoaded } from "@/platform/untilLoaded";
import type { BearingModel } from "@/rules/types";

export interface GuessRevealMapProps {
  /** Where the user stood. */
  origin: LatLng;
  targetLatitude: number;
  targetLongitude: number;
  targetName: string;
  guessBearing: number;
  /** True bearing to the target; for a country, to the centre of its arc. */
  actualBearing: number;
  /** Great-circle distance to the target. */
  distanceMeters: number;
  bearingModel: BearingModel;
  countryCode?: string;
  /** Pins and landmarks only. */
  targetCategory?: string;
  targetPhotoUri?: string | null;
  isHit?: boolean;
  guessLabel?: string;
  borderRadius?: number;
  /** Covered parts of the map, in px. */
  covered?: { top: number; bottom: number };
  showHeadingPuck?: boolean;
  interactive?: boolean;
}

/** Imported only here, so that it gets a chunk of its own. */
const RevealMapBody = lazy(async () => ({
  default: (await untilLoaded("the map of a guess", () => import("./RevealMapBody"))).RevealMapBody,
}));

/** Map of a guess: the aimed line and the line to the target. */
export function GuessRevealMap(props: GuessRevealMapProps) {
  return (
    <Suspense>
      <RevealMapBody {...props} />
    </Suspense>
  );
}
