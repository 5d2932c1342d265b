/*
 * Settings section with one row of accuracy for each place guessed with the given model, or
 * nothing if there is none. Guesses and pins come from the store; the guesses are narrowed to the
 * model, grouped by place, and the statistics of each place go to a PinStatsRow.
 */
import { StyleSheet, View } from "react-native";
import { targetStats } from "@/game/stats/playerRecord";
import { useT } from "@/i18n";
import { guessesForModel } from "@/rules/guessStats";
import type { BearingModel } from "@/rules/types";
import { useAppStore } from "@/store/appStore";
import { useM3Colors } from "@/theme/ThemeContext";
import { SectionHeader } from "@/ui/list/SectionHeader";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { PinStatsRow } from "./PinStatsRow";

/** Accuracy for each place with this model. */
export function PlaceRecords({ model }: { model: BearingModel }) {
  const t = useT();
  const colors = useM3Colors();
  const guesses = useAppStore((state) => state.guesses);
  const pins = useAppStore((state) => state.pins);
  // The filter runs first, so counts, order and accuracy in the rows leave out guesses made with
  // another model.
  const places = targetStats(guessesForModel(guesses, model), pins);
  // Without this the heading would stand above an empty card.
  if (places.length === 0) return null;
  return (
    <>
      <SectionHeader label={t("gameMode.byPinHeading")} colors={colors} />
      <View style={[styles.card, { backgroundColor: colors.surfaceContainer }]}>
        {places.map((stats, index) => (
          <View
            key={stats.id}
            style={index > 0 && [styles.rule, { borderTopColor: `${colors.outline}33` }]}
          >
            <PinStatsRow stats={stats} />
          </View>
        ))}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  card: {
    marginHorizontal: SETTINGS_GUTTER,
    borderRadius: 16,
    paddingHorizontal: 16,
    paddingVertical: 4,
  },
  rule: { borderTopWidth: StyleSheet.hairlineWidth },
});
