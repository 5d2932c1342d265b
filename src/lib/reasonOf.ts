/**
 * The part of an error that is safe to log: sign-in errors contain email addresses and tokens, schema
 * errors the whole response.
 */
export function reasonOf(error: unknown): string {
  if (!(error instanceof Error)) return "no reason given";
  const { code } = error as { code?: unknown };
  return typeof code === "string" ? code : `${error.name}: ${error.message}`;
}
