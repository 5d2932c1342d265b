/*
 * Maps the status of the directions to what stands below the mode control. Each reason for having
 * no route gets a line, with a button where the user can do something about it. A loaded route
 * goes to `RouteDetails`, which shows traffic for driving and an elevation chart for walking and
 * cycling. The callbacks come from the parent, which owns the requests and the wait for a
 * position.
 */
import { RouteElevationChart } from "@/directions/details/RouteElevationChart";
import { RouteTraffic } from "@/directions/details/RouteTraffic";
import { useRouteElevation } from "@/directions/details/useRouteElevation";
import type { DirectionsRoute } from "@/directions/service/types";
import { formatDurationSeconds } from "@/geo/format";
import { useT } from "@/i18n";
import { deniedHelp, whyNoLocation } from "@/location/locationErrors";
import { openLocationSettings } from "@/location/openLocationSettings";
import { HAS_APP_SETTINGS } from "@/platform/links";
import { useAppStore } from "@/store/appStore";
import { useUnits } from "@/ui/useUnits";
import type { DirectionsStatus } from "./directionsStatus";
import { StatusLine } from "./StatusLine";

interface Props {
  status: DirectionsStatus;
  /** The selected route, once it is loaded. */
  route: DirectionsRoute | null;
  failureMessage: string | null;
  isNoRoute: boolean;
  onRetry: () => void;
  onWaitAgain: () => void;
}

/**
 * The result is false if the settings didn't open; that is only logged, and the user sees no
 * message.
 */
async function openSettings() {
  if (!(await openLocationSettings())) console.warn("[directions] openSettings failed");
}

/** Details of the selected route, or a line that says why there is none. */
export function RouteStatus({ status, route, failureMessage, isNoRoute, ...props }: Props) {
  const t = useT();
  // With approximate location only, the line names that as the problem instead of saying that
  // location is off.
  const isApproximate = useAppStore((state) => whyNoLocation(state) === "coarse");
  const tryAgain = (onPress: () => void) => ({ title: t("directions.retry"), onPress });
  // The cases return directly; "loaded" and the remaining statuses go on below the switch.
  switch (status) {
    // Where the app can't open its settings, a written explanation replaces the button.
    case "locationOff":
      return (
        <StatusLine
          icon="location-crosshairs"
          message={t(isApproximate ? "navigate.error.coarseTitle" : "directions.locationOff")}
          detail={HAS_APP_SETTINGS ? undefined : t(deniedHelp())}
          action={
            HAS_APP_SETTINGS
              ? { title: t("common.openSettings"), onPress: () => void openSettings() }
              : undefined
          }
        />
      );
    case "here":
      return <StatusLine icon="location-dot" message={t("directions.youreHere")} />;
    case "locating":
      return <StatusLine message={t("directions.findingLocation")} />;
    case "notFound":
      return (
        <StatusLine
          icon="location-crosshairs"
          message={t("directions.locationTimeout")}
          action={tryAgain(props.onWaitAgain)}
        />
      );
    // `DirectionsContent` has already announced this message, so the line must not be a live
    // region.
    case "failed":
      return (
        <StatusLine
          icon={isNoRoute ? "route" : "triangle-exclamation"}
          message={failureMessage ?? ""}
          isAnnounced
          action={tryAgain(props.onRetry)}
        />
      );
  }
  // `route` is checked too, because the types don't tie it to the status; without one, the line
  // below is shown.
  if (status === "loaded" && route) return <RouteDetails route={route} />;
  return <StatusLine message={t("directions.gettingDirections")} />;
}

/**
 * A component of its own, so that the elevation hook runs only once there is a route.
 */
function RouteDetails({ route }: { route: DirectionsRoute }) {
  const t = useT();
  const units = useUnits();
  const isDriving = route.mode === "driving";
  // Hooks can't be called conditionally, so a driving route passes null instead; its elevation
  // isn't shown.
  const { state, retry } = useRouteElevation(isDriving ? null : route);
  const summaryA11y = t("directions.summaryA11y", {
    mode: t(`directions.${route.mode}`),
    duration: formatDurationSeconds(route.durationS, t),
    distance: units.distance(route.distanceM),
  });
  return isDriving ? (
    <RouteTraffic route={route} summaryA11y={summaryA11y} />
  ) : (
    <RouteElevationChart
      state={state}
      onRetry={retry}
      mode={route.mode}
      summaryA11y={summaryA11y}
    />
  );
}
