import { useEffect, useRef } from "react";
import { StyleSheet, View } from "react-native";
import { useStore } from "zustand";
import { useT } from "@/i18n";
import { announce } from "@/platform/screenReader";
import { useRenderPerfLog } from "@/platform/useRenderPerfLog";
import { Fonts, useReferenceFontSize } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { Text } from "@/ui/text/Text";
import type { Guidance } from "@/navigate/guidance/guidance";
import { useTrailParts } from "@/navigate/trailParts";
import { spokenDistance } from "./spokenDistance";

/** How far, and which way. A press switches to whole metres or feet for this visit. */
export function DistanceReadout({ guidance }: { guidance: Guidance }) {
  useRenderPerfLog("distance-readout");
  const t = useT();
  const colors = useM3Colors();
  const distance = useStore(guidance.state, (state) => state.distance);
  const { distValue, distUnit, directionLabel, legAt } = distance;
  const parts = useTrailParts();
  const leg = legAt && parts[legAt];
  const drawn = useReferenceFontSize();
  const spoken = spokenDistance(distance, t);

  // Said once, when the way is first known; after that it is there to be read.
  const isAnnounced = useRef(false);
  const isCompassMissing = useStore(guidance.state, ({ compass }) => compass === "missing");
  const isComplete = directionLabel !== null || isCompassMissing;
  useEffect(() => {
    if (isAnnounced.current || !isComplete) return;
    isAnnounced.current = true;
    announce(spoken);
  }, [isComplete, spoken]);

  const quiet = { color: colors.onSurfaceVariant, fontFamily: Fonts.medium };
  const isAside = directionLabel === "left" || directionLabel === "right";
  return (
    <PlatformPressable
      accessibilityLabel={spoken}
      hitSlop={12}
      onPress={() => {
        hapticTabSwitch();
        guidance.togglePrecise();
      }}
      style={styles.block}
    >
      <View aria-hidden style={styles.row}>
        {leg && <FaIcon name={leg.icon} size={drawn(24)} color={leg.color} solid />}
        <Text
          allowFontScaling={false}
          style={[styles.value, { fontSize: drawn(52), color: colors.onSurface }]}
        >
          {distValue}
        </Text>
        <Text allowFontScaling={false} style={[quiet, { fontSize: drawn(24) }]}>
          {distUnit}
        </Text>
      </View>
      <Text
        aria-hidden
        allowFontScaling={false}
        style={[quiet, styles.direction, { fontSize: drawn(22) }]}
      >
        {isAside && t("navigate.toThe")}
        {directionLabel && (
          <Text style={isAside && { color: colors.onSurface, fontFamily: Fonts.bold }}>
            {t(`navigate.${directionLabel}`)}
          </Text>
        )}
      </Text>
    </PlatformPressable>
  );
}

const styles = StyleSheet.create({
  block: { alignItems: "center", paddingHorizontal: 16, borderRadius: 20 },
  row: { flexDirection: "row", alignItems: "baseline", gap: 6 },
  value: { fontFamily: Fonts.bold, fontVariant: ["tabular-nums"] },
  direction: { marginTop: 4, minHeight: 28, lineHeight: 28 },
});
