/** The app asks for ten minutes at a time: more than an hour ahead nobody means it. */
const MOST_AHEAD_MS = 3_600_000;

export interface Focus {
  /** When the last request runs out; 0 without any. */
  latest: number;
  /** Whose requests still hold. */
  requesters: string[];
}

/** What others have written under this phone's user: anything may stand there. */
export function parseFocus(record: unknown, now: number): Focus {
  if (typeof record !== "object" || record === null) return { latest: 0, requesters: [] };
  const live = Object.entries(record).filter(
    (entry): entry is [string, number] =>
      typeof entry[1] === "number" && entry[1] > now && entry[1] <= now + MOST_AHEAD_MS,
  );
  return {
    latest: Math.max(0, ...live.map(([, until]) => until)),
    requesters: live.map(([uid]) => uid),
  };
}
