import type { Service } from "../firstAnswer.ts";
import type { Database } from "./database/database.ts";
import { Refusal } from "./database/value.ts";
import type { Accounts } from "./signIn/accounts.ts";

const refuse = (status: number, error: string) => Response.json({ error }, { status });

/**
 * Stand-in for the wake service. It checks that both users are members of an active rally, but has no push
 * service, so it always replies that there is no device.
 */
export function wakeService(database: Database, accounts: Accounts): Service {
  return async (request) => {
    if (request.method !== "POST" || new URL(request.url).pathname !== "/wake") return null;
    const token = request.headers.get("Authorization")?.replace(/^Bearer /, "");
    const auth = token ? accounts.authOf(token) : null;
    if (!auth) return refuse(401, "not signed in");
    const { rallyId, targetUid } = (await request.json()) as Record<string, unknown>;
    try {
      // Only members of an active rally may read its members.
      const place = ["rallies", String(rallyId), "members", String(targetUid)];
      if (database.read(auth, place) === null) return refuse(403, "not a member");
    } catch (error) {
      if (error instanceof Refusal) return refuse(403, "not a member");
      throw error;
    }
    return refuse(404, "no device");
  };
}
