/*
 * Reads the wind from `useSky` and draws it as a chip on the ring, or nothing while there is none.
 * The unchanged bearing places the chip and picks the direction in the label; only the glyph's
 * rotation uses the bearing on the dial. The speed decides how large and how opaque the glyph is.
 */
import { StyleSheet, View } from "react-native";
import { CHIP_SIZE } from "@/compass/dial/geometry";
import { useDialBearing } from "@/compass/pins/useActivePin";
import { nearestCardinalKey } from "@/geo/bearings";
import { formatWindSpeed } from "@/geo/format";
import { useT } from "@/i18n";
import { LAST_KNOWN_OPACITY } from "@/location/freshness/freshness";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { useUnits } from "@/ui/useUnits";
import { RingChip } from "./RingChip";
import { useSky } from "./SkyContext";
import { windLook } from "./wind";

/** The wind on the dial, at the direction it comes from. */
export function WindOverlay() {
  const t = useT();
  const { primary } = useM3Colors();
  const { system } = useUnits();
  const toDialBearing = useDialBearing();
  const { wind } = useSky();
  // Stands below the hooks, which have to run on each render, with or without a wind.
  if (!wind) return null;
  const { windFromDeg, windSpeedKph, stale } = wind;
  const inwardDeg = toDialBearing(windFromDeg) + 90;
  // At 10 km/h the share is about 0.77 and the opacity about 0.76; from 30 km/h on both are 1.
  const { share, opacity } = windLook(windSpeedKph);
  const direction = t(`cardinals.${nearestCardinalKey(windFromDeg) ?? "n"}`);
  const speedLabel = formatWindSpeed(windSpeedKph, system, t);
  return (
    <RingChip
      bearingDeg={windFromDeg}
      opacity={stale ? LAST_KNOWN_OPACITY : 1}
      label={t("compass.windFrom", { direction, speed: speedLabel })}
    >
      <View style={[styles.glyph, { opacity, transform: [{ rotate: `${inwardDeg}deg` }] }]}>
        <FaIcon name="wind" size={CHIP_SIZE * share} color={primary} solid />
      </View>
    </RingChip>
  );
}

/**
 * The box keeps the chip's full size whatever the share, so the glyph turns about the chip's
 * centre.
 */
const styles = StyleSheet.create({
  glyph: { width: CHIP_SIZE, height: CHIP_SIZE, alignItems: "center", justifyContent: "center" },
});
