/*
 * Shows one wind reading as a chip at the bearing the wind comes from, with a label that tells
 * direction and speed in words. The chip's opacity stands for the age of the reading, the size and
 * opacity of the glyph inside for its strength.
 */
import { StyleSheet, View } from "react-native";
import { useDialBearing } from "@/compass/pins/useActivePin";
import { nearestCardinalKey } from "@/geo/bearings";
import { formatWindSpeed } from "@/geo/format";
import { useT } from "@/i18n";
import { LAST_KNOWN_OPACITY } from "@/marks/freshness/freshness";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { useUnits } from "@/ui/useUnits";
import { CHIP_SIZE, RingChip } from "./RingChip";
import { type Wind, windLook } from "./wind";

/** Where the wind comes from; it blows towards the middle of the dial. */
export function WindChip({ wind: { fromDeg, speedKmh, isStale } }: { wind: Wind }) {
  const t = useT();
  const { primary } = useM3Colors();
  const { system } = useUnits();
  // A wind from the dial's top (0) turns the glyph by 90 degrees clockwise, so that its right side
  // points down to the middle; one from the right (90) turns it by 180.
  const inwardDeg = useDialBearing()(fromDeg) + 90;
  const { share, opacity } = windLook(speedKmh);
  const direction = t(`cardinals.${nearestCardinalKey(fromDeg) ?? "n"}`);
  const speed = formatWindSpeed(speedKmh, system, t);
  return (
    <RingChip
      bearingDeg={fromDeg}
      opacity={isStale ? LAST_KNOWN_OPACITY : 1}
      label={t("compass.windFrom", { direction, speed })}
    >
      <View style={[styles.glyph, { opacity, transform: [{ rotate: `${inwardDeg}deg` }] }]}>
        <FaIcon name="wind" size={CHIP_SIZE * share} color={primary} solid />
      </View>
    </RingChip>
  );
}

const styles = StyleSheet.create({
  glyph: { width: CHIP_SIZE, height: CHIP_SIZE, alignItems: "center", justifyContent: "center" },
});
