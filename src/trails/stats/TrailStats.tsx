import { useMemo } from "react";
import { StyleSheet, View } from "react-native";
import { formatDurationSeconds, formatWhole } from "@/geo/format";
import { trailLengthM } from "@/geo/trailPath";
import { useT } from "@/i18n";
import { isDrawnTrail } from "@/store/records";
import type { Trail } from "@/store/types";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import { useUnits } from "@/ui/useUnits";
import { StepsPrompt } from "./StepsPrompt";

/** Length, duration and steps of a saved trail, in a line. */
export function TrailStats({ trail }: { trail: Trail }) {
  const t = useT();
  const units = useUnits();
  const lengthM = useMemo(() => trailLengthM(trail.points), [trail.points]);
  if (trail.points.length < 2) return null;
  const { startedAt, endedAt, steps } = trail;
  const isWalked = !isDrawnTrail(trail);
  return (
    <View style={styles.column}>
      <View style={styles.row}>
        <Stat icon="route" text={units.distance(lengthM)} />
        {isWalked && (
          <Stat icon="stopwatch" text={formatDurationSeconds((endedAt - startedAt) / 1000, t)} />
        )}
        {isWalked && steps ? (
          <Stat
            icon="shoe-prints"
            text={formatWhole(steps)}
            spoken={t("trail.steps.a11yCount", { count: steps })}
          />
        ) : null}
      </View>
      {isWalked && !steps && <StepsPrompt />}
    </View>
  );
}

function Stat({ icon, text, spoken }: { icon: GlyphName; text: string; spoken?: string }) {
  const colors = useM3Colors();
  return (
    <View accessible role="note" aria-label={spoken ?? text} style={styles.stat}>
      <FaIcon name={icon} size={14} color={colors.primary} solid />
      <Text style={[styles.text, { color: colors.onSurface }]}>{text}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { alignSelf: "stretch", gap: 12 },
  row: { flexDirection: "row", flexWrap: "wrap", justifyContent: "center", gap: 16, rowGap: 4 },
  stat: { flexDirection: "row", alignItems: "center", gap: 6 },
  text: { fontFamily: Fonts.medium, fontSize: 14, lineHeight: 20 },
});
