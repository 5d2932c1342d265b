/** One button of a dialog. */
export interface DialogAction {
  label: string;
  /** The dialog stays open until its owner hides it. Return a promise to allow another try. */
  onPress: () => void | Promise<unknown>;
  destructive?: boolean;
  /** For the last action only. */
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
 * Runs each action of a dialog once per opening. An action that returns a promise can run again after
 * the promise has settled.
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
