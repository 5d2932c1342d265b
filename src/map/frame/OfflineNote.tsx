/*
 * Shows a translated line of text on a half-transparent pill that fades in and out as its parent
 * mounts and unmounts it.
 */
import { StyleSheet, View } from "react-native";
import Animated, { FadeIn, FadeOut } from "react-native-reanimated";
import { useT } from "@/i18n";
import { useBackdropColor } from "@/map/markers/useBackdropColor";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";

/** Note on a map without data. It stands above the centre, where the user is. */
export function OfflineNote() {
  const t = useT();
  const { onSurface } = useM3Colors();
  // Has to be a six-digit hex colour, because the style appends `80` as its alpha: 128 of 255,
  // about half.
  const backdrop = useBackdropColor();
  return (
    <View style={styles.place}>
      <Animated.View
        entering={FadeIn}
        exiting={FadeOut}
        style={[styles.note, { backgroundColor: `${backdrop}80` }]}
      >
        <Text role="status" style={[styles.text, { color: onSurface }]}>
          {t("navigate.mapOffline")}
        </Text>
      </Animated.View>
    </View>
  );
}

/**
 * `place` spans the full width to centre the pill and lets touches through to the map.
 */
const styles = StyleSheet.create({
  place: {
    position: "absolute",
    top: "30%",
    start: 0,
    end: 0,
    alignItems: "center",
    pointerEvents: "none",
  },
  note: { paddingHorizontal: 14, paddingVertical: 6, borderRadius: 16 },
  text: { fontSize: 13, fontFamily: Fonts.medium },
});
