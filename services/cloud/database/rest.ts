/*
 * Maps HTTP methods to the database: GET reads, PUT replaces, PATCH merges and DELETE removes the
 * node that the address names. Requests whose path doesn't end in .json get null, which leaves
 * them to other services. Refusals and other errors thrown on the way become JSON replies with
 * status 401 or 400.
 */
import type { Service } from "../../firstAnswer.ts";
import type { Accounts } from "../signIn/accounts.ts";
import { toChanges, type Database } from "./database.ts";
import { Refusal, toJson, toPath } from "./value.ts";

const refuse = (status: number, error: string) => Response.json({ error }, { status });

/** REST access to the database: any path that ends in .json. */
export function databaseRequests(database: Database, accounts: Accounts): Service {
  async function answer(request: Request, address: string, token: string | null) {
    const auth = token === null ? null : accounts.authOf(token);
    // No token means a signed-out user, whom the rules may still let in; a token without a user is
    // refused.
    if (token !== null && !auth) return refuse(401, "Auth token is expired");
    const path = toPath(address);
    if (request.method === "GET") return Response.json(toJson(database.read(auth, path)));
    if (request.method === "DELETE") {
      database.write(auth, [{ path, value: null }]);
      return Response.json(null);
    }
    const isMerge = request.method === "PATCH";
    if (!isMerge && request.method !== "PUT") return refuse(405, "Not answered here");
    const changes = toChanges(path, await request.json(), isMerge);
    database.write(auth, changes);
    // A PUT makes exactly one change. Its value is the stored one, with timestamps filled in and
    // nulls left out.
    return Response.json(isMerge ? null : toJson(changes[0]!.value));
  }

  return async (request) => {
    const { pathname, searchParams } = new URL(request.url);
    if (!pathname.endsWith(".json")) return null;
    try {
      const address = decodeURIComponent(pathname.slice(0, -".json".length));
      // Without the await, a rejected promise would leave the try block and miss the replies
      // below.
      return await answer(request, address, searchParams.get("auth"));
    } catch (error) {
      if (error instanceof Refusal && error.code === "permission_denied") {
        // Like the hosted database, also with a valid token.
        return refuse(401, error.message);
      }
      return refuse(400, error instanceof Error ? error.message : "Not understood");
    }
  };
}
