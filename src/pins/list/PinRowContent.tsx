/*
 * Lays out the usual row: tile, name with one line of detail below it, and the distance readout at
 * the end. The countdown and the distances come ready-made from PinRowButton; the scales, units
 * and trash state are read from the list context.
 */
import { StyleSheet, View } from "react-native";
import { PinTile } from "@/marks/PinTile";
import type { Pin, TrashedPin } from "@/store/types";
import { useM3Colors } from "@/theme/ThemeContext";
import { ROW_TILE_GAP, ROW_TILE_SIZE } from "@/ui/list/rowMetrics";
import type { RowDistances } from "./distances";
import { useList } from "./ListContext";
import { PinNameLine } from "./PinNameLine";
import { RowReadout } from "./RowReadout";
import type { Countdown } from "./rowTexts";
import { TempPinCountdown } from "./TempPinCountdown";
import { TrailStat } from "./TrailStat";

interface Props {
  pin: Pin | TrashedPin;
  distances: RowDistances | null;
  /**
   * If given, it takes the place of the trail length, since there is room for one detail line.
   */
  ending: Countdown | null;
  /**
   * Undefined if no length is known, which leaves the line below the name empty. A length of 0
   * would still be shown.
   */
  trailLengthM?: number;
}

export function PinRowContent({ pin, distances, ending, trailLengthM }: Props) {
  const colors = useM3Colors();
  const list = useList();
  const { rowScale, textScale } = list.metrics;
  return (
    <View style={[styles.row, { gap: ROW_TILE_GAP * rowScale }]}>
      <PinTile pin={pin} size={ROW_TILE_SIZE * rowScale} ringColor={colors.surfaceContainer} />
      <View style={styles.texts}>
        <PinNameLine pin={pin} textScale={textScale} />
        {ending ? (
          <TempPinCountdown
            {...ending}
            color={colors.error}
            glyph={list.trashed ? "trash-can" : "hourglass-half"}
            textScale={textScale}
            iconScale={textScale}
          />
        ) : (
          trailLengthM !== undefined && (
            <TrailStat
              glyph="route"
              color={colors.primary}
              {...list.units.distanceParts(trailLengthM)}
              emphasized
              textScale={textScale}
            />
          )
        )}
      </View>
      <RowReadout distances={distances} textScale={textScale} />
    </View>
  );
}

/**
 * The texts take the width left between tile and readout, which pushes the readout to the row's
 * end and makes long names shorten.
 */
const styles = StyleSheet.create({
  row: { flex: 1, flexDirection: "row", alignItems: "center" },
  texts: { flex: 1 },
});
