/*
 * Shows a pill while the store holds the pin id of a recording, and opens the live trail when
 * tapped. Without a recording it takes no space.
 */
import { useRouter } from "expo-router";
import { StyleSheet } from "react-native";
import Animated, { FadeInUp } from "react-native-reanimated";
import { useT } from "@/i18n";
import { IS_RTL } from "@/i18n/direction";
import { useAppStore } from "@/store/appStore";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { RecordingPill } from "@/trails/recording/RecordingPill";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";

/** Link to the trail being recorded. */
export function RecordingTrailChip() {
  const t = useT();
  const colors = useM3Colors();
  const router = useRouter();
  // Kept apart from the name, because a recording whose pin isn't among the pins has no name but
  // still needs its chip. The spoken label then uses the text for a new trail.
  const isRecording = useAppStore((state) => state.recordingTrailPinId !== null);
  // Returns just the name, so changes to other pins don't render the chip again.
  const pinName = useAppStore(
    ({ pins, recordingTrailPinId }) => pins.find(({ id }) => id === recordingTrailPinId)?.name,
  );
  // Has to come after the hooks, which React expects in the same order in each render.
  if (!isRecording) return null;
  return (
    <Animated.View entering={FadeInUp.duration(200)} style={styles.place}>
      <PlatformPressable
        accessibilityLabel={t("trail.recordingChipA11y", {
          name: pinName ?? t("trail.newTrailPin"),
        })}
        accessibilityHint={t("trail.viewLiveHint")}
        haptic={hapticTabSwitch}
        onPress={() => router.push("/live-trail")}
        style={styles.chip}
      >
        <RecordingPill>
          <FaIcon
            name={IS_RTL ? "chevron-left" : "chevron-right"}
            size={12}
            color={colors.onErrorContainer}
            solid
          />
        </RecordingPill>
      </PlatformPressable>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  place: { alignSelf: "center", marginBottom: 8 },
  chip: { borderRadius: 20 },
});
