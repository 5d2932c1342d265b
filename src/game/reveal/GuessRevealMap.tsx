import { lazy, Suspense } from "react";
import type { LatLng } from "@/geo/types";
import { untilLoaded } from "@/platform/untilLoaded";
import type { BearingModel } from "@/rules/types";
import type { TargetLook } from "./RevealMarks";

export interface GuessRevealMapProps {
  /** Where the user stood. */
  origin: LatLng;
  target: LatLng;
  targetName: string;
  guessBearing: number;
  /** For a country, of its middle as seen from there. */
  actualBearing: number;
  bearingModel: BearingModel;
  countryCode?: string;
  /** Of a pin or a landmark. */
  targetLook?: TargetLook;
  isHit?: boolean;
  guessLabel?: string;
  borderRadius?: number;
  /** Of the map, behind other things. */
  covered?: { top: number; bottom: number };
  showHeadingPuck?: boolean;
  interactive?: boolean;
}

/** Asked for here alone: what several parts of the app load later would be a part of the start. */
const RevealMapBody = lazy(async () => ({
  default: (await untilLoaded("the map of a guess", () => import("./RevealMapBody"))).RevealMapBody,
}));

/** Where somebody aimed, beside where the target really is. */
export function GuessRevealMap(props: GuessRevealMapProps) {
  return (
    <Suspense>
      <RevealMapBody {...props} />
    </Suspense>
  );
}
