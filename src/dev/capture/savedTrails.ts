/*
 * Looks up a pin's name by its id and lists the saved trails, the latest end first, from the
 * store's current state.
 */
import { useAppStore } from "@/store/appStore";
import type { Trail } from "@/store/types";

export const pinNameOf = (pinId: string): string | undefined =>
  useAppStore.getState().pins.find(({ id }) => id === pinId)?.name;

export const latestTrails = (): Trail[] =>
  Object.values(useAppStore.getState().trails).toSorted((a, b) => b.endedAt - a.endedAt);
