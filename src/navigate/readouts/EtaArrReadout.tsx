/*
 * Shows the time left, the clock time of arrival and the speed beside the arrow, shrunk to the
 * room that the layout leaves. The outer component subscribes to the guidance and hands each
 * changed eta to the inner readout through an imperative handle, so a new estimate renders only
 * the readout and not the column around it. Two layout measurements, of the room available and of
 * the content at its natural size, give the scale. While the eta is "none" the readout draws
 * nothing, unless fixed values are forced.
 */
import { type Ref, useEffect, useImperativeHandle, useRef, useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { formatOneDecimal } from "@/geo/format";
import { spokenUnit } from "@/geo/spokenUnit";
import type { UnitSystem } from "@/geo/types";
import { speedUnitInfo } from "@/geo/units";
import { useT } from "@/i18n";
import { IS_RTL } from "@/i18n/direction";
import type { EtaState } from "@/navigate/guidance/eta";
import type { Guidance } from "@/navigate/guidance/guidance";
import { useRenderPerfLog } from "@/platform/useRenderPerfLog";
import { useAppStore } from "@/store/appStore";
import type { StateFields } from "@/store/fields";
import { fixtureNowMs } from "@/store/screenshotMode";
import { Fonts, useReferenceFontSize } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import type { M3Colors } from "@/theme/types";
import { Text } from "@/ui/text/Text";
import { UnitRow } from "@/ui/text/UnitRow";
import { useUnits } from "@/ui/useUnits";
import { formatArrivalClock, formatEtaCompact, formatSpeed } from "./etaTexts";
import { useReadoutUpdates } from "./useReadoutUpdates";

/** Largest width of the column, as a share of the window's: the arrow stands beside it. */
const WINDOW_SHARE = 0.25;
/**
 * Taken off the column's share of the window: a window 400 wide leaves 400 * 0.25 - 20 = 80.
 */
const INSET = 20;

interface ColumnProps {
  guidance: Guidance;
  /** Shows the values side by side. */
  inRow: boolean;
  onHeight: (height: number) => void;
}

/** The arrival readout of a guidance, scaled down to fit beside the arrow. */
export function ArrivalColumn({ guidance, inRow, onHeight }: ColumnProps) {
  // What detectWalking returns becomes the cleanup of the effect, so it runs on unmount and before
  // another guidance takes over.
  useEffect(() => guidance.detectWalking(), [guidance]);
  const colors = useM3Colors();
  const { system } = useUnits();
  const speedFormat = useAppStore((state) => state.speedFormat);
  const forceFixture = useAppStore((state) => state.devForceEtaArr);
  const readout = useRef<EtaArrReadoutHandle>(null);
  // The eta goes straight to the readout's handle and is kept in no state here; as state, each
  // estimate would render the column too.
  useReadoutUpdates(guidance, readout, ({ eta }) => eta);

  // The natural size of the content. A transform doesn't change what onLayout reports, so scaling
  // the content doesn't feed back into this measurement.
  const [size, setSize] = useState({ width: 0, height: 0 });
  const [room, setRoom] = useState({ width: 0, height: 0 });
  const columnWidth = useWindowDimensions().width * WINDOW_SHARE - INSET;
  // A row may fill the measured width of the room; a column must keep to its share of the window,
  // whatever the room.
  const maxWidth = inRow ? room.width : columnWidth;
  // Stays 1 until there is a measured height, which also avoids a division by zero, and never
  // exceeds 1, so content isn't enlarged. Content 200 high in a room of 150 gives 0.75.
  const heightScale = size.height > 0 ? Math.min(1, room.height / size.height) : 1;
  // The smaller ratio wins, so that both dimensions fit: with 0.75 for the height, content 160
  // wide in a column of 80 gets 0.5. The width is left out while either width is zero or less, as
  // before the first layout.
  const scale =
    size.width > 0 && maxWidth > 0 ? Math.min(heightScale, maxWidth / size.width) : heightScale;
  return (
    <View
      onLayout={({ nativeEvent: { layout } }) => {
        setRoom({ width: layout.width, height: layout.height });
        // The parent learns the height of the room, not that of the scaled content.
        onHeight(layout.height);
      }}
      // Without room for half its size, it would be illegible.
      style={[styles.room, heightScale < 0.5 && styles.hidden]}
    >
      <View style={inRow && styles.unbounded}>
        <View
          onLayout={({ nativeEvent: { layout } }) =>
            // The width only grows, or the arrow's size would change with every digit.
            setSize(({ width }) => ({
              width: Math.max(width, layout.width),
              height: layout.height,
            }))
          }
          style={[
            styles.column,
            scale < 1 && {
              transform: [{ scale }],
              transformOrigin: IS_RTL ? "right top" : "left top",
            },
          ]}
        >
          <EtaArrReadout
            ref={readout}
            colors={colors}
            unitSystem={system}
            speedFormat={speedFormat}
            forceFixture={forceFixture}
            inRow={inRow}
          />
        </View>
      </View>
    </View>
  );
}

/** Fixed values, for developers who test the layout. */
const FIXTURE = { value: "13", clock: { value: "10:09", suffix: "PM" }, speed: 4.6 };

/**
 * Lets the column's subscription reach the readout without rendering the column.
 */
interface EtaArrReadoutHandle {
  update: (eta: EtaState) => void;
}

interface Props {
  ref: Ref<EtaArrReadoutHandle>;
  colors: M3Colors;
  unitSystem: UnitSystem;
  speedFormat: StateFields["speedFormat"];
  /** Shows fixed values instead of measured ones. */
  forceFixture: boolean;
  /** Shows the values side by side. */
  inRow?: boolean;
}

/** Remaining time, clock time of arrival, and speed. */
function EtaArrReadout(props: Props) {
  const { ref, colors, unitSystem, speedFormat, forceFixture, inRow = false } = props;
  useRenderPerfLog("eta-readout");
  const t = useT();
  // The eta and the time it came in change together, so the arrival clock counts from the moment
  // of the estimate and not from a later render.
  const [{ eta, nowMs }, setShown] = useState<{ eta: EtaState; nowMs: number }>({
    eta: { kind: "none" },
    nowMs: 0,
  });
  // Needs no dependencies, as it only uses the state setter. React attaches a child's handle
  // before it runs the parent's layout effects, so the column can deliver the first value at once.
  useImperativeHandle(
    ref,
    () => ({ update: (next) => setShown({ eta: next, nowMs: fixtureNowMs() }) }),
    [],
  );
  // Must stay below the hooks, whose order can't change between renders. The column then measures
  // no height, and its height scale falls back to 1.
  if (eta.kind === "none" && !forceFixture) return null;

  // Null for an eta that isn't computed, for example after arrival; the block then shows a dash
  // and no unit.
  const left = forceFixture
    ? { value: FIXTURE.value, unit: t("units.min"), prefix: "" }
    : formatEtaCompact(eta, t);
  const clock = forceFixture ? FIXTURE.clock : formatArrivalClock(eta, nowMs);
  const speedUnit = speedUnitInfo(unitSystem, speedFormat);
  // "none" gets this far only with forced values, and it carries no speed.
  const speedMps = eta.kind === "none" ? 0 : eta.speedMps;
  const speed = forceFixture
    ? formatOneDecimal(FIXTURE.speed)
    : formatSpeed(speedMps, speedUnit.factor);
  const speedText = t(speedUnit.unitKey);
  // False before arrival, so that the labels below fall through to their usual text. After it,
  // both time blocks speak this sentence, as their values are mere dashes.
  const arrived = eta.kind === "arrived" && t("arrival.youveArrived");
  return (
    <View style={[styles.blocks, inRow && styles.row]}>
      <Block
        colors={colors}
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
      <Block
        colors={colors}
        caption={t("navigate.arrLabel")}
        value={clock?.value ?? "—"}
        unit={clock?.suffix.toLowerCase()}
        spoken={arrived || t("a11y.navigate.arr", { value: clock?.value, suffix: clock?.suffix })}
      />
      <Block
        colors={colors}
        caption={t("navigate.spdLabel")}
        value={speed}
        unit={speedText}
        spoken={t("a11y.navigate.spd", { value: speed, unit: spokenUnit(t, speedText) })}
      />
    </View>
  );
}

interface BlockProps {
  colors: M3Colors;
  caption: string;
  value: string;
  unit: string | undefined;
  spoken: string;
}

/**
 * Forms one element for screen readers: the outer view carries the spoken label, and the visible
 * texts are hidden so that abbreviations aren't read as well.
 */
function Block({ colors, caption, value, unit = "", spoken }: BlockProps) {
  // Up to four characters keep the full 20; five get 20 * 4 / 5 = 16 before the conversion, and
  // the result never falls below 12. An empty unit counts as one character, to avoid dividing by
  // zero.
  const toReferenceSize = useReferenceFontSize();
  // Longer units are drawn smaller.
  const unitSize = Math.max(12, toReferenceSize(20 * Math.min(1, 4 / (unit.length || 1))));
  return (
    <View accessible role="img" aria-label={spoken}>
      <Text aria-hidden style={[styles.caption, { color: colors.secondary }]}>
        {caption}
      </Text>
      <UnitRow unit={unit} aria-hidden style={styles.figure}>
        <Text
          allowFontScaling={false}
          style={[styles.value, { fontSize: toReferenceSize(26), color: colors.onSurface }]}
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

/**
 * The column aligns to the start instead of stretching, so that its layout reports the width of
 * the content. Digits of equal width keep the unit in place while a value changes.
 */
const styles = StyleSheet.create({
  column: { alignSelf: "flex-start", pointerEvents: "none" },
  blocks: { gap: 16 },
  row: { flexDirection: "row" },
  // Shrinks where banners, a long name and directions leave little height.
  room: { flexShrink: 1, pointerEvents: "none" },
  hidden: { opacity: 0 },
  // Wider than any row, to measure the row at its full width.
  unbounded: { width: 1000 },
  caption: { alignSelf: "flex-start", fontFamily: Fonts.semiBold, fontSize: 12, letterSpacing: 1 },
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
