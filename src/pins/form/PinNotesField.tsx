/*
 * Edits a pin's notes in a multiline input and shows a counter below it once the text nears the
 * length limit. The caller holds the text; counter and colour are derived from its length at each
 * render.
 */
import { StyleSheet, useWindowDimensions } from "react-native";
import { useT } from "@/i18n";
import { PIN_NOTES_MAX_LENGTH } from "@/store/textLimits";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { isLowWindow } from "@/ui/layout/lowWindow";
import { SheetGestureArea } from "@/ui/sheet/SheetGestureArea";
import { FormInput } from "@/ui/text/FormInput";
import { Text } from "@/ui/text/Text";

/**
 * The counter appears from 80% of the limit: a limit of 1000 would show it from 800 characters on.
 */
const COUNTER_FROM = Math.round(PIN_NOTES_MAX_LENGTH * 0.8);

interface Props {
  value: string;
  onChangeText: (text: string) => void;
}

export function PinNotesField({ value, onChangeText }: Props) {
  const t = useT();
  const colors = useM3Colors();
  // In a low window the field is smaller, so that the whole sheet fits.
  const isLow = isLowWindow(useWindowDimensions());
  // Also true for a text that is already longer than the limit.
  const isFull = value.length >= PIN_NOTES_MAX_LENGTH;
  return (
    <SheetGestureArea blockSheetScroll={false}>
      <FormInput
        multiline
        value={value}
        onChangeText={onChangeText}
        maxLength={PIN_NOTES_MAX_LENGTH}
        placeholder={t("home.notesPlaceholder")}
        aria-label={t("a11y.pin.notesField")}
        style={[styles.input, isLow && styles.low]}
      />
      <Text
        accessibilityLiveRegion="polite"
        style={[styles.counter, { color: isFull ? colors.error : colors.onSurfaceVariant }]}
      >
        {value.length >= COUNTER_FROM &&
          t("home.notesCounter", { used: value.length, max: PIN_NOTES_MAX_LENGTH })}
      </Text>
    </SheetGestureArea>
  );
}

/**
 * The counter's minimum height equals its line height, so the space is reserved while it is empty
 * and nothing moves when it appears.
 */
const styles = StyleSheet.create({
  input: {
    height: 168,
    borderRadius: 16,
    padding: 14,
    lineHeight: 22,
    textAlignVertical: "top",
  },
  low: { height: 124 },
  counter: {
    minHeight: 18,
    marginTop: 4,
    textAlign: "end",
    fontFamily: Fonts.regular,
    fontSize: 12,
    lineHeight: 18,
  },
});
