/*
 * Draws one row for a pin or rally member: a picture, then the name above the distance and the
 * bearing. The bearing is converted to the dial's own north, so it agrees with the dial. Only a
 * pin's photo reacts to a press, which hands the photo's URI to the caller.
 */
import { StyleSheet, View } from "react-native";
import type { CompassPin } from "@/compass/pins/compassPins";
import { useDialBearing } from "@/compass/pins/useActivePin";
import { wholeDeg } from "@/compass/pins/useSpokenPin";
import { MemberAvatar } from "@/marks/MemberAvatar";
import { PinTile } from "@/marks/PinTile";
import { PhotoButton } from "@/pins/photo/PhotoButton";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";
import { useUnits } from "@/ui/useUnits";

/**
 * Other reveals subtract this from the height of the title area to set their cards on its lower
 * edge, so the card must keep exactly this height.
 */
export const CARD_HEIGHT = 48;
const PICTURE_SIZE = 36;
const PICTURE_RADIUS = 9;
/** A smaller error isn't shown. */
const SHOWN_SIGMA_DEG = 2;

interface Props {
  pin: CompassPin;
  /** Only the first card of a direction tells how uncertain it is. */
  isFirst?: boolean;
  /**
   * Gets the URI as the pin stores it, not one converted for display.
   */
  onPhotoPress: (uri: string) => void;
}

/** The card of a pin or rally member that the phone points at. */
export function PinCard({ pin, isFirst = false, onPhotoPress }: Props) {
  const colors = useM3Colors();
  const units = useUnits();
  const toDialBearing = useDialBearing();
  const { name, photoUri } = pin.pin;
  // On the first card a sigma of 2.4 adds ±2°, while 1.9 adds nothing, although it would round to
  // 2.
  const doubt = isFirst && pin.sigmaDeg >= SHOWN_SIGMA_DEG ? `  ±${Math.round(pin.sigmaDeg)}°` : "";
  const bearing = `${wholeDeg(toDialBearing(pin.bearing))}°${doubt}`;
  const facts = [styles.facts, { color: colors.onSurfaceVariant }];
  return (
    <View style={styles.card}>
      <Picture entry={pin} onPress={photoUri ? () => onPhotoPress(photoUri) : null} />
      <View style={styles.texts}>
        <Text role="heading" numberOfLines={1} style={[styles.name, { color: colors.onSurface }]}>
          {name}
        </Text>
        <View style={styles.line}>
          <Text style={facts}>{units.distance(pin.distance)}</Text>
          <Text aria-hidden style={facts}>
            ·
          </Text>
          <Text style={facts}>{bearing}</Text>
        </View>
      </View>
    </View>
  );
}

/**
 * An avatar comes first, then the photo, then the plain tile. Only the avatar applies
 * `opacityScale`, which is how a member with an old position looks fainter here too.
 */
function Picture({ entry, onPress }: { entry: CompassPin; onPress: (() => void) | null }) {
  const { pin, avatar, opacityScale } = entry;
  const colors = useM3Colors();
  if (avatar) {
    return (
      <View style={{ opacity: opacityScale }}>
        <MemberAvatar photo={avatar.uri} icon={avatar.icon} size={PICTURE_SIZE} colors={colors} />
      </View>
    );
  }
  // Without a photo there is nothing to open, so the tile takes no press.
  if (!pin.photoUri || !onPress) {
    return <PinTile pin={pin} size={PICTURE_SIZE} ringColor={colors.surface} />;
  }
  return (
    <PhotoButton
      photoUri={pin.photoUri}
      category={pin.category}
      size={PICTURE_SIZE}
      borderRadius={PICTURE_RADIUS}
      onPress={onPress}
      style={styles.photo}
    />
  );
}

/**
 * The card lets touches through except on the picture, and the texts take none, so what lies
 * beneath stays usable.
 */
const styles = StyleSheet.create({
  card: {
    height: CARD_HEIGHT,
    flexDirection: "row",
    alignItems: "center",
    gap: 12,
    pointerEvents: "box-none",
  },
  photo: { borderRadius: PICTURE_RADIUS },
  texts: { flexShrink: 1, pointerEvents: "none" },
  name: { fontFamily: Fonts.semiBold, fontSize: 18, lineHeight: 22 },
  line: { flexDirection: "row", gap: 6 },
  facts: { fontFamily: Fonts.regular, fontSize: 13, lineHeight: 16, letterSpacing: 0.2 },
});
