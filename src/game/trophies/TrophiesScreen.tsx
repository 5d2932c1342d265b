/*
 * Lists the trophies in the order of TROPHIES, earned or not, under a counter of earned and total.
 * The screen reads the unlock records from the store and hands each row its trophy and the time of
 * unlocking. From the presence of that time the row derives its look, its spoken label and its
 * date line.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { getNumberLocale, useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import { formatDateAndTime } from "@/i18n/relativeTime";
import { hintProps } from "@/platform/spokenHint";
import { type Trophy, TROPHIES } from "@/rules/trophies";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { ScrollingSubScreen } from "@/ui/layout/ScrollingSubScreen";
import { Text } from "@/ui/text/Text";
import { TrophyBadge } from "./TrophyBadge";
import { useEarnedTrophies } from "./useEarnedTrophies";

export function TrophiesScreen() {
  const t = useT();
  const colors = useM3Colors();
  // Looked up by trophy id. A trophy without a record gives undefined and shows as not earned; a
  // record whose id is not in TROPHIES gets no row.
  const unlocked = useAppStore((state) => state.trophies);
  const counts = useEarnedTrophies();
  return (
    <ScrollingSubScreen title={t("trophies.title")} style={styles.content} bottomRoom={48}>
      <Text style={[styles.counter, { color: colors.onSurfaceVariant }]}>
        {t("trophies.counter", counts)}
      </Text>
      {TROPHIES.map((trophy) => (
        <TrophyRow key={trophy.id} trophy={trophy} unlockedAt={unlocked[trophy.id]?.unlockedAt} />
      ))}
    </ScrollingSubScreen>
  );
}

interface RowProps {
  trophy: Trophy;
  /** Absent until the trophy is earned. */
  unlockedAt?: number;
}

function TrophyRow({ trophy: { id, icon }, unlockedAt }: RowProps) {
  const t = useT();
  const colors = useM3Colors();
  // Read once when the row mounts, so later renders format the date against the same moment.
  const [now] = useState(() => Date.now());
  // Compared with undefined rather than by truthiness, so a time of 0 would still count as earned.
  const isEarned = unlockedAt !== undefined;
  const name = t(`trophies.${id}.name`);
  const criterion = t(`trophies.${id}.criterion`);
  // False for a trophy not yet earned, which leaves out the date line below. Otherwise just the
  // `date` part of the formatted moment is used.
  const earnedOn =
    isEarned &&
    t("trophies.earnedOn", { when: formatDateAndTime(unlockedAt, now, getNumberLocale()).date });
  // The row is a single accessible element, so a screen reader doesn't stop at each text. The
  // label carries the name, the hint the criterion and, once earned, the date.
  return (
    <View
      accessible
      role="img"
      {...hintProps(listed([criterion, earnedOn]))}
      aria-label={isEarned ? t("trophies.earnedA11y", { name }) : name}
      style={[
        styles.row,
        { backgroundColor: colors.surfaceContainer },
        !isEarned && styles.notEarned,
      ]}
    >
      <TrophyBadge icon={icon} size={48} isEarned={isEarned} />
      <View style={styles.texts}>
        <Text style={[styles.name, { color: colors.onSurface }]}>{name}</Text>
        <Text style={[styles.criterion, { color: colors.onSurfaceVariant }]}>{criterion}</Text>
        {earnedOn && <Text style={[styles.when, { color: colors.primary }]}>{earnedOn}</Text>}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  content: { padding: 16, gap: 12 },
  counter: { fontFamily: Fonts.medium, fontSize: 14, lineHeight: 20 },
  row: { flexDirection: "row", alignItems: "center", gap: 14, padding: 14, borderRadius: 20 },
  notEarned: { opacity: 0.55 },
  texts: { flex: 1, gap: 2 },
  name: { fontFamily: Fonts.medium, fontSize: 16, lineHeight: 22 },
  criterion: { fontFamily: Fonts.regular, fontSize: 13, lineHeight: 18 },
  when: { fontFamily: Fonts.regular, fontSize: 12, lineHeight: 16 },
});
