/*
 * Speaks the socket protocol of the database client, with a separate state for each connection:
 * its token, its listened paths and its writes for the disconnect. Incoming frames are joined into
 * a message, checked against the schema and handed to the entry of ANSWERS for its action, and the
 * reply repeats the request number r. In the other direction, the database calls notifyListeners
 * after each applied write, whichever route it came by, and the listeners concerned get an update.
 * Closing the socket ends the watch first and then applies the stored writes.
 */
import { randomUUID } from "node:crypto";
import * as v from "valibot";
import type { WebSocket } from "ws";
import type { Auth } from "../rules/rules.ts";
import type { Accounts } from "../signIn/accounts.ts";
import { toChanges, type Change, type Database } from "./database.ts";
import { joinFrames } from "./frames.ts";
import { updateFor } from "./updates.ts";
import { isWithin, Refusal, toJson, toPath, type Path } from "./value.ts";

const PROTOCOL_VERSION = "5";
/** Limit of the hosted database for one write over a socket. */
const MAX_WRITE_BYTES = 16 * 1024 * 1024;

const requestSchema = v.object({
  r: v.number(),
  a: v.string(),
  b: v.object({
    p: v.optional(v.string(), ""),
    d: v.optional(v.unknown()),
    h: v.optional(v.string()),
    q: v.optional(v.record(v.string(), v.unknown()), {}),
    cred: v.optional(v.string(), ""),
  }),
});
const messageSchema = v.variant("t", [
  v.object({ t: v.literal("c"), d: v.object({ t: v.string() }) }),
  v.object({ t: v.literal("d"), d: requestSchema }),
]);
type Body = v.InferOutput<typeof requestSchema>["b"];

/** A write that is applied when the client disconnects. */
interface DisconnectWrite {
  path: Path;
  /**
   * Kept unconverted, so that a server timestamp in it becomes the time of the disconnect and not
   * of the request.
   */
  json: unknown;
  isMerge: boolean;
  /**
   * The user at the time of the request, who still counts after a later sign-out on this
   * connection.
   */
  auth: Auth;
}

/** Serves one client until its socket closes. */
export function serveConnection(
  socket: WebSocket,
  host: string,
  database: Database,
  accounts: Accounts,
): void {
  let token: string | null = null;
  // Keyed by the path text as the client sent it, which an `n` request must repeat to end the
  // listener.
  const listened = new Map<string, Path>();
  let disconnectWrites: DisconnectWrite[] = [];

  const send = (t: "c" | "d", d: unknown) => socket.send(JSON.stringify({ t, d }));
  const auth = () => (token === null ? null : accounts.authOf(token));

  /** Reports an expired token, after which the client sends a new one and repeats its requests. */
  function hasExpiredToken(): boolean {
    // A connection without a token has nothing that could expire and goes on as signed out.
    if (token === null || auth()) return false;
    token = null;
    listened.clear();
    send("d", { a: "ac", b: { s: "expired_token", d: "Auth token is expired" } });
    return true;
  }

  function notifyListeners(changes: readonly Change[]) {
    if (hasExpiredToken()) return;
    for (const [p, path] of listened) {
      if (!database.isReadable(auth(), path)) {
        listened.delete(p);
        send("d", { a: "c", b: { p } });
        continue;
      }
      // The database stores the new tree before it calls its watchers, so valueAt reads the data
      // after the write.
      const update = updateFor(path, changes, database.valueAt);
      if (update) send("d", update);
    }
  }

  function write({ p, d, h }: Body, isMerge: boolean) {
    const path = toPath(p);
    const expected = h === undefined ? undefined : { path, hash: h };
    database.write(auth(), toChanges(path, d, isMerge), expected);
  }

  function onDisconnect({ p, d }: Body, isMerge: boolean) {
    const path = toPath(p);
    // Tells the client of a refusal at once. The write is checked again at the disconnect, because
    // the data may have changed by then.
    database.check(auth(), toChanges(path, d, isMerge));
    disconnectWrites.push({ path, json: d, isMerge, auth: auth() });
  }

  function readWhole({ p, q }: Body) {
    if (Object.keys(q).length > 0) {
      throw new Refusal("invalid_data", "Only whole nodes are answered here");
    }
    return toJson(database.read(auth(), toPath(p)));
  }

  const ANSWERS: Record<string, (body: Body) => unknown> = {
    s: () => null,
    auth({ cred }) {
      const found = accounts.authOf(cred);
      if (!found) throw new Refusal("expired_token", "Auth token is expired");
      // Must be set before the listeners are checked, because auth() reads it.
      token = cred;
      // Ends the listeners that the new user has no access to.
      notifyListeners([]);
      return { auth: found };
    },
    unauth() {
      token = null;
      notifyListeners([]);
    },
    q(body) {
      // Throws if the path isn't readable, so a refused listener is never registered. The data is
      // sent before the "ok" reply, which goes out only after this method returns.
      const d = readWhole(body);
      listened.set(body.p, toPath(body.p));
      send("d", { a: "d", b: { p: body.p, d } });
      return {};
    },
    n: ({ p }) => void listened.delete(p),
    g: readWhole,
    p: (body) => write(body, false),
    m: (body) => write(body, true),
    o: (body) => onDisconnect(body, false),
    om: (body) => onDisconnect(body, true),
    oc({ p }) {
      const path = toPath(p);
      // Drops writes at the path or below it: for "a/b" the write to "a/b/c" goes, while one to
      // "a" stays.
      disconnectWrites = disconnectWrites.filter((one) => !isWithin(one.path, path));
    },
  };

  function answer(action: string, body: Body, bytes: number): { s: string; d: unknown } {
    try {
      if (bytes > MAX_WRITE_BYTES) throw new Refusal("write_too_big", "More than 16 MB at once");
      // The check for an own key keeps inherited names such as "constructor" from passing as an
      // action.
      if (!Object.hasOwn(ANSWERS, action)) throw new Refusal("invalid_data", "Unknown request");
      const d = ANSWERS[action]!(body);
      return { s: "ok", d: d === undefined ? "" : d };
    } catch (error) {
      if (!(error instanceof Refusal)) throw error;
      return { s: error.code, d: error.message };
    }
  }

  function receive(text: string) {
    const message = v.parse(messageSchema, JSON.parse(text));
    if (message.t === "c") {
      if (message.d.t === "p") send("c", { t: "o", d: {} });
      return;
    }
    const { r, a, b } = message.d;
    // A new token or a sign-out must get through in spite of the expired one. Other requests get
    // no reply here, as the client repeats them.
    if (a !== "auth" && a !== "unauth" && hasExpiredToken()) return;
    send("d", { r, b: answer(a, b, Buffer.byteLength(text)) });
  }

  const unwatch = database.watch(notifyListeners);
  const joined = joinFrames(receive);
  socket.on("message", (frame) => {
    try {
      joined(String(frame));
    } catch (error) {
      // Malformed JSON or a message of another shape ends this connection only. Refusals don't get
      // here, since answer() turns them into replies.
      console.error(error);
      socket.close();
    }
  });
  socket.on("close", () => {
    // Comes first, or the writes below would notify this connection, whose socket is already
    // closed.
    unwatch();
    for (const { path, json, isMerge, auth: owner } of disconnectWrites) {
      try {
        database.write(owner, toChanges(path, json, isMerge));
      } catch (error) {
        // A refused write is skipped and the ones after it are still tried.
        if (!(error instanceof Refusal)) throw error;
      }
    }
  });
  send("c", { t: "h", d: { ts: Date.now(), v: PROTOCOL_VERSION, h: host, s: randomUUID() } });
}
