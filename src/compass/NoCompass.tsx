/*
 * Fills the dial's place while there is no heading. One component shows a delayed spinner during
 * the start, the other explains the obstacle. If motion access has not been asked for yet, the
 * explanation is replaced by a button that asks for it.
 */
import { StyleSheet, View } from "react-native";
import Animated, { FadeIn } from "react-native-reanimated";
import { useT } from "@/i18n";
import { allowRotation, type RotationObstacle } from "@/sensors/followRotation";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { OutlinedButton } from "@/ui/buttons/OutlinedButton";
import { FaIcon } from "@/ui/icons/FaIcon";
import { M3Spinner } from "@/ui/progress/M3Spinner";
import { Text } from "@/ui/text/Text";

/**
 * The satisfies clause makes the compiler demand a text for each obstacle except "unasked", which
 * gets the button. A new obstacle therefore fails to compile until it has a text here.
 */
const TEXTS = {
  missing: "compass.sensorsUnavailable",
  noMagnetometer: "compass.magnetometerUnavailable",
  denied: "compass.motionAccessDenied",
  failed: "compass.sensorsFailed",
} as const satisfies Record<Exclude<RotationObstacle, "unasked">, string>;

/** Delay of the spinner: most sensors start sooner. */
const SPINNER = FadeIn.delay(500);

/** Spinner in place of the dial until the first heading. */
export function CompassStarting() {
  return (
    <Animated.View entering={SPINNER}>
      <M3Spinner />
    </Animated.View>
  );
}

/** Why there is no heading, in place of the dial or the arrow. */
export function NoCompass({ obstacle }: { obstacle: RotationObstacle }) {
  const t = useT();
  const { onSurfaceVariant: color, primary } = useM3Colors();
  return (
    <View style={styles.notice}>
      <FaIcon name="compass" size={40} color={color} />
      {obstacle === "unasked" ? (
        <OutlinedButton
          label={t("compass.allowMotion")}
          color={primary}
          onPress={() => void allowRotation()}
        />
      ) : (
        <Text role="status" style={[styles.text, { color }]}>
          {t(TEXTS[obstacle])}
        </Text>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  notice: { maxWidth: 280, alignItems: "center", gap: 16 },
  text: { fontFamily: Fonts.regular, fontSize: 16, lineHeight: 22, textAlign: "center" },
});
