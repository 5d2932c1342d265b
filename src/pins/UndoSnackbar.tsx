import { type PinNotice, PinSnackbar } from "./PinSnackbar";

/** The latest deletion, which can be undone. */
export interface UndoEntry extends PinNotice {
  pinId: string;
  /** The pin's place among the others. */
  index: number;
}

interface Props {
  entry: UndoEntry | null;
  actionLabel: string;
  onUndo: () => void;
  onDismiss: () => void;
}

/** Says that a pin is in the trash, and offers to take it back. */
export function UndoSnackbar({ entry, actionLabel, onUndo, onDismiss }: Props) {
  return (
    <PinSnackbar
      notice={entry}
      icon="trash-can"
      action={{ label: actionLabel, onPress: onUndo }}
      onDismiss={onDismiss}
    />
  );
}
