/*
 * Stores trails that were drawn or imported from GPX, and later adds elevation, step counts and
 * guidance state to stored trails. A trail and its navigation entry are kept under the id of their
 * pin. New trails are marked elevationPending. Results come back together with the points they
 * were computed from, and are accepted only while the trail still holds that very array, so an
 * update that doesn't alter the route must keep the array.
 */
import { isTrailElevationCurrent } from "@/geo/trail/trailElevation";
import type { LatLng, TrailElevation, TrailPoint } from "@/geo/types";
import type { StateFields } from "@/store/fields";
import { generateId } from "@/store/records";
import {
  GROUP_NAME_MAX_LENGTH,
  PIN_NAME_MAX_LENGTH,
  PIN_NOTES_MAX_LENGTH,
} from "@/store/textLimits";
import type { GpxImportItem, Pin, Trail, TrailDestination, TrailNavEntry } from "@/store/types";
import { newGroup } from "./groups";
import type { GetState, SetState } from "./types";

export interface TrailActions {
  saveDrawnTrail: (pinId: string, points: LatLng[]) => void;
  /** Returns the new pins' ids, in the order of the items. */
  importGpx: (items: GpxImportItem[], group?: { name: string; color: string } | null) => string[];
  /** Ignored unless `points` is still the trail's list, since the profile belongs to it. */
  setTrailElevation: (pinId: string, points: TrailPoint[], elevation: TrailElevation) => void;
  queueMissingTrailElevations: () => void;
  /** Like `setTrailElevation`. The count never decreases, and a settled one is final. */
  setTrailSteps: (
    pinId: string,
    points: TrailPoint[],
    steps: number | null,
    settled: boolean,
  ) => void;
  setTrailNavDestination: (pinId: string, destination: TrailDestination) => void;
  /** `lastIndex` is the trail segment that the user was on last. */
  setTrailNavLastIndex: (pinId: string, lastIndex: number) => void;
}

/** Shortens a text without leaving half an emoji, which a hosted database may refuse. */
const shortened = (text: string, maxLength: number) =>
  text.slice(0, maxLength).replace(/[\uD800-\uDBFF]$/, "");

/** Guidance leads to the end of a drawn or imported trail, since the user hasn't walked it yet. */
const TO_WALK: TrailNavEntry = { lastIndex: 0, destination: "end" };

/**
 * The index is added to the id in base 36, which tells pins of one batch apart, and is subtracted
 * from createdAt: with now at 1000, the first three items get 1000, 999 and 998. Sorting by newest
 * first thus keeps the order of the items.
 */
function importedPin(item: GpxImportItem, index: number, now: number, groupId?: string): Pin {
  return {
    id: generateId() + index.toString(36),
    name: shortened(item.name, PIN_NAME_MAX_LENGTH),
    latitude: item.latitude,
    longitude: item.longitude,
    category: item.category,
    photoUri: null,
    createdAt: now - index,
    unseen: true,
    altitudePending: true,
    ...(item.notes ? { notes: shortened(item.notes, PIN_NOTES_MAX_LENGTH) } : {}),
    ...(groupId ? { groupId } : {}),
  };
}

/**
 * Fewer than two points make no line, so such an item becomes a pin without a trail. The interval
 * is the current setting, not a value from the import.
 */
function importedTrail({ trail }: GpxImportItem, pinId: string, intervalM: number): Trail | null {
  if (!trail || trail.points.length < 2) return null;
  return {
    pinId,
    points: trail.points.map((point) => ({ ...point, accuracy: null })),
    startedAt: trail.startedAt,
    endedAt: trail.endedAt,
    intervalM,
    ...(trail.drawn ? { drawn: true } : {}),
    elevationPending: true,
  };
}

export function trailActions(set: SetState, get: GetState<StateFields>): TrailActions {
  /** Changes a pin's trail only while its points are still the given list. */
  function changeTrail(pinId: string, points: TrailPoint[], change: (trail: Trail) => Trail): void {
    set((state) => {
      const trail = state.trails[pinId];
      // Compared by identity, so even an equal copy is refused. A late result can't land on a
      // trail that was replaced or removed in the meantime.
      if (!trail || trail.points !== points) return state;
      const next = change(trail);
      // A change that returns its argument means that nothing is new, and the state is kept.
      return next === trail ? state : { trails: { ...state.trails, [pinId]: next } };
    });
  }

  return {
    saveDrawnTrail(pinId, points) {
      // A trail already stored for the pin stays untouched in this case.
      if (points.length < 2) return;
      // All points share one time, as a drawn trail has no duration.
      const t = Date.now();
      // Replaces any earlier trail of the pin together with its navigation entry, so guidance
      // starts again at segment 0.
      set(({ trails, trailNav, trailIntervalM }) => ({
        trails: {
          ...trails,
          [pinId]: {
            pinId,
            points: points.map(({ latitude, longitude }) => ({
              latitude,
              longitude,
              t,
              accuracy: null,
            })),
            startedAt: t,
            endedAt: t,
            intervalM: trailIntervalM,
            drawn: true,
            elevationPending: true,
          },
        },
        trailNav: { ...trailNav, [pinId]: TO_WALK },
      }));
    },

    importGpx(items, group) {
      if (items.length === 0) return [];
      const now = Date.now();
      // Shortened before newGroup trims it, so spaces at the start count towards the limit.
      const joined = group
        ? newGroup(shortened(group.name, GROUP_NAME_MAX_LENGTH), group.color)
        : null;
      const pins = items.map((item, index) => importedPin(item, index, now, joined?.id));
      // Has the same order as the items, and the loop below relies on that to find the item for an
      // id.
      const ids = pins.map((pin) => pin.id);
      // Pins, trails, group and altitude queue arrive in one update, so nobody sees a trail
      // without its pin.
      set((state) => {
        const trails = { ...state.trails };
        const trailNav = { ...state.trailNav };
        for (const [index, id] of ids.entries()) {
          const trail = importedTrail(items[index]!, id, state.trailIntervalM);
          if (!trail) continue;
          trails[id] = trail;
          trailNav[id] = TO_WALK;
        }
        return {
          pins: [...pins, ...state.pins],
          trails,
          trailNav,
          groups: joined ? [...state.groups, joined] : state.groups,
          pendingAltitudePinIds: [...new Set([...state.pendingAltitudePinIds, ...ids])],
        };
      });
      return ids;
    },

    // Dropping elevationPending ends the wait. The points array is carried over unchanged, so a
    // step count for it is still accepted afterwards.
    setTrailElevation: (pinId, points, elevation) =>
      changeTrail(pinId, points, ({ elevationPending: _, ...trail }) => ({ ...trail, elevation })),

    queueMissingTrailElevations() {
      const { trails } = get();
      // A trail that is already pending is skipped. An outdated profile stays in the trail until
      // setTrailElevation replaces it.
      const missing = Object.values(trails).filter(
        (trail) =>
          !trail.elevationPending && !isTrailElevationCurrent(trail.elevation, trail.points),
      );
      if (missing.length === 0) return;
      const queued = missing.map((trail) => [trail.pinId, { ...trail, elevationPending: true }]);
      set({ trails: { ...trails, ...Object.fromEntries(queued) } });
    },

    setTrailSteps: (pinId, points, steps, settled) =>
      changeTrail(pinId, points, (trail) => {
        // A null count keeps the stored one, which may be undefined. Otherwise the larger wins:
        // with 1200 stored, 900 changes nothing and 1500 is taken.
        const count = steps === null ? trail.steps : Math.max(trail.steps ?? 0, steps);
        // A settled call goes on even with an equal count, because it still has to remove
        // stepsPending.
        if (!settled && count === trail.steps) return trail;
        const { steps: _, stepsPending: __, ...rest } = trail;
        return {
          ...rest,
          ...(count === undefined ? {} : { steps: count }),
          ...(settled ? {} : { stepsPending: true }),
        };
      }),

    // Keeps the segment reached so far, or starts at 0 if the pin has no entry.
    setTrailNavDestination: (pinId, destination) =>
      set(({ trailNav }) => ({
        trailNav: {
          ...trailNav,
          [pinId]: { lastIndex: trailNav[pinId]?.lastIndex ?? 0, destination },
        },
      })),

    setTrailNavLastIndex: (pinId, lastIndex) =>
      set((state) => {
        const entry = state.trailNav[pinId];
        // A missing entry gives undefined, which equals no number, so an entry is created even for
        // index 0, leading to the end.
        if (entry?.lastIndex === lastIndex) return state;
        const destination = entry?.destination ?? "end";
        return { trailNav: { ...state.trailNav, [pinId]: { lastIndex, destination } } };
      }),
  };
}
