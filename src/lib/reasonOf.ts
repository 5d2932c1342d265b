/**
 * What of an error may stand in a log: the sign-in's errors carry mails and tokens with them, also in
 * their texts, and those of a schema the whole answer that it was given.
 */
export function reasonOf(error: unknown): string {
  if (!(error instanceof Error)) return "no reason given";
  const { code } = error as { code?: unknown };
  return typeof code === "string" ? code : `${error.name}: ${error.message}`;
}
