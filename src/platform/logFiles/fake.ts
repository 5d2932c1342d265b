import type { LogFiles } from "./types";

/** For tests: the files by name; null for one that can't be read. */
export const written = new Map<string, string | null>();
/** For tests: if set, writes fail with this error. */
export const disk: { error: Error | null } = { error: null };

function check(): void {
  if (disk.error) throw disk.error;
}

export const logFiles: LogFiles = {
  platform: "android",
  async create(name, text) {
    check();
    if (written.has(name)) return false;
    written.set(name, text);
    return true;
  },
  async append(name, text) {
    check();
    written.set(name, written.get(name) + text);
  },
  names: async () => [...written.keys()],
  async read(name) {
    const text = written.get(name);
    if (text == null) throw new Error("unreadable");
    return text;
  },
  async remove(name) {
    written.delete(name);
  },
  uri: (name) => `file:///documents/gps-logs/${name}`,
};
