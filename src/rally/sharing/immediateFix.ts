/*
 * Publishes a position on request instead of waiting for the location service to deliver one. It
 * goes from the quickest source to the slower ones, and each fix passes through
 * `publishRallyPosition`, which may hold it back. Errors while locating or publishing end up in
 * the returned text, so a caller can ignore the promise.
 */
import { isCoarse } from "@/geo/accuracy";
import { rlog, rwarn } from "@/location/log";
import { isGpsKilled } from "@/platform/gpsKillSwitch";
import {
  getCurrentPosition,
  getLastKnownPosition,
  type LocationAccuracy,
  type LocationFix,
} from "@/platform/location";
import { getNewestPublishedFixAt, publishRallyPosition } from "./publish";
import type { RallyPublishLogEntry } from "./publishLog";

type PublishSource = RallyPublishLogEntry["source"];

/**
 * A fix without an accuracy shows up as ±0m in the log.
 */
const accuracyOf = ({ coords }: LocationFix) => Math.round(coords.accuracy ?? 0);

async function publish(fix: LocationFix, source: PublishSource): Promise<string> {
  const isSent = await publishRallyPosition(fix.coords, fix.timestamp, source);
  return isSent ? "published" : "held back";
}

/** Null if the phone finds none in time. */
async function currentFix(accuracy: LocationAccuracy): Promise<LocationFix | null> {
  try {
    // The `await` matters: without it a rejection would pass by this `catch` and end the whole
    // attempt.
    return await getCurrentPosition(accuracy);
  } catch (error) {
    rwarn("[rally] no current fix:", (error as Error).message);
    return null;
  }
}

/**
 * Publishes the last known fix if the others don't have it yet, then a current one. If that is coarse,
 * tries once more with `fallbackAccuracy`. Returns the outcome for the log.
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
    // Strictly newer, so the same cached fix isn't sent twice.
    const isNew = known !== null && known.timestamp > getNewestPublishedFixAt();
    const lastKnown = isNew ? await publish(known, source) : null;
    const fresh = await currentFix(accuracy);
    // `lastKnown` is a text or null: "held back" counts as an outcome too, and null means that
    // nothing was tried.
    if (!fresh) return lastKnown ? `last-known ${lastKnown}, no fresh fix` : "no fix";
    const outcome = `fresh fix ${await publish(fresh, source)} · ±${accuracyOf(fresh)}m`;
    rlog(`[rally] ${source}: ${outcome}`);
    // The coarse fix has already been handed over by now; the second try only adds to it.
    if (fallbackAccuracy === undefined || !isCoarse(fresh.coords.accuracy)) return outcome;
    const coarse = `coarse ±${accuracyOf(fresh)}m`;
    const finer = await currentFix(fallbackAccuracy);
    if (!finer) return `${coarse}, no fallback fix`;
    const second = await publish(finer, source);
    return `${coarse}, then fallback fix ${second} · ±${accuracyOf(finer)}m`;
  } catch (error) {
    rwarn(`[rally] ${source} fix failed:`, (error as Error).message);
    return `failed: ${(error as Error).message}`;
  }
}
