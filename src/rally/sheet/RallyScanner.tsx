import { lazy, Suspense, useRef, useState } from "react";
import { StyleSheet, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useT } from "@/i18n";
import { HAS_APP_SETTINGS, openAppSettings } from "@/platform/links";
import { untilLoaded } from "@/platform/untilLoaded";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { Button } from "@/ui/buttons/Button";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FullWindow } from "@/ui/dialog/FullWindow";
import { FaIcon } from "@/ui/icons/FaIcon";
import { useSideInsets } from "@/ui/layout/useSideInsets";
import { Text } from "@/ui/text/Text";

const QrCamera = lazy(async () => ({
  default: (await untilLoaded("the camera", () => import("@/platform/qrCamera"))).QrCamera,
}));

interface Props {
  visible: boolean;
  onClose: () => void;
  /** Called once each time the scanner is shown, with the text of the first code. */
  onScanned: (text: string) => void;
}

/** Full-screen camera that reads a rally code from a QR code. */
export function RallyScanner({ visible, onClose, onScanned }: Props) {
  const t = useT();
  return (
    <FullWindow visible={visible} name={t("rally.scanAction")} onClose={onClose}>
      {visible && <Scanner onClose={onClose} onScanned={onScanned} />}
    </FullWindow>
  );
}

function Scanner({ onClose, onScanned }: Omit<Props, "visible">) {
  const t = useT();
  const insets = useSafeAreaInsets();
  const { end } = useSideInsets();
  const [isBlocked, setBlocked] = useState(false);
  const isDone = useRef(false);

  function read(text: string) {
    // The camera reports a code many times while it is in view.
    if (isDone.current || /^[\s/]*$/.test(text)) return;
    isDone.current = true;
    hapticTabSwitch();
    onScanned(text);
  }
  return (
    <View style={styles.window}>
      <Suspense>
        <QrCamera onRead={read} onBlockedChange={setBlocked} />
      </Suspense>
      <View style={[styles.content, { paddingBottom: insets.bottom + 48 }]}>
        {isBlocked ? (
          <View style={styles.blocked}>
            <Text style={styles.text}>{t("rally.scanBlocked")}</Text>
            {HAS_APP_SETTINGS && (
              <Button
                title={t("common.openSettings")}
                onPress={() => {
                  void openAppSettings().then((isOpen) => {
                    if (!isOpen) console.warn("[rally] openSettings failed");
                  });
                }}
              />
            )}
          </View>
        ) : (
          <>
            <View style={styles.frame} />
            <View style={styles.hint}>
              <Text style={styles.text}>{t("rally.scanHint")}</Text>
            </View>
          </>
        )}
      </View>
      <PlatformPressable
        accessibilityLabel={t("a11y.close")}
        haptic={hapticTabSwitch}
        onPress={onClose}
        style={[styles.close, { top: insets.top + 12, end: end + 16 }]}
      >
        <FaIcon name="xmark" size={22} color="#ffffff" solid />
      </PlatformPressable>
    </View>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1, backgroundColor: "#000000" },
  content: {
    flex: 1,
    alignItems: "center",
    justifyContent: "flex-end",
    gap: 24,
    paddingHorizontal: 32,
    pointerEvents: "box-none",
  },
  frame: {
    width: 250,
    height: 250,
    borderWidth: 2,
    borderColor: "#ffffff",
    borderRadius: 24,
    pointerEvents: "none",
  },
  hint: {
    borderRadius: 20,
    paddingHorizontal: 16,
    paddingVertical: 8,
    backgroundColor: "rgba(0,0,0,0.6)",
    pointerEvents: "none",
  },
  blocked: { maxWidth: 360, gap: 16 },
  text: {
    color: "#ffffff",
    fontFamily: Fonts.medium,
    fontSize: 15,
    lineHeight: 21,
    textAlign: "center",
  },
  close: {
    position: "absolute",
    width: 48,
    height: 48,
    borderRadius: 24,
    alignItems: "center",
    justifyContent: "center",
    backgroundColor: "rgba(0,0,0,0.6)",
  },
});
