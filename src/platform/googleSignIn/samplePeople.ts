import * as v from "valibot";
import { cloudProjectConfig } from "@/platform/buildSettings";
import { withinLimits } from "@/platform/network";
import type { GoogleSignIn } from "./types";

const TIMEOUT_MS = 5000;
const peopleSchema = v.array(v.object({ sub: v.string(), name: v.string(), email: v.string() }));

/** Replaces Google's account picker in builds with the local cloud. */
export const chooseSamplePerson: GoogleSignIn["chooseGoogleAccount"] = async (askForPerson) => {
  const people = await withinLimits({ timeoutMs: TIMEOUT_MS }, async (signal) => {
    const response = await fetch(`${cloudProjectConfig.databaseURL}/cloud/people`, { signal });
    return v.parse(peopleSchema, await response.json());
  });
  const person = await askForPerson(people);
  // The local cloud accepts the account itself in place of a Google ID token.
  return person && { name: person.name, photo: null, idToken: JSON.stringify(person) };
};
