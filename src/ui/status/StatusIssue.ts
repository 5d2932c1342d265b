import type { GlyphName } from "@/ui/icons/FaIcon";

export type StatusSeverity = "critical" | "warning" | "info";

/** One current or recent problem of a screen. */
export interface StatusIssue {
  /** The same for as long as the problem is the same. */
  key: string;
  /** The problem holds now; an inactive issue is shown only while it settles. */
  active: boolean;
  severity: StatusSeverity;
  message: string;
  icon?: GlyphName;
  /** Stands for the issue in the status pill when it is the only one there. */
  pillIcon: GlyphName;
  /** A collapsed issue comes back as a banner when its level rises; 0 when not given. */
  level?: number;
  /** How long the issue stays shown after it has stopped being active. */
  settleMs?: number;
  /** Spoken instead of the message. */
  accessibilityLabel?: string;
  /** The message holds a figure that follows the position: only the first one is read out. */
  isMeasured?: boolean;
  onPress?: () => void;
  onLongPress?: () => void;
}
