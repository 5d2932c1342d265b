/*
 * Turns each cluster into a mark with the bearing, ring point and primary pin that its arc, chip
 * and badge share. Drawing goes in passes, so that the arcs lie under all chips and the badges
 * above them. Which chip lights up isn't decided here: the shared active index goes to the arcs
 * and chips together with the indices of their cluster. Screen readers get separate views, one for
 * each pin instead of one for each cluster.
 */
import { StyleSheet, View } from "react-native";
import { useDial } from "@/compass/dial/DialContext";
import { PIN_RING_RADIUS, polar } from "@/compass/dial/geometry";
import { getIconColors, getIconDef } from "@/marks/icons";
import { memberGlyph } from "@/marks/MemberAvatar";
import { useM3Colors } from "@/theme/ThemeContext";
import { ClusterBadge } from "./ClusterBadge";
import type { CompassPin, PlacedPins } from "./compassPins";
import { markerLook, UNCERTAINTY_ARC_MIN_SIGMA_DEG } from "./markerLook";
import { boxAt, PIN_CHIP_BOX_SIZE, PIN_CHIP_SIZE, PinMarker } from "./PinMarker";
import { UncertaintyArc } from "./UncertaintyArc";
import { useDialBearing } from "./useActivePin";
import { useSpokenPin } from "./useSpokenPin";

const ICON_SIZE = 13;

type Props = Pick<PlacedPins, "compassPins" | "clusters">;

/** Pins and rally members on the turning ring, each at their bearing. */
export function DialPins({ compassPins, clusters }: Props) {
  const colors = useM3Colors();
  const { activePinIndex } = useDial();
  const toDialBearing = useDialBearing();
  const ringPoint = useRingPoint();
  // The pins come sorted by distance, so the first is the nearest. The 0 is for an empty dial,
  // where no chip uses it.
  const nearestM = compassPins[0]?.distance ?? 0;
  // The indices point into `compassPins`, so both props must come from the same placement. With
  // `memberIndices` [1, 0, 2] the mark takes `compassPins[1]`, and its badge shows +2.
  const marks = clusters.map(({ primaryPin, primaryBearing, memberIndices }) => ({
    id: primaryPin.id,
    bearingDeg: toDialBearing(primaryBearing),
    point: ringPoint(primaryBearing),
    primary: compassPins[memberIndices[0]!]!,
    activity: { memberIndices, activePinIndex },
  }));
  return (
    <>
      {marks.map(
        ({ id, bearingDeg, primary: { sigmaDeg }, activity }) =>
          sigmaDeg >= UNCERTAINTY_ARC_MIN_SIGMA_DEG && (
            <UncertaintyArc
              key={id}
              {...activity}
              bearingDeg={bearingDeg}
              sigmaDeg={sigmaDeg}
              color={colors.primary}
            />
          ),
      )}
      {marks.map(({ id, point, primary, activity }) => {
        const { avatar, pin } = primary;
        // A member's pin has a category too, but the avatar takes precedence for the colors and
        // the glyph.
        const { bg, fg } = avatar
          ? { bg: colors.primaryContainer, fg: colors.onPrimaryContainer }
          : getIconColors(pin.category, colors);
        return (
          <PinMarker
            key={id}
            {...point}
            {...activity}
            {...markerLook(primary, nearestM)}
            haloColor={colors.primary}
            chipBg={bg}
            chipFg={fg}
            iconName={avatar ? memberGlyph(avatar.icon) : getIconDef(pin.category).faName}
            avatarUri={avatar?.uri ?? undefined}
            chipSize={PIN_CHIP_SIZE}
            iconSize={ICON_SIZE}
          />
        );
      })}
      {marks.map(
        ({ id, point, activity: { memberIndices } }) =>
          memberIndices.length > 1 && (
            <ClusterBadge
              key={id}
              {...point}
              extraCount={memberIndices.length - 1}
              colors={colors}
            />
          ),
      )}
      {compassPins.map((entry) => (
        <SpokenPin key={entry.pin.id} entry={entry} {...ringPoint(entry.bearing)} />
      ))}
    </>
  );
}

function useRingPoint() {
  const toDialBearing = useDialBearing();
  return (bearing: number) => {
    const { x, y } = polar(toDialBearing(bearing), PIN_RING_RADIUS);
    // Whole numbers let the memoized badge skip a render when a small shift ends on the same
    // point.
    return { cx: Math.round(x), cy: Math.round(y) };
  };
}

interface SpokenPinProps {
  entry: CompassPin;
  cx: number;
  cy: number;
}

/** For screen readers, which find each pin at its place, also those that share a chip. */
function SpokenPin({ entry, cx, cy }: SpokenPinProps) {
  const label = useSpokenPin()(entry);
  // Stands at the pin's own bearing, not at that of the shared chip, and draws nothing.
  return <View accessible role="img" aria-label={label} style={[styles.spoken, boxAt(cx, cy)]} />;
}

/**
 * `boxAt` centers a box of exactly this size: at 34 px, a `cx` of 100 gives a left edge of 83.
 */
const styles = StyleSheet.create({
  spoken: { position: "absolute", width: PIN_CHIP_BOX_SIZE, height: PIN_CHIP_BOX_SIZE },
});
