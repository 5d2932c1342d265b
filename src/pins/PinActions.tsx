import { type ReactNode, type Ref, useState } from "react";
import { useT } from "@/i18n";
import { type PinNotice, PinSnackbar, SnackbarStack } from "./PinSnackbar";
import { PinActionFlow, type PinActionFlowHandle } from "./sheet/PinActionFlow";
import { UndoSnackbar } from "./UndoSnackbar";
import type { useUndoableTrash } from "./useUndoableTrash";

interface Props {
  ref: Ref<PinActionFlowHandle>;
  trash: ReturnType<typeof useUndoableTrash>;
  /** Hides the snackbars while the screen shows something else than pins. */
  isQuiet?: boolean;
  /** The screen's own notices, above the snackbars. */
  notices?: ReactNode;
  onSelectedPinChange?: (pinId: string | null) => void;
}

/** The sheets that a tap on a pin opens, and the snackbars that follow. */
export function PinActions({ ref, trash, isQuiet = false, notices, onSelectedPinChange }: Props) {
  const t = useT();
  const [copied, setCopied] = useState<PinNotice | null>(null);
  return (
    <>
      <SnackbarStack>
        {notices}
        {!isQuiet && (
          <>
            <PinSnackbar notice={copied} icon="check" onDismiss={() => setCopied(null)} />
            <UndoSnackbar
              entry={trash.entry}
              actionLabel={t("common.undo")}
              onUndo={trash.undo}
              onDismiss={trash.dismiss}
            />
          </>
        )}
      </SnackbarStack>
      <PinActionFlow
        ref={ref}
        onDelete={trash.trash}
        onCopied={() => setCopied({ key: Date.now(), message: t("home.coordinatesCopied") })}
        onSelectedPinChange={onSelectedPinChange}
      />
    </>
  );
}
