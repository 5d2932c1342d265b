/*
 * Wraps `TrimControls` in a bottom sheet under a heading. The sheet holds no state: the caller
 * owns `visible` and has to clear it in `onClose`, while the controls read and write the trim in
 * the app store themselves. One translated title serves as both the visible heading and the
 * sheet's accessibility label.
 */
import { StyleSheet } from "react-native";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { BottomSheet } from "@/ui/sheet/BottomSheet";
import { Text } from "@/ui/text/Text";
import { TrimControls } from "./TrimControls";

interface Props {
  visible: boolean;
  onClose: () => void;
}

/** The heading trim in a bottom sheet. */
export function TrimAdjustSheet({ visible, onClose }: Props) {
  const t = useT();
  return (
    <BottomSheet visible={visible} onClose={onClose} accessibilityLabel={t("headingTrim.title")}>
      <Title text={t("headingTrim.title")} />
      <TrimControls />
    </BottomSheet>
  );
}

function Title({ text }: { text: string }) {
  const colors = useM3Colors();
  return (
    <Text role="heading" style={[styles.title, { color: colors.onSurface }]}>
      {text}
    </Text>
  );
}

const styles = StyleSheet.create({
  title: { fontFamily: Fonts.semiBold, fontSize: 22, lineHeight: 28, marginBottom: 20 },
});
