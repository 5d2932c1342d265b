import { useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { useT } from "@/i18n";
import { useElapsed } from "@/lib/useElapsed";
import { copyText } from "@/platform/clipboard";
import { announce } from "@/platform/screenReader";
import { shareText } from "@/platform/share";
import { Fonts } from "@/theme/fonts";
import { hapticActionLink, hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { OutlinedButton } from "@/ui/buttons/OutlinedButton";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { isLowWindow } from "@/ui/layout/lowWindow";
import { BrandedQr } from "@/ui/qr/BrandedQr";
import { Text } from "@/ui/text/Text";
import { useCopied } from "@/ui/useCopied";
import { FullScreenQr } from "./FullScreenQr";

const QR_SIZE = 112;
/** "Leave Rally" comes up under a finger that has just pressed "Join" or "Start". */
const LEAVE_AFTER_MS = 1000;

interface Props {
  code: string;
  isBusy: boolean;
  onLeave: () => void;
}

/** The active rally's code to show or share, and the leave button. */
export function ActiveRally({ code, isBusy, onLeave }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const isLow = isLowWindow(useWindowDimensions());
  const [isLarge, setLarge] = useState(false);
  const canLeave = useElapsed(LEAVE_AFTER_MS);
  const [isCopied, confirmCopied] = useCopied();

  async function share() {
    hapticActionLink();
    const message = t("rally.shareMessage", { code });
    // Desktop browsers often have no share sheet: the text is copied instead.
    if ((await shareText(message)) !== "unavailable" || !(await copyText(message))) return;
    confirmCopied();
    announce(t("rally.codeCopied"));
  }
  return (
    // Hidden while the full-screen code is shown, since scanners may fail with two codes in view.
    <View style={[styles.column, isLarge && styles.hidden]}>
      <View
        style={[styles.card, isLow && styles.low, { backgroundColor: colors.surfaceContainer }]}
      >
        <PlatformPressable
          accessibilityLabel={t("rally.showQr")}
          haptic={hapticTabSwitch}
          onPress={() => setLarge(true)}
          style={[styles.qr, !colors.nightMode && styles.white]}
        >
          {colors.nightMode ? (
            // A white code would dazzle: it is shown in full screen after a press.
            <FaIcon name="qrcode" size={QR_SIZE} color={colors.onSurface} solid />
          ) : (
            <BrandedQr code={code.toUpperCase()} size={QR_SIZE} />
          )}
        </PlatformPressable>
        <View style={styles.row}>
          <Text selectable style={[styles.code, { color: colors.onSurface }]}>
            {code.toUpperCase()}
          </Text>
          <PlatformPressable
            accessibilityLabel={t("rally.shareCode")}
            onPress={() => void share()}
            style={[styles.share, { backgroundColor: colors.primary }]}
          >
            <FaIcon
              name={isCopied ? "check" : "share-nodes"}
              size={18}
              color={colors.onPrimary}
              solid
            />
          </PlatformPressable>
        </View>
      </View>
      <OutlinedButton
        label={t("rally.leave")}
        icon="arrow-right-from-bracket"
        disabled={isBusy || !canLeave}
        onPress={onLeave}
      />
      <FullScreenQr code={code} visible={isLarge} onClose={() => setLarge(false)} />
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 16 },
  card: { borderRadius: 20, padding: 16, gap: 14, alignItems: "center" },
  low: { flexDirection: "row", justifyContent: "center", gap: 32, paddingVertical: 8 },
  qr: { padding: 10, borderRadius: 14 },
  white: { backgroundColor: "#ffffff" },
  hidden: { opacity: 0 },
  row: { flexDirection: "row", alignItems: "center", gap: 14 },
  code: { fontFamily: Fonts.semiBold, fontSize: 20, lineHeight: 28, letterSpacing: 3 },
  share: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: "center",
    justifyContent: "center",
  },
});
