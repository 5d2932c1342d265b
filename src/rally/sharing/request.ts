import { i18n } from "@/i18n";
import type { ConsumerRequest } from "@/location/background/request";
import { LocationAccuracy } from "@/platform/location/types";
import type { RallyMembers } from "@/rally/core/records";
import { resolveRallyProfile } from "@/rules/rally";
import type { StateFields } from "@/store/fields";

type Cadence = Pick<
  StateFields,
  "rallyStationary" | "devRallyNormalIntervalMs" | "devRallyPauseWhenStill"
>;

/** What the phone shows for as long as it shares its position. */
function notificationBody(members: RallyMembers | null, uid: string | null): string {
  const others = Object.entries(members ?? {}).filter(([key]) => key !== uid);
  const name = others[0]?.[1].name.trim();
  if (others.length === 0) return i18n.t("rally.notificationBodyEmpty");
  if (others.length === 1 && name) return i18n.t("rally.notificationBodyNamed", { name });
  return i18n.t("rally.notificationBodyCount", { count: others.length });
}

/**
 * Positions come by time alone: how far is far enough is decided when one arrives. Whoever looks for
 * this phone changes nothing here: a watch beside the service has more for them.
 */
export function buildRallyRequest(
  cadence: Cadence,
  members: RallyMembers | null,
  uid: string | null,
): ConsumerRequest {
  const { rallyStationary, devRallyNormalIntervalMs } = cadence;
  return {
    accuracy: rallyStationary ? LocationAccuracy.balanced : LocationAccuracy.high,
    distanceInterval: 0,
    timeInterval: resolveRallyProfile("normal", devRallyNormalIntervalMs).intervalMs,
    pausesUpdatesAutomatically: cadence.devRallyPauseWhenStill,
    notificationTitle: i18n.t("rally.notificationTitle"),
    notificationBody: notificationBody(members, uid),
  };
}
