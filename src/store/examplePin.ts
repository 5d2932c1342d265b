import type { Pin } from "./types";

/** For tests: a pin of which only the named fields matter. */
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
