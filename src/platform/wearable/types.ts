/**
 * Data handed to a wearable as one whole state per call. The phone's bridge sends it as JSON, so
 * fields need values that survive that.
 */
export interface WearablePin {
  id: string;
  name: string;
  lat: number;
  lng: number;
  sortOrder: number;
  groupId?: string;
  /** Name of a glyph. */
  icon: string;
  accuracyM?: number;
}

export interface WearableGroup {
  id: string;
  name: string;
  /** Id of a group colour. */
  color: string;
}

export interface WearableState {
  pins: WearablePin[];
  groups: WearableGroup[];
  units: "metric" | "imperial";
}

export interface WearableBridge {
  publishState: (state: WearableState) => Promise<unknown>;
}
