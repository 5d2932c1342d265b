/*
 * Draws one pressable row: an icon, a title with something at its end, and a second line. The
 * second line is the group if there is one, else the subtitle, else nothing. `RowEnd` gets the
 * same props and picks what follows the title. Icon and texts are hidden from screen readers,
 * which get the label of the row instead.
 */
import { StyleSheet, View } from "react-native";
import type { DistanceParts } from "@/geo/format";
import { IS_RTL } from "@/i18n/direction";
import { markRtl } from "@/i18n/readingOrder";
import { getIconColors } from "@/marks/icons";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { M3Spinner } from "@/ui/progress/M3Spinner";
import { DistanceReadout } from "@/ui/text/DistanceReadout";
import { Text } from "@/ui/text/Text";
import { GroupLine, type RowGroup } from "./GroupLine";

/**
 * A lower bound, not a fixed height: the row grows if its texts need more room.
 */
export const PLACE_SUGGESTION_ROW_MIN_HEIGHT = 60;
const GLYPH_SIZE = 16;
/**
 * The disc's side margins are (16 - 32) / 2 = -8, so it takes up only 16 in the row and reaches 8
 * beyond the icon column on both sides.
 */
const DISC_SIZE = 32;

interface Props {
  title: string;
  subtitle?: string;
  distance?: DistanceParts | undefined;
  /** Shows a chevron if there is no distance. */
  showChevron?: boolean;
  /** Shows a spinner in place of the distance, and disables the row. */
  loading?: boolean;
  icon?: GlyphName;
  /** Own pins have their icon on a coloured disc. */
  pin?: boolean;
  /** Line with the pin's group, in place of the subtitle. */
  group?: RowGroup;
  /**
   * Falls back to the title alone, so distance, subtitle and group are read out only if the caller
   * puts them in here.
   */
  accessibilityLabel?: string;
  accessibilityHint?: string;
  onPress: () => void;
}

/** A place in a list. */
export function PlaceSuggestionRow(props: Props) {
  // These defaults hold only here. `RowEnd` gets the bare props, where an absent `loading` is
  // undefined and counts as false.
  const {
    title,
    subtitle = "",
    icon = "location-dot",
    pin = false,
    loading = false,
    group,
  } = props;
  const colors = useM3Colors();
  // Used for pins only; the icons of other rows have the muted colour of the theme.
  const { bg, fg } = getIconColors(icon, colors);
  return (
    <PlatformPressable
      scrollCancel
      disabled={loading}
      accessibilityLabel={props.accessibilityLabel ?? title}
      accessibilityHint={props.accessibilityHint}
      onPress={props.onPress}
      style={styles.row}
    >
      <View aria-hidden style={[styles.icon, pin && [styles.disc, { backgroundColor: bg }]]}>
        <FaIcon
          name={icon}
          size={GLYPH_SIZE}
          color={pin ? fg : colors.onSurfaceVariant}
          solid={pin}
        />
      </View>
      <View aria-hidden style={styles.texts}>
        <View style={styles.first}>
          <Text numberOfLines={1} style={[styles.title, { color: colors.onSurface }]}>
            {title}
          </Text>
          <RowEnd {...props} />
        </View>
        {group ? (
          <GroupLine {...group} />
        ) : (
          subtitle !== "" && (
            <Text numberOfLines={1} style={[styles.subtitle, { color: colors.onSurfaceVariant }]}>
              {IS_RTL ? markRtl(subtitle) : subtitle}
            </Text>
          )
        )}
      </View>
    </PlatformPressable>
  );
}

/**
 * The order of the checks is the precedence: a loading row that also has a distance shows just the
 * spinner. With null, the title has the whole line.
 */
function RowEnd({ loading, distance, showChevron }: Props) {
  // Stays above the early returns, as React needs the same hooks in each render.
  const { onSurfaceVariant } = useM3Colors();
  if (loading) return <M3Spinner size={16} strokeWidth={2.5} />;
  if (distance) return <DistanceReadout distance={distance} />;
  if (!showChevron) return null;
  // Points in the reading direction.
  const chevron = IS_RTL ? "chevron-left" : "chevron-right";
  return <FaIcon name={chevron} size={13} color={onSurfaceVariant} solid />;
}

/**
 * The title has the flexible width, so a long one is cut and leaves room for the distance.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: PLACE_SUGGESTION_ROW_MIN_HEIGHT,
    flexDirection: "row",
    alignItems: "center",
    gap: 16,
    paddingHorizontal: 20,
    paddingVertical: 10,
  },
  icon: { width: GLYPH_SIZE, alignItems: "center", justifyContent: "center" },
  // As wide as a bare glyph, so that the texts of all rows line up.
  disc: {
    width: DISC_SIZE,
    height: DISC_SIZE,
    borderRadius: DISC_SIZE / 2,
    marginHorizontal: (GLYPH_SIZE - DISC_SIZE) / 2,
  },
  texts: { flex: 1, gap: 2 },
  first: { flexDirection: "row", alignItems: "baseline", gap: 12 },
  title: { flex: 1, fontFamily: Fonts.medium, fontSize: 16 },
  subtitle: { fontFamily: Fonts.regular, fontSize: 13 },
});
