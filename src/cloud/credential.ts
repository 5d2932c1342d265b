import * as v from "valibot";
import { rlog, rwarn } from "@/location/log";
import { cloudProjectConfig } from "@/platform/buildSettings";
import { readPersistedUser } from "@/platform/signInPersistence";
import { auth } from "./client";
import { requestMint } from "./request";

/*
 * The signed-in user and their ID tokens. When the system starts the app in the background, the sign-in
 * client restores its user late, and without a network perhaps never. Until then the stored sign-in is
 * read directly. ID tokens are always minted here.
 */

const storedUserSchema = v.object({
  uid: v.pipe(v.string(), v.nonEmpty()),
  stsTokenManager: v.object({
    refreshToken: v.pipe(v.string(), v.nonEmpty()),
    accessToken: v.fallback(v.nullable(v.string()), null),
    expirationTime: v.fallback(v.number(), 0),
  }),
});

interface Token {
  text: string;
  expiresAt: number;
}

interface RallyUser {
  uid: string;
  refreshToken: string;
}

let isAuthReady = false;
let persisted: (RallyUser & { idToken: Token | null }) | null = null;
void auth.authStateReady().then(
  () => (isAuthReady = true),
  () => {},
);

export async function loadPersistedRallyUser(): Promise<void> {
  if (isAuthReady || persisted) return;
  try {
    const key = `firebase:authUser:${cloudProjectConfig.apiKey}:[DEFAULT]`;
    const { uid, stsTokenManager } = v.parse(storedUserSchema, await readPersistedUser(key));
    const { refreshToken, accessToken, expirationTime } = stsTokenManager;
    const idToken = accessToken === null ? null : { text: accessToken, expiresAt: expirationTime };
    persisted = { uid, refreshToken, idToken };
  } catch {
    // Nobody has signed in, or the record can't be read: the sign-in client will report which.
  }
}

/** Null while nobody is signed in, or while that isn't known yet. */
export const rallyUser = (): RallyUser | null =>
  auth.currentUser ?? (isAuthReady ? null : persisted);
export const rallyUid = () => rallyUser()?.uid ?? null;
const rallyRefreshToken = () => rallyUser()?.refreshToken ?? null;

/** The signed-in user, after waiting until that is known. */
export async function restoredRallyUser(): Promise<RallyUser | null> {
  await loadPersistedRallyUser();
  if (!rallyUser()) await auth.authStateReady();
  return rallyUser();
}

/** Concurrent callers share one mint. After this time it may hang, so another is started. */
const MINT_SHARED_MS = 45_000;
/** Minimum time until the expiry of a cached token that is used. */
const MARGIN_MS = 60_000;
/** Minimum time until the expiry of a token that is not replaced ahead of time. */
const WARM_MARGIN_MS = 600_000;
const DEFAULT_LIFETIME_S = 3600;

interface Credential {
  uid: string | null;
  idToken: Token | null;
  /** Refresh token from the last mint, which replaces the stored one. */
  refreshToken: string | null;
  minting: { startedAt: number; result: Promise<Token | null> } | null;
}

let credential: Credential = { uid: null, idToken: null, refreshToken: null, minting: null };

/** Discards the tokens if the user has changed, so that no request carries another user's token. */
function bindCredentialToCurrentUser(): Credential {
  const uid = rallyUid();
  if (uid === credential.uid) return credential;
  if (credential.uid !== null) {
    rlog("[rally] signed-in user changed — discarding the previous user's REST credential");
  }
  const stored = auth.currentUser ? null : (persisted?.idToken ?? null);
  const idToken = uid !== null && isGoodFor(stored, MARGIN_MS) ? stored : null;
  credential = { uid, idToken, refreshToken: null, minting: null };
  return credential;
}

const isGoodFor = (token: Token | null, ms: number): token is Token =>
  token !== null && token.expiresAt > Date.now() + ms;

async function runMint(owner: Credential, refreshToken: string): Promise<Token | null> {
  const { status, minted } = await requestMint(refreshToken);
  if (!minted) {
    rwarn("[rally] token mint failed", status);
    if (status === 400 || status === 401) {
      owner.refreshToken = null;
      // The sign-in client signs the user out if the account has been deleted on another device.
      auth.currentUser?.getIdToken(true).catch(() => {});
    }
    return null;
  }
  if (bindCredentialToCurrentUser() !== owner || (minted.user_id ?? owner.uid) !== owner.uid) {
    rwarn("[rally] discarding a token minted for a different user");
    return null;
  }
  owner.refreshToken = minted.refresh_token ?? owner.refreshToken;
  const lifetimeS = minted.expires_in > 0 ? minted.expires_in : DEFAULT_LIFETIME_S;
  rlog("[rally] minted a fresh ID token, good for", Math.round(lifetimeS / 60), "min");
  owner.idToken = { text: minted.id_token, expiresAt: Date.now() + lifetimeS * 1000 };
  return owner.idToken;
}

const mintInFlight = ({ minting }: Credential) =>
  minting !== null && Date.now() - minting.startedAt < MINT_SHARED_MS;

function mintToken(owner: Credential): Promise<Token | null> {
  if (owner.minting && mintInFlight(owner)) return owner.minting.result;
  const refreshToken = owner.refreshToken ?? rallyRefreshToken();
  if (!refreshToken) return Promise.resolve(null);
  const minting = { startedAt: Date.now(), result: runMint(owner, refreshToken) };
  owner.minting = minting;
  void minting.result.then(() => {
    if (owner.minting === minting) owner.minting = null;
  });
  return minting.result;
}

/** An ID token of the signed-in user; null if there is none. `force` ignores the cached one. */
export async function idToken(force = false): Promise<string | null> {
  const owner = bindCredentialToCurrentUser();
  if (owner.uid === null) return null;
  if (!force && isGoodFor(owner.idToken, MARGIN_MS)) return owner.idToken.text;
  const minted = await mintToken(owner);
  if (minted) return minted.text;
  return isGoodFor(owner.idToken, 0) ? owner.idToken.text : null;
}

/** Mints a token ahead of time, so that the next request doesn't wait for one. */
export function warmRallyCredential(): void {
  const owner = bindCredentialToCurrentUser();
  if (owner.uid !== null && !mintInFlight(owner) && !isGoodFor(owner.idToken, WARM_MARGIN_MS)) {
    void mintToken(owner);
  }
}
