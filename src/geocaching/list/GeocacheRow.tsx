/*
 * Draws one cache as a pressable row of two lines: name and distance above, then code, size,
 * ratings and small badges. The same facts are also joined into one spoken label on the pressable,
 * and the visible parts are hidden from screen readers, so a row is read as a single item. A fact
 * added to the visible part therefore needs an entry in the label as well.
 */
import { StyleSheet, View } from "react-native";
import type { DistanceParts } from "@/geo/format";
import { spokenUnit } from "@/geo/spokenUnit";
import type { Geocache } from "@/geocaching/model/geocache";
import { GEOCACHE_TYPE_ICONS, ratingText } from "@/geocaching/model/kinds";
import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { DistanceReadout } from "@/ui/text/DistanceReadout";
import { Text } from "@/ui/text/Text";

interface Props {
  cache: Geocache;
  /**
   * Without it the row leaves out both the readout and the spoken distance.
   */
  distance?: DistanceParts | null;
  onPress: () => void;
}

/** A cache in the list; a press opens it. */
export function GeocacheRow({ cache, distance, onPress }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const { name, code, type, status, foundByUser, isPremiumOnly } = cache;
  const size = t(`geocache.size.${cache.size}`);
  // Formatted once for two texts, the spoken sentence and the short visible form, so both show the
  // same numbers.
  const ratings = { d: ratingText(cache.difficulty), tr: ratingText(cache.terrain) };
  // Serves as a text style and is also spread into `FaIcon` as its `color` prop. It should hold
  // nothing but `color`, since a further style key would reach the icons as a prop.
  const quiet = { color: colors.onSurfaceVariant };
  // Entries of the label that don't apply come out as false, null or undefined, and `listed` has
  // to cope with them. An inactive status is visible just as a faded row, so the label is the one
  // place here that names it.
  return (
    <PlatformPressable
      scrollCancel
      haptic={hapticTabSwitch}
      accessibilityLabel={listed([
        name,
        t(`geocache.type.${type}`),
        t("geocache.a11y.dt", ratings),
        size,
        distance && `${distance.value} ${spokenUnit(t, distance.unit)}`,
        foundByUser && t("geocache.found"),
        isPremiumOnly && t("geocache.premiumOnly"),
        status !== "active" && t(`geocache.status.${status}`),
      ])}
      accessibilityHint={t("geocache.a11y.rowHint")}
      onPress={onPress}
      style={[styles.row, status !== "active" && styles.inactive]}
    >
      <View aria-hidden style={styles.icon}>
        <FaIcon name={GEOCACHE_TYPE_ICONS[type]} size={18} color={colors.onSurfaceVariant} solid />
      </View>
      <View aria-hidden style={styles.texts}>
        <View style={styles.line}>
          <Text numberOfLines={1} style={[styles.name, { color: colors.onSurface }]}>
            {name}
          </Text>
          {distance && <DistanceReadout distance={distance} />}
        </View>
        <View style={styles.line}>
          <Text numberOfLines={1} style={[styles.facts, quiet]}>
            {`${code} · ${size}`}
          </Text>
          <Text style={[styles.ratings, quiet]}>{t("geocache.dtShort", ratings)}</Text>
          {foundByUser && <FaIcon name="circle-check" size={12} {...quiet} solid />}
          {isPremiumOnly && <FaIcon name="lock" size={12} {...quiet} solid />}
        </View>
      </View>
    </PlatformPressable>
  );
}

/**
 * `name` and `facts` take the free width and are cut to one line, which keeps the distance,
 * ratings and badges whole beside a long name. Tabular digits are equally wide, so ratings don't
 * shift from row to row.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 60,
    flexDirection: "row",
    alignItems: "center",
    gap: 16,
    paddingHorizontal: 20,
    paddingVertical: 10,
  },
  inactive: { opacity: 0.55 },
  icon: { width: 22, alignItems: "center" },
  texts: { flex: 1, gap: 3 },
  line: { flexDirection: "row", alignItems: "baseline", justifyContent: "space-between", gap: 12 },
  name: { flex: 1, fontFamily: Fonts.medium, fontSize: 16 },
  facts: { flex: 1, fontFamily: Fonts.regular, fontSize: 13 },
  ratings: { fontFamily: Fonts.regular, fontSize: 13, fontVariant: ["tabular-nums"] },
});
