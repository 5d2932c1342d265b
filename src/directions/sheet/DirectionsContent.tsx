/*
 * Shows the way to a target: its name and distance, a map, the choice of travel mode, and the
 * selected route or the reason why there is none. The user's position leads to a distance and,
 * unless they are already there, to routes for the travel modes. The state of the selected mode
 * then determines the status, the line on the map and the start button, which hands the route to
 * `onStart`. Without a position, a timed wait runs that the user can start again.
 */
import { useEffect, useMemo, useReducer, useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import type { DirectionsRoute } from "@/directions/service/types";
import { isRough } from "@/geo/accuracy";
import { distanceBetween } from "@/geo/geodesy";
import type { TravelMode } from "@/geo/types";
import { useT } from "@/i18n";
import { useElapsed } from "@/lib/useElapsed";
import { accuracyNowM } from "@/location/positionAge";
import { usePositionEachSecond } from "@/location/usePositionEachSecond";
import { MiniMap } from "@/map/mini/MiniMap";
import { PinMarkers } from "@/map/pins/PinMarkers";
import { announce } from "@/platform/screenReader";
import { useAppStore } from "@/store/appStore";
import type { Pin, SharedUserLocation } from "@/store/types";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Button } from "@/ui/buttons/Button";
import { isLowWindow } from "@/ui/layout/lowWindow";
import { gpsQuality } from "@/ui/progress/gpsQuality";
import { SheetDistance } from "@/ui/sheet/SheetDistance";
import { Text } from "@/ui/text/Text";
import { useAppActive } from "@/ui/useAppActive";
import { useUnits } from "@/ui/useUnits";
import { directionsStatus, failureText } from "./directionsStatus";
import { ModeControl } from "./ModeControl";
import { RouteStatus } from "./RouteStatus";
import { useDirections } from "./useDirections";

/**
 * Waiting longer than this for a first position sets `hasTimedOut`.
 */
const LOCATION_WAIT_MS = 10_000;
/** Nearer targets need no route. */
const HERE_RADIUS_M = 30;

/** Height of the map in a low window, where it stands beside the rest. */
const LOW_MAP_HEIGHT = 240;
/** Height of everything but the map: the start button is visible without scrolling. */
const REST_HEIGHT = 446;
/**
 * Takes effect when less than 446 + 160 = 606 remains between the insets; the start button may
 * then need scrolling.
 */
const MIN_MAP_HEIGHT = 160;

/** A rally member, with their look on the map. */
export interface DirectionsPerson {
  avatarUri: string | null;
  avatarIcon: string | null;
  dimmed: boolean;
  accuracyM: number | null;
  /** Whether their position is too old or coarse for "You're here". */
  mayHaveLeft?: boolean;
}

export interface DirectionsContentProps {
  /** The target; places and members come as records of the same shape. */
  pin: Pin;
  /**
   * Ignored while the location permission is denied.
   */
  userLocation: SharedUserLocation | null;
  person?: DirectionsPerson | undefined;
  /** Pins shown on the map besides the target. */
  nearbyPins?: readonly Pin[] | undefined;
  /**
   * Gets the loaded route of the selected mode.
   */
  onStart: (route: DirectionsRoute) => void;
}

/**
 * `title` labels the heading and the map for screen readers where needed, and is shown as the name
 * only if the pin has none.
 */
export function DirectionsContent(props: DirectionsContentProps & { title: string }) {
  const { pin, person, nearbyPins, title, onStart } = props;
  const t = useT();
  const colors = useM3Colors();
  const units = useUnits();
  const { width, height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const isLow = isLowWindow({ width, height });
  // With a height of 800 and insets of 50 and 30, the map may take 800 - 80 - 446 = 274.
  const mapHeight = isLow
    ? LOW_MAP_HEIGHT
    : Math.max(MIN_MAP_HEIGHT, height - top - bottom - REST_HEIGHT);
  const [mode, setMode] = useState<TravelMode>("walking");
  const isLocationOff = useAppStore((state) => state.locationPermissionStatus === "denied");
  // Once permission is denied, a position that is still in the props must not appear as the
  // current one, so distance, map and routes all use `user`.
  const user = isLocationOff ? null : props.userLocation;
  // Null without a position. The distance can also be 0, so it is compared with null below and not
  // tested for truth.
  const distanceM = user && distanceBetween(user, pin);
  usePositionEachSecond(!user || isRough(accuracyNowM(user)));
  // `useAppActive` has to come first: behind another operand of `&&`, the hook would be skipped in
  // some renders, which React forbids.
  const isWaiting = useAppActive() && !user && !isLocationOff;
  // The reducer needs no action: each call of `waitAgain` raises `attempt`, which tells
  // `useElapsed` that another wait begins.
  const [attempt, waitAgain] = useReducer((count: number) => count + 1, 0);
  const hasTimedOut = useElapsed(LOCATION_WAIT_MS, isWaiting, attempt);
  // Applies to any target: a pin with a poor accuracy is never "here", even if the measured
  // distance is 5 m.
  const isVague = person?.mayHaveLeft || gpsQuality(pin.accuracy ?? null) === "poor";
  const isHere = distanceM !== null && !isVague && distanceM < HERE_RADIUS_M;
  // When the user is there already, the hook gets no start position, since no route is needed.
  const { states, retry } = useDirections(pin, isHere ? null : user, !isLocationOff);
  const state = states[mode];
  // Null while the selected mode is loading or has failed, even if other modes have a route; their
  // states still reach `ModeControl`.
  const route = state.status === "loaded" ? state.route : null;
  const status = directionsStatus({
    isLocationOff,
    hasPosition: user !== null,
    isHere,
    hasTimedOut,
    route: state.status,
  });
  const failure = failureText(mode, state);
  const failureMessage = failure && t(failure);
  // `mode` is a dependency so that switching to another mode that failed with the same message
  // announces it again. `RouteStatus` marks the line as announced, which avoids hearing it twice.
  useEffect(() => {
    if (failureMessage) announce(failureMessage);
  }, [failureMessage, mode]);
  // Keeps the same object until the route changes, since this component also renders for each new
  // position.
  const overlay = useMemo(
    () =>
      route && {
        points: route.points,
        style: route.mode === "walking" ? ("dotted" as const) : ("solid" as const),
      },
    [route],
  );
  // Without a usable position or at the target there is nothing to choose between, and no space is
  // reserved for a route.
  const hasModes = !isLocationOff && !isHere;
  return (
    <View style={styles.column}>
      <View style={styles.header}>
        <Text
          role="heading"
          aria-label={title}
          numberOfLines={1}
          style={[styles.name, { color: colors.onSurface }]}
        >
          {pin.name || title}
        </Text>
        {distanceM !== null && <SheetDistance distance={units.distanceParts(distanceM)} />}
      </View>
      <View style={isLow ? styles.pair : styles.column}>
        <View style={isLow && styles.half}>
          <MiniMap
            maxHeight={mapHeight}
            pin={pin}
            pinAvatarUri={person?.avatarUri}
            pinAvatarIcon={person?.avatarIcon}
            pinAvatarDimmed={person?.dimmed}
            pinAccuracyM={person?.accuracyM}
            userLocation={user}
            route={overlay}
            frameUser
            mapAccessibilityLabel={pin.name ? t("directions.mapA11y", { name: pin.name }) : title}
          >
            {nearbyPins && <PinMarkers pins={nearbyPins} />}
          </MiniMap>
        </View>
        <View style={[styles.column, isLow && styles.half]}>
          {hasModes && <ModeControl states={states} mode={mode} onChange={setMode} />}
          {/* In a low window, the button would be out of sight below the status. */}
          <View style={[styles.column, isLow && styles.upwards]}>
            <View style={[styles.status, hasModes && !route && styles.reserved]}>
              <RouteStatus
                status={status}
                route={route}
                failureMessage={failureMessage}
                isNoRoute={state.status === "failed" && state.kind === "noRoute"}
                onRetry={() => retry(mode)}
                onWaitAgain={waitAgain}
              />
            </View>
            {route && (
              <Button
                title={t("directions.start")}
                accessibilityHint={t("directions.startHint")}
                icon="location-arrow"
                onPress={() => onStart(route)}
              />
            )}
          </View>
        </View>
      </View>
    </View>
  );
}

/**
 * The order in the style arrays matters: `reserved` comes after `status` and overrides its minimum
 * height, and `upwards` likewise reverses `column`.
 */
const styles = StyleSheet.create({
  column: { gap: 16 },
  header: { flexDirection: "row", alignItems: "center", gap: 12 },
  name: { flex: 1, fontFamily: Fonts.semiBold, fontSize: 20, lineHeight: 28 },
  pair: { flexDirection: "row", gap: 16 },
  half: { flex: 1 },
  upwards: { flexDirection: "column-reverse" },
  status: { minHeight: 64, justifyContent: "center" },
  // Height of a loaded route with its start button, so that nothing moves when it arrives.
  reserved: { minHeight: 180 },
});
