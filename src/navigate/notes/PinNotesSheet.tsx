/*
 * Shows the notes of a pin in a bottom sheet, with links that can be pressed, a button that copies
 * the text and one that closes the sheet. The owner decides about visibility: the sheet itself and
 * its close button both just call `onClose`. The only state in here is whether the notes were just
 * copied, and it belongs to the copy button.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { copyText } from "@/platform/clipboard";
import { Fonts } from "@/theme/fonts";
import { hapticActionLink, hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { BottomSheet } from "@/ui/sheet/BottomSheet";
import { Text } from "@/ui/text/Text";
import { useCopied } from "@/ui/useCopied";
import { NoteLinks } from "./NoteLinks";

interface Props {
  visible: boolean;
  notes: string;
  onClose: () => void;
}

export function PinNotesSheet({ visible, notes, onClose }: Props) {
  const t = useT();
  return (
    <BottomSheet visible={visible} onClose={onClose} accessibilityLabel={t("a11y.sheet.pinNotes")}>
      <Content notes={notes} onClose={onClose} />
    </BottomSheet>
  );
}

/**
 * Gets no `visible`, since the sheet around it deals with that.
 */
function Content({ notes, onClose }: Omit<Props, "visible">) {
  const t = useT();
  const colors = useM3Colors();
  return (
    <>
      <Text role="heading" style={[styles.title, { color: colors.onSurface }]}>
        {t("home.notes")}
      </Text>
      <View style={[styles.box, { backgroundColor: colors.surfaceContainer }]}>
        <NoteLinks notes={notes} />
      </View>
      <CopyButton notes={notes} />
      <PlatformPressable
        accessibilityLabel={t("common.close")}
        haptic={hapticTabSwitch}
        onPress={onClose}
        style={styles.close}
      >
        <Text style={[styles.closeText, { color: colors.onSurfaceVariant }]}>
          {t("common.close")}
        </Text>
      </PlatformPressable>
    </>
  );
}

/**
 * While `copied` is set, the button is disabled and shows a check mark with another text. That
 * text then has the role "status", so that screen readers can report the change without a move of
 * the focus.
 */
function CopyButton({ notes }: { notes: string }) {
  const t = useT();
  const { secondaryContainer, onSecondaryContainer: ink } = useM3Colors();
  const [copied, confirm] = useCopied();
  // Copies the notes as they were written, not the segments that are shown as links.
  async function copy() {
    // Feedback comes only after the clipboard has taken the text. If copying fails, the button
    // stays as it was and can be pressed again.
    if (!(await copyText(notes))) return;
    hapticActionLink();
    confirm();
  }
  return (
    <PlatformPressable
      accessibilityLabel={t("home.copyNotes")}
      disabled={copied}
      onPress={copy}
      style={[styles.copy, { backgroundColor: secondaryContainer }]}
    >
      <FaIcon name={copied ? "check" : "copy"} size={16} color={ink} solid />
      <Text role={copied ? "status" : undefined} style={[styles.copyText, { color: ink }]}>
        {t(copied ? "home.notesCopied" : "home.copyNotes")}
      </Text>
    </PlatformPressable>
  );
}

/**
 * Each button's radius is half its minimum height (52 and 26, 48 and 24), which gives round ends.
 * They are minimum heights, so larger text can make the buttons grow.
 */
const styles = StyleSheet.create({
  title: { fontFamily: Fonts.semiBold, fontSize: 20, lineHeight: 28, marginBottom: 16 },
  box: { borderRadius: 20, paddingHorizontal: 20, paddingVertical: 16, marginBottom: 16 },
  copy: {
    minHeight: 52,
    borderRadius: 26,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "center",
    gap: 10,
    marginBottom: 12,
  },
  copyText: { fontFamily: Fonts.medium, fontSize: 16 },
  close: { minHeight: 48, borderRadius: 24, alignItems: "center", justifyContent: "center" },
  closeText: { fontFamily: Fonts.semiBold, fontSize: 16 },
});
