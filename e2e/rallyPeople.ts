/*
 * Simulates rally members without a browser, by signing in at the local services and writing to
 * the rally's database over HTTP. start creates a rally with its first member, and addMember signs
 * in further people who share that rally but have sessions of their own. Their actions go through
 * write, which puts a value at a path below the rally. signInOn instead hands a person's session
 * to a page, so that the app itself acts as that member.
 */
import { randomUUID } from "node:crypto";
import type { Page } from "@playwright/test";
import type { LatLng } from "@/geo/types";
import type { ActiveRallyInfo } from "@/store/types";

const SERVICES_URL = process.env.EXPO_PUBLIC_LOCAL_SERVICES_URL ?? "http://localhost:8090";
const DAY_MS = 86_400_000;

/**
 * The answer to a sign-in: localId serves as the member's uid, idToken authorizes the requests,
 * and refreshToken is needed only by a page that takes over the session.
 */
interface Session {
  localId: string;
  idToken: string;
  refreshToken: string;
}

async function signIn(name: string): Promise<Session> {
  // The account goes in as plain JSON where a signed token would usually be. The random id makes
  // each call a new user, even with the same name.
  const account = JSON.stringify({ sub: randomUUID(), name, email: "somebody@example.org" });
  // The JSON contains characters with a meaning in a form body, so it must be encoded.
  const postBody = `id_token=${encodeURIComponent(account)}&providerId=google.com`;
  const answer = await fetch(
    `${SERVICES_URL}/identitytoolkit.googleapis.com/v1/accounts:signInWithIdp?key=local`,
    { method: "POST", body: JSON.stringify({ postBody, requestUri: SERVICES_URL }) },
  );
  return (await answer.json()) as Session;
}

/** A rally member who is simulated by requests to the local cloud. */
export class RallyPerson {
  private constructor(
    readonly rally: ActiveRallyInfo,
    private readonly session: Session,
  ) {}

  static async start(name: string): Promise<RallyPerson> {
    const session = await signIn(name);
    // Rally codes do without I, O, 0 and 1. From "aB1cO2dEfGhi" remains "ABC2DEFGH", of which the
    // last eight characters, "BC2DEFGH", become the id. Shorter remains are filled up with X.
    const letters = session.localId.toUpperCase().replace(/[^A-HJ-NP-Z2-9]/g, "");
    const id = letters.padEnd(8, "X").slice(-8);
    const expiresAt = Date.now() + DAY_MS;
    const rally = { id, role: "member", name: `${name}'s Rally`, expiresAt } as const;
    const person = new RallyPerson(rally, session);
    // The rally gets its owner and end before the first member joins.
    await person.write("meta", { owner: session.localId, name: rally.name, expiresAt });
    await person.join(name);
    return person;
  }

  /** Adds another member to the rally. */
  async addMember(name: string, at?: LatLng): Promise<RallyPerson> {
    const guest = new RallyPerson(this.rally, await signIn(name));
    await guest.join(name);
    // Without a place, the guest is a member who hasn't shared a position yet, which is a state of
    // its own in the app.
    if (at) await guest.goTo(at);
    return guest;
  }

  get uid(): string {
    return this.session.localId;
  }

  /**
   * Replaces the previous position. ageMs dates it back: 50 minutes make it look as if nothing had
   * come since then.
   */
  goTo({ latitude: lat, longitude: lng }: LatLng, { accuracy = 6, ageMs = 0 } = {}): Promise<void> {
    const at = Date.now() - ageMs;
    return this.write(`positions/${this.uid}`, { lat, lng, accuracy, updatedAt: at, fixedAt: at });
  }

  /** Another member's position as this one sees it; null if there is none. */
  async positionOf({ uid }: RallyPerson): Promise<{ updatedAt: number } | null> {
    return (await (await fetch(this.addressOf(`positions/${uid}`))).json()) as never;
  }

  /** Asks another member's phone for faster updates; null withdraws the request. */
  requestUpdates({ uid }: RallyPerson, forMs: number | null): Promise<void> {
    // The path names first the member who is asked, then the one who asks. The stored value is the
    // time at which the request ends.
    return this.write(`focus/${uid}/${this.uid}`, forMs === null ? null : Date.now() + forMs);
  }

  /** The members who ask this one's phone for faster updates. */
  async requesters(): Promise<string[]> {
    const answer = await fetch(this.addressOf(`focus/${this.uid}`));
    // Without requests the database answers null, which becomes an empty list. The end times
    // aren't looked at, so an expired request still counts until it is removed.
    return Object.keys(((await answer.json()) as object | null) ?? {});
  }

  /** Changes the end of the rally, which only its host can do. */
  endIn(ms: number): Promise<void> {
    // Changes only the value in the database; rally.expiresAt of this object stays as it was.
    return this.write("meta/expiresAt", Date.now() + ms);
  }

  async leave(): Promise<void> {
    // Writing null deletes an entry. The membership goes first, then the position.
    await this.write(`members/${this.uid}`, null);
    await this.write(`positions/${this.uid}`, null);
  }

  /** Signs this person in on the page, from its next load on. */
  async signInOn(page: Page): Promise<void> {
    // The page must be on the app's origin, since IndexedDB is separate for each origin.
    const { localId: uid, idToken: accessToken, refreshToken } = this.session;
    const user = {
      uid,
      emailVerified: true,
      isAnonymous: false,
      providerData: [],
      stsTokenManager: { refreshToken, accessToken, expirationTime: Date.now() + 3_600_000 },
      createdAt: "0",
      lastLoginAt: "0",
      apiKey: "local",
      appName: "[DEFAULT]",
    };
    await page.evaluate(
      (value) =>
        new Promise<void>((resolve, reject) => {
          const opening = indexedDB.open("firebaseLocalStorageDb", 1);
          opening.onupgradeneeded = () =>
            opening.result.createObjectStore("firebaseLocalStorage", { keyPath: "fbase_key" });
          opening.onerror = () => reject(opening.error);
          opening.onsuccess = () => {
            const writing = opening.result.transaction("firebaseLocalStorage", "readwrite");
            // Firebase looks for the user under this key, made of the API key and the app name, so
            // both must match those of the app.
            const key = `firebase:authUser:${value.apiKey}:${value.appName}`;
            writing.objectStore("firebaseLocalStorage").put({ fbase_key: key, value });
            // Waits for the end of the transaction, not just of the put, so that the next load
            // finds the user.
            writing.oncomplete = () => {
              opening.result.close();
              resolve();
            };
          };
        }),
      user,
    );
  }

  private join(name: string): Promise<void> {
    return this.write(`members/${this.uid}`, { name, icon: "user", joinedAt: Date.now() });
  }

  private addressOf(path: string): string {
    return `${SERVICES_URL}/rallies/${this.rally.id}/${path}.json?auth=${this.session.idToken}`;
  }

  private async write(path: string, value: unknown): Promise<void> {
    // PUT replaces everything at the path. null is sent as the text "null" and removes what is
    // there.
    const body = JSON.stringify(value);
    const answer = await fetch(this.addressOf(path), { method: "PUT", body });
    // fetch doesn't fail on an error status, so a refused write is turned into an error that names
    // the path.
    if (!answer.ok) throw new Error(`${path}: ${await answer.text()}`);
  }
}
