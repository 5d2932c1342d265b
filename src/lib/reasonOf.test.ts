/*
 * Checks that the text for the log leaves out the values that a sign-in error and a schema error
 * carry.
 */
import { FirebaseError } from "firebase/app";
import * as v from "valibot";
import { expect, test } from "vitest";
import { reasonOf } from "./reasonOf";

test("the text for the log contains no token and no email address", () => {
  const secrets = { email: "ann@example.org", _tokenResponse: { refreshToken: "secret" } };
  const text = "Invalid id_token secret of ann@example.org";
  // The string `code` is returned alone, so the message with the token and the address is dropped.
  const refused = new FirebaseError("auth/invalid-credential", text, secrets);
  expect(reasonOf(refused)).toBe("auth/invalid-credential");
  const answer = v.object({ id_token: v.string() });
  try {
    v.parse(answer, { refresh_token: "secret" });
  } catch (error) {
    expect(reasonOf(error)).toMatch(/^ValiError: .*id_token/);
    expect(reasonOf(error)).not.toContain("secret");
  }
});
