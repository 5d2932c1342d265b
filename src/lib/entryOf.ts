/** The entry under a key that comes from outside: "constructor" would find one of the prototype. */
export function entryOf<Entry>(
  all: Readonly<Record<string, Entry>>,
  key: string,
): Entry | undefined {
  return Object.hasOwn(all, key) ? all[key] : undefined;
}
