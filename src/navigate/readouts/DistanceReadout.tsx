/*
 * Shows the distance to the target with its direction, and speaks it once to screen readers. The
 * feed turns each guidance state into a `DistanceReadoutUpdate` and hands it over through a ref.
 * The readout keeps the latest update in its own state, so a new distance renders the readout but
 * not the feed. "You're here" also depends on time: for a rally member it goes away when their
 * position has become too old, even without a new update.
 */
import { type Ref, useEffect, useImperativeHandle, useRef, useState } from "react";
import { StyleSheet } from "react-native";
import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import { memberHereUntil } from "@/location/freshness/freshness";
import { useTimeUntil } from "@/location/freshness/useTimeUntil";
import type { Guidance } from "@/navigate/guidance/guidance";
import { useFollowedMember } from "@/navigate/member/FollowedMember";
import { useVisitUnits } from "@/navigate/useVisitUnits";
import { announce } from "@/platform/screenReader";
import { useRenderPerfLog } from "@/platform/useRenderPerfLog";
import { Fonts, useReferenceFontSize } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import type { M3Colors } from "@/theme/types";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import { UnitRow } from "@/ui/text/UnitRow";
import {
  distanceReadoutUpdate,
  type DistanceReadoutUpdate,
  NO_DISTANCE,
  spokenDistance,
} from "./distanceReadoutUpdate";
import { useReadoutUpdates } from "./useReadoutUpdates";

interface FeedProps {
  guidance: Guidance;
  hidden: boolean;
}

/** Connects the distance readout to the guidance. A press switches to whole metres or feet and back. */
export function DistanceReadoutFeed({ guidance, hidden }: FeedProps) {
  const colors = useM3Colors();
  const units = useVisitUnits(guidance);
  // Null until the readout has mounted, and the way in for its updates.
  const readout = useRef<DistanceReadoutHandle>(null);
  useReadoutUpdates(guidance, readout, (state) =>
    distanceReadoutUpdate(state, units.distanceParts, colors),
  );
  return (
    <DistanceReadout
      ref={readout}
      colors={colors}
      onPress={() => guidance.setPrecise(!units.precise)}
      hidden={hidden}
    />
  );
}

interface DistanceReadoutHandle {
  update: (next: DistanceReadoutUpdate) => void;
}

interface Props {
  ref: Ref<DistanceReadoutHandle>;
  colors: M3Colors;
  onPress: () => void;
  /** Laid out with `display: none`; it keeps taking updates. */
  hidden?: boolean;
}

/** Shows the distance to the target, and its direction in words. */
function DistanceReadout({ ref, colors, onPress, hidden = false }: Props) {
  useRenderPerfLog("distance-readout");
  const t = useT();
  // Shown until the first update arrives.
  const [shown, setShown] = useState(NO_DISTANCE);
  // The empty list is enough, since a state setter never changes.
  useImperativeHandle(ref, () => ({ update: setShown }), []);
  const { distValue, distUnit, directionLabel, legIcon, legColor } = shown;
  // The texts below turn off the system's font scaling, so their size is just what this function
  // returns.
  const toReferenceSize = useReferenceFontSize();
  const mayHaveLeft = useMemberMayHaveLeft();
  // Either the text or false; false leaves it out of the label, the announcement and the screen
  // alike.
  const here = shown.isHere && !mayHaveLeft && t("directions.youreHere");
  const spoken = spokenDistance(shown, t);
  // Waits for the direction, so that the one announcement isn't used up on a distance without it.
  // A hidden readout passes false and stays silent.
  useAnnouncedOnce(!hidden && !shown.awaitsDirection && spoken);
  // Has its own call and so its own memory: arriving is announced even though the distance was
  // announced before.
  useAnnouncedOnce(!hidden && here);

  const quiet = { color: colors.onSurfaceVariant, fontFamily: Fonts.medium };
  const strong = { color: colors.onSurface, fontFamily: Fonts.bold };
  // Only these two follow "to the" and are set in bold; other directions stand alone in the quiet
  // style.
  const isSideways = directionLabel === "left" || directionLabel === "right";
  return (
    <PlatformPressable
      accessibilityLabel={listed([spoken, here])}
      hitSlop={12}
      haptic={hapticTabSwitch}
      onPress={onPress}
      style={[styles.block, hidden && styles.hidden]}
    >
      <UnitRow unit={distUnit} aria-hidden style={styles.row}>
        {legIcon && (
          <FaIcon
            name={legIcon}
            size={toReferenceSize(24)}
            color={legColor ?? colors.onSurfaceVariant}
            solid
          />
        )}
        <Text
          allowFontScaling={false}
          style={[styles.value, { fontSize: toReferenceSize(52), color: colors.onSurface }]}
        >
          {distValue}
        </Text>
        <Text allowFontScaling={false} style={[quiet, { fontSize: toReferenceSize(24) }]}>
          {distUnit}
        </Text>
      </UnitRow>
      <Text
        aria-hidden
        allowFontScaling={false}
        style={[quiet, styles.direction, { fontSize: toReferenceSize(22) }]}
      >
        {isSideways && t("navigate.toThe")}
        {here && <Text style={strong}>{here}</Text>}
        {directionLabel && (
          <Text style={isSideways && strong}>{t(`navigate.${directionLabel}`)}</Text>
        )}
      </Text>
    </PlatformPressable>
  );
}

/** Whether the target is a rally member whose position is too old or coarse for "You're here". */
function useMemberMayHaveLeft(): boolean {
  const member = useFollowedMember();
  // Infinity for a target that isn't a rally member: it never counts as having left.
  const leavesAt = member ? memberHereUntil(member.positionAt, member.accuracyM) : Infinity;
  // Asks for the moment of leaving while it lies ahead. At that very moment `>` no longer holds
  // and `<=` below does, so the two agree on the boundary.
  const now = useTimeUntil((from) => (leavesAt > from ? leavesAt : Infinity));
  return leavesAt <= now;
}

/** Announces the first text that isn't empty. */
function useAnnouncedOnce(text: string | false) {
  // A ref, because remembering the announcement needs no new render. It lasts until the component
  // unmounts, so hiding the readout and showing it again doesn't repeat the text.
  const isAnnounced = useRef(false);
  useEffect(() => {
    // An empty text or false doesn't count as the first; the effect runs again when the text
    // changes.
    if (!text || isAnnounced.current) return;
    isAnnounced.current = true;
    announce(text);
  }, [text]);
}

/**
 * The direction line keeps its height of 28 while it is empty, so nothing below it jumps when a
 * word appears. Tabular digits are equally wide, which steadies the number as it changes.
 */
const styles = StyleSheet.create({
  block: { alignItems: "center", paddingHorizontal: 16, borderRadius: 20 },
  hidden: { display: "none" },
  row: { flexDirection: "row", alignItems: "baseline", gap: 6 },
  value: { fontFamily: Fonts.bold, fontVariant: ["tabular-nums"] },
  direction: { marginTop: 4, minHeight: 28, lineHeight: 28 },
});
