import type { Service } from "../firstAnswer.ts";
import type { Database } from "./database/database.ts";
import { Refusal } from "./database/value.ts";
import type { Accounts } from "./signIn/accounts.ts";

const refuse = (status: number, error: string) => Response.json({ error }, { status });

/**
 * Asked to wake another member's phone. Only members of a rally that still lasts can wake each other;
 * there is no phone behind the local cloud that a push could reach, and it says so.
 */
export function wakeService(database: Database, accounts: Accounts): Service {
  return async (request) => {
    if (request.method !== "POST" || new URL(request.url).pathname !== "/wake") return null;
    const token = request.headers.get("Authorization")?.replace(/^Bearer /, "");
    const auth = token ? accounts.authOf(token) : null;
    if (!auth) return refuse(401, "not signed in");
    const { rallyId, targetUid } = (await request.json()) as Record<string, unknown>;
    try {
      const place = ["rallies", String(rallyId), "members", String(targetUid)];
      if (database.read(auth, place) === null) return refuse(403, "not a member");
    } catch (error) {
      if (error instanceof Refusal) return refuse(403, "not a member");
      throw error;
    }
    return refuse(404, "no device");
  };
}
