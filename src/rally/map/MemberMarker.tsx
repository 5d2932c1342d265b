/*
 * Draws one rally member as a marker made of a spacer, the ringed avatar and a name chip, stacked
 * in a column. The texts come ready-made in `member`; a null `staleLabel` means that the position
 * needs no age, and `lastKnown` dims the avatar. The spacer above matches the box of the chip
 * below, so the avatar and not the whole column is centred on the position.
 */
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import { LAST_KNOWN_OPACITY } from "@/location/freshness/freshness";
import { PIN_NAME } from "@/map/markers/pinMetrics";
import { useBackdropColor } from "@/map/markers/useBackdropColor";
import { MemberAvatar } from "@/marks/MemberAvatar";
import { Marker } from "@/platform/map";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import type { RallyMapMember } from "./rallyMapMembers";

const AVATAR_SIZE = 36;
/**
 * Counted on both sides: 36 + 2 * 2 makes `MEMBER_SIZE` 40, from which the map screen also derives
 * its padding.
 */
const RING = 2;
/** Size of the avatar with its ring, in px. */
export const MEMBER_SIZE = AVATAR_SIZE + 2 * RING;

/** Presses go through to the pins below. */
const LETS_THROUGH = { zIndex: 0, pointerEvents: "none" } as const;

/** A rally member on a map: the avatar centred on the position, and the name chip below it. */
export function MemberMarker({ member }: { member: RallyMapMember }) {
  const t = useT();
  const colors = useM3Colors();
  const backdrop = useBackdropColor();
  // `lngLat` below takes the longitude first, the reverse of the order here.
  const { uid, name, shortName, photo, icon, latitude, longitude, staleLabel, lastKnown } = member;
  // False without a label. Otherwise "5m" is put into a sentence for screen readers, which get the
  // full name from the outer view while the chip with the short one is hidden from them.
  const age =
    staleLabel !== null &&
    t(lastKnown ? "rally.lastKnownAgo" : "rally.updatedAgo", { value: staleLabel });
  return (
    <Marker id={`pm-rally-${uid}`} lngLat={[longitude, latitude]} style={LETS_THROUGH}>
      <View accessible role="img" aria-label={listed([name, age])} style={styles.column}>
        <View style={styles.beside} />
        <View
          style={[
            styles.ring,
            { borderColor: backdrop, opacity: lastKnown ? LAST_KNOWN_OPACITY : 1 },
          ]}
        >
          <MemberAvatar photo={photo} icon={icon} size={AVATAR_SIZE} colors={colors} />
        </View>
        <View aria-hidden style={styles.beside}>
          <View style={[styles.label, { backgroundColor: backdrop }]}>
            <Text
              numberOfLines={1}
              style={[
                styles.text,
                { color: staleLabel === null ? colors.onSurface : colors.onSurfaceVariant },
              ]}
            >
              {staleLabel === null ? shortName : `${shortName} · ${staleLabel}`}
            </Text>
          </View>
        </View>
      </View>
    </Marker>
  );
}

/**
 * `beside` fixes the height, so a chip with larger text does not shift the avatar. The chip grows
 * to 144 px at most, and its single line is cut off beyond that. Half of `MEMBER_SIZE` as radius
 * makes the ring a circle.
 */
const styles = StyleSheet.create({
  column: { alignItems: "center", pointerEvents: "none" },
  ring: { borderWidth: RING, borderRadius: MEMBER_SIZE / 2 },
  /** The same height above and below the avatar keeps it in the marker's centre. */
  beside: { height: PIN_NAME.gap + PIN_NAME.height, alignItems: "center" },
  label: {
    marginTop: PIN_NAME.gap,
    maxWidth: 144,
    borderRadius: 6,
    paddingHorizontal: PIN_NAME.padding,
    paddingVertical: 2,
  },
  text: { fontFamily: Fonts.semiBold, fontSize: PIN_NAME.fontSize },
});
