import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import { PIN_NAME } from "@/map/markers/pinMetrics";
import { useBackdropColor } from "@/map/markers/useBackdropColor";
import { agoText } from "@/marks/freshness/positionAge";
import { LAST_KNOWN_OPACITY } from "@/marks/freshness/freshness";
import { MemberAvatar } from "@/marks/MemberAvatar";
import { Marker } from "@/platform/map";
import type { RallyDialMember } from "@/rally/members/useRallyDialMembers";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";

const AVATAR_SIZE = 36;
const RING = 2;
/** Of the avatar with its ring, in px. */
export const MEMBER_SIZE = AVATAR_SIZE + 2 * RING;

/** Presses go through to the pins below. */
const LETS_THROUGH = { zIndex: 0, pointerEvents: "none" } as const;

interface Props {
  member: RallyDialMember;
  /** The text of the chip below the avatar. */
  label: string;
  /** Of the position; null while it is recent. */
  ageMs: number | null;
  /** The position is so old that the avatar is dimmed. */
  isLastKnown: boolean;
}

/** A rally member on a map: the avatar centred on the position, and the name chip below it. */
export function MemberMarker({ member, label, ageMs, isLastKnown }: Props) {
  const t = useT();
  const { onSurface, onSurfaceVariant } = useM3Colors();
  const backdrop = useBackdropColor();
  const { uid, name, photo, icon, latitude, longitude } = member;
  const age =
    ageMs !== null &&
    t(isLastKnown ? "rally.lastKnownAgo" : "rally.updatedAgo", { value: agoText(ageMs, t) });
  return (
    <Marker id={`pm-rally-${uid}`} lngLat={[longitude, latitude]} style={LETS_THROUGH}>
      <View
        accessible
        role="img"
        aria-label={listed([name.trim() || t("rally.memberFallback"), age])}
        style={styles.column}
      >
        <View style={styles.beside} />
        <View
          style={[
            styles.ring,
            { borderColor: backdrop, opacity: isLastKnown ? LAST_KNOWN_OPACITY : 1 },
          ]}
        >
          <MemberAvatar photo={photo} icon={icon} size={AVATAR_SIZE} />
        </View>
        <View aria-hidden style={styles.beside}>
          <View style={[styles.label, { backgroundColor: backdrop }]}>
            <Text
              numberOfLines={1}
              style={[styles.text, { color: ageMs === null ? onSurface : onSurfaceVariant }]}
            >
              {label}
            </Text>
          </View>
        </View>
      </View>
    </Marker>
  );
}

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
