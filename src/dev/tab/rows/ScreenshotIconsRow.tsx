/*
 * Draws a settings row that opens a full window with a large letter above a large arrow. Whether
 * it is open is kept in the row itself, and both sizes follow the window, so they are worked out
 * again when it turns or is resized.
 */
import { useState } from "react";
import { StyleSheet, useWindowDimensions } from "react-native";
import { PELLMORA_RED } from "@/geo/brandColors";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FullWindow } from "@/ui/dialog/FullWindow";
import { M3Arrow } from "@/ui/icons/M3Arrow";
import type { LiveRowProps } from "@/ui/settings/settingRows";
import { SettingsRow } from "@/ui/settings/SettingsRow";
import { Text } from "@/ui/text/Text";

const LETTER_SHARE = 0.7;
const ARROW_SHARE = 0.85;

/** Shows the app's letter and arrow in large, for screenshots. */
export function ScreenshotIconsRow({ label, position }: LiveRowProps) {
  const colors = useM3Colors();
  const { width, height } = useWindowDimensions();
  const side = Math.min(width, height);
  // Based on the shorter side, so the width fits either way up: a window of 400 × 800 gives a
  // letter of 280 and an arrow of 340. Font scaling is off below, since the user's text size would
  // otherwise change this share.
  const letterSize = Math.round(side * LETTER_SHARE);
  const [isOpen, setOpen] = useState(false);
  // Used for a press anywhere in the window as well as for the window's own request to close.
  const close = () => setOpen(false);
  return (
    <>
      <SettingsRow
        icon="camera"
        iconStyle="solid"
        label={label}
        subtitle="Large red N and arrow for store screenshots"
        showChevron={false}
        position={position}
        onPress={() => setOpen(true)}
      />
      <FullWindow visible={isOpen} name={label} onClose={close}>
        <PlatformPressable
          accessibilityLabel="Close"
          onPress={close}
          style={[styles.window, { backgroundColor: colors.surface }]}
        >
          <Text
            allowFontScaling={false}
            style={[styles.letter, { fontSize: letterSize, lineHeight: letterSize }]}
          >
            N
          </Text>
          <M3Arrow size={Math.round(side * ARROW_SHARE)} color={PELLMORA_RED} />
        </PlatformPressable>
      </FullWindow>
    </>
  );
}

/**
 * Without the extra font padding, the letter's box is no taller than its line height.
 */
const styles = StyleSheet.create({
  window: { flex: 1, alignItems: "center", justifyContent: "center", gap: 24 },
  letter: { fontFamily: Fonts.bold, color: PELLMORA_RED, includeFontPadding: false },
});
