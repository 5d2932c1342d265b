/*
 * Lets the user choose a bearing model and shows what the choice does to one fixed example guess.
 * The current value selects one of the two cards and is also used to score the example. The map
 * and the readout below are drawn from that one result, so they change together when the parent
 * passes in a new value.
 */
import { StyleSheet, View } from "react-native";
import { BUCKET_LABEL_KEY } from "@/game/buckets/buckets";
import { GuessRevealMap } from "@/game/reveal/GuessRevealMap";
import { useT } from "@/i18n";
import type { BearingModel } from "@/rules/types";
import { useM3Colors } from "@/theme/ThemeContext";
import { BEARING_MODE_ICON } from "./bearingModel";
import { ModeCard } from "./ModeCard";
import { ReadoutRow } from "./ReadoutRow";
import { EXAMPLE, scoreExample } from "./workedExample";

interface Props {
  /**
   * Decides both which card is checked and which model the example uses. No copy is kept here, so
   * a tap has no effect until the parent updates it.
   */
  value: BearingModel;
  onChange: (model: BearingModel) => void;
}

/** Choice between the two models, with an example scored by each. */
export function BearingModePicker({ value, onChange }: Props) {
  const t = useT();
  const colors = useM3Colors();
  // Scored again on each render with the current model. The guessed bearing comes from the
  // constant example and stays the same; the true bearing, the error and the bucket come from this
  // result.
  const { actualBearing, distanceMeters, errorDeg, bucket, cardinal } = scoreExample(value);
  // Rounded for display only: an error of 12.4 reads as 12. It is joined to the bucket's name in
  // the score row.
  const off = t("gameMode.exampleErrorOff", { deg: Math.round(errorDeg) });
  return (
    <View>
      <View role="radiogroup" aria-label={t("gameMode.chooseRuleTitle")} style={styles.cards}>
        <ModeCard
          model="flat"
          icon={BEARING_MODE_ICON.flat}
          title={t("gameMode.bearingRuleFlat")}
          titleTag={t("gameMode.bearingRuleFlatDefaultTag")}
          blurb={t("gameMode.bearingRuleFlatShort")}
          selected={value === "flat"}
          onPress={onChange}
        />
        <ModeCard
          model="globe"
          icon={BEARING_MODE_ICON.globe}
          title={t("gameMode.bearingRuleGlobe")}
          blurb={t("gameMode.bearingRuleGlobeShort")}
          selected={value === "globe"}
          onPress={onChange}
        />
      </View>
      <View style={[styles.map, { backgroundColor: colors.surfaceContainer }]}>
        <GuessRevealMap
          {...EXAMPLE}
          targetName={t("gameMode.bearingRuleExampleTarget")}
          actualBearing={actualBearing}
          distanceMeters={distanceMeters}
          bearingModel={value}
          borderRadius={MAP_RADIUS}
          showHeadingPuck={false}
          interactive={false}
        />
      </View>
      <View style={[styles.readout, { backgroundColor: colors.surfaceContainer }]}>
        <ReadoutRow label={t("gameMode.exampleGuessLabel")} value={`${EXAMPLE.guessBearing}°`} />
        <ReadoutRow
          label={t("gameMode.exampleScoreLabel")}
          value={`${t(BUCKET_LABEL_KEY[bucket])} · ${off}`}
          emphasis
        />
        <ReadoutRow
          label={t("gameMode.exampleBullseyeLabel")}
          value={t("gameMode.exampleBullseyeValue", {
            deg: Math.round(actualBearing),
            cardinal: t(`cardinalNames.${cardinal}`),
          })}
        />
      </View>
    </View>
  );
}

/**
 * Given to the map and to the clipping view around it, so that their corners match. It has to stay
 * above the styles, which read it while the module loads; the component reads it only when
 * rendering.
 */
const MAP_RADIUS = 16;

const styles = StyleSheet.create({
  cards: { flexDirection: "row", gap: 12 },
  map: { height: 260, marginTop: 16, borderRadius: MAP_RADIUS, overflow: "hidden" },
  readout: { marginTop: 12, padding: 16, gap: 8, borderRadius: 16 },
});
