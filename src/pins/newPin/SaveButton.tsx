/*
 * Draws the save button of the new-pin form from a ready-made SaveState. Whether it can be
 * pressed, and what it shows and speaks, is decided in that state; the component adds the theme
 * colours and a spinner, and hands a press on to onSave.
 */
import { StyleSheet } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { M3Spinner } from "@/ui/progress/M3Spinner";
import { Text } from "@/ui/text/Text";
import type { SaveState } from "./saveState";

interface Props {
  save: SaveState;
  /** The pin is being saved, but its photo is still loading. */
  isBusy: boolean;
  /**
   * Called on a press, which needs save.enabled. isBusy has no part in that: it adds the spinner
   * and leaves the label and the opacity as they are.
   */
  onSave: () => void;
}

/** Save button; while disabled it says what it waits for. */
export function SaveButton({ save, isBusy, onSave }: Props) {
  const colors = useM3Colors();
  return (
    <PlatformPressable
      disabled={!save.enabled}
      accessibilityLabel={save.spokenLabel}
      rippleColor="rgba(255,255,255,0.12)"
      onPress={onSave}
      style={[styles.save, { backgroundColor: colors.primary, opacity: save.enabled ? 1 : 0.55 }]}
    >
      {(save.isWaiting || isBusy) && (
        <M3Spinner size={18} strokeWidth={2.5} color={colors.onPrimary} />
      )}
      <Text style={[styles.saveText, { color: colors.onPrimary }]}>{save.label}</Text>
    </PlatformPressable>
  );
}

/**
 * minHeight instead of a fixed height, together with flexShrink on the text, lets a long label
 * wrap beside the spinner and the button grow with it.
 */
const styles = StyleSheet.create({
  save: {
    minHeight: 56,
    borderRadius: 28,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    gap: 10,
    paddingHorizontal: 20,
  },
  saveText: {
    flexShrink: 1,
    textAlign: "center",
    fontFamily: Fonts.semiBold,
    fontSize: 16,
    lineHeight: 22,
  },
});
