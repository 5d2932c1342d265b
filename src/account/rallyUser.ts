import * as v from "valibot";
import { cloudProjectConfig } from "@/platform/buildSettings";
import { readPersistedUser } from "@/platform/signInPersistence";
import { auth } from "./cloud";

/*
 * A process that the system starts for a position or a push has to know at once who is signed in. The
 * sign-in's client tells only after it has asked the network; until then what it has kept will do.
 */
const keptSchema = v.object({
  uid: v.pipe(v.string(), v.nonEmpty()),
  stsTokenManager: v.object({
    refreshToken: v.pipe(v.string(), v.nonEmpty()),
    accessToken: v.fallback(v.nullable(v.string()), null),
    expirationTime: v.fallback(v.number(), 0),
  }),
});

interface PersistedUser {
  uid: string;
  refreshToken: string;
  idToken: string | null;
  /** When the ID token runs out. */
  expiresAt: number;
}

let isRestored = false;
let persisted: PersistedUser | null = null;
void auth.authStateReady().then(
  () => (isRestored = true),
  () => {},
);

export async function loadPersistedRallyUser(): Promise<void> {
  if (isRestored || persisted) return;
  try {
    const kept = await readPersistedUser(
      `firebase:authUser:${cloudProjectConfig.apiKey}:[DEFAULT]`,
    );
    if (kept === null) return;
    const { uid, stsTokenManager } = v.parse(keptSchema, kept);
    const { refreshToken, accessToken, expirationTime } = stsTokenManager;
    persisted = { uid, refreshToken, idToken: accessToken, expiresAt: expirationTime };
  } catch {
    // Then it is the client's turn.
  }
}

/** Who is signed in, as far as that is known already. */
export function rallyUser(): { uid: string; refreshToken: string } | null {
  return auth.currentUser ?? persistedRallyUser();
}

/** The same for who can wait: a rally that ended while the app was closed is left before that is known. */
export async function restoredRallyUser() {
  await loadPersistedRallyUser();
  if (!rallyUser()) await auth.authStateReady();
  return rallyUser();
}

/** Whom the client has kept, until it has told itself. */
export const persistedRallyUser = () => (isRestored ? null : persisted);
