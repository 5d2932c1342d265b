/*
 * Draws the accuracy summary for one bearing model from a list of guesses its parent has already
 * filtered. The list is split by kind of target for three gauges, while the bucket tally, the
 * total score and the tightest country hit are worked out from the whole list. The card keeps no
 * state: a tap on the model switch or on the info button goes to the parent through callbacks, and
 * new props bring the result back.
 */
import { StyleSheet, View } from "react-native";
import { getCountryName } from "@/game/countries/catalogue";
import { isOwnPin, tightestHit } from "@/game/stats/playerRecord";
import { formatWhole } from "@/geo/format";
import { useLanguage, useT } from "@/i18n";
import { bucketCounts, totalScore } from "@/rules/guessStats";
import { isCountryId, isLandmarkId } from "@/rules/guessTargets";
import type { BearingModel } from "@/rules/types";
import type { Guess } from "@/store/types";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { SegmentedControl } from "@/ui/choice/SegmentedControl";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import { AccuracyGauge } from "./AccuracyGauge";
import { BEARING_MODE_ICON } from "./bearingModel";
import { BucketTally } from "./BucketTally";

interface Props {
  /** All guesses with this model. */
  guesses: readonly Guess[];
  /**
   * Only sets the selected segment; the card does not filter by it. The parent must therefore
   * change this together with the guesses, or the figures would belong to the other model.
   */
  model: BearingModel;
  /**
   * Receives the tapped model. The switch moves only once the parent passes that model back in.
   */
  onChangeModel: (model: BearingModel) => void;
  onExplain: () => void;
}

/** Accuracy over all guesses with one of the two models. */
export function AccuracyCard({ guesses, model, onChangeModel, onExplain }: Props) {
  const t = useT();
  const language = useLanguage();
  const colors = useM3Colors();
  // Can be empty, and then the last line of the card is left out. Its width is rounded for
  // display, so 3.6 is shown as 4 degrees.
  const tightest = tightestHit(guesses);
  // Picks guesses by testing the target's id. It runs once per gauge, each time over the whole
  // list. A guess whose id passes none of the three tests would be missing from the gauges but
  // still count in the tally and the total.
  const aimedAt = (isKind: (id: string) => boolean) => guesses.filter(({ pinId }) => isKind(pinId));
  return (
    <View style={[styles.card, { backgroundColor: colors.surfaceContainer }]}>
      <SegmentedControl
        segments={[
          { value: "flat", label: t("gameMode.bearingRuleFlat"), icon: BEARING_MODE_ICON.flat },
          { value: "globe", label: t("gameMode.bearingRuleGlobe"), icon: BEARING_MODE_ICON.globe },
        ]}
        value={model}
        onChange={onChangeModel}
        trackColor={colors.surfaceContainerHigh}
        announceSelected
      />
      <View style={styles.gauges}>
        <AccuracyGauge
          icon="location-dot"
          label={t("guess.sectionMine")}
          guesses={aimedAt(isOwnPin)}
        />
        <AccuracyGauge
          icon="landmark"
          label={t("guess.sectionFamous")}
          guesses={aimedAt(isLandmarkId)}
        />
        <AccuracyGauge
          icon="earth-americas"
          label={t("guess.sectionCountries")}
          guesses={aimedAt(isCountryId)}
        />
      </View>
      <BucketTally counts={bucketCounts(guesses)} />
      <View style={[styles.score, { borderTopColor: colors.outlineVariant }]}>
        <Text style={[styles.caption, { color: colors.onSurfaceVariant }]}>
          {t("guess.statScore")}
        </Text>
        <Text style={[styles.total, { color: colors.onSurface }]}>
          {formatWhole(totalScore(guesses))}
        </Text>
        <PlatformPressable
          borderless
          hitSlop={12}
          accessibilityLabel={t("scoringHelp.title")}
          onPress={onExplain}
          style={styles.help}
        >
          <FaIcon name="circle-info" size={18} color={colors.primary} solid />
        </PlatformPressable>
      </View>
      {tightest && (
        <Text style={[styles.tightest, { color: colors.onSurfaceVariant }]}>
          {t("gameMode.countriesTightest", {
            name: getCountryName(tightest.code, language),
            deg: Math.round(tightest.widthDeg),
          })}
        </Text>
      )}
    </View>
  );
}

/**
 * The negative margin of the tightest line works against the card's gap: 20 - 8 leaves 12 between
 * it and the score row. The help button's radius of 9 is half its icon size of 18, which makes it
 * round.
 */
const styles = StyleSheet.create({
  card: { borderRadius: 16, padding: 16, gap: 20 },
  gauges: { flexDirection: "row" },
  score: {
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    gap: 8,
    paddingTop: 14,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  caption: { fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
  total: { fontFamily: Fonts.bold, fontSize: 20, lineHeight: 26 },
  help: { borderRadius: 9 },
  tightest: {
    marginTop: -8,
    fontFamily: Fonts.regular,
    fontSize: 13,
    lineHeight: 18,
    textAlign: "center",
  },
});
