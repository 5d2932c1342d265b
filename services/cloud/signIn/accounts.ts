/*
 * Keeps accounts by `sub` and sign-ins by id in two maps that live as long as the returned object.
 * Signing in creates a session that points to its account. An ID token carries the session's id
 * under a signature, and `sessionOf` follows that path back from token to session to account. A
 * refresh token leads to the same session by a search through the map.
 */
import { createHmac, randomBytes } from "node:crypto";
import type { Person } from "../people.ts";
import type { Auth } from "../rules/rules.ts";

export const TOKEN_LIFETIME_S = 3600;
/** Time after a sign-in during which the account can be deleted. */
const RECENT_MS = 5 * 60_000;

interface Account {
  uid: string;
  person: Person;
  createdAt: number;
}

/** A sign-in. Its ID tokens contain its id. */
export interface Session {
  id: string;
  refreshToken: string;
  account: Account;
  signedInAt: number;
}

const random = (bytes: number) => randomBytes(bytes).toString("base64url");
const encoded = (json: unknown) => Buffer.from(JSON.stringify(json)).toString("base64url");

/** Accounts, sign-ins and their tokens, in memory. */
export function createAccounts() {
  // Each call makes its own key, so tokens signed by one set of accounts fail the signature check
  // of another.
  const secret = randomBytes(32);
  const accounts = new Map<string, Account>();
  const sessions = new Map<string, Session>();

  const sign = (text: string) => createHmac("sha256", secret).update(text).digest("base64url");

  // Compares the objects, not just their `sub`: someone who signs in again after a deletion gets a
  // new account, which doesn't revive sessions of the old one.
  const isAlive = (session: Session) =>
    accounts.get(session.account.person.sub) === session.account;

  function sessionOf(idToken: string): Session | null {
    const [head, body, signature] = idToken.split(".");
    // The signature is checked before the body is parsed, so `JSON.parse` sees only text that
    // `sign` has covered.
    if (!body || signature !== sign(`${head}.${body}`)) return null;
    const claims = JSON.parse(Buffer.from(body, "base64url").toString());
    const session = sessions.get(claims.sid);
    // `exp` is in seconds: a token issued at second 1000 expires at 4600, so it counts until
    // `Date.now()` reaches 4,600,000.
    return session && isAlive(session) && Date.now() < claims.exp * 1000 ? session : null;
  }

  return {
    find: (sub: string) => accounts.get(sub) ?? null,

    signIn(person: Person): Session {
      const now = Date.now();
      const known = accounts.get(person.sub);
      const account = known ?? { uid: random(21), person, createdAt: now };
      // A returning person keeps the uid and creation time but gets the new details, which earlier
      // sessions see as well because they share this object.
      account.person = person;
      accounts.set(person.sub, account);
      const session = { id: random(9), refreshToken: random(60), account, signedInAt: now };
      sessions.set(session.id, session);
      return session;
    },

    /** An ID token with the claims that the client reads. */
    idToken({ id, account, signedInAt }: Session): string {
      const { uid, person } = account;
      const now = Math.floor(Date.now() / 1000);
      const body = encoded({
        sub: uid,
        user_id: uid,
        sid: id,
        name: person.name,
        picture: person.picture,
        email: person.email,
        email_verified: true,
        auth_time: Math.floor(signedInAt / 1000),
        iat: now,
        exp: now + TOKEN_LIFETIME_S,
        firebase: { identities: { "google.com": [person.sub] }, sign_in_provider: "google.com" },
      });
      const content = `${encoded({ alg: "HS256", typ: "JWT" })}.${body}`;
      return `${content}.${sign(content)}`;
    },

    sessionOf,

    /** The rules' `auth` for an ID token; null for one that has expired or isn't valid. */
    authOf(idToken: string): Auth {
      const session = sessionOf(idToken);
      if (!session) return null;
      const { uid, person } = session.account;
      return { uid, provider: "google.com", token: { ...person, sub: uid } };
    },

    refresh(refreshToken: string): Session | null {
      const session = [...sessions.values()].find((one) => one.refreshToken === refreshToken);
      return session && isAlive(session) ? session : null;
    },

    isRecent: ({ signedInAt }: Session) => Date.now() - signedInAt < RECENT_MS,

    /** For tests: makes sign-ins an hour older, so that the account can't be deleted without a new one. */
    age(sub: string) {
      for (const session of sessions.values()) {
        // ID tokens stay valid, as their `exp` doesn't depend on `signedInAt`.
        if (session.account.person.sub === sub) session.signedInAt -= 3_600_000;
      }
    },

    remove({ account }: Session) {
      accounts.delete(account.person.sub);
      for (const [id, session] of sessions) if (session.account === account) sessions.delete(id);
    },
  };
}

export type Accounts = ReturnType<typeof createAccounts>;
