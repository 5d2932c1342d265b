/** Looks up an own property. With `all[key]`, the key "constructor" would find the prototype's. */
export function entryOf<Entry>(
  all: Readonly<Record<string, Entry>>,
  key: string,
): Entry | undefined {
  return Object.hasOwn(all, key) ? all[key] : undefined;
}
