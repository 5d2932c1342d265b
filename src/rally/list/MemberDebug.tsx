/*
 * Shows a small table of technical values about one member. The helpers turn optional fields of
 * the records into text, so that missing data appears as a word such as "unknown" instead of an
 * empty cell. The rows are gathered as pairs of label and value and drawn by a single loop.
 */
import { StyleSheet, View } from "react-native";
import { getTimeLocale } from "@/i18n";
import { entryOf } from "@/lib/entryOf";
import type { RallyMember, RallyPosition } from "@/rally/core/records";
import type { RallyFocusRequestState } from "@/rally/focus/askForPositions";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";

interface Props {
  uid: string;
  member: RallyMember;
  position: RallyPosition | undefined;
  wake: RallyFocusRequestState["wake"];
}

const debugClock = (at: number) =>
  new Intl.DateTimeFormat(getTimeLocale(), {
    hour: "numeric",
    minute: "2-digit",
    second: "2-digit",
  }).format(at);

const PLATFORMS: Readonly<Record<string, string>> = { ios: "iOS", android: "Android" };

/**
 * A missing version leaves "iOS " with a space at its end, which the trim removes. A platform
 * without an entry in the table gives "unknown", and its version is dropped too.
 */
function platformOf({ platform = "", osVersion = "" }: RallyMember): string {
  const name = entryOf(PLATFORMS, platform);
  return name ? `${name} ${osVersion}`.trim() : "unknown";
}

/**
 * With a fix at 10:00:00 and a write at 10:00:04.4, the result is the time of the fix followed by
 * "written +4s". If one of the two times is missing, the other is shown without a delay.
 */
function fixOf({ fixedAt, updatedAt }: RallyPosition): string {
  if (updatedAt === undefined) return fixedAt === undefined ? "unknown" : debugClock(fixedAt);
  if (fixedAt === undefined) return `${debugClock(updatedAt)} (write time, no fixedAt)`;
  // A write time that lies before the fix would give a negative delay, which is shown as 0.
  const delayS = Math.max(0, Math.round((updatedAt - fixedAt) / 1000));
  return `${debugClock(fixedAt)} · written +${delayS}s`;
}

/**
 * A missing boost counts as 0 and thus as long over. The comparison with the clock happens at
 * rendering, so an expired boost reads "off" only after the next render.
 */
function positionRows(position: RallyPosition): [string, string][] {
  const { accuracy, boostedUntil = 0 } = position;
  return [
    ["Accuracy", accuracy === null ? "unknown" : `±${Math.round(accuracy)} m`],
    ["Fix", fixOf(position)],
    ["Boost", boostedUntil > Date.now() ? `until ${debugClock(boostedUntil)}` : "off"],
  ];
}

/** Technical details of a member, for developers. */
export function MemberDebug({ uid, member, position, wake }: Props) {
  const colors = useM3Colors();
  // The labels also serve as React keys, so each must be unique. Without a position its three rows
  // are left out, while the wake push keeps its row and shows a dash.
  const rows = [
    ["Pellmora", member.appVersion ?? "unknown (pre-1.10.1)"],
    ["Platform", platformOf(member)],
    ["UID", `${uid.slice(0, 8)}…`],
    ...(position ? positionRows(position) : []),
    ["Wake push", wake ? `${wake.outcome} · ${debugClock(wake.at)}` : "—"],
  ] as const;
  return (
    <View style={[styles.table, { backgroundColor: colors.surfaceContainerHighest }]}>
      {rows.map(([label, value]) => (
        <View key={label} style={styles.row}>
          <Text style={[styles.label, { color: colors.onSurfaceVariant }]}>{label}</Text>
          <Text style={[styles.value, { color: colors.onSurface }]}>{value}</Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  table: { borderRadius: 12, padding: 12, gap: 4 },
  row: { flexDirection: "row" },
  label: { width: 92, fontFamily: Fonts.medium, fontSize: 12, lineHeight: 17 },
  value: {
    flex: 1,
    fontFamily: Fonts.regular,
    fontSize: 12,
    lineHeight: 17,
    fontVariant: ["tabular-nums"],
  },
});
