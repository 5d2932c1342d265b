import { type Ref, useState } from "react";
import { useT } from "@/i18n";
import { type PinNotice, PinSnackbar, SnackbarStack } from "./PinSnackbar";
import { PinActionFlow, type PinActionFlowHandle } from "./sheet/PinActionFlow";
import type { useUndoableTrash } from "./useUndoableTrash";

interface Props {
  ref: Ref<PinActionFlowHandle>;
  trash: ReturnType<typeof useUndoableTrash>;
  /** Nothing is told while the screen is busy with something else; it is told afterwards. */
  isQuiet?: boolean;
  onSelectedPinChange?: (pinId: string | null) => void;
}

/** What a tap on a pin leads to, and the word about what was done. */
export function PinActions({ ref, trash, isQuiet = false, onSelectedPinChange }: Props) {
  const t = useT();
  const [copied, setCopied] = useState<PinNotice | null>(null);
  return (
    <>
      {!isQuiet && (
        <SnackbarStack>
          <PinSnackbar notice={copied} icon="check" onDismiss={() => setCopied(null)} />
          <PinSnackbar
            notice={trash.entry}
            icon="trash-can"
            action={{ label: t("common.undo"), onPress: trash.undo }}
            onDismiss={trash.dismiss}
          />
        </SnackbarStack>
      )}
      <PinActionFlow
        ref={ref}
        onDelete={trash.trash}
        onCopied={() => setCopied({ key: Date.now(), message: t("home.coordinatesCopied") })}
        onSelectedPinChange={onSelectedPinChange}
      />
    </>
  );
}
