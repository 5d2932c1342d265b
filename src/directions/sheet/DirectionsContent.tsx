import { useEffect, useMemo, useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import type { DirectionsRoute } from "@/directions/service/types";
import { distanceBetween } from "@/geo/geodesy";
import { useT } from "@/i18n";
import { useDisplayedLocation } from "@/location/useUserLocation";
import type { TravelMode } from "@/geo/types";
import { MiniMap } from "@/map/mini/MiniMap";
import type { TrailMapViewProps } from "@/map/trailMapView/types";
import { announce } from "@/platform/screenReader";
import { useAppStore } from "@/store/appStore";
import type { Pin } from "@/store/types";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Button } from "@/ui/buttons/Button";
import { LOW_WINDOW_PX } from "@/ui/layout/lowWindow";
import { SheetDistance } from "@/ui/sheet/SheetDistance";
import { Text } from "@/ui/text/Text";
import { useUnits } from "@/ui/useUnits";
import { directionsStatus, failureText } from "./directionsStatus";
import { ModeControl } from "./ModeControl";
import { RouteStatus } from "./RouteStatus";
import { useDirections } from "./useDirections";
import { useStandpoint } from "./useStandpoint";

/** Nearer targets need no route. */
const HERE_M = 30;

/** Where it stands beside the rest, in a low window. */
const LOW_MAP_PX = 240;
/** What stands above and below the map: the way to the start is in sight without scrolling. */
const OTHERS_PX = 446;
const LEAST_MAP_PX = 160;

/** How the map shows a rally member in place of a pin. */
export type Person = Pick<
  TrailMapViewProps,
  "pinAvatarUri" | "pinAvatarIcon" | "pinAvatarDimmed" | "pinAccuracyM" | "children"
>;

interface Props {
  pin: Pin;
  person?: Person | undefined;
  title: string;
  onStart: (route: DirectionsRoute) => void;
}

export function DirectionsContent({ pin, person, title, onStart }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const units = useUnits();
  const { height } = useWindowDimensions();
  const isLow = height < LOW_WINDOW_PX;
  const [mode, setMode] = useState<TravelMode>("walking");
  const isLocationOff = useAppStore((state) => state.locationPermissionStatus === "denied");
  const displayed = useDisplayedLocation();
  const user = isLocationOff ? null : displayed;
  const isNear = useAppStore(
    ({ sharedUserLocation: exact }) => exact !== null && distanceBetween(exact, pin) < HERE_M,
  );
  const { isFound, hasWaited, retry: waitAgain } = useStandpoint(isLocationOff);
  const hasPosition = user !== null && isFound;
  const isHere = hasPosition && isNear;
  const { states, retry } = useDirections(pin, hasPosition && !isHere);
  const state = states[mode];
  const route = state.status === "loaded" ? state.route : null;
  const status = directionsStatus({
    isLocationOff,
    hasPosition,
    isHere,
    hasWaited,
    route: state.status,
  });
  const failure = failureText(mode, state);
  const spokenFailure = failure && t(failure);
  useEffect(() => {
    if (spokenFailure) announce(spokenFailure);
  }, [spokenFailure, mode]);
  const overlay = useMemo(
    () =>
      route && {
        points: route.points,
        style: route.mode === "walking" ? ("dotted" as const) : ("solid" as const),
      },
    [route],
  );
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
        {user && <SheetDistance distance={units.distanceParts(distanceBetween(user, pin))} />}
      </View>
      <View style={isLow ? styles.pair : styles.column}>
        <View style={isLow && styles.half}>
          <MiniMap
            maxHeight={isLow ? LOW_MAP_PX : Math.max(LEAST_MAP_PX, height - OTHERS_PX)}
            pin={pin}
            {...person}
            userLocation={user}
            route={overlay}
            frameUser
            mapAccessibilityLabel={pin.name ? t("directions.mapA11y", { name: pin.name }) : title}
          />
        </View>
        <View style={[styles.column, isLow && styles.half]}>
          {hasModes && <ModeControl states={states} mode={mode} onChange={setMode} />}
          <View style={[styles.status, hasModes && !route && styles.awaited]}>
            <RouteStatus
              status={status}
              route={route}
              failure={spokenFailure}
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
  );
}

const styles = StyleSheet.create({
  column: { gap: 16 },
  header: { flexDirection: "row", alignItems: "center", gap: 12 },
  name: { flex: 1, fontFamily: Fonts.semiBold, fontSize: 20, lineHeight: 28 },
  pair: { flexDirection: "row", gap: 16 },
  half: { flex: 1 },
  status: { minHeight: 64, justifyContent: "center" },
  /** As high as the details and the start of a route: nothing moves when it comes. */
  awaited: { minHeight: 180 },
});
