import { RouteElevationChart } from "@/directions/details/RouteElevationChart";
import { RouteTraffic } from "@/directions/details/RouteTraffic";
import type { DirectionsRoute } from "@/directions/service/types";
import { formatDurationSeconds } from "@/geo/format";
import { useT } from "@/i18n";
import { deniedHelp } from "@/location/locationErrors";
import { HAS_APP_SETTINGS, openAppSettings } from "@/platform/links";
import { useUnits } from "@/ui/useUnits";
import type { DirectionsStatus } from "./directionsStatus";
import { StatusLine } from "./StatusLine";

interface Props {
  status: DirectionsStatus;
  route: DirectionsRoute | null;
  /** What a failed request comes to. */
  failure: string | null;
  isNoRoute: boolean;
  onRetry: () => void;
  onWaitAgain: () => void;
}

async function openSettings() {
  if (!(await openAppSettings())) console.warn("[directions] openSettings failed");
}

/** The details of the chosen route, or why there are none. */
export function RouteStatus({ status, route, failure, isNoRoute, ...props }: Props) {
  const t = useT();
  const units = useUnits();
  const again = (onPress: () => void) => ({ title: t("directions.retry"), onPress });
  switch (status) {
    case "locationOff":
      return (
        <StatusLine
          icon="location-crosshairs"
          message={t("directions.locationOff")}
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
          action={again(props.onWaitAgain)}
        />
      );
    case "failed":
      return (
        <StatusLine
          icon={isNoRoute ? "route" : "triangle-exclamation"}
          message={failure ?? ""}
          isTold
          action={again(props.onRetry)}
        />
      );
  }
  if (status !== "loaded" || !route) {
    return <StatusLine message={t("directions.gettingDirections")} />;
  }
  const summary = t("directions.summaryA11y", {
    mode: t(`directions.${route.mode}`),
    duration: formatDurationSeconds(route.durationS, t),
    distance: units.distance(route.distanceM),
  });
  return route.mode === "driving" ? (
    <RouteTraffic route={route} summary={summary} />
  ) : (
    <RouteElevationChart route={route} summary={summary} />
  );
}
