import * as v from "valibot";

/** The claims of a Google account. */
export const personSchema = v.object({
  sub: v.pipe(v.string(), v.nonEmpty()),
  name: v.optional(v.string()),
  email: v.optional(v.string()),
  picture: v.optional(v.string()),
});
export type Person = v.InferOutput<typeof personSchema>;

/** The accounts that a local build offers for signing in. */
export const PEOPLE: readonly Person[] = [
  { sub: "ann", name: "Ann", email: "ann@example.org" },
  { sub: "bob", name: "Bob", email: "bob@example.org" },
  { sub: "cleo", name: "Cleo", email: "cleo@example.org" },
];
