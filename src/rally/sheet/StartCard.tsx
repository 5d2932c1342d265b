import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { endsInValue } from "@/i18n/relativeTime";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Button } from "@/ui/buttons/Button";
import { ShownInSheet } from "@/ui/sheet/ShownInSheet";
import { LIVE_PART, LIVE_VIEW } from "@/ui/text/liveRegion";
import { Text } from "@/ui/text/Text";
import { useMinuteClock } from "@/ui/useClock";
import { DurationStepper } from "./DurationStepper";
import { EndsAtStamp } from "./EndsAtStamp";
import { SheetCard } from "./SheetCard";
import type { RallySheetState } from "./useRallySheet";

const HOUR_MS = 3_600_000;
const MAX_DAYS = 14;
const MAX_HOURS = 23;

/** Starts a rally with a chosen duration. */
export function StartCard({ sheet }: { sheet: RallySheetState }) {
  const t = useT();
  const colors = useM3Colors();
  const [days, setDays] = useState(0);
  const [hours, setHours] = useState(8);
  const now = useMinuteClock(true);
  const durationMs = (days * 24 + hours) * HOUR_MS;
  const isTooShort = durationMs < HOUR_MS;
  const expiresAt = now + durationMs;
  return (
    <SheetCard icon="plus" title={t("rally.start")}>
      <View style={styles.steppers}>
        <DurationStepper
          colors={colors}
          label={t("rally.durationDays")}
          value={days}
          max={MAX_DAYS}
          onChange={setDays}
          t={t}
        />
        <DurationStepper
          colors={colors}
          label={t("rally.durationHours")}
          value={hours}
          max={MAX_HOURS}
          onChange={setHours}
          t={t}
        />
      </View>
      <View {...LIVE_VIEW} style={styles.summary}>
        <Text
          {...LIVE_PART}
          style={[styles.value, { color: isTooShort ? colors.error : colors.onSurface }]}
        >
          {isTooShort
            ? t("rally.durationTooShort")
            : t("rally.durationSummary", { value: endsInValue(expiresAt, now) ?? "" })}
        </Text>
        <EndsAtStamp colors={colors} expiresAt={expiresAt} now={now} />
      </View>
      <Button
        title={t("rally.startAction")}
        icon="plus"
        loading={sheet.isStarting}
        disabled={isTooShort || sheet.isBusy}
        onPress={() => sheet.start(durationMs)}
      />
      {sheet.startError && (
        <ShownInSheet>
          <Text role="alert" style={[styles.error, { color: colors.error }]}>
            {t(sheet.startError)}
          </Text>
        </ShownInSheet>
      )}
    </SheetCard>
  );
}

const styles = StyleSheet.create({
  steppers: { flexDirection: "row", gap: 12 },
  /** The height of two lines, so that the button below never moves. */
  summary: { minHeight: 40, alignItems: "center", justifyContent: "center" },
  value: { fontFamily: Fonts.medium, fontSize: 14, lineHeight: 20, textAlign: "center" },
  error: { fontFamily: Fonts.regular, fontSize: 13, lineHeight: 18, textAlign: "center" },
});
