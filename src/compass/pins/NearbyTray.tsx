/*
 * Shows the nearby entries as a row of badges with their distances, as many as fit beside the
 * floating button and, in a low window, beside the dial. The free width is worked out first;
 * `trayTiles` turns it into the number of tiles, the rest to be counted and the width of a tile.
 * The padding of the tray has to match what was subtracted for that width. For screen readers the
 * tray is a labelled group with one element per tile.
 */
import { StyleSheet, View } from "react-native";
import Animated, { FadeIn } from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { DIAL_REACH } from "@/compass/dial/geometry";
import { useDialRoom } from "@/compass/layout/useDialRoom";
import { useT } from "@/i18n";
import { isStart } from "@/i18n/direction";
import { listed } from "@/i18n/listed";
import { getIconColors, getIconDef } from "@/marks/icons";
import { MemberAvatar } from "@/marks/MemberAvatar";
import { useRootViewSize } from "@/platform/rootViewSize";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import type { M3Colors } from "@/theme/types";
import { FAB_EDGE_MARGIN, FAB_SIZE } from "@/ui/fab/fabLayout";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import { UnitRow } from "@/ui/text/UnitRow";
import { useUnits } from "@/ui/useUnits";
import type { CompassPin } from "./compassPins";
import { BADGE_SIZE, trayTiles } from "./trayTiles";

const ENTER = FadeIn.duration(220);

/** Pins and rally members too near for the dial: every step would change their bearing. */
export function NearbyTray({ items }: { items: readonly CompassPin[] }) {
  const t = useT();
  const colors = useM3Colors();
  const { width } = useRootViewSize();
  const { left, right } = useSafeAreaInsets();
  const { isAside, compassScale } = useDialRoom();
  const fabSide = useAppStore((state) => state.fabSide);
  // Has to come after the hooks, which must run in the same order on each render. As an empty tray
  // mounts nothing, the fade plays again when items come back.
  if (items.length === 0) return null;
  // Twice the reach is the dial's full width at its current scale; it takes room from the tray
  // only when they stand side by side.
  const besideDial = isAside ? 2 * DIAL_REACH * compassScale + EDGE : 0;
  // The reserve is for the side with the button, `EDGE` for the other one, just as the tray is
  // padded below.
  const room = width - left - right - besideDial - FAB_RESERVE - EDGE;
  // Seven items in 252 px give five badges, a "+2" tile and a pitch of 43.2. A badge is centered
  // in its tile, so the row's negative start margin takes back the gap of half of pitch less badge
  // before the first one. The items come sorted by distance, so the nearest keep their tiles.
  const { shown, more, pitch } = trayTiles(items.length, room);
  // Names the group even where the visible heading is left out; the visible one is hidden from
  // screen readers, so that it isn't read twice.
  const heading = t("compass.nearbyHeading");
  return (
    <Animated.View
      entering={ENTER}
      role="group"
      aria-label={heading}
      style={[
        styles.tray,
        isStart(fabSide) ? { paddingStart: FAB_RESERVE } : { paddingEnd: FAB_RESERVE },
      ]}
    >
      {/* A low window has no room for it above the tab bar. */}
      {!isAside && (
        <Text aria-hidden style={[styles.heading, { color: colors.onSurfaceVariant }]}>
          {heading}
        </Text>
      )}
      <View style={[styles.row, { marginStart: (BADGE_SIZE - pitch) / 2 }]}>
        {items.slice(0, shown).map((item) => (
          <NearbyItem key={item.pin.id} item={item} colors={colors} width={pitch} />
        ))}
        {more > 0 && (
          <View
            accessible
            role="img"
            aria-label={t("compass.nearbyMore", { count: more })}
            style={[styles.tile, { width: pitch }]}
          >
            <View style={[styles.badge, { backgroundColor: colors.surfaceContainerHighest }]}>
              <Text style={[styles.more, { color: colors.onSurface }]}>+{more}</Text>
            </View>
          </View>
        )}
      </View>
    </Animated.View>
  );
}

interface ItemProps {
  item: CompassPin;
  colors: M3Colors;
  /**
   * The pitch of the row, not the size of the badge: tiles adjoin without a gap.
   */
  width: number;
}

function NearbyItem({ item, colors, width }: ItemProps) {
  const { pin, distance, avatar, opacityScale } = item;
  // Kept in two parts so that the unit can have a softer color; the spoken label joins them again.
  const { value, unit } = useUnits().distanceParts(distance);
  const { bg, fg } = getIconColors(pin.category, colors);
  // One element for screen readers, with name and distance in its label. The opacity dims badge
  // and distance alike when a member's position is outdated.
  return (
    <View
      accessible
      role="img"
      aria-label={listed([pin.name, `${value} ${unit}`])}
      style={[styles.tile, { width, opacity: opacityScale }]}
    >
      {avatar ? (
        <MemberAvatar photo={avatar.uri} icon={avatar.icon} size={BADGE_SIZE} colors={colors} />
      ) : (
        <View style={[styles.badge, { backgroundColor: bg }]}>
          <FaIcon name={getIconDef(pin.category).faName} size={16} color={fg} solid />
        </View>
      )}
      <UnitRow unit={unit} aria-hidden style={styles.distance}>
        <Text numberOfLines={1} style={[styles.number, { color: colors.onSurface }]}>
          {value}
        </Text>
        <Text numberOfLines={1} style={[styles.number, { color: colors.onSurfaceVariant }]}>
          {unit}
        </Text>
      </UnitRow>
    </View>
  );
}

/**
 * The component reads these constants only when it renders, but the styles below need `EDGE` as
 * the module loads, so it must stay above them.
 */
const EDGE = 16;
/** The floating button stands beside the tray. */
const FAB_RESERVE = FAB_SIZE + 2 * FAB_EDGE_MARGIN;

/**
 * Without pointer events the tray lets touches through to what lies beneath it.
 */
const styles = StyleSheet.create({
  tray: { paddingHorizontal: EDGE, gap: 4, pointerEvents: "none" },
  heading: { fontFamily: Fonts.semiBold, fontSize: 12, lineHeight: 15 },
  // The first badge starts where the heading does.
  row: { flexDirection: "row" },
  tile: { alignItems: "center", gap: 2 },
  badge: {
    width: BADGE_SIZE,
    height: BADGE_SIZE,
    borderRadius: BADGE_SIZE / 2,
    alignItems: "center",
    justifyContent: "center",
  },
  distance: { flexDirection: "row", alignItems: "baseline", gap: 2 },
  number: { fontFamily: Fonts.medium, fontSize: 13, lineHeight: 17 },
  more: { fontFamily: Fonts.semiBold, fontSize: 13, lineHeight: 17 },
});
