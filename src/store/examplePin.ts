import type { Pin } from "./types";

/** A pin with default values, for tests. */
export function examplePin(fields: Partial<Pin> = {}): Pin {
  return {
    id: fields.name ?? "pin",
    name: "Hut",
    latitude: 47,
    longitude: 8,
    category: "tent",
    photoUri: null,
    createdAt: 0,
    unseen: false,
    ...fields,
  };
}
