import { type ReactNode, useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { distanceBetween } from "@/geo/geodesy";
import { getNumberLocale, getTimeLocale, useLanguage, useT } from "@/i18n";
import { useDisplayedLocation } from "@/location/useUserLocation";
import { LAST_KNOWN_OPACITY } from "@/marks/freshness/freshness";
import { capitalized, lastSeen } from "@/marks/freshness/positionAge";
import { TextRuns } from "@/marks/freshness/TextRuns";
import { useAgeClock } from "@/marks/freshness/useAgeClock";
import { useAskState } from "@/marks/freshness/useAskState";
import { useLastKnown } from "@/marks/freshness/useLastKnown";
import { getIconDef } from "@/marks/icons";
import { MemberAvatar } from "@/marks/MemberAvatar";
import {
  answersFocusLive,
  positionTime,
  type RallyMember,
  type RallyPosition,
} from "@/rally/core/records";
import { useRallyFocusRequest } from "@/rally/focus/useRallyFocusRequest";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { isLowWindow } from "@/ui/layout/lowWindow";
import { M3Spinner } from "@/ui/progress/M3Spinner";
import { SheetDistance } from "@/ui/sheet/SheetDistance";
import { Text } from "@/ui/text/Text";
import { useUnits } from "@/ui/useUnits";
import { batteryOf } from "./battery";
import { BatteryReadout } from "./BatteryReadout";
import { MemberDebug } from "./MemberDebug";
import { MemberMap } from "./MemberMap";
import { nearbyPinsAround, pinAtHand } from "./nearbyPins";
import { placeOf } from "./rallyRows";

const JUST_NOW_MS = 60_000;

const MAP_PX = 240;
/** In a low window, where the buttons stand beside the map. */
const LOW_MAP_PX = 168;

interface Props {
  rallyId: string;
  uid: string;
  member: RallyMember;
  name: string;
  position: RallyPosition | undefined;
  hasLeft: boolean;
  /** Asks the member's phone for faster updates. */
  isAsking: boolean;
  /** The buttons. */
  children: ReactNode;
}

export function MemberDetails({
  rallyId,
  uid,
  member,
  name,
  position,
  hasLeft,
  isAsking,
  children,
}: Props) {
  const t = useT();
  const colors = useM3Colors();
  const language = useLanguage();
  const units = useUnits();
  const now = useAgeClock(true);
  const userLocation = useDisplayedLocation();
  const isLow = isLowWindow(useWindowDimensions());
  const pins = useAppStore((state) => state.pins);
  const hasMap = useAppStore((state) => state.mapPreview);
  const isDebugged = useAppStore((state) => state.devRallyMemberDebug);
  const at = positionTime(position);
  const isLastKnown = useLastKnown([at])(at);
  const request = useRallyFocusRequest(
    isAsking ? rallyId : null,
    isAsking ? uid : null,
    answersFocusLive(member),
  );
  const [openedAt] = useState(() => Date.now());
  const state = useAskState(at, request.askedAt ?? openedAt);
  // "Not responding" needs a delivered request, or a position that is only last known.
  const isSilent = request.askedAt !== null || isLastKnown;
  const ask = hasLeft || (state === "notResponding" && !isSilent) ? null : state;
  const place = position ? placeOf(position) : null;
  const nearby = place ? nearbyPinsAround(pins, place) : [];
  const pin = pinAtHand(nearby);
  const locales = { date: getNumberLocale(), time: getTimeLocale() };
  const seen =
    at === null
      ? [{ text: t("rally.noPositionYet"), isValue: false }]
      : lastSeen(at, now, t, locales, JUST_NOW_MS);
  const battery = at === null ? null : batteryOf(position);
  return (
    <View style={styles.column}>
      <View style={styles.header}>
        <View style={{ opacity: isLastKnown ? LAST_KNOWN_OPACITY : 1 }}>
          <MemberAvatar photo={member.photo} icon={member.icon} size={48} />
        </View>
        <View style={styles.texts}>
          <Text role="heading" numberOfLines={2} style={[styles.name, { color: colors.onSurface }]}>
            {name}
          </Text>
          {pin && (
            <View style={styles.atPin}>
              <FaIcon
                name={getIconDef(pin.category).faName}
                size={12}
                color={colors.primary}
                solid
              />
              <Text numberOfLines={1} style={[styles.pinName, { color: colors.primary }]}>
                {t("rally.atPin", { name: pin.name })}
              </Text>
            </View>
          )}
        </View>
        {place && userLocation && (
          <SheetDistance distance={units.distanceParts(distanceBetween(userLocation, place))} />
        )}
      </View>
      <View style={styles.lines}>
        <Text style={[styles.line, { color: colors.onSurfaceVariant }]}>
          {hasLeft ? (
            t("navigate.memberLeft", { name })
          ) : (
            <TextRuns runs={capitalized(seen, language)} />
          )}
          {battery && <BatteryReadout battery={battery} size={12} />}
        </Text>
        {ask === "asking" && (
          <View role="progressbar" aria-label={t("rally.locating")} style={styles.ask}>
            <M3Spinner size={14} strokeWidth={2.2} color={colors.primary} />
            <Text style={[styles.line, { color: colors.onSurfaceVariant }]}>
              {t("rally.locating")}
            </Text>
          </View>
        )}
        {ask === "notResponding" && (
          <Text role="alert" style={[styles.line, { color: colors.error }]}>
            {t("rally.notResponding", { name })}
          </Text>
        )}
      </View>
      {isDebugged && (
        <MemberDebug uid={uid} member={member} position={position} wake={request.wake} />
      )}
      <View style={isLow ? styles.pair : styles.column}>
        {place && hasMap && (
          <View style={isLow && styles.half}>
            <MemberMap
              place={place}
              member={member}
              name={name}
              accuracyM={position?.accuracy ?? null}
              isLastKnown={isLastKnown}
              userLocation={userLocation}
              pins={nearby.map((near) => near.pin)}
              label={pin ? t("rally.atPin", { name: pin.name }) : undefined}
              maxHeight={isLow ? LOW_MAP_PX : MAP_PX}
            />
          </View>
        )}
        <View style={isLow && styles.half}>{children}</View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 16 },
  pair: { flexDirection: "row", gap: 16 },
  half: { flex: 1 },
  header: { flexDirection: "row", alignItems: "center", gap: 12 },
  texts: { flex: 1, gap: 1 },
  name: { fontFamily: Fonts.semiBold, fontSize: 20, lineHeight: 27 },
  atPin: { flexDirection: "row", alignItems: "center", gap: 6 },
  pinName: { flexShrink: 1, fontFamily: Fonts.medium, fontSize: 13, lineHeight: 18 },
  lines: { gap: 4 },
  line: { fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
  ask: { flexDirection: "row", alignItems: "center", gap: 7 },
});
