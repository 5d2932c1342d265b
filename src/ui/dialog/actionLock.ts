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

interface ActionLock {
  /** Runs the action unless it already runs, has run in this opening, or the dialog is closing. */
  run: (action: DialogAction, index: number) => void;
  open: () => void;
  close: () => void;
}

/**
 * Keeps a dialog's actions from running twice: a second tap may come before the dialog has closed. An
 * action that returns a promise and leaves the dialog open may be tried again when it has ended.
 */
export function createActionLock(beforeRun: () => void): ActionLock {
  let isOpen = false;
  let spent = new Set<number>();
  return {
    open() {
      isOpen = true;
      spent = new Set();
    },
    close() {
      isOpen = false;
    },
    run(action, index) {
      if (!isOpen || spent.has(index)) return;
      const opening = spent;
      opening.add(index);
      beforeRun();
      const running = action.onPress();
      if (running instanceof Promise) {
        const release = () => opening.delete(index);
        running.then(release, release);
      }
    },
  };
}
