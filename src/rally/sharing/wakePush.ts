import * as v from "valibot";

/* What another member's phone sends when somebody there looks for this one. */

const text = v.pipe(v.string(), v.nonEmpty());
const maybeNumber = v.fallback(v.optional(v.number()), undefined);
const dataSchema = v.object({
  type: v.literal("rally-wake"),
  rallyId: text,
  requesterUid: text,
  requesterName: v.fallback(v.string(), ""),
  sentAt: v.pipe(
    v.union([v.number(), v.pipe(v.string(), v.trim(), v.nonEmpty())]),
    v.transform(Number),
    v.finite(),
  ),
});
/** As the push service numbers them; it may deliver a push with less haste than it was sent with. */
const prioritiesSchema = v.object({ priority: maybeNumber, originalPriority: maybeNumber });

export type WakePush = v.InferOutput<typeof dataSchema> & v.InferOutput<typeof prioritiesSchema>;

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === "object" && value !== null && !Array.isArray(value);

function parseJson(json: unknown): Record<string, unknown> {
  try {
    const value: unknown = typeof json === "string" ? JSON.parse(json) : null;
    return isRecord(value) ? value : {};
  } catch {
    return {};
  }
}

/** Null for anything else that is pushed. Data may come as fields, as JSON in one of them, or both. */
export function parseWakePush(push: unknown): WakePush | null {
  if (!isRecord(push)) return null;
  const base = isRecord(push.data) ? push.data : push;
  const data = v.safeParse(dataSchema, { ...parseJson(base.dataString), ...base });
  return data.success ? { ...data.output, ...v.parse(prioritiesSchema, push) } : null;
}

interface Situation {
  pushedRallyId: string;
  activeRallyId: string | undefined;
  isServiceLive: boolean;
  boostUntil: number;
  now: number;
}

/** "boost", or why not. */
export function decideWake(at: Situation): string {
  if (at.activeRallyId !== at.pushedRallyId) return "ignored: not in this rally";
  if (!at.isServiceLive) return "ignored: no publisher";
  return at.boostUntil > at.now ? "already boosted" : "boost";
}

const PRIORITIES = ["UNKNOWN", "HIGH", "NORMAL"];
const labelOf = (priority: number | undefined) => PRIORITIES[priority ?? -1] ?? "?";

export function describePriority({ priority, originalPriority }: WakePush): string {
  if (originalPriority === undefined || originalPriority === priority) return labelOf(priority);
  return `${labelOf(originalPriority)}→${labelOf(priority)} DOWNGRADED`;
}
