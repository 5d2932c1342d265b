import {
  FOLLOW_PITCH_OPTIONS_DEG,
  FOLLOW_ZOOM_FULL_MPH_OPTIONS,
  FOLLOW_ZOOM_IN_TAU_S,
  FOLLOW_ZOOM_MAX_OPTIONS,
  FOLLOW_ZOOM_MIN_OPTIONS,
  FOLLOW_ZOOM_OUT_TAU_S,
  FOLLOW_ZOOM_START_MPH_OPTIONS,
} from "@/geo/followZoom";
import type { SettingsGroup } from "@/ui/settings/settingRows";
import { chips, english, toggle } from "./rowKinds";

/** After this many time constants a spring has covered 98 % of its way. */
const SETTLED_TAUS = 4;
const settledS = (tauS: number) => Math.round(tauS * SETTLED_TAUS);

export const NAVIGATION: SettingsGroup = {
  sectionKey: "navigation",
  label: english("Navigation"),
  icon: "location-arrow",
  rows: [
    chips({
      field: "courseUpHeading",
      icon: "location-arrow",
      label: "Arrow Direction Follows",
      subtitle: english(
        "Map view only. GPS: above 5 mph (8 km/h) the arrow, follow camera and compass strip point the way you're travelling, whichever way the phone faces, and hold it through stops. Below that, both use the compass",
      ),
      options: [false, true],
      text: (followsCourse) => (followsCourse ? "GPS Direction of Travel" : "Compass"),
    }),
    chips({
      field: "devFollowZoomStartMph",
      icon: "gauge",
      label: "Zoom-out start speed",
      subtitle: english(
        "Map follow mode holds the max zoom at or below this speed, then pulls back as you go faster",
      ),
      options: FOLLOW_ZOOM_START_MPH_OPTIONS,
      text: (mph) => `${mph} mph`,
    }),
    chips({
      field: "devFollowZoomFullMph",
      icon: "gauge-high",
      label: "Full zoom-out speed",
      subtitle: english("At or above this speed the camera sits at the min zoom"),
      options: FOLLOW_ZOOM_FULL_MPH_OPTIONS,
      text: (mph) => `${mph} mph`,
    }),
    chips({
      field: "devFollowZoomMin",
      icon: "magnifying-glass-minus",
      label: "Min zoom (at full speed)",
      subtitle: english(
        "Furthest out the camera goes. Each whole level down shows twice the ground",
      ),
      options: FOLLOW_ZOOM_MIN_OPTIONS,
      text: String,
    }),
    chips({
      field: "devFollowZoomMax",
      icon: "magnifying-glass-plus",
      label: "Max zoom (slow or stopped)",
      subtitle: english(
        `Closest in the camera goes. 18 ≈ a block either side on foot. Glides out over ~${settledS(FOLLOW_ZOOM_OUT_TAU_S)}s, back in over ~${settledS(FOLLOW_ZOOM_IN_TAU_S)}s`,
      ),
      options: FOLLOW_ZOOM_MAX_OPTIONS,
      text: String,
    }),
    chips({
      field: "devFollowPitchDeg",
      icon: "camera-rotate",
      label: "Camera tilt",
      subtitle: english(
        "Follow-mode pitch from straight down (0° = top-down). Higher shows more of the road ahead, less of the ground around you",
      ),
      options: FOLLOW_PITCH_OPTIONS_DEG,
      text: (deg) => `${deg}°`,
    }),
    toggle(
      "devShowVerticalDelta",
      "mountain",
      "Vertical Delta on Navigate",
      "Show caret + levels/feet beneath distance readout",
    ),
    chips({
      field: "devArrivalFloorM",
      icon: "bullseye",
      label: "Arrival floor",
      subtitle: english(
        "Smallest arrival radius, whatever the fix. The zone is max(this, σ) and only opens at all when σ ≤ 7m, so this binds on good-GPS days — 0 lets the geometry alone decide",
      ),
      options: [10, 6, 4, 0],
      text: (radiusM) => `${radiusM} m`,
    }),
    chips({
      field: "devArrowHandoffDeg",
      icon: "arrows-turn-to-dots",
      label: "Arrow handoff",
      subtitle: english(
        "Combined half-angle at which the arrow gives way to the dot. Lower hands off sooner. A bearing wrong by θ still closes distance at cos θ — 87% at 30°, 71% at 45°, 50% at 60°. Exit hysteresis follows at 0.8×",
      ),
      options: [30, 40, 45, 60],
      text: (deg) => `${deg}°`,
    }),
  ],
};
