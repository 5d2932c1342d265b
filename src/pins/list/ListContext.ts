import { createContext, useContext, useLayoutEffect, useState } from "react";
import type { SharedValue } from "react-native-reanimated";
import type { LatLng } from "@/geo/types";
import type { Pin } from "@/store/types";
import type { DistanceContext } from "./distances";
import type { ListMetrics } from "./metrics";
import type { TallRowMetrics } from "./tallRows";

/** Methods, so that a list of trashed pins can hand them over as such. */
export interface RowHandlers {
  onPinPress(pin: Pin): void;
  onPinLongPress?(pin: Pin): void;
  /** Either of these lets rows be swiped. */
  onPinSwipeDelete?(pin: Pin): void;
  onPinSwipeFavorite?(pin: Pin): void;
}

/** What the rows of a list have in common. */
interface ListContextValue extends DistanceContext, RowHandlers {
  metrics: ListMetrics;
  tall: TallRowMetrics;
  position: PositionSource;
  /** In px; 0 until the list has been laid out. */
  listWidth: SharedValue<number>;
  /** Null outside the trash. */
  trashRetentionMs: number | null;
}

export const ListContext = createContext<ListContextValue | null>(null);

export function useList(): ListContextValue {
  const list = useContext(ListContext);
  if (!list) throw new Error("A row stands outside its list");
  return list;
}

/** Tells the rows where the user is, without drawing them: each looks whether its texts change. */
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
