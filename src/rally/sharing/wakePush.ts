import * as v from "valibot";
import { isRecord } from "@/lib/isRecord";

/* The push that reaches a member's phone when another member looks for them. */

const text = v.pipe(v.string(), v.nonEmpty());
const numeric = v.pipe(
  v.union([v.number(), v.pipe(v.string(), v.trim(), v.nonEmpty())]),
  v.transform(Number),
  v.finite(),
);
const optionalNumber = v.fallback(v.optional(numeric), undefined);
const dataSchema = v.object({
  type: v.literal("rally-wake"),
  rallyId: text,
  requesterUid: text,
  requesterName: v.fallback(v.string(), ""),
  sentAt: numeric,
});
/** What the push service adds. It may deliver a push with a lower priority than it was sent with. */
const envelopeSchema = v.object({
  priority: optionalNumber,
  originalPriority: optionalNumber,
  messageId: v.fallback(v.optional(text), undefined),
});

export type RallyWakePayload = v.InferOutput<typeof dataSchema> &
  v.InferOutput<typeof envelopeSchema>;

function parseJson(json: unknown): object {
  try {
    const value: unknown = JSON.parse(String(json));
    return isRecord(value) ? value : {};
  } catch {
    return {};
  }
}

/** Null for other pushes. The data come as fields, as JSON in `dataString`, or as both. */
export function parseRallyWakePayload(input: unknown): RallyWakePayload | null {
  if (!isRecord(input)) return null;
  const base = isRecord(input.data) ? input.data : input;
  const { success, output } = v.safeParse(dataSchema, { ...parseJson(base.dataString), ...base });
  return success ? { ...output, ...v.parse(envelopeSchema, input) } : null;
}

interface WakeInput {
  msgRallyId: string;
  activeRallyId: string | undefined;
  publisherRunning: boolean;
  boostUntil: number;
  now: number;
}

type WakeAction = { kind: "ignore"; reason: string } | { kind: "already-boosted" | "boost" };

export function decideWakeAction(input: WakeInput): WakeAction {
  if (input.activeRallyId !== input.msgRallyId) {
    return { kind: "ignore", reason: "not in this rally" };
  }
  if (!input.publisherRunning) return { kind: "ignore", reason: "no publisher" };
  return { kind: input.boostUntil > input.now ? "already-boosted" : "boost" };
}

/** By the push service's code. */
const PRIORITIES = ["UNKNOWN", "HIGH", "NORMAL"];
export const priorityLabel = (code: number | undefined) => PRIORITIES[code ?? -1] ?? "?";

export function describePriority({ priority, originalPriority }: RallyWakePayload): string {
  if (originalPriority === undefined || originalPriority === priority) {
    return priorityLabel(priority);
  }
  return `${priorityLabel(originalPriority)}→${priorityLabel(priority)} DOWNGRADED`;
}
