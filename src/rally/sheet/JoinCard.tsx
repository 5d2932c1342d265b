import { useState } from "react";
import { ActivityIndicator, Keyboard, StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { ShownInSheet } from "@/ui/sheet/ShownInSheet";
import { FormInput } from "@/ui/text/FormInput";
import { Text } from "@/ui/text/Text";
import { canJoin } from "./codeField";
import { RallyScanner } from "./RallyScanner";
import { SheetCard } from "./SheetCard";
import type { RallySheetState } from "./useRallySheet";

/** Joins a rally by its code, typed or scanned. */
export function JoinCard({ sheet }: { sheet: RallySheetState }) {
  const t = useT();
  const colors = useM3Colors();
  const [isScanning, setScanning] = useState(false);
  const { code, isBusy, isJoining, joinError } = sheet;
  const isReady = !isBusy && canJoin(code);

  function join(text: string) {
    Keyboard.dismiss();
    sheet.join(text);
  }
  return (
    <SheetCard icon="right-to-bracket" title={t("rally.joinHeading")}>
      <View style={styles.row}>
        <View style={styles.field}>
          {/* Makes room for the placeholder and for a code; if that leaves none, the button wraps. */}
          <Text aria-hidden style={styles.room}>
            {t("rally.codePlaceholder")}
            {"\n"}
            <Text style={styles.code}>ABCDEFGH</Text>
          </Text>
          <FormInput
            value={code}
            onChangeText={sheet.changeCode}
            onSubmitEditing={() => isReady && join(code)}
            placeholder={t("rally.codePlaceholder")}
            aria-label={t("rally.codePlaceholder")}
            autoCapitalize="characters"
            autoCorrect={false}
            autoComplete="off"
            spellCheck={false}
            returnKeyType="join"
            style={[styles.input, code !== "" && styles.code]}
          />
          <PlatformPressable
            accessibilityLabel={t("rally.scanAction")}
            haptic={hapticTabSwitch}
            onPress={() => setScanning(true)}
            style={styles.scan}
          >
            <FaIcon name="camera" size={18} color={colors.primary} solid />
          </PlatformPressable>
        </View>
        <PlatformPressable
          disabled={!isReady}
          accessibilityState={{ busy: isJoining }}
          haptic={hapticTabSwitch}
          onPress={() => join(code)}
          rippleColor="rgba(255,255,255,0.12)"
          style={[
            styles.join,
            { backgroundColor: colors.primary, opacity: isReady || isJoining ? 1 : 0.5 },
          ]}
        >
          <Text style={[styles.joinLabel, { color: colors.onPrimary }, isJoining && styles.unseen]}>
            {t("rally.join")}
          </Text>
          {isJoining && (
            <ActivityIndicator size="small" color={colors.onPrimary} style={styles.spinner} />
          )}
        </PlatformPressable>
      </View>
      {joinError && (
        <ShownInSheet>
          <Text role="alert" style={[styles.error, { color: colors.error }]}>
            {t(joinError)}
          </Text>
        </ShownInSheet>
      )}
      <RallyScanner
        visible={isScanning}
        onClose={() => setScanning(false)}
        onScanned={(text) => {
          setScanning(false);
          join(text);
        }}
      />
    </SheetCard>
  );
}

const HEIGHT = 48;

const styles = StyleSheet.create({
  row: { flexDirection: "row", flexWrap: "wrap", columnGap: 8, rowGap: 12 },
  field: { flexGrow: 1000, flexShrink: 1 },
  room: {
    height: HEIGHT,
    paddingStart: 14,
    paddingEnd: HEIGHT,
    fontFamily: Fonts.regular,
    fontSize: 16,
    opacity: 0,
  },
  input: {
    // Out of the layout, since browsers give a text field a width of 20 characters.
    position: "absolute",
    width: "100%",
    height: HEIGHT,
    borderRadius: 14,
    paddingStart: 14,
    paddingEnd: HEIGHT,
  },
  code: { fontFamily: Fonts.medium, letterSpacing: 2 },
  scan: {
    position: "absolute",
    end: 0,
    width: HEIGHT,
    height: HEIGHT,
    borderRadius: 14,
    alignItems: "center",
    justifyContent: "center",
  },
  join: {
    flexGrow: 1,
    minWidth: 72,
    height: HEIGHT,
    borderRadius: HEIGHT / 2,
    paddingHorizontal: 18,
    alignItems: "center",
    justifyContent: "center",
  },
  unseen: { opacity: 0 },
  spinner: { position: "absolute" },
  joinLabel: { fontFamily: Fonts.semiBold, fontSize: 15, lineHeight: 20 },
  error: { fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
});
