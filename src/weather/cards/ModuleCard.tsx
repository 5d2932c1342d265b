import { Children, type ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { IS_RTL } from "@/i18n/direction";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";

export const CARD_HEIGHT = 128;
export const CARD_RADIUS = 16;
export const CARD_PADDING = 12;
export const CHART_HEIGHT = CARD_HEIGHT - 2 * CARD_PADDING;
/** Shares of the width for the texts and the chart. */
const TEXTS_AND_CHART = [35, 65];

interface Props {
  /** The card's content for screen readers. */
  label: string;
  /** Shares of the width, one for each column. */
  split: readonly number[];
  /** The last column runs to the card's edge, unless its hours begin there. */
  bleeds?: boolean;
  height?: number;
  /** Columns, side by side. */
  children: ReactNode;
}

/** A card of the weather sheet, with one label for screen readers. */
export function ModuleCard({
  label,
  split,
  bleeds = false,
  height = CARD_HEIGHT,
  children,
}: Props) {
  const { surfaceContainerHighest: backgroundColor } = useM3Colors();
  return (
    <View
      accessible
      role="img"
      aria-label={label}
      style={[styles.card, { height, backgroundColor }, bleeds && !IS_RTL && styles.bleeding]}
    >
      {Children.toArray(children).map((column, i) => (
        <View key={i} style={[i === 0 && styles.texts, { flex: split[i] }]}>
          {column}
        </View>
      ))}
    </View>
  );
}

interface OutlookProps extends Pick<Props, "label" | "height" | "children"> {
  /** False without hourly data. */
  chart: ReactNode;
}

/** A card with current values beside a chart of the coming hours. */
export function OutlookCard({ chart, children, ...card }: OutlookProps) {
  return (
    <ModuleCard {...card} split={chart ? TEXTS_AND_CHART : [1]} bleeds={Boolean(chart)}>
      <>{children}</>
      {chart}
    </ModuleCard>
  );
}

/** Shown for values that the service doesn't have here. */
export function UnavailableCard({ title }: { title: string }) {
  const t = useT();
  const colors = useM3Colors();
  const text = t("weatherCard.unavailable");
  return (
    <ModuleCard label={`${title} · ${text}`} split={[1]}>
      <Text style={[styles.unavailable, { color: colors.onSurfaceVariant }]}>
        {`${title} · ${text}`}
      </Text>
    </ModuleCard>
  );
}

const styles = StyleSheet.create({
  card: {
    flexDirection: "row",
    alignItems: "center",
    gap: 12,
    padding: CARD_PADDING,
    borderRadius: CARD_RADIUS,
    overflow: "hidden",
  },
  bleeding: { paddingEnd: 0 },
  texts: { alignItems: "center" },
  unavailable: { fontFamily: Fonts.medium, fontSize: 13, lineHeight: 18 },
});
