/*
 * Shows one row of figures for a saved trail, with an optional block beneath it. The exported
 * component rules out missing and too short trails, formats the length, and splits the rest in
 * two: drawn trails get their length alone, walked ones also a duration and a place for steps. The
 * walked branch joins the stored count with the state of the step permission and fills at most one
 * of two places: a slot in the row (count or chip) or the space below it (card or note).
 */
import { type ReactNode, useMemo } from "react";
import { StyleSheet, View } from "react-native";
import { formatDistance, formatDurationSeconds, formatWhole } from "@/geo/format";
import { trailLengthM } from "@/geo/trail/trailPath";
import type { UnitSystem } from "@/geo/types";
import { type Translate, useT } from "@/i18n";
import { isStepCountable } from "@/sensors/stepPlan";
import { currentStepHistoryStart } from "@/sensors/steps";
import { useStepPermission } from "@/sensors/useStepPermission";
import { useAppStore } from "@/store/appStore";
import { isDrawnTrail } from "@/store/records";
import type { Trail } from "@/store/types";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import { StepCard, StepChip } from "./StepCard";
import { stepQuestion } from "./stepQuestion";

interface Props {
  trail: Trail | undefined;
  unitSystem: UnitSystem;
}

/** Length, duration and steps of a saved trail, in one line. */
export function TrailStats({ trail, unitSystem }: Props) {
  const t = useT();
  // Hooks must run in the same order on each render, so this one stands before the early return
  // and copes with a missing trail by giving 0.
  const lengthM = useMemo(() => (trail ? trailLengthM(trail.points) : 0), [trail]);
  // A single point spans no distance, so a trail needs two points to get a row.
  if (!trail || trail.points.length < 2) return null;
  const distance = formatDistance(lengthM, unitSystem);
  if (isDrawnTrail(trail)) return <StatsRow distance={distance} />;
  // Both times are in milliseconds. A walk from 1,000 to 601,000 gives 600,000, which the
  // formatter below turns into 600 seconds.
  const duration = formatTrailDuration(trail.endedAt - trail.startedAt, t);
  return <WalkedTrailStats {...{ trail, distance, duration }} />;
}

export const formatTrailDuration = (ms: number, t: Translate): string =>
  formatDurationSeconds(ms / 1000, t);

interface WalkedProps {
  trail: Trail;
  distance: string;
  duration: string;
}

function WalkedTrailStats({ trail, distance, duration }: WalkedProps) {
  const t = useT();
  const colors = useM3Colors();
  const isCollapsed = useAppStore((state) => state.stepsPromptCollapsed);
  // The rest object holds what the hook returns besides these two, and goes to stepQuestion as it
  // is.
  const { justGranted, request, ...state } = useStepPermission();
  const { steps } = trail;
  // A stored count ends the matter: no question is asked, whatever the permission says. A count of
  // 0 is falsy and takes the same path as a missing one.
  const question = steps ? null : stepQuestion(state);
  // Explains why a permission given a moment ago changes nothing here: the step history starts too
  // late for this trail. Without the test of justGranted, the note would also appear below old
  // trails whose steps were never counted.
  const isForNextTrail =
    !steps &&
    justGranted &&
    state.permission?.granted === true &&
    !state.playServicesBlocked &&
    !isStepCountable(trail, currentStepHistoryStart());

  let stepsSlot: ReactNode = null;
  if (steps) {
    stepsSlot = (
      <Stat
        icon="shoe-prints"
        text={formatWhole(steps)}
        spoken={t("trail.steps.a11yCount", { count: steps })}
      />
    );
  } else if (question && isCollapsed) {
    stepsSlot = <StepChip />;
  }

  let below: ReactNode = null;
  if (question && !isCollapsed) {
    // A question without openSettings can be answered in the app, so its button falls back to the
    // permission request.
    below = (
      <StepCard
        message={t(question.message)}
        button={t(question.button)}
        onPress={() => void (question.openSettings ?? request)()}
      />
    );
  } else if (isForNextTrail) {
    below = (
      <Text aria-live="polite" style={[styles.note, { color: colors.onSurfaceVariant }]}>
        {t("trail.steps.nextTrail")}
      </Text>
    );
  }
  return <StatsRow {...{ distance, duration, stepsSlot, below }} />;
}

interface StatsRowProps {
  distance: string;
  duration?: string;
  stepsSlot?: ReactNode;
  below?: ReactNode;
}

function StatsRow({ distance, duration, stepsSlot, below }: StatsRowProps) {
  return (
    <View style={styles.column}>
      <View style={styles.row}>
        <Stat icon="route" text={distance} />
        {duration && <Stat icon="stopwatch" text={duration} />}
        {stepsSlot}
      </View>
      {below}
    </View>
  );
}

/**
 * Icon and text form one element for screen readers, which read `spoken` if it is given, so a bare
 * number can be announced with its meaning.
 */
function Stat({ icon, text, spoken }: { icon: GlyphName; text: string; spoken?: string }) {
  return (
    <View accessible role="note" aria-label={spoken ?? text} style={styles.stat}>
      <StatIcon name={icon} />
      <StatText text={text} />
    </View>
  );
}

function StatIcon({ name }: { name: GlyphName }) {
  const { primary } = useM3Colors();
  return <FaIcon name={name} size={14} color={primary} solid />;
}

function StatText({ text }: { text: string }) {
  const { onSurface } = useM3Colors();
  return <Text style={[styles.text, { color: onSurface }]}>{text}</Text>;
}

const styles = StyleSheet.create({
  column: { alignSelf: "stretch", gap: 12 },
  row: { flexDirection: "row", flexWrap: "wrap", justifyContent: "center", gap: 16, rowGap: 4 },
  stat: { flexDirection: "row", alignItems: "center", gap: 6 },
  text: { fontFamily: Fonts.medium, fontSize: 14, lineHeight: 20 },
  note: { fontFamily: Fonts.regular, fontSize: 13, lineHeight: 18, textAlign: "center" },
});
