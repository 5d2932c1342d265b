/*
 * Shows one recorded weather request as a card: time, status and duration, the address, an error
 * if there was one, and a row for each field that `reportFields` looks for. The rows are derived
 * from the body at render time, and the summary counts them. The only state is whether the raw
 * body is unfolded.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Button } from "@/ui/buttons/Button";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import type { WeatherExchange } from "@/weather/service/exchanges";
import { type FieldReportRow, reportFields } from "./reportFields";

/**
 * Counts the rows that are not present; a field sent as null is present and does not count. An
 * empty list would read "ALL FIELDS PRESENT", so the card leaves the summary out when there are no
 * rows.
 */
function summaryOf(rows: readonly FieldReportRow[]): string {
  const absent = rows.filter(({ present }) => !present).length;
  if (absent === 0) return "ALL FIELDS PRESENT";
  return `${absent} ${absent === 1 ? "FIELD" : "FIELDS"} ABSENT FROM THE PAYLOAD`;
}

export function ExchangeCard({ exchange }: { exchange: WeatherExchange }) {
  const colors = useM3Colors();
  // Belongs to this card alone, so unfolding one body leaves the others folded. The parent's key
  // must stay the same for an exchange, or its card folds again when the list changes.
  const [isRawShown, setRawShown] = useState(false);
  const { startedAt, durationMs, url, status, body, error } = exchange;
  // A null or empty body gives no rows, which hides both the summary and the list.
  const rows = reportFields(body);
  // Local time of day, unlike the copied text, which uses ISO time in UTC.
  const time = new Date(startedAt).toLocaleTimeString();
  return (
    <View style={[styles.card, { backgroundColor: colors.surfaceContainerHigh }]}>
      <Text selectable style={[styles.main, { color: colors.onSurface }]}>
        {`${time} · ${status ?? "no response"} · ${durationMs} ms`}
      </Text>
      <Text selectable style={[styles.small, { color: colors.onSurfaceVariant }]}>
        {url}
      </Text>
      {error && (
        <Text selectable style={[styles.main, { color: colors.error }]}>
          {error}
        </Text>
      )}
      {rows.length > 0 && (
        <Text style={[styles.summary, { color: colors.onSurfaceVariant }]}>{summaryOf(rows)}</Text>
      )}
      {rows.map(({ path, present, value }) => (
        <View key={path} style={styles.row}>
          <FaIcon
            name={present ? "check" : "xmark"}
            size={10}
            color={present ? colors.primary : colors.error}
            solid
          />
          <Text
            selectable
            style={[
              styles.small,
              styles.field,
              { color: present ? colors.onSurface : colors.onSurfaceVariant },
            ]}
          >
            {`${path} = ${value}`}
          </Text>
        </View>
      ))}
      <View style={styles.raw}>
        <Button
          variant="secondary"
          title={isRawShown ? "Hide raw JSON" : "Show raw JSON"}
          onPress={() => setRawShown(!isRawShown)}
        />
      </View>
      {isRawShown && (
        <Text selectable style={[styles.body, { color: colors.onSurfaceVariant }]}>
          {body ?? "(no body)"}
        </Text>
      )}
    </View>
  );
}

/**
 * `field` may shrink, so that a long value wraps beside its icon instead of running out of the
 * row.
 */
const styles = StyleSheet.create({
  card: { borderRadius: 12, padding: 12, gap: 4 },
  main: { fontFamily: "monospace", fontSize: 12, lineHeight: 17 },
  small: { fontFamily: "monospace", fontSize: 11, lineHeight: 16 },
  summary: { marginTop: 6, fontFamily: Fonts.semiBold, fontSize: 11, lineHeight: 16 },
  row: { flexDirection: "row", alignItems: "center", gap: 6 },
  field: { flexShrink: 1 },
  raw: { marginTop: 6 },
  body: { marginTop: 4, fontFamily: "monospace", fontSize: 10, lineHeight: 15 },
});
