import * as v from "valibot";
import { rlog, rwarn } from "@/location/log";
import { cloudProjectConfig } from "@/platform/buildSettings";
import { readPersistedUser } from "@/platform/signInPersistence";
import { auth } from "./cloud";
import { requestMint } from "./request";

/*
 * The signed-in user and their ID tokens. When the system starts the app in the background for a
 * position or a push, the sign-in client has not restored its user yet, and restoring may hang without a
 * network. Until then the stored sign-in is read directly, and ID tokens are minted here.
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
    // Nobody has signed in, or the record has another form: the sign-in client will tell.
  }
}

/** Null while nobody is signed in, or while that isn't known yet. */
export const rallyUser = (): RallyUser | null =>
  auth.currentUser ?? (isAuthReady ? null : persisted);
export const rallyUid = () => rallyUser()?.uid ?? null;

/** The signed-in rally user. Waits until the stored user has been loaded. */
export async function restoredRallyUser(): Promise<RallyUser | null> {
  await loadPersistedRallyUser();
  if (!rallyUser()) await auth.authStateReady();
  return rallyUser();
}

/** Callers share a mint that began this recently; an older one may hang, so another is started. */
const MINT_SHARED_MS = 45_000;
/** A cached token is used only while it has more than this left. */
const MARGIN_MS = 60_000;
const WARM_MARGIN_MS = 600_000;
const DEFAULT_LIFETIME_S = 3600;

interface Credential {
  uid: string | null;
  idToken: Token | null;
  /** Newer refresh token from the last token request, used instead of the stored one. */
  refreshToken: string | null;
  minting: { startedAt: number; result: Promise<Token | null> } | null;
}

let credential: Credential = { uid: null, idToken: null, refreshToken: null, minting: null };

/** Starts anew when the user has changed, so that no request carries another user's token. */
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
    if (status === 400 || status === 401) owner.refreshToken = null;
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
  const refreshToken = owner.refreshToken ?? rallyUser()?.refreshToken;
  if (!refreshToken) return Promise.resolve(null);
  const minting = { startedAt: Date.now(), result: runMint(owner, refreshToken) };
  owner.minting = minting;
  void minting.result.then(() => {
    if (owner.minting === minting) owner.minting = null;
  });
  return minting.result;
}

/** An ID token of the signed-in user; `force` when the database has just refused the cached one. */
export async function idToken(force = false): Promise<string | null> {
  const owner = bindCredentialToCurrentUser();
  if (owner.uid === null) return null;
  if (!force && isGoodFor(owner.idToken, MARGIN_MS)) return owner.idToken.text;
  const minted = await mintToken(owner);
  if (minted) return minted.text;
  return isGoodFor(owner.idToken, 0) ? owner.idToken.text : null;
}

/** Mints a token ahead of time, so that the next request need not wait for one. */
export function warmRallyCredential(): void {
  const owner = bindCredentialToCurrentUser();
  if (owner.uid !== null && !mintInFlight(owner) && !isGoodFor(owner.idToken, WARM_MARGIN_MS)) {
    void mintToken(owner);
  }
}
