/** One button of a dialog. */
export interface DialogAction {
  label: string;
  /**
   * Runs once per opening. The dialog stays open until its owner hides it; an action that may fail and
   * be tried again returns its promise.
   */
  onPress: () => void | Promise<unknown>;
  destructive?: boolean;
  /** Honoured by the last action only. */
  disabled?: boolean;
  /** A tonal button instead of a text button; not for the last action. */
  variant?: "secondary";
}
