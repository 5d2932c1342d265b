import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { copyText } from "@/platform/clipboard";
import { announce } from "@/platform/screenReader";
import { shareText } from "@/platform/share";
import { hapticActionLink, hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { OutlinedButton } from "@/ui/buttons/OutlinedButton";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { BrandedQr } from "@/ui/qr/BrandedQr";
import { useCopied } from "@/ui/useCopied";
import { FullScreenQr } from "./FullScreenQr";

const QR_SIZE = 112;

interface Props {
  code: string;
  isBusy: boolean;
  onLeave: () => void;
}

/** The rally's code for others to join by, and the way out. */
export function ActiveRally({ code, isBusy, onLeave }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const [isLarge, setLarge] = useState(false);
  const [isCopied, confirmCopied] = useCopied();

  async function share() {
    hapticActionLink();
    const message = t("rally.shareMessage", { code });
    // Many desktops have no share sheet: there the text is copied.
    if ((await shareText(message)) !== "unavailable" || !(await copyText(message))) return;
    confirmCopied();
    announce(t("rally.codeCopied"));
  }
  return (
    <>
      <View style={[styles.card, { backgroundColor: colors.surfaceContainer }]}>
        <PlatformPressable
          accessibilityLabel={t("rally.showQr")}
          haptic={hapticTabSwitch}
          onPress={() => setLarge(true)}
          // Two codes on one screen would confuse a reader.
          style={[styles.qr, isLarge && styles.hidden]}
        >
          <BrandedQr code={code.toUpperCase()} size={QR_SIZE} />
        </PlatformPressable>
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
      <OutlinedButton
        label={t("rally.leave")}
        icon="arrow-right-from-bracket"
        disabled={isBusy}
        onPress={onLeave}
      />
      <FullScreenQr code={code} visible={isLarge} onClose={() => setLarge(false)} />
    </>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: 20, padding: 16, gap: 14, alignItems: "center" },
  qr: { padding: 10, borderRadius: 14, backgroundColor: "#ffffff" },
  hidden: { opacity: 0 },
  share: {
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: "center",
    justifyContent: "center",
  },
});
