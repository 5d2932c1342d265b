/*
 * Fills the member sheet: who the member is, how far away they are, how old their position is,
 * whether their phone is being asked for a newer one, and a small map with buttons. While asking
 * is switched on, the focus request writes to the database and tries a wake push; its times,
 * together with the time of the position, decide between the "locating" line, the "not responding"
 * line and neither. The place derived from the position feeds the distance, the nearby pins and
 * the map, so all three disappear without a position.
 */
import { type ReactNode, useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { distanceBetween } from "@/geo/geodesy";
import { useLanguage, useT } from "@/i18n";
import { capitalized, lastSeenTexts, useLastSeenSegments } from "@/location/freshness/ageTexts";
import { LAST_KNOWN_OPACITY } from "@/location/freshness/freshness";
import { Segments } from "@/location/freshness/Segments";
import { useAgeClock } from "@/location/freshness/useAgeClock";
import { useAskState } from "@/location/freshness/useAskState";
import { useRallyLastKnown } from "@/location/freshness/useLastKnown";
import { useDisplayedLocation } from "@/location/useUserLocation";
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
import { BatteryReadout } from "./BatteryReadout";
import { MemberDebug } from "./MemberDebug";
import { MemberMap } from "./MemberMap";
import { nearbyPinsAround, pinAtMember } from "./nearbyPins";
import { latLngOf } from "./rallyRows";

/** Below this age the last-seen sentence reads "just now". */
const JUST_NOW_MS = 60_000;

const MAP_PX = 240;
/** In a low window, with the buttons beside the map. */
const LOW_MAP_PX = 168;

interface Props {
  rallyId: string;
  uid: string;
  member: RallyMember;
  name: string;
  /**
   * Undefined if none is known. The sheet then shows neither distance nor battery nor map, but the
   * name, the status line and the buttons remain.
   */
  position: RallyPosition | undefined;
  /**
   * Replaces the last-seen sentence by a notice and silences the lines about asking.
   */
  hasLeft: boolean;
  /** Asks the member's phone for faster updates. */
  isAsking: boolean;
  /** Buttons below the map. */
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
  const showsDebug = useAppStore((state) => state.devRallyMemberDebug);
  // Null means that there is no time to show: the sentence then says that there is no position
  // yet, and the battery level is left out even if the record has one.
  const at = positionTime(position);
  const isLastKnown = useRallyLastKnown(at);
  // A hook must run at every render, so asking is switched off by passing null ids, on which its
  // effect returns early. Switching it off later also runs the effect's cleanup, which stops the
  // request and resets its state. The last argument lets a phone that answers live count as asked
  // once the request is written, without waiting for a push.
  const request = useRallyFocusRequest(
    isAsking ? rallyId : null,
    isAsking ? uid : null,
    answersFocusLive(member),
  );
  // The initializer runs once at mounting, so later renders keep this time instead of moving the
  // start of the wait forward.
  const [openedAt] = useState(() => Date.now());
  // The wait is counted from the strongest evidence at hand. Opened at 0 s and written at 2 s, it
  // counts from 2 s; if the phone is then known to have been asked at 3 s, it counts from 3 s.
  // Until the write has landed, the opening time has to do.
  const askState = useAskState(at, request.askedAt ?? request.landedAt ?? openedAt);
  // "Not responding" needs a delivered wake push or, for a position that is only last known, a request that was
  // written to the database.
  const canBeSilent = request.askedAt !== null || (isLastKnown && request.landedAt !== null);
  // Null hides both lines. Only "not responding" is held back for want of evidence: "asking" is
  // shown even before the request has been written. For a member who has left, neither applies.
  const ask = hasLeft || (askState === "notResponding" && !canBeSilent) ? null : askState;
  const place = position ? latLngOf(position) : null;
  // Without a place there is nothing to search around, and the empty list lets the lines below run
  // without a further check.
  const nearby = place ? nearbyPinsAround(pins, place.latitude, place.longitude) : [];
  // The pin found here is named under the member's name and again as the map's accessibility
  // label. The accuracy may be null or undefined at this point.
  const pin = pinAtMember(nearby, position?.accuracy);
  const lastSeenSegments = useLastSeenSegments();
  // The segments are computed from the current time at each render. The threshold passed here is
  // left out in the member list, so the two may word the same age differently.
  const lastSeen =
    at === null
      ? [{ text: t("rally.noPositionYet"), emphasis: false }]
      : lastSeenSegments(...lastSeenTexts(at, now, JUST_NOW_MS));
  // A missing charging flag counts as not charging, and a missing accuracy reaches the map as
  // null. The map also depends on the user's setting for map previews; if it is off, the buttons
  // stand alone.
  return (
    <View style={styles.column}>
      <View style={styles.header}>
        <View style={{ opacity: isLastKnown ? LAST_KNOWN_OPACITY : 1 }}>
          <MemberAvatar photo={member.photo} icon={member.icon} size={48} colors={colors} />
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
            <Segments segments={capitalized(lastSeen, language)} />
          )}
          {at !== null && position?.battery !== undefined && (
            <BatteryReadout
              level={position.battery}
              charging={position.charging === true}
              iconSize={12}
            />
          )}
        </Text>
        {ask === "asking" && (
          <View accessible role="progressbar" aria-label={t("rally.locating")} style={styles.ask}>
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
      {showsDebug && (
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

/**
 * In a low window the outer container switches from column to pair, and both children get an equal
 * half of the width. If the map is absent, the single remaining half stretches over the whole row.
 */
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
