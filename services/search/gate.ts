import { createHmac, randomBytes } from "node:crypto";

const LIFETIME_S = 1800;

/** New for each start, so that tokens from before a restart are refused like revoked ones. */
const secret = randomBytes(32);

const sign = (content: string) => createHmac("sha256", secret).update(content).digest("base64url");

function issue(use: "key" | "access"): string {
  const content = `${use}.${Date.now() + LIFETIME_S * 1000}`;
  return `${content}.${sign(content)}`;
}

function admits(use: "key" | "access", request: Request): boolean {
  const token = request.headers.get("authorization")?.replace(/^Bearer /, "") ?? "";
  const [kind, expiresAt, signature] = token.split(".");
  const isSigned = signature === sign(`${kind}.${expiresAt}`);
  return isSigned && kind === use && Date.now() < Number(expiresAt);
}

const refuse = (status: number, message: string) =>
  Response.json({ error: { message } }, { status });

const later = <T>(ms: number, answer: T) =>
  new Promise<T>((resolve) => setTimeout(resolve, ms, answer));

/** Special replies, by the searched word. */
const SAMPLES: Record<string, () => Response | Promise<Response | null>> = {
  fail: () => refuse(503, "Out of order"),
  busy: () => refuse(429, "Too many requests"),
  refuse: () => refuse(401, "Not authorized"),
  slow: () => later(4000, null),
  hang: () => later(30_000, null),
};

/**
 * Checks the tokens of the place search. GET /token returns an auth token, GET /v1/token exchanges
 * it for an access token. Valid searches go on to the next service.
 */
export function searchGate(request: Request): Response | Promise<Response | null> | null {
  const { pathname, searchParams } = new URL(request.url);
  if (pathname === "/token") {
    return Response.json({ jwt: issue("key"), expiresInSeconds: LIFETIME_S });
  }
  if (pathname === "/v1/token") {
    if (!admits("key", request)) return refuse(401, "Not authorized");
    return Response.json({ accessToken: issue("access"), expiresInSeconds: LIFETIME_S });
  }
  if (!/^\/v1\/(search|searchAutocomplete|reverseGeocode)$/.test(pathname)) return null;
  if (!admits("access", request)) return refuse(401, "Not authorized");
  const word = searchParams.get("q")?.trim().toLowerCase() ?? "";
  return Object.hasOwn(SAMPLES, word) ? SAMPLES[word]!() : null;
}
