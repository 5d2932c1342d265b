/*
 * Turns barometer data into the title, figures, spoken label and body of an `ElevationChart`.
 * Without a chart or range it shows a caption in place of the plot. Otherwise the title line and
 * the label both depend on `floors`: with a count they give net height and floors, without one
 * gain and loss.
 */
import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import type { YRange } from "@/trails/elevation/chartRange";
import type { BarometerChart } from "@/trails/elevation/trailCharts";
import { useUnits } from "@/ui/useUnits";
import { ElevationChart } from "./ElevationChart";

interface Props {
  chart: BarometerChart | null;
  range: YRange | null;
  width: number;
  height: number;
}

/** Barometric heights, relative to the end of the trail. */
export function BarometerCard({ chart, range, width, height }: Props) {
  const t = useT();
  const units = useUnits();
  const title = t("trail.elevation.barometerTitle");
  const signed = (metres: number) => {
    const text = units.elevation(metres);
    // The plus sign is left out when a small positive height is rounded away: if 0.2 is formatted
    // as "0 m", it stays "0 m".
    return metres > 0 && !text.startsWith("0 ") ? `+${text}` : text;
  };
  if (!chart || !range) {
    const body = { kind: "caption", text: t("trail.elevation.noBarometer") } as const;
    return (
      <ElevationChart {...{ title, width, height, body }} stats={null} accessibilityLabel="" />
    );
  }
  const { netM, floors, gainM, lossM } = chart;
  // Without its sign, as the arrow or the wording gives the direction. A positive `netM` counts as
  // a descent and 0 as a climb.
  const value = units.elevation(Math.abs(netM));
  const [gain, loss] = [units.elevation(gainM), units.elevation(lossM)];
  const storeys = floors === null ? null : t("trail.elevation.floors", { count: floors });
  const net = t(netM > 0 ? "trail.elevation.a11yDescended" : "trail.elevation.a11yClimbed", {
    value,
  });
  const [low, high] = [signed(range.min), signed(range.max)];
  return (
    <ElevationChart
      title={title}
      stats={
        storeys === null ? `↑ ${gain} · ↓ ${loss}` : `${netM > 0 ? "↓" : "↑"} ${value} · ${storeys}`
      }
      accessibilityLabel={[
        title,
        storeys === null
          ? t("trail.elevation.a11yGainLoss", { gain, loss })
          : listed([net, storeys]),
        t("trail.elevation.a11yRange", { low, high }),
      ].join(". ")}
      width={width}
      height={height}
      body={{ kind: "chart", columns: chart.columns, range, topLabel: high, bottomLabel: low }}
    />
  );
}
