/*
 * Shows a spinner around a globe, with a title and a hint below, while the position is awaited.
 * The globe is chosen by the coordinates of the pin, as the user's own position isn't known yet.
 */
import { StyleSheet, View } from "react-native";
import Animated, { FadeIn } from "react-native-reanimated";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { M3Spinner } from "@/ui/progress/M3Spinner";
import { LIVE_PART, LIVE_VIEW } from "@/ui/text/liveRegion";
import { Text } from "@/ui/text/Text";
import { getRegionEarthIcon } from "./earthIcon";

/**
 * Both are needed to choose a globe; if either is undefined, the Americas are shown.
 */
interface Props {
  pinLatitude?: number;
  pinLongitude?: number;
}

/** Shown until the first position. */
export function GpsAcquiring({ pinLatitude, pinLongitude }: Props) {
  const t = useT();
  const colors = useM3Colors();
  // The icon is centred in a layer that fills the 120 px box, so it stays in the middle of the 112
  // px spinner without affecting its layout. Its colour keeps the first seven characters of the
  // theme colour, `#rrggbb`, and appends `80` as the alpha, about 50%. This needs a theme colour
  // in hex form; an alpha it already has is cut off first.
  return (
    <Animated.View
      role="status"
      {...LIVE_VIEW}
      entering={FadeIn.duration(300)}
      style={styles.column}
    >
      <View style={styles.globe}>
        <M3Spinner size={112} strokeWidth={10} />
        <View style={[StyleSheet.absoluteFill, styles.center]}>
          <FaIcon
            name={getRegionEarthIcon(pinLatitude, pinLongitude)}
            size={68}
            color={`${colors.onSurface.slice(0, 7)}80`}
            solid
          />
        </View>
      </View>
      <Text {...LIVE_PART} style={[styles.title, { color: colors.onSurfaceVariant }]}>
        {t("gps.acquiringSignal")}
      </Text>
      <Text {...LIVE_PART} style={[styles.hint, { color: colors.onSurfaceVariant }]}>
        {t("gps.acquiringHint")}
      </Text>
    </Animated.View>
  );
}

const styles = StyleSheet.create({
  column: { alignItems: "center" },
  center: { alignItems: "center", justifyContent: "center" },
  globe: { width: 120, height: 120, alignItems: "center", justifyContent: "center" },
  title: { marginTop: 20, fontFamily: Fonts.medium, fontSize: 16 },
  hint: { marginTop: 6, fontFamily: Fonts.regular, fontSize: 13 },
});
