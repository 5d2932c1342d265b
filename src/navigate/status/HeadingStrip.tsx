/*
 * Draws a strip of compass bearings with the target, the sun and the moon on it. The outer
 * component decides whether there is a strip; the inner one gathers settings, guidance and
 * sensors, and converts true bearings to the north that the dial uses. The heading and the
 * target's bearing travel as shared values, so the heading can move without a React render, while
 * the rest goes down as plain props.
 */
import { useEffect, useMemo } from "react";
import { StyleSheet } from "react-native";
import Animated, {
  type SharedValue,
  useDerivedValue,
  useSharedValue,
} from "react-native-reanimated";
import { useStore } from "zustand";
import {
  COMPASS_STRIP_CHIP_HEADROOM,
  COMPASS_STRIP_HEIGHT,
  CompassStrip,
} from "@/compass/strip/CompassStrip";
import { trueBearingToDialBearing } from "@/geo/bearings";
import { getMoonInfo, getSunPosition } from "@/geo/sky";
import type { TravelMode } from "@/geo/types";
import { useDisplayedLocation } from "@/location/useUserLocation";
import { useTravelHeading } from "@/map/follow/useTravelHeading";
import { getIconColors, getIconDef } from "@/marks/icons";
import { useArrival } from "@/navigate/arrival/ArrivalProvider";
import type { Guidance } from "@/navigate/guidance/guidance";
import { useFollowedMember } from "@/navigate/member/FollowedMember";
import type { NavigationTarget } from "@/navigate/target/navigationTarget";
import { INTERFERENCE_DIM_OPACITY } from "@/sensors/useCompassInterference";
import { useDeviceHeading } from "@/sensors/useDeviceHeading";
import { useAppStore } from "@/store/appStore";
import { useM3Colors } from "@/theme/ThemeContext";
import { BANNER_GAP } from "@/ui/status/StatusBanner";
import { useMinuteClock } from "@/ui/useClock";

interface Props {
  guidance: Guidance;
  target: NavigationTarget;
  travelMode: TravelMode | null;
  isOnMap: boolean;
  /** Width at its end that the map rail covers. */
  coveredEnd: number;
  /** Magnetic interference, or a compass that needs calibration. */
  isDisturbed: boolean;
  /** Noise of the simulated budget device. */
  compassNoiseDeg: SharedValue<number>;
}

/** The heading strip, if the user has switched it on. */
export function HeadingStrip(props: Props) {
  const isShown = useAppStore((state) => state.showCompass);
  const hasCompass = useStore(props.guidance.state, ({ compass }) => compass === "works");
  // The strip is a component of its own so that its sensor and clock hooks run only while it is
  // shown.
  return isShown && hasCompass ? <Strip {...props} /> : null;
}

function Strip(props: Props) {
  const { guidance, target, travelMode, isOnMap, coveredEnd, isDisturbed, compassNoiseDeg } = props;
  const colors = useM3Colors();
  // Without a location the strip stays empty but keeps its height, so that the layout doesn't jump
  // when one arrives.
  const hasLocation = useStore(guidance.state, (state) => state.hasLocation);
  const aimDeg = useStore(guidance.state, (state) => state.aimBearingDeg);
  const isPrecise = useStore(guidance.state, (state) => state.isBearingPrecise && !state.isDotMode);
  const { isActive: isArriving } = useArrival();
  const northMode = useAppStore((state) => state.northMode);
  const declinationDeg = useAppStore((state) => state.cachedDeclination);
  const showsTarget = useAppStore((state) => state.showHeadingStripPin);
  const showsDetails = useAppStore((state) => state.showHeadingDetails);
  const highDetail = useAppStore((state) => state.highDetailDial);
  const usesCourse = useAppStore((state) => state.courseUpHeading);
  // Target, sun and moon all pass through this conversion, as does the heading by way of its
  // offset; a bearing that skipped it would sit beside its place by the declination when north is
  // magnetic.
  const toDial = (deg: number) => trueBearingToDialBearing(deg, northMode, declinationDeg);

  const trueHeading = useTravelHeading(
    useDeviceHeading(true),
    isOnMap && usesCourse,
    travelMode,
    "strip",
  );
  // The dial bearing of true north serves as a constant to add to the heading, so the derived
  // value below needn't call the conversion for every reading.
  const offsetDeg = toDial(0);
  // A heading that isn't there yet counts as 0. The sum isn't wrapped here: 350 plus an offset of
  // 15 gives 365.
  const heading = useDerivedValue(
    () => (trueHeading.get() || 0) + compassNoiseDeg.get() + offsetDeg,
    [offsetDeg],
  );
  const targetDeg = toDial(aimDeg);
  const targetBearing = useSharedValue(targetDeg);
  // Written in an effect, because shared values shouldn't be changed during a render.
  useEffect(() => targetBearing.set(targetDeg), [targetDeg, targetBearing]);
  const sky = useSkyAbove();

  const chip = getIconColors(target.category, colors);
  // Undefined when no member is followed; the target is then drawn undimmed.
  const isLastKnown = useFollowedMember()?.isLastKnown;
  // Sky is an object even when both bodies are below the horizon, so the strip keeps its height at
  // sunrise and sunset and changes it only with the settings or the first location.
  const chipHeadroom = showsTarget || sky !== null;
  const compassStripDim = isDisturbed ? INTERFERENCE_DIM_OPACITY : 1;
  // The constant height includes the space for chips above the scale, which is cut off when
  // nothing can stand there. The strip itself gets the same flag and must agree with this height.
  const height = COMPASS_STRIP_HEIGHT - (chipHeadroom ? 0 : COMPASS_STRIP_CHIP_HEADROOM);
  return (
    <Animated.View aria-hidden style={[styles.strip, { height, opacity: compassStripDim }]}>
      {hasLocation && (
        <CompassStrip
          heading={heading}
          colors={colors}
          targetBearing={targetBearing}
          showTargetChip={showsTarget}
          targetIconName={getIconDef(target.category).faName}
          targetAvatarUri={target.avatarUri ?? undefined}
          targetDimmed={isLastKnown ?? false}
          targetChipBg={chip.bg}
          targetChipFg={chip.fg}
          sunOnStrip={sky?.sun && { bearingDeg: toDial(sky.sun.azimuthDeg) }}
          moonOnStrip={sky?.moon && { bearingDeg: toDial(sky.moon.azimuthDeg), info: sky.moon }}
          showTargetBearing={showsDetails && isPrecise && !isArriving}
          declinationDeg={showsDetails && northMode === "magnetic" ? declinationDeg : null}
          highDetail={highDetail}
          chipHeadroom={chipHeadroom}
          coveredEnd={coveredEnd}
        />
      )}
    </Animated.View>
  );
}

/** The sun and the moon, each only above the horizon; null while the setting is off. */
function useSkyAbove() {
  const isShown = useAppStore((state) => state.showHeadingSunMoon);
  const location = useDisplayedLocation();
  const nowMs = useMinuteClock(isShown);
  // Positions are worked out again when the minute clock ticks or the location changes, not at
  // each render.
  return useMemo(() => {
    if (!isShown || !location) return null;
    const { latitude, longitude } = location;
    const sun = getSunPosition(new Date(nowMs), latitude, longitude);
    const moon = getMoonInfo(new Date(nowMs), latitude, longitude);
    // A body exactly on the horizon, at 0 degrees, still counts as visible.
    return { sun: sun.altitudeDeg < 0 ? null : sun, moon: moon.altitudeDeg < 0 ? null : moon };
  }, [isShown, location, nowMs]);
}

/**
 * The opacity fades over 200 ms, so a short disturbance of the compass doesn't make the strip
 * flicker.
 */
const styles = StyleSheet.create({
  strip: {
    marginBottom: BANNER_GAP,
    pointerEvents: "none",
    transitionProperty: "opacity",
    transitionDuration: 200,
  },
});
