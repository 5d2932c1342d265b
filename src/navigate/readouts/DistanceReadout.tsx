import { useEffect, useRef } from "react";
import { StyleSheet, View } from "react-native";
import { useStore } from "zustand";
import { useShallow } from "zustand/shallow";
import { useT } from "@/i18n";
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

/** How far, and which way; at the target, that it is here. */
export function DistanceReadout({ guidance }: { guidance: Guidance }) {
  const isHere = useStore(guidance.state, (state) => state.isHere);
  return isHere ? <Here /> : <Distance guidance={guidance} />;
}

function Here() {
  const t = useT();
  const { onSurface } = useM3Colors();
  const drawn = useReferenceFontSize();
  const text = t("directions.youreHere");
  useEffect(() => announce(text), [text]);
  return (
    <View style={[styles.block, styles.here]}>
      <Text
        allowFontScaling={false}
        style={[styles.value, styles.hereText, { fontSize: drawn(34), color: onSurface }]}
      >
        {text}
      </Text>
    </View>
  );
}

/** A press switches to whole metres or feet for this visit. */
function Distance({ guidance }: { guidance: Guidance }) {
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
  const spoken = spokenDistance(distance, direction, t);

  // Said once, when the way is first known; after that it is there to be read.
  const isAnnounced = useRef(false);
  const isComplete = useStore(state, ({ direction: way, compass, isDotMode }) =>
    Boolean(way || isDotMode || compass === "missing" || compass === "unasked"),
  );
  useEffect(() => {
    if (isAnnounced.current || !isComplete) return;
    isAnnounced.current = true;
    announce(spoken);
  }, [isComplete, spoken]);

  const quiet = { color: colors.onSurfaceVariant, fontFamily: Fonts.medium };
  const isAside = direction?.token === "left" || direction?.token === "right";
  return (
    <PlatformPressable
      accessibilityLabel={spoken}
      hitSlop={12}
      haptic={hapticTabSwitch}
      onPress={() => guidance.setPrecise(!units.precise)}
      style={styles.block}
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
        {direction && (
          <Text style={isAside && { color: colors.onSurface, fontFamily: Fonts.bold }}>
            {t(`navigate.${direction.token}`)}
          </Text>
        )}
      </Text>
    </PlatformPressable>
  );
}

const styles = StyleSheet.create({
  block: { alignItems: "center", paddingHorizontal: 16, borderRadius: 20 },
  // As high as the distance, so that nothing moves when the one gives way to the other.
  here: { minHeight: 98, justifyContent: "center" },
  // On a narrow screen, what fits beside the switch between arrow and map.
  hereText: { textAlign: "center", maxWidth: 204 },
  row: { flexDirection: "row", alignItems: "baseline", gap: 6 },
  value: { fontFamily: Fonts.bold, fontVariant: ["tabular-nums"] },
  direction: { marginTop: 4, minHeight: 28, lineHeight: 28 },
});
