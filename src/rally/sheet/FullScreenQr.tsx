import { Pressable, StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { isSecondTap } from "@/platform/doubleTap";
import { Fonts } from "@/theme/fonts";
import { FullWindow } from "@/ui/dialog/FullWindow";
import { BrandedQr } from "@/ui/qr/BrandedQr";
import { Text } from "@/ui/text/Text";

const QR_SIZE = 240;

interface Props {
  code: string;
  visible: boolean;
  onClose: () => void;
}

/** The rally code in full screen, for others to scan or read. */
export function FullScreenQr({ code, visible, onClose }: Props) {
  const t = useT();
  const shown = code.toUpperCase();
  return (
    <FullWindow transparent visible={visible} name={shown} onClose={onClose}>
      <Pressable
        role="button"
        aria-label={t("a11y.close")}
        onPress={(event) => isSecondTap(event) || onClose()}
        style={styles.window}
      >
        <View style={styles.card}>
          <BrandedQr code={shown} size={QR_SIZE} />
        </View>
        <Text style={styles.code}>{shown}</Text>
      </Pressable>
    </FullWindow>
  );
}

const styles = StyleSheet.create({
  window: {
    flex: 1,
    alignItems: "center",
    justifyContent: "center",
    gap: 24,
    backgroundColor: "rgba(0,0,0,0.72)",
  },
  card: { padding: 16, borderRadius: 20, backgroundColor: "#ffffff" },
  code: {
    color: "#ffffff",
    fontFamily: Fonts.semiBold,
    fontSize: 28,
    lineHeight: 36,
    letterSpacing: 6,
    // The letter spacing after the last letter would move the code off the centre.
    marginEnd: -6,
  },
});
