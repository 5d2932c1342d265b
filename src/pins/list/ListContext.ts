import { createContext, useContext, useLayoutEffect, useState } from "react";
import type { SharedValue } from "react-native-reanimated";
import type { LatLng } from "@/geo/types";
import type { Pin } from "@/store/types";
import type { DistanceContext } from "./distances";
import type { ListMetrics } from "./metrics";
import type { TallRowMetrics } from "./tallRows";
import type { TrailMaps } from "./trailMaps";

/** In mode "guess" the rows show scores instead of distances. */
export type PinListMode = "navigate" | "guess";

/** Declared as methods, so that handlers for trashed pins can be passed, too. */
export interface RowHandlers {
  onPinPress(pin: Pin): void;
  onPinLongPress?(pin: Pin): void;
  /** Rows can be swiped if either of these is given. */
  onPinSwipeDelete?(pin: Pin): void;
  onPinSwipeFavorite?(pin: Pin): void;
}

/** Values shared by all rows of a list. */
interface ListContextValue extends DistanceContext, RowHandlers, TrailMaps {
  metrics: ListMetrics;
  tall: TallRowMetrics;
  position: PositionSource;
  /** In px; 0 before the first layout. */
  listWidth: SharedValue<number>;
  mode: PinListMode;
  trashed: boolean;
}

export const ListContext = createContext<ListContextValue | null>(null);

export function useList(): ListContextValue {
  const list = useContext(ListContext);
  if (!list) throw new Error("A row stands outside its list");
  return list;
}

/**
 * Passes the position to the rows without rendering them: a row renders only if its text changes.
 */
interface PositionSource {
  get: () => LatLng | null;
  set: (position: LatLng | null) => void;
  subscribe: (listener: () => void) => () => void;
}

function createPositionSource(first: LatLng | null): PositionSource {
  let current = first;
  const listeners = new Set<() => void>();
  return {
    get: () => current,
    set(position) {
      if (position === current) return;
      current = position;
      for (const listener of listeners) listener();
    },
    subscribe(listener) {
      listeners.add(listener);
      return () => listeners.delete(listener);
    },
  };
}

export function usePositionSource(position: LatLng | null): PositionSource {
  const [source] = useState(() => createPositionSource(position));
  useLayoutEffect(() => source.set(position), [source, position]);
  return source;
}
