import { withinLimits } from "@/platform/network";

const TIMEOUT_MS = 15_000;

export interface RequestOptions {
  timeoutMs?: number;
  /** Calls the request off. */
  signal?: AbortSignal | undefined;
}

interface Reply {
  ok: boolean;
  /** 0 when no reply has come. */
  status: number;
  text: string;
}

/** One HTTP request with its whole reply. Never rejects. */
export const request = (
  address: string,
  init: Omit<RequestInit, "signal">,
  { timeoutMs = TIMEOUT_MS, signal }: RequestOptions = {},
): Promise<Reply> =>
  withinLimits({ timeoutMs, signal }, async (limit) => {
    const response = await fetch(address, { ...init, signal: limit });
    return { ok: response.ok, status: response.status, text: await response.text() };
  }).catch(() => ({ ok: false, status: 0, text: "" }));
