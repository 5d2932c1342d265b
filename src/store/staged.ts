import type { LatLng } from "@/geo/types";
import type { Pin } from "./types";

/** Where the phone seems to be. */
export interface StagedFix extends LatLng {
  accuracyM: number;
  speedMps: number;
}

/** Somebody in a rally that nobody shares. */
export interface StagedMember {
  rallyId: string;
  target: Pin & { member: { photo: string | null; icon: string } };
  /** Of their position. */
  ageMs: number;
}

/**
 * A scene that developers look at, or take a picture of, in place of what the user has. Only screens
 * see it: nothing of it is stored, backed up or shared, and nothing of the user's own is changed.
 */
export interface StagedScene {
  /** Fields of the state, as screens see them. */
  fields: object;
  fix: StagedFix;
  /** The same for as long as the way to something is shown. */
  fixOnTheWay?: StagedFix;
  /** From true north; absent while the phone's own counts. */
  headingDeg?: number;
  /** The time of day that clocks show, as "12:48". */
  clock?: string;
  /** The sheet that the compass opens with. */
  opensWeather?: boolean;
  placeName?: string;
  /** To whom the way leads. */
  member?: StagedMember;
}

interface Stage {
  staged: StagedScene | null;
}

let last: { state: Stage; shown: Stage } | null = null;

/** The state as screens see it. */
export function asShown<State extends Stage>(state: State): State {
  if (!state.staged) return state;
  if (last?.state !== state) last = { state, shown: { ...state, ...state.staged.fields } };
  return last.shown as State;
}

/** The time as clocks show it, in ms since the epoch. */
export function shownNowMs({ staged }: Stage): number {
  if (!staged?.clock) return Date.now();
  const [hours = 0, minutes = 0] = staged.clock.split(":").map(Number);
  return new Date().setHours(hours, minutes, 0, 0);
}
