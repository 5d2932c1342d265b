import * as v from "valibot";
import { cloudProjectConfig } from "@/platform/buildSettings";
import { withinLimits } from "@/platform/network";
import type { GoogleSignIn } from "./types";

const TIMEOUT_MS = 5000;
const peopleSchema = v.array(v.object({ sub: v.string(), name: v.string(), email: v.string() }));

/** Stands in for Google's own chooser in a build with the local cloud. */
export const chooseSamplePerson: GoogleSignIn["chooseGoogleAccount"] = async (askForPerson) => {
  const people = await withinLimits({ timeoutMs: TIMEOUT_MS }, async (signal) => {
    const response = await fetch(`${cloudProjectConfig.databaseURL}/cloud/people`, { signal });
    return v.parse(peopleSchema, await response.json());
  });
  const person = await askForPerson(people);
  // The local cloud takes the account itself in place of Google's word for it.
  return person && { name: person.name, photo: null, idToken: JSON.stringify(person) };
};
