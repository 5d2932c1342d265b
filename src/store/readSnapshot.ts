import { SAVED_FIELDS, type StateFields } from "./fields";

/** Members of early releases that the repairs after loading still read. */
export interface LegacyMembers {
  badges?: unknown;
  compassPinRange?: unknown;
}

export interface StoredState {
  fields: Partial<StateFields>;
  legacy: LegacyMembers;
  /** Part of the text could not be used: it is kept aside before anything is written over it. */
  damaged: boolean;
}

type Json = Record<string, unknown>;

function isRecord(value: unknown): value is Json {
  return typeof value === "object" && value !== null && !Array.isArray(value);
}

function isPlace(value: unknown): boolean {
  return (
    isRecord(value) && Number.isFinite(value["latitude"]) && Number.isFinite(value["longitude"])
  );
}

function hasId(value: unknown): boolean {
  return isRecord(value) && typeof value["id"] === "string" && value["id"] !== "";
}

const isText = (value: unknown) => typeof value === "string";
const isPin = (value: unknown) => hasId(value) && isPlace(value);
const isTrail = (value: unknown) =>
  isRecord(value) && Array.isArray(value["points"]) && value["points"].every(isPlace);

/** What a record must have for the screens to work with it; any other collection needs only its kind. */
const RECORDS: Partial<Record<keyof StateFields, (value: unknown) => boolean>> = {
  pins: isPin,
  trashedPins: isPin,
  groups: hasId,
  guesses: (value) => isRecord(value) && isText(value["pinId"]),
  trails: isTrail,
  trailNav: isRecord,
  recordingPoints: isPlace,
  pendingAltitudePinIds: isText,
  hiddenCompassGroupIds: isText,
};

/** The usable part of a stored collection, or nothing when it is no collection at all. */
function usable(name: keyof StateFields, value: unknown, initial: unknown): unknown {
  const isGood = RECORDS[name] ?? (() => true);
  if (Array.isArray(initial)) {
    if (!Array.isArray(value)) return undefined;
    return value.every(isGood) ? value : value.filter(isGood);
  }
  if (!isRecord(value)) return undefined;
  const entries = Object.entries(value);
  const good = entries.filter(([, member]) => isGood(member));
  return good.length === entries.length ? value : Object.fromEntries(good);
}

/**
 * Takes a stored text apart; null when it is no snapshot at all. A broken record among good ones is
 * left out, so that it can't bring a screen down.
 */
export function readSnapshot(text: string, defaults: StateFields): StoredState | null {
  let parsed: unknown;
  try {
    parsed = JSON.parse(text);
  } catch {
    return null;
  }
  const state = isRecord(parsed) ? parsed["state"] : null;
  if (!isRecord(state)) return null;

  const fields: Json = {};
  let damaged = false;
  for (const name of SAVED_FIELDS) {
    if (!(name in state)) continue;
    const value = state[name];
    const initial = defaults[name];
    if (initial === null || typeof initial !== "object") {
      // A number that could not be written is stored as null: the default stands in for it.
      if (initial === null || typeof value === typeof initial) fields[name] = value;
      continue;
    }
    const good = usable(name, value, initial);
    if (good !== undefined) fields[name] = good;
    if (good !== value) damaged = true;
  }
  if (!("showHeadingSunMoon" in state) && "showSunMoon" in state) {
    fields["showHeadingSunMoon"] = state["showSunMoon"];
  }
  return {
    fields: fields as Partial<StateFields>,
    legacy: { badges: state["badges"], compassPinRange: state["compassPinRange"] },
    damaged,
  };
}
