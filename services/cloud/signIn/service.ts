/*
 * Answers HTTP requests for sign-in, account lookup, deletion and token refresh, backed by the
 * accounts passed in. The returned function picks an endpoint by path and gives null for a path it
 * doesn't know. Account actions take JSON and go through `ANSWERS`, inside one `try` that turns
 * malformed input into a refusal; a refresh takes a form and is handled before that. Actions that
 * need a session get it from `forSession`, which resolves the ID token first.
 */
import * as v from "valibot";
import type { Service } from "../../firstAnswer.ts";
import { PEOPLE, personSchema, type Person } from "../people.ts";
import { TOKEN_LIFETIME_S, type Accounts, type Session } from "./accounts.ts";

/** The client maps these messages to its error codes. */
const refuse = (message: string) =>
  Response.json({ error: { code: 400, message } }, { status: 400 });

const idTokenSchema = v.object({ idToken: v.string() });
/**
 * Leaving out `autoCreate` allows a new account; only an explicit false refuses an unknown person.
 */
const signInSchema = v.object({ postBody: v.string(), autoCreate: v.optional(v.boolean()) });

/** Reads the account, which is plain JSON here instead of a signed ID token. */
function personIn(postBody: string): Person | null {
  // A missing field, broken JSON and a person of the wrong shape all end as null, which `signIn`
  // turns into one refusal.
  try {
    const idToken = new URLSearchParams(postBody).get("id_token") ?? "";
    return v.parse(personSchema, JSON.parse(idToken));
  } catch {
    return null;
  }
}

function profileOf({ account, signedInAt }: Session) {
  const { uid, person, createdAt } = account;
  const about = { displayName: person.name, email: person.email, photoUrl: person.picture };
  const providerUserInfo = [{ providerId: "google.com", rawId: person.sub, ...about }];
  const times = { createdAt: String(createdAt), lastLoginAt: String(signedInAt) };
  return { localId: uid, emailVerified: true, providerUserInfo, ...about, ...times };
}

/** The endpoints of the hosted sign-in that the client uses for Google accounts. */
export function signInService(accounts: Accounts): Service {
  function signIn(body: unknown): Response {
    const { postBody, autoCreate } = v.parse(signInSchema, body);
    const person = personIn(postBody);
    if (!person) return refuse("INVALID_IDP_RESPONSE : This is no account in JSON.");
    // The client reports this as "auth/user-mismatch".
    if (autoCreate === false && !accounts.find(person.sub)) return refuse("EMAIL_NOT_FOUND");
    const session = accounts.signIn(person);
    return Response.json({
      ...profileOf(session),
      providerId: "google.com",
      idToken: accounts.idToken(session),
      refreshToken: session.refreshToken,
      expiresIn: String(TOKEN_LIFETIME_S),
    });
  }

  function lookUp(session: Session): Response {
    return Response.json({ users: [profileOf(session)] });
  }

  function remove(session: Session): Response {
    // Checked before anything is removed, so a refused request leaves the account and its sessions
    // as they were.
    if (!accounts.isRecent(session)) return refuse("CREDENTIAL_TOO_OLD_LOGIN_AGAIN");
    accounts.remove(session);
    return Response.json({});
  }

  const forSession = (answer: (session: Session) => Response) => (body: unknown) => {
    // Null covers a bad signature, an expired token and a deleted account alike, so they share one
    // message. A body without `idToken` throws instead, and the `catch` around the call answers
    // it.
    const session = accounts.sessionOf(v.parse(idTokenSchema, body).idToken);
    return session ? answer(session) : refuse("TOKEN_EXPIRED");
  };

  async function refresh(request: Request): Promise<Response> {
    const form = new URLSearchParams(await request.text());
    const session = accounts.refresh(form.get("refresh_token") ?? "");
    if (!session) return refuse("TOKEN_EXPIRED");
    const idToken = accounts.idToken(session);
    return Response.json({
      id_token: idToken,
      access_token: idToken,
      refresh_token: session.refreshToken,
      expires_in: String(TOKEN_LIFETIME_S),
      token_type: "Bearer",
      user_id: session.account.uid,
    });
  }

  const ANSWERS: Record<string, (body: unknown) => Response> = {
    signInWithIdp: signIn,
    lookup: forSession(lookUp),
    delete: forSession(remove),
  };

  return async (request) => {
    const { pathname } = new URL(request.url);
    if (pathname === "/cloud/people") return Response.json(PEOPLE);
    const aged = /^\/cloud\/people\/([^/]+)\/age$/.exec(pathname)?.[1];
    if (aged && request.method === "POST") {
      // Decoded after the match, so an escaped slash can be part of the `sub`.
      accounts.age(decodeURIComponent(aged));
      return new Response(null, { status: 204 });
    }
    if (pathname === "/securetoken.googleapis.com/v1/token") return refresh(request);
    const asked = /^\/identitytoolkit\.googleapis\.com\/v1\/accounts:(\w+)$/.exec(pathname)?.[1];
    if (!asked) return null;
    // Without the check for own keys, a name such as `constructor` would find a member inherited
    // from `Object.prototype`.
    if (!Object.hasOwn(ANSWERS, asked)) return refuse("OPERATION_NOT_ALLOWED");
    try {
      // The `await` has to stay inside the `try`, or the rejection for a broken body would escape
      // the `catch`.
      return ANSWERS[asked]!(await request.json());
    } catch (error) {
      if (error instanceof v.ValiError || error instanceof SyntaxError) {
        return refuse("INVALID_ARGUMENT");
      }
      throw error;
    }
  };
}
