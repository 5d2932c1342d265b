import type { StatusIssue } from "./StatusIssue";

type Listener = () => void;

export interface ArrangedStatus {
  banners: StatusIssue[];
  pills: StatusIssue[];
}

const levelOf = (issue: StatusIssue | undefined) => issue?.level ?? 0;

/**
 * What a screen remembers about its issues: which have been collapsed, and which are over but still
 * shown so that they don't blink.
 */
export class StatusMemory {
  /** Level at which each collapsed issue was collapsed. */
  private collapsed = new Map<string, number>();
  /** Issues that are over but still shown, each with the timer that ends it. */
  private lingering = new Map<string, ReturnType<typeof setTimeout>>();
  /** Each issue as it was when last active. */
  private lastActive = new Map<string, StatusIssue>();
  private firstSeenMs = new Map<string, number>();
  /** The issues that were active when last looked at, with their levels. */
  private activeLevels = new Map<string, number>();
  private pills: StatusIssue[] = [];
  private listeners = new Set<Listener>();
  private version = 0;

  subscribe = (listener: Listener): (() => void) => {
    this.listeners.add(listener);
    return () => this.listeners.delete(listener);
  };

  /** Changes whenever the same issues would be arranged in another way. */
  getVersion = (): number => this.version;

  /** `_version` is unread: React keeps the last result for as long as the arguments are the same. */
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

  /** Takes in the issues as they have been drawn. */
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

  /** Ends all timers, and with them what lingers. */
  stop(): void {
    if (this.lingering.size === 0) return;
    for (const key of this.lingering.keys()) this.forget(key);
    this.changed();
  }

  /** An issue that has ended since the last look counts as settling at once, without a gap. */
  private settling(key: string): StatusIssue | undefined {
    const issue = this.lastActive.get(key);
    const hasJustEnded = this.activeLevels.has(key) && this.settleMs(key) > 0;
    return this.lingering.has(key) || hasJustEnded ? issue : undefined;
  }

  /**
   * How long an issue that ends now is still shown. A banner has been read for as long as it stood
   * there; the pill says less, so a collapsed issue always stays for its full time.
   */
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

  /** An issue that has been forgotten starts afresh, as a banner, when it comes back. */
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

/** Whether the status pill would look and sound the same for both lists. */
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
