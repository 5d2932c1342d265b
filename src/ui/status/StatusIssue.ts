import type { GlyphName } from "@/ui/icons/FaIcon";

export type StatusSeverity = "critical" | "warning" | "info";

/** One current or recent problem of a screen. */
export interface StatusIssue {
  /** Identifies the issue. */
  key: string;
  /** Inactive issues are shown only during their settle time. */
  active: boolean;
  severity: StatusSeverity;
  message: string;
  icon?: GlyphName;
  /** Shown in the status pill if this is the only issue. */
  pillIcon: GlyphName;
  /** A collapsed issue comes back as a banner when its level rises; 0 when not given. */
  level?: number;
  /** How long the issue stays shown after it has stopped being active. */
  settleMs?: number;
  /** Accessibility label. */
  accessibilityLabel?: string;
  /** The message contains a changing figure; only the first text is announced. */
  isMeasured?: boolean;
  onPress?: () => void;
  onLongPress?: () => void;
}
