/*
 * Draws one row of the member list: avatar, name with chips, age of the position, battery, a
 * warning about battery optimization and the distance. The freshness computed from the position's
 * time decides the wording of the status and whether the row is dimmed. The visible content is
 * built once and put either into a pressable or into a plain group, and both carry the same spoken
 * label, assembled from the values that the row shows.
 */
import { StyleSheet, View } from "react-native";
import { spokenUnit } from "@/geo/spokenUnit";
import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import {
  lastSeenTexts,
  type Segment,
  updatedSegments,
  useLastSeenSegments,
} from "@/location/freshness/ageTexts";
import { LAST_KNOWN_OPACITY, resolveFreshness } from "@/location/freshness/freshness";
import { Segments } from "@/location/freshness/Segments";
import { MemberAvatar } from "@/marks/MemberAvatar";
import { fixBatteryRestriction, getBatteryRestriction } from "@/platform/power";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { SheetDistance } from "@/ui/sheet/SheetDistance";
import { Text } from "@/ui/text/Text";
import { BatteryReadout, percent } from "./BatteryReadout";
import type { RallyRow } from "./rallyRows";

const AVATAR_SIZE = 44;
/**
 * The ring around the own avatar is as large as the other avatars, so the names line up. Its
 * border of 2 leaves 40 of the 44 points inside, and an avatar of 38 then keeps a gap of 1 on each
 * side.
 */
const OWN_AVATAR_SIZE = 38;

interface Props {
  row: RallyRow;
  /**
   * The time against which the age is measured. It comes from the parent, as nothing in the row
   * makes it advance.
   */
  now: number;
  onPress: () => void;
}

/** One member of the list. */
export function MemberRow({ row, now, onPress }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const lastSeenSegments = useLastSeenSegments();
  // Freshness is judged relative to this interval. Subscribing to it redraws the row when the
  // setting changes.
  const normalIntervalMs = useAppStore((state) => state.devRallyNormalIntervalMs);
  const { member, isMe, isOwner, at, battery, charging } = row;
  const { tier, ageMs } = resolveFreshness(at, now, normalIntervalMs);
  const isLastKnown = tier === "lastKnown";
  // The operator also catches an empty name, which ?? would let through.
  const name = member.name || t("rally.memberFallback");
  // The user's own row has no distance, neither drawn nor spoken.
  const distance = isMe ? null : row.distanceParts;
  // This text stands if there is no position time. Otherwise it is replaced: a position that is
  // only last known gets the last-seen sentence, a fresher one the text about its update. The age
  // is used only in the second case, where a time exists.
  let status: Segment[] = [{ text: t("rally.noPositionYet"), emphasis: false }];
  if (at !== null) {
    status = isLastKnown ? lastSeenSegments(...lastSeenTexts(at, now)) : updatedSegments(t, ageMs);
  }
  // A member record without this field counts as not optimized, so no warning appears on mere
  // absence.
  const isOptimized = member.batteryOptimized === true;
  // Parts that do not apply come in as false or null. The battery is compared with null instead of
  // tested for truth, since a level of 0 must still be spoken. The unit is put into its spoken
  // form, and the segments of the status are joined because their emphasis only matters to the
  // eye.
  const label = listed([
    name,
    isMe && t("rally.you"),
    isOwner && t("rally.owner"),
    distance && `${distance.value} ${spokenUnit(t, distance.unit)}`,
    status.map(({ text }) => text).join(""),
    battery !== null && percent(battery),
    isOptimized && t("rally.batteryOptimizedMember"),
  ]);
  // Every member with the optimization gets the warning, but the button to fix it appears only in
  // the user's own row, as it acts on this phone's settings. It reads the restriction again when
  // pressed, so a change since the last render is taken into account.
  const content = (
    <>
      {isMe ? (
        <View style={[styles.ring, { borderColor: colors.primary }]}>
          <MemberAvatar
            photo={member.photo}
            icon={member.icon}
            size={OWN_AVATAR_SIZE}
            colors={colors}
          />
        </View>
      ) : (
        <MemberAvatar photo={member.photo} icon={member.icon} size={AVATAR_SIZE} colors={colors} />
      )}
      <View style={styles.texts}>
        <View style={styles.nameLine}>
          <Text numberOfLines={1} style={[styles.name, { color: colors.onSurface }]}>
            {name}
          </Text>
          {isMe && (
            <Chip text={t("rally.you")} color={colors.onPrimary} background={colors.primary} />
          )}
          {isOwner && (
            <Chip
              text={t("rally.owner")}
              color={colors.onSecondaryContainer}
              background={colors.secondaryContainer}
            />
          )}
        </View>
        <Text style={[styles.status, { color: colors.onSurfaceVariant }]}>
          <Segments segments={status} />
          {at !== null && battery !== null && (
            <BatteryReadout level={battery} charging={charging} iconSize={11} />
          )}
        </Text>
        {isOptimized && (
          <View style={styles.warning}>
            <FaIcon name="triangle-exclamation" size={11} color={colors.error} solid />
            <Text style={[styles.warningText, { color: colors.error }]}>
              {t("rally.batteryOptimizedMember")}
            </Text>
            {isMe && (
              <PlatformPressable
                haptic={hapticTabSwitch}
                hitSlop={12}
                onPress={() => void fixBatteryRestriction(getBatteryRestriction())}
                style={[styles.fix, { backgroundColor: colors.errorContainer }]}
              >
                <Text style={[styles.fixText, { color: colors.onErrorContainer }]}>
                  {t("rally.batteryFix")}
                </Text>
              </PlatformPressable>
            )}
          </View>
        )}
      </View>
      {distance && <SheetDistance distance={distance} />}
    </>
  );
  // The opacity lies on the whole row, so a last known position dims the name, chips and distance
  // along with the avatar. Both variants below use this style and look alike.
  const style = [
    styles.row,
    { backgroundColor: colors.surfaceContainerLow, opacity: isLastKnown ? LAST_KNOWN_OPACITY : 1 },
  ];
  if (!row.tappable) {
    // No button: a screen reader could not reach the "Fix" button inside it.
    return (
      <View accessible role="group" aria-label={label} style={style}>
        {content}
      </View>
    );
  }
  // The label replaces the separate texts for a screen reader, which meets the row as one button.
  return (
    <PlatformPressable
      scrollCancel
      accessibilityLabel={label}
      haptic={hapticTabSwitch}
      onPress={onPress}
      style={style}
    >
      {content}
    </PlatformPressable>
  );
}

interface ChipProps {
  text: string;
  color: string;
  background: string;
}

/**
 * Text color and background come as a pair from the caller, which lets the two chips of a row
 * differ: primary for "you", secondary for the owner.
 */
function Chip({ text, color, background }: ChipProps) {
  return (
    <View style={[styles.chip, { backgroundColor: background }]}>
      <Text style={[styles.chipText, { color }]}>{text}</Text>
    </View>
  );
}

/**
 * The name may shrink while the chips keep their size, so a long name is cut off before it can
 * push them out. The ring takes its size and radius from the avatar constant and stays a circle if
 * that changes; the smaller own avatar has to be adjusted with it.
 */
const styles = StyleSheet.create({
  row: { flexDirection: "row", alignItems: "center", gap: 12, padding: 12, borderRadius: 16 },
  ring: {
    width: AVATAR_SIZE,
    height: AVATAR_SIZE,
    borderRadius: AVATAR_SIZE / 2,
    borderWidth: 2,
    alignItems: "center",
    justifyContent: "center",
  },
  texts: { flex: 1, gap: 1 },
  nameLine: { flexDirection: "row", alignItems: "center", gap: 6 },
  name: { flexShrink: 1, fontFamily: Fonts.semiBold, fontSize: 16, lineHeight: 22 },
  chip: { borderRadius: 8, paddingHorizontal: 6, paddingVertical: 1 },
  chipText: { fontFamily: Fonts.semiBold, fontSize: 11, lineHeight: 15 },
  status: { fontFamily: Fonts.regular, fontSize: 12, lineHeight: 17 },
  warning: { flexDirection: "row", alignItems: "center", gap: 5, marginTop: 2 },
  warningText: { flexShrink: 1, fontFamily: Fonts.regular, fontSize: 12, lineHeight: 17 },
  fix: { borderRadius: 10, paddingHorizontal: 10, paddingVertical: 3, marginStart: 4 },
  fixText: { fontFamily: Fonts.semiBold, fontSize: 12, lineHeight: 16 },
});
