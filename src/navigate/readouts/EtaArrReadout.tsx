import { useEffect, useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { useStore } from "zustand";
import { formatOneDecimal } from "@/geo/format";
import { speedUnitInfo } from "@/geo/units";
import { useT } from "@/i18n";
import { IS_RTL } from "@/i18n/direction";
import { useRenderPerfLog } from "@/platform/useRenderPerfLog";
import { useAppStore } from "@/store/appStore";
import { fixtureTimeLocale } from "@/store/screenshotMode";
import { Fonts, useReferenceFontSize } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { useUnits } from "@/ui/useUnits";
import { Text } from "@/ui/text/Text";
import { UnitRow } from "@/ui/text/UnitRow";
import type { Guidance } from "@/navigate/guidance/guidance";
import { formatArrivalClock, formatEtaCompact, formatSpeed } from "./etaTexts";
import { spokenUnit } from "@/geo/spokenUnit";

/** The column's share of the window, less its inset: the arrow stands beside it. */
const WINDOW_SHARE = 0.25;
const INSET = 20;

/** For developers who look at the column's room: the same in every place and language. */
const FORCED = {
  left: { value: "13", unit: "min", prefix: "" },
  clock: { value: "10:09", suffix: "PM" },
  speed: 4.6,
};

interface Props {
  guidance: Guidance;
  /** Side by side, where the screen is low. */
  inRow: boolean;
  onHeight: (height: number) => void;
}

/** Time to go, time of arrival and speed, in a column that shrinks on a narrow screen. */
export function EtaArrReadout({ guidance, inRow, onHeight }: Props) {
  useRenderPerfLog("eta-readout");
  useEffect(() => guidance.followSteps(), [guidance]);
  const t = useT();
  const eta = useStore(guidance.state, (state) => state.eta);
  const speedFormat = useAppStore((state) => state.speedFormat);
  const speedUnit = speedUnitInfo(useUnits().system, speedFormat);
  const [widest, setWidest] = useState(0);
  const [rowRoom, setRowRoom] = useState(0);
  const columnRoom = useWindowDimensions().width * WINDOW_SHARE - INSET;
  const room = inRow ? rowRoom : columnRoom;
  const scale = widest > 0 && room > 0 ? Math.min(1, room / widest) : 1;
  const isForced = useAppStore((state) => state.devForceEtaArr);
  if (eta.kind === "none") return null;

  const left = isForced ? FORCED.left : formatEtaCompact(eta, t);
  const clock = isForced ? FORCED.clock : formatArrivalClock(eta, fixtureTimeLocale());
  const speed = isForced
    ? formatOneDecimal(FORCED.speed)
    : formatSpeed(eta.speedMps, speedUnit.factor);
  const speedText = t(speedUnit.unitKey);
  const arrived = eta.kind === "arrived" && t("arrival.youveArrived");
  const figures = (
    <View
      onLayout={({ nativeEvent: { layout } }) => {
        // The width only grows, so that the arrow's size doesn't follow every digit.
        setWidest((before) => Math.max(before, layout.width));
        onHeight(layout.height);
      }}
      style={[
        styles.figures,
        inRow && styles.row,
        scale < 1 && { transform: [{ scale }], transformOrigin: IS_RTL ? "right top" : "left top" },
      ]}
    >
      <Figure
        caption={t("navigate.etaLabel")}
        value={left ? left.prefix + left.value : "—"}
        unit={left?.unit}
        spoken={
          arrived ||
          t("a11y.navigate.eta", {
            value: left?.value,
            unit: left ? spokenUnit(t, left.unit) : "",
          })
        }
      />
      <Figure
        caption={t("navigate.arrLabel")}
        value={clock?.value ?? "—"}
        unit={clock?.suffix.toLowerCase()}
        spoken={arrived || t("a11y.navigate.arr", { value: clock?.value, suffix: clock?.suffix })}
      />
      <Figure
        caption={t("navigate.spdLabel")}
        value={speed}
        unit={speedText}
        spoken={t("a11y.navigate.spd", { value: speed, unit: spokenUnit(t, speedText) })}
      />
    </View>
  );
  if (!inRow) return figures;
  return (
    <View
      onLayout={({ nativeEvent }) => setRowRoom(nativeEvent.layout.width)}
      style={styles.untouched}
    >
      <View style={styles.endless}>{figures}</View>
    </View>
  );
}

interface FigureProps {
  caption: string;
  value: string;
  unit: string | undefined;
  spoken: string;
}

function Figure({ caption, value, unit = "", spoken }: FigureProps) {
  const colors = useM3Colors();
  const drawn = useReferenceFontSize();
  const unitSize = Math.max(12, drawn(20 * Math.min(1, 4 / (unit.length || 1))));
  return (
    <View accessible role="img" aria-label={spoken}>
      <Text aria-hidden style={[styles.caption, { color: colors.secondary }]}>
        {caption}
      </Text>
      <UnitRow unit={unit} aria-hidden style={styles.figure}>
        <Text
          allowFontScaling={false}
          style={[styles.value, { fontSize: drawn(26), color: colors.onSurface }]}
        >
          {value}
        </Text>
        {unit !== "" && (
          <Text
            allowFontScaling={false}
            style={[styles.unit, { fontSize: unitSize, color: colors.onSurfaceVariant }]}
          >
            {unit}
          </Text>
        )}
      </UnitRow>
    </View>
  );
}

const styles = StyleSheet.create({
  figures: { alignSelf: "flex-start", gap: 16, pointerEvents: "none" },
  caption: { alignSelf: "flex-start", fontFamily: Fonts.semiBold, fontSize: 12, letterSpacing: 1 },
  row: { flexDirection: "row" },
  untouched: { pointerEvents: "none" },
  /** Here a row is as wide as it would be, and can be measured. */
  endless: { width: 1000 },
  figure: {
    alignSelf: "flex-start",
    flexDirection: "row",
    alignItems: "baseline",
    gap: 6,
    marginTop: 2,
  },
  value: { fontFamily: Fonts.semiBold, fontVariant: ["tabular-nums"] },
  unit: { fontFamily: Fonts.medium },
});
