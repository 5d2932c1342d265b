/*
 * Shows the target's name and notes button, the age of a followed member's position, and the
 * directions along a trail. The target and guidance come in as props, while the followed member,
 * the arrival state and the setting for directions are read through hooks. Only the trail steps
 * subscribe to the guidance store, so its updates rerender that part and not the whole header.
 */
import { StyleSheet, View } from "react-native";
import { useStore } from "zustand";
import { useT } from "@/i18n";
import { LAST_KNOWN_OPACITY } from "@/location/freshness/freshness";
import { LiveTargetFreshness } from "@/location/freshness/LiveTargetFreshness";
import { MemberAvatar } from "@/marks/MemberAvatar";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { LIVE_PART, LIVE_VIEW } from "@/ui/text/liveRegion";
import { Text } from "@/ui/text/Text";
import { useArrival } from "./arrival/ArrivalProvider";
import type { Guidance } from "./guidance/guidance";
import { buildTrailSteps, trailLegLabels } from "./guidance/trailSteps";
import { useFollowedMember } from "./member/FollowedMember";
import { NotesButton } from "./notes/NotesButton";
import { isMemberTarget, type NavigationTarget } from "./target/navigationTarget";
import type { GuidanceTrail } from "./target/useGuidanceTrail";
import { useVisitUnits } from "./useVisitUnits";

interface Props {
  target: NavigationTarget;
  /** Hides the name and the avatar, which the map shows. */
  hidesName: boolean;
  /** Opens the target's notes; undefined without notes. */
  onNotes: (() => void) | undefined;
  guidance: Guidance;
  guidanceTrail: GuidanceTrail | null;
}

/** The target's name, with the age of a rally member's position and the directions. */
export function TargetHeader({ target, hidesName, onNotes, guidance, guidanceTrail }: Props) {
  const { name, avatarUri, avatarIcon } = target;
  // Falsy when no member is followed; then the avatar is not dimmed and the row with the
  // position's age is left out.
  const followed = useFollowedMember();
  const t = useT();
  const colors = useM3Colors();
  const showsSteps = useAppStore((state) => state.showNavDirections);
  // Changes only the spoken label of the name, from finding the target to having arrived; the
  // visible text stays the same.
  const { isActive } = useArrival();
  return (
    <View style={styles.header}>
      <View style={styles.row}>
        {isMemberTarget(target) && !hidesName && (
          <View style={followed?.isLastKnown && styles.silent}>
            <MemberAvatar photo={avatarUri} icon={avatarIcon} size={34} colors={colors} />
          </View>
        )}
        {name !== "" && !hidesName && (
          <Text
            role="heading"
            aria-label={t(isActive ? "a11y.navigate.arrivedAt" : "a11y.navigate.findingPin", {
              name,
            })}
            numberOfLines={2}
            style={[styles.name, { color: colors.onSurface }]}
          >
            {name}
          </Text>
        )}
        {onNotes && <NotesButton onPress={onNotes} color={colors.onSurfaceVariant} />}
      </View>
      {followed && followed.positionAt !== null && (
        <LiveTargetFreshness
          at={followed.positionAt}
          color={colors.onSurfaceVariant}
          valueColor={colors.onSurface}
          askedAt={followed.askedAt}
          staleAskedAt={followed.landedAt}
          name={name}
        />
      )}
      {showsSteps && guidanceTrail && (
        <TrailSteps guidance={guidance} guidanceTrail={guidanceTrail} name={name} />
      )}
    </View>
  );
}

/** Directions along the trail. Off the trail, a banner with the distance replaces them. */
function TrailSteps({
  guidance,
  guidanceTrail,
  name,
}: {
  guidance: Guidance;
  guidanceTrail: GuidanceTrail;
  /**
   * Also names the route's end in the steps, but only if the trail has a route.
   */
  name: string;
}) {
  const t = useT();
  const colors = useM3Colors();
  const { onSurfaceVariant: color } = colors;
  const units = useVisitUnits(guidance);
  // Two narrow selectors instead of the whole state: the steps rerender only when one of these two
  // values is replaced.
  const trail = useStore(guidance.state, (state) => state.trail);
  const direct = useStore(guidance.state, (state) => state.direct);
  // Must stay below the hooks. The test is against null and not for a falsy value, so a distance
  // of 0 m still counts as off the trail and hides the steps.
  if (!trail || trail.offTrailM !== null) return null;
  const { destination, route } = guidanceTrail;
  const { joinAt, isFar } = trail;
  // The distances are turned into text here, in the units of this visit, so the step builder
  // receives finished labels.
  const labels = trailLegLabels(trail, units.distance);
  // The builder is handed the colors and the translator because it is called as a plain function,
  // after a conditional return where a hook would not be allowed.
  const steps = buildTrailSteps(
    { destination, direct, joinAt, isFar, labels, routeTo: route && name },
    colors,
    t,
  );
  // Numbers appear only from two steps on: a single step shows its bare text, while two are
  // numbered "1." and "2.". A step whose distance is null gets no parentheses.
  return (
    <View {...LIVE_VIEW} style={styles.steps}>
      {steps.map(({ key, icon, color: iconColor, text, distance }, index) => (
        <View key={key} style={styles.step}>
          {steps.length > 1 && (
            <Text style={[styles.stepText, styles.faint, { color }]}>{index + 1}.</Text>
          )}
          <Text {...LIVE_PART} numberOfLines={2} style={[styles.stepText, { color }]}>
            {text}
          </Text>
          <FaIcon name={icon} size={12} color={iconColor} solid />
          {distance !== null && (
            <Text numberOfLines={1} style={[styles.stepDistance, styles.faint, { color }]}>
              ({distance})
            </Text>
          )}
        </View>
      ))}
    </View>
  );
}

/**
 * The header and its row use "box-none", so touches beside their children reach what lies behind,
 * while the notes button still works. In the steps, "faint" comes after "stepText" and replaces
 * its flexShrink of 1 by 0: numbers and distances keep their width, and the direction's text is
 * what shrinks and wraps.
 */
const styles = StyleSheet.create({
  header: { marginTop: 20, marginBottom: 4, pointerEvents: "box-none" },
  row: { flexDirection: "row", alignItems: "center", gap: 8, pointerEvents: "box-none" },
  name: {
    flexShrink: 1,
    minWidth: 0,
    fontFamily: Fonts.semiBold,
    fontSize: 26,
    pointerEvents: "none",
  },
  silent: { opacity: LAST_KNOWN_OPACITY },
  steps: { marginTop: 3, gap: 2, pointerEvents: "none" },
  step: { flexDirection: "row", alignItems: "center", gap: 7 },
  stepText: { flexShrink: 1, minWidth: 0, fontFamily: Fonts.semiBold, fontSize: 13 },
  stepDistance: { fontFamily: Fonts.medium, fontSize: 13 },
  faint: { flexShrink: 0, opacity: 0.75 },
});
