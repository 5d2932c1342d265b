import * as v from "valibot";
import { auth } from "@/account/cloud";
import { reasonOf } from "@/account/reasonOf";
import { persistedRallyUser, rallyUser } from "@/account/rallyUser";
import { requestMint } from "@/account/rest";
import { rlog, rwarn } from "./log";

/*
 * ID tokens for plain requests. Made here and not by the sign-in's client, which may not have come
 * round to it yet, or hang on a request that the system put to sleep.
 */

/** One that is made for somebody serves all who ask within this time; later another is begun. */
const SHARED_MS = 45_000;
/** A token this close to its end is not used any more … */
const MARGIN_MS = 60_000;
/** … and from here on another is made ahead. */
const WARM_MARGIN_MS = 600_000;
const DEFAULT_LIFETIME_S = 3600;

const mintSchema = v.object({
  id_token: v.pipe(v.string(), v.nonEmpty()),
  refresh_token: v.fallback(v.nullable(v.string()), null),
  expires_in: v.fallback(v.pipe(v.unknown(), v.transform(Number)), 0),
  user_id: v.fallback(v.nullable(v.string()), null),
});

interface Token {
  text: string;
  expiresAt: number;
}

interface Credential {
  uid: string | null;
  token: Token | null;
  /** What the last minting gave in place of the user's own. */
  refreshToken: string | null;
  mint: { startedAt: number; result: Promise<Token | null> } | null;
}

const emptyFor = (uid: string | null): Credential => ({
  uid,
  token: null,
  refreshToken: null,
  mint: null,
});
let credential = emptyFor(null);

/** Never lets a request carry the token of somebody who was signed in before. */
function currentCredential(): Credential {
  const uid = rallyUser()?.uid ?? null;
  if (uid === credential.uid) return credential;
  if (credential.uid !== null) {
    rlog("[rally] signed-in user changed — discarding the previous user's REST credential");
  }
  credential = emptyFor(uid);
  const kept = auth.currentUser ? null : persistedRallyUser();
  if (kept?.idToken && kept.expiresAt > Date.now() + MARGIN_MS) {
    credential.token = { text: kept.idToken, expiresAt: kept.expiresAt };
  }
  return credential;
}

async function runMint(owner: Credential, refreshToken: string): Promise<Token | null> {
  try {
    const reply = await requestMint(refreshToken);
    if (!reply.ok) {
      rwarn("[rally] token mint failed", reply.status);
      // The user's own may still hold.
      if (reply.status === 400 || reply.status === 401) owner.refreshToken = null;
      return null;
    }
    const minted = v.parse(mintSchema, JSON.parse(reply.text));
    if (currentCredential() !== owner || (minted.user_id ?? owner.uid) !== owner.uid) {
      rwarn("[rally] discarding a token minted for a different user");
      return null;
    }
    if (minted.refresh_token) owner.refreshToken = minted.refresh_token;
    const lifetimeS = minted.expires_in > 0 ? minted.expires_in : DEFAULT_LIFETIME_S;
    rlog("[rally] minted a fresh ID token, good for", Math.round(lifetimeS / 60), "min");
    owner.token = { text: minted.id_token, expiresAt: Date.now() + lifetimeS * 1000 };
    return owner.token;
  } catch (error) {
    rwarn("[rally] token mint failed:", reasonOf(error));
    return null;
  }
}

const isMinting = ({ mint }: Credential) =>
  mint !== null && Date.now() - mint.startedAt < SHARED_MS;

function mintToken(owner: Credential): Promise<Token | null> {
  if (owner.mint && isMinting(owner)) return owner.mint.result;
  const refreshToken = owner.refreshToken ?? rallyUser()?.refreshToken;
  if (!refreshToken) return Promise.resolve(null);
  const mint = { startedAt: Date.now(), result: runMint(owner, refreshToken) };
  owner.mint = mint;
  void mint.result.then(() => {
    if (owner.mint === mint) owner.mint = null;
  });
  return mint.result;
}

const isGoodFor = (token: Token | null, ms: number) =>
  token !== null && token.expiresAt > Date.now() + ms;

/** A token that the database takes; forced when it has just refused the one there is. */
export async function idToken(forced: boolean): Promise<string | null> {
  const owner = currentCredential();
  if (owner.uid === null) return null;
  if (!forced && isGoodFor(owner.token, MARGIN_MS)) return owner.token!.text;
  const minted = await mintToken(owner);
  if (minted) return minted.text;
  return isGoodFor(owner.token, 0) ? owner.token!.text : null;
}

/** Has a token ready before the next request wants one. */
export function warmRallyCredential(): void {
  const owner = currentCredential();
  if (owner.uid !== null && !isMinting(owner) && !isGoodFor(owner.token, WARM_MARGIN_MS)) {
    void mintToken(owner);
  }
}
