/*
 * Draws one of three looks at the pin's place: a member's avatar in a ring, a category chip, or
 * the trail marker glyph. The avatar wins over the chip when both are given, and the anchor
 * follows the same choice.
 */
import { StyleSheet, View } from "react-native";
import type { LatLng } from "@/geo/types";
import { LAST_KNOWN_OPACITY } from "@/location/freshness/freshness";
import { ABOVE_PINS } from "@/map/markers/abovePins";
import { PinCategoryChip } from "@/map/markers/PinCategoryChip";
import { TRAIL_START_ANCHOR } from "@/map/markers/trailLook";
import { TrailMarkerGlyph } from "@/map/markers/TrailMarkerGlyph";
import { useBackdropColor } from "@/map/markers/useBackdropColor";
import { useMapPalette } from "@/map/style/useMapPalette";
import { MemberAvatar } from "@/marks/MemberAvatar";
import { Marker } from "@/platform/map";
import { resolveBrandColors } from "@/theme/transforms";
import { lngLat } from "./TrailMarks";
import type { ContentProps } from "./types";

/**
 * The ring's radius of 20 is half of this size plus the border of 2, so they must change together.
 */
const AVATAR_SIZE = 36;

type Props = { at: LatLng } & Pick<
  ContentProps,
  "pinCategory" | "pinAvatarUri" | "pinAvatarIcon" | "pinAvatarDimmed"
>;

/** Marker of the map's pin, or of a rally member in its place. */
export function PinMark({ at, pinCategory, pinAvatarUri, pinAvatarIcon, pinAvatarDimmed }: Props) {
  const colors = useMapPalette();
  const backdrop = useBackdropColor();
  // Either a photo or an icon is enough; null and undefined both count as absent.
  const isMember = pinAvatarUri != null || pinAvatarIcon != null;
  // Avatar and chip are centred on the position, while the glyph has an anchor of its own. This
  // condition must match the branches below, or a marker would stand beside its place.
  const isRound = isMember || pinCategory !== undefined;
  return (
    <Marker
      id="pm-pin"
      lngLat={lngLat(at)}
      anchor={isRound ? "center" : TRAIL_START_ANCHOR}
      {...(isMember && { style: ABOVE_PINS })}
    >
      {isMember ? (
        <View
          style={[
            styles.ring,
            { borderColor: backdrop, opacity: pinAvatarDimmed ? LAST_KNOWN_OPACITY : 1 },
          ]}
        >
          <MemberAvatar
            photo={pinAvatarUri}
            icon={pinAvatarIcon}
            size={AVATAR_SIZE}
            colors={colors}
          />
        </View>
      ) : pinCategory !== undefined ? (
        <PinCategoryChip category={pinCategory} />
      ) : (
        <TrailMarkerGlyph color={resolveBrandColors(colors).trailEnd} />
      )}
    </Marker>
  );
}

const styles = StyleSheet.create({ ring: { borderWidth: 2, borderRadius: 20 } });
