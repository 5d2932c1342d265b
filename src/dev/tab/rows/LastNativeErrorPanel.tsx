/*
 * Reads the captured error once on mounting and shows it with rows to copy or clear it. One piece
 * of state decides what is drawn: an invisible placeholder while reading, a notice when there is
 * no error, or the error itself. Clearing goes back to the notice without another read.
 */
import { useEffect, useState } from "react";
import { StyleSheet, View } from "react-native";
import { copyText } from "@/platform/clipboard";
import {
  clearLastNativeError,
  type NativeErrorRecord,
  getLastNativeError,
} from "@/platform/crashCapture";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { GROUPED_ROW_GAP } from "@/ui/list/groupedRows";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { SettingsRow } from "@/ui/settings/SettingsRow";
import { Text } from "@/ui/text/Text";
import { ReadRow } from "./ReadRow";

const kindOf = ({ isFatal }: NativeErrorRecord) => (isFatal ? "fatal" : "non-fatal");

/** The last uncaught error, even from before a restart. */
export function LastNativeErrorPanel() {
  const colors = useM3Colors();
  // Undefined means not read yet, and null means that there is no error. The two must stay apart,
  // since only the first hides the row.
  const [record, setRecord] = useState<NativeErrorRecord | null | undefined>(undefined);
  useEffect(() => {
    // The read may end after the panel has gone; the flag then keeps its result from being set.
    let isMounted = true;
    void getLastNativeError().then((read) => isMounted && setRecord(read));
    return () => {
      isMounted = false;
    };
  }, []);

  // Catches both undefined and null; below this point there is a record.
  if (!record) {
    return (
      <ReadRow isReading={record === undefined}>
        <SettingsRow
          icon="circle-check"
          iconStyle="solid"
          label="No error captured"
          subtitle="Reproduce the crash, reopen the app, then check here"
        />
      </ReadRow>
    );
  }
  const { at, message, stack } = record;
  // Shared by the line with the time and by the stack.
  const small = [styles.small, { color: colors.onSurfaceVariant }];
  return (
    <View style={styles.panel}>
      <View style={[styles.card, { backgroundColor: colors.surfaceContainerHigh }]}>
        <Text selectable style={small}>
          {at} · {kindOf(record)}
        </Text>
        <Text selectable style={[styles.message, { color: colors.onSurface }]}>
          {message}
        </Text>
        {stack !== "" && (
          <Text selectable style={small}>
            {stack}
          </Text>
        )}
      </View>
      <SettingsRow
        icon="copy"
        iconStyle="solid"
        label="Copy Error"
        position="top"
        showChevron={false}
        onPress={() => void copyText(`${at} (${kindOf(record)})\n${message}\n\n${stack}`)}
      />
      <SettingsRow
        icon="broom"
        iconStyle="solid"
        label="Clear Captured Error"
        destructive
        position="bottom"
        showChevron={false}
        onPress={() => {
          // Not waited for, so the panel changes at once.
          void clearLastNativeError();
          // Null and not undefined, which would leave an invisible row with no read under way to
          // end it.
          setRecord(null);
        }}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  panel: { gap: GROUPED_ROW_GAP },
  card: { marginHorizontal: SETTINGS_GUTTER, padding: 16, borderRadius: 16, gap: 8 },
  small: { fontFamily: Fonts.regular, fontSize: 12, lineHeight: 17 },
  message: { fontFamily: Fonts.semiBold, fontSize: 15, lineHeight: 21 },
});
