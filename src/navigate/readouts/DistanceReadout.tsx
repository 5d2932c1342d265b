import { useEffect, useRef } from "react";
import { StyleSheet } from "react-native";
import { useStore } from "zustand";
import { useShallow } from "zustand/shallow";
import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import { announce } from "@/platform/screenReader";
import { useRenderPerfLog } from "@/platform/useRenderPerfLog";
import { Fonts, useReferenceFontSize } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { Text } from "@/ui/text/Text";
import { UnitRow } from "@/ui/text/UnitRow";
import type { Guidance } from "@/navigate/guidance/guidance";
import { useTrailParts } from "@/navigate/trailParts";
import { useVisitUnits } from "@/navigate/useVisitUnits";
import { spokenDistance } from "./spokenDistance";

interface Props {
  guidance: Guidance;
  /** Laid out with `display: none`; it keeps its updates. */
  hidden?: boolean;
}

/** The distance, and the direction in words. A press switches to whole metres or feet and back. */
export function DistanceReadout({ guidance, hidden = false }: Props) {
  useRenderPerfLog("distance-readout");
  const t = useT();
  const colors = useM3Colors();
  const units = useVisitUnits(guidance);
  const { state } = guidance;
  const distance = useStore(
    state,
    useShallow(({ distanceM }) => units.distanceParts(distanceM)),
  );
  const direction = useStore(state, (now) => now.direction);
  const legAt = useStore(state, (now) => now.legAt);
  const parts = useTrailParts();
  const leg = legAt && parts[legAt];
  const drawn = useReferenceFontSize();
  const here = useStore(state, (now) => now.isHere) && t("directions.youreHere");
  const spoken = spokenDistance(distance, direction, t);
  const isComplete = useStore(
    state,
    ({ compass, isHere, ...now }) =>
      now.direction !== null || isHere || (compass !== "unknown" && compass !== "works"),
  );
  useAnnouncedOnce(!hidden && isComplete && spoken);
  useAnnouncedOnce(!hidden && here);

  const quiet = { color: colors.onSurfaceVariant, fontFamily: Fonts.medium };
  const isAside = direction?.token === "left" || direction?.token === "right";
  return (
    <PlatformPressable
      accessibilityLabel={listed([spoken, here])}
      hitSlop={12}
      haptic={hapticTabSwitch}
      onPress={() => guidance.setPrecise(!units.precise)}
      style={[styles.block, hidden && styles.hidden]}
    >
      <UnitRow unit={distance.unit} aria-hidden style={styles.row}>
        {leg && <FaIcon name={leg.icon} size={drawn(24)} color={leg.color} solid />}
        <Text
          allowFontScaling={false}
          style={[styles.value, { fontSize: drawn(52), color: colors.onSurface }]}
        >
          {distance.value}
        </Text>
        <Text allowFontScaling={false} style={[quiet, { fontSize: drawn(24) }]}>
          {distance.unit}
        </Text>
      </UnitRow>
      <Text
        aria-hidden
        allowFontScaling={false}
        style={[quiet, styles.direction, { fontSize: drawn(22) }]}
      >
        {isAside && t("navigate.toThe")}
        {here && <Text style={{ color: colors.onSurface, fontFamily: Fonts.bold }}>{here}</Text>}
        {direction && (
          <Text style={isAside && { color: colors.onSurface, fontFamily: Fonts.bold }}>
            {t(`navigate.${direction.token}`)}
          </Text>
        )}
      </Text>
    </PlatformPressable>
  );
}

function useAnnouncedOnce(text: string | false) {
  const isAnnounced = useRef(false);
  useEffect(() => {
    if (!text || isAnnounced.current) return;
    isAnnounced.current = true;
    announce(text);
  }, [text]);
}

const styles = StyleSheet.create({
  block: { alignItems: "center", paddingHorizontal: 16, borderRadius: 20 },
  hidden: { display: "none" },
  row: { flexDirection: "row", alignItems: "baseline", gap: 6 },
  value: { fontFamily: Fonts.bold, fontVariant: ["tabular-nums"] },
  direction: { marginTop: 4, minHeight: 28, lineHeight: 28 },
});
