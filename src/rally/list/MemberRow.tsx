import { StyleSheet, View } from "react-native";
import { spokenUnit } from "@/geo/spokenUnit";
import { getNumberLocale, getTimeLocale, useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import { LAST_KNOWN_OPACITY } from "@/marks/freshness/freshness";
import { lastSeen, type TextRun, updatedAgo } from "@/marks/freshness/positionAge";
import { TextRuns } from "@/marks/freshness/TextRuns";
import { MemberAvatar } from "@/marks/MemberAvatar";
import { fixBatteryRestriction, getBatteryRestriction } from "@/platform/power";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { SheetDistance } from "@/ui/sheet/SheetDistance";
import { Text } from "@/ui/text/Text";
import { useUnits } from "@/ui/useUnits";
import { batteryOf } from "./battery";
import { BatteryReadout, percent } from "./BatteryReadout";
import type { RallyRow } from "./rallyRows";

const AVATAR_SIZE = 44;
const OWN_AVATAR_SIZE = 38;

interface Props {
  row: RallyRow;
  now: number;
  /** The position is so old that the row is dimmed. */
  isLastKnown: boolean;
  onPress: () => void;
}

/** One member of the list; the user's own row can't be pressed. */
export function MemberRow({ row, now, isLastKnown, onPress }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const units = useUnits();
  const { member, position, isMe, isOwner, at } = row;
  const name = member.name || t("rally.memberFallback");
  const distance = isMe || row.distanceM === null ? null : units.distanceParts(row.distanceM);
  const battery = batteryOf(position);
  let status: TextRun[] = [{ text: t("rally.noPositionYet"), isValue: false }];
  if (at !== null) {
    const locales = { date: getNumberLocale(), time: getTimeLocale() };
    status = isLastKnown ? lastSeen(at, now, t, locales) : updatedAgo(at, now, t);
  }
  const isHeldBack = member.batteryOptimized === true;
  const label = listed([
    name,
    isMe && t("rally.you"),
    isOwner && t("rally.owner"),
    distance && `${distance.value} ${spokenUnit(t, distance.unit)}`,
    status.map(({ text }) => text).join(""),
    battery && percent(battery.level),
    isHeldBack && t("rally.batteryOptimizedMember"),
  ]);
  const content = (
    <>
      {isMe ? (
        <View style={[styles.ring, { borderColor: colors.primary }]}>
          <MemberAvatar photo={member.photo} icon={member.icon} size={OWN_AVATAR_SIZE} />
        </View>
      ) : (
        <MemberAvatar photo={member.photo} icon={member.icon} size={AVATAR_SIZE} />
      )}
      <View style={styles.texts}>
        <View style={styles.nameLine}>
          <Text numberOfLines={1} style={[styles.name, { color: colors.onSurface }]}>
            {name}
          </Text>
          {isMe && <Chip text={t("rally.you")} color={colors.onPrimary} ground={colors.primary} />}
          {isOwner && (
            <Chip
              text={t("rally.owner")}
              color={colors.onSecondaryContainer}
              ground={colors.secondaryContainer}
            />
          )}
        </View>
        <Text style={[styles.status, { color: colors.onSurfaceVariant }]}>
          <TextRuns runs={status} />
          {at !== null && battery && <BatteryReadout battery={battery} size={11} />}
        </Text>
        {isHeldBack && (
          <View style={styles.heldBack}>
            <FaIcon name="triangle-exclamation" size={11} color={colors.error} solid />
            <Text style={[styles.heldBackText, { color: colors.error }]}>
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
  const style = [
    styles.row,
    { backgroundColor: colors.surfaceContainerLow, opacity: isLastKnown ? LAST_KNOWN_OPACITY : 1 },
  ];
  if (isMe) {
    // A group rather than a button, else screen readers couldn't reach the button in it.
    return (
      <View role="group" aria-label={label} style={style}>
        {content}
      </View>
    );
  }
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

function Chip({ text, color, ground }: { text: string; color: string; ground: string }) {
  return (
    <View style={[styles.chip, { backgroundColor: ground }]}>
      <Text style={[styles.chipText, { color }]}>{text}</Text>
    </View>
  );
}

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
  heldBack: { flexDirection: "row", alignItems: "center", gap: 5, marginTop: 2 },
  heldBackText: { flexShrink: 1, fontFamily: Fonts.regular, fontSize: 12, lineHeight: 17 },
  fix: { borderRadius: 10, paddingHorizontal: 10, paddingVertical: 3, marginStart: 4 },
  fixText: { fontFamily: Fonts.semiBold, fontSize: 12, lineHeight: 16 },
});
