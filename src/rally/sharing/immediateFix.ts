import { rlog, rwarn } from "@/location/log";
import { isGpsKilled } from "@/platform/gpsKillSwitch";
import {
  getCurrentPosition,
  getLastKnownPosition,
  type LocationAccuracy,
  type LocationFix,
} from "@/platform/location";
import { getNewestPublishedFixAt, isCoarse, publishRallyPosition } from "./publish";
import type { RallyPublishLogEntry } from "./publishLog";

type PublishSource = RallyPublishLogEntry["source"];

const radiusOf = ({ coords }: LocationFix) => Math.round(coords.accuracy ?? 0);

async function share(fix: LocationFix, source: PublishSource): Promise<string> {
  const isSent = await publishRallyPosition(fix.coords, fix.timestamp, source);
  return isSent ? "published" : "held back";
}

/**
 * Publishes the last known fix if it is new, then a current one, and another with `fallbackAccuracy` if
 * that was coarse. Returns the outcome for the log.
 */
export async function publishImmediateFix(
  source: PublishSource,
  accuracy: LocationAccuracy,
  fallbackAccuracy?: LocationAccuracy,
): Promise<string> {
  if (isGpsKilled()) {
    rlog(`[rally] ${source} fix skipped — dev GPS kill switch`);
    return "skipped (GPS kill switch)";
  }
  try {
    const known = await getLastKnownPosition();
    if (known && known.timestamp > getNewestPublishedFixAt()) await share(known, source);
    const fresh = await getCurrentPosition(accuracy);
    const outcome = `fresh fix ${await share(fresh, source)} · ±${radiusOf(fresh)}m`;
    rlog(`[rally] ${source}: ${outcome}`);
    if (fallbackAccuracy === undefined || !isCoarse(fresh.coords.accuracy)) return outcome;
    const finer = await getCurrentPosition(fallbackAccuracy);
    const then = await share(finer, source);
    return `coarse ±${radiusOf(fresh)}m, then fallback fix ${then} · ±${radiusOf(finer)}m`;
  } catch (error) {
    rwarn(`[rally] ${source} fix failed:`, (error as Error).message);
    return `failed: ${(error as Error).message}`;
  }
}
