import type { StatusIssue } from "./StatusIssue";

type Listener = () => void;

export interface ArrangedStatus {
  banners: StatusIssue[];
  pills: StatusIssue[];
}

const levelOf = (issue: StatusIssue | undefined) => issue?.level ?? 0;

/** Collapse state and settle timers of a screen's status issues. */
export class StatusMemory {
  /** Level at which each collapsed issue was collapsed. */
  private collapsed = new Map<string, number>();
  /** Inactive issues in their settle time, with their timers. */
  private lingering = new Map<string, ReturnType<typeof setTimeout>>();
  /** Last active copy of each issue. */
  private lastActive = new Map<string, StatusIssue>();
  private firstSeenMs = new Map<string, number>();
  /** Keys and levels of the active issues at the last `observe`. */
  private activeLevels = new Map<string, number>();
  private pills: StatusIssue[] = [];
  private listeners = new Set<Listener>();
  private version = 0;

  subscribe = (listener: Listener): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  /** Changes when `arrange` would return another result for the same issues. */
  getVersion = (): number => this.version;

  /** `_version` is unused; it makes the compiler's memoisation depend on the version. */
  arrange(issues: readonly StatusIssue[], _version: number): ArrangedStatus {
    const banners: StatusIssue[] = [];
    const pills: StatusIssue[] = [];
    for (const issue of issues) {
      const shown = issue.active ? issue : this.settling(issue.key);
      if (!shown) continue;
      const collapsedLevel = this.collapsed.get(issue.key);
      const isPill = collapsedLevel !== undefined && levelOf(shown) <= collapsedLevel;
      (isPill ? pills : banners).push(shown);
    }
    if (!samePills(this.pills, pills)) this.pills = pills;
    return { banners, pills: this.pills };
  }

  /** To be called with the rendered issues after each render. */
  observe(issues: readonly StatusIssue[]): void {
    const active = issues.filter((issue) => issue.active);
    for (const issue of active) this.lastActive.set(issue.key, issue);
    const before = this.activeLevels;
    const now = new Map(active.map((issue) => [issue.key, levelOf(issue)]));
    if (sameLevels(before, now)) return;

    this.activeLevels = now;
    for (const [key, level] of now) {
      this.stopLingering(key);
      if (!this.firstSeenMs.has(key)) this.firstSeenMs.set(key, performance.now());
      if (level > (this.collapsed.get(key) ?? Infinity)) this.collapsed.delete(key);
    }
    for (const key of before.keys()) if (!now.has(key)) this.settle(key);
    this.changed();
  }

  collapse = (key: string): void => {
    this.collapsed.set(key, levelOf(this.lastActive.get(key)));
    this.changed();
  };

  expandAll = (): void => {
    this.collapsed.clear();
    this.changed();
  };

  /** Cancels all timers and removes the lingering issues. */
  stop(): void {
    if (this.lingering.size === 0) return;
    for (const key of this.lingering.keys()) this.forget(key);
    this.changed();
  }

  /** An issue that has just ended counts as lingering at once, so that it doesn't flicker. */
  private settling(key: string): StatusIssue | undefined {
    const issue = this.lastActive.get(key);
    const hasJustEnded = this.activeLevels.has(key) && this.settleMs(key) > 0;
    return this.lingering.has(key) || hasJustEnded ? issue : undefined;
  }

  /** Remaining settle time of an issue. The time it was shown as a banner counts. */
  private settleMs(key: string): number {
    const settleMs = this.lastActive.get(key)?.settleMs ?? 0;
    if (this.collapsed.has(key)) return settleMs;
    return settleMs - (performance.now() - (this.firstSeenMs.get(key) ?? performance.now()));
  }

  private settle(key: string): void {
    const delayMs = this.settleMs(key);
    if (delayMs <= 0) return this.forget(key);
    const end = () => {
      this.forget(key);
      this.changed();
    };
    this.lingering.set(key, setTimeout(end, delayMs));
  }

  private stopLingering(key: string): void {
    clearTimeout(this.lingering.get(key));
    this.lingering.delete(key);
  }

  /** A forgotten issue starts as a banner when it comes back. */
  private forget(key: string): void {
    this.stopLingering(key);
    this.collapsed.delete(key);
    this.lastActive.delete(key);
    this.firstSeenMs.delete(key);
  }

  private changed(): void {
    this.version += 1;
    for (const listener of this.listeners) listener();
  }
}

/** Whether the status pill shows the same for both lists. */
function samePills(a: readonly StatusIssue[], b: readonly StatusIssue[]): boolean {
  const fields = ["key", "severity", "pillIcon", "message", "accessibilityLabel"] as const;
  return (
    a.length === b.length &&
    a.every((pill, index) => fields.every((field) => pill[field] === b[index]?.[field]))
  );
}

function sameLevels(a: ReadonlyMap<string, number>, b: ReadonlyMap<string, number>): boolean {
  return a.size === b.size && [...a].every(([key, level]) => b.get(key) === level);
}
