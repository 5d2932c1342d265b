/*
 * Keeps track of what is open for a pin: the action sheet, the editor, the directions or the
 * dialog about a lost photo. A parent opens the first two through the ref. Mostly ids are kept in
 * state and the pins are looked up in the store on each render, so edits and deletions made
 * elsewhere take effect here. A choice on the sheet is collected by runChosenAction after the
 * sheet has closed, and it then navigates, shares, opens a map app or sets the state that opens
 * the next step.
 */
import { useRouter } from "expo-router";
import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useState } from "react";
import { DirectionsFlow } from "@/directions/DirectionsFlow";
import { DIRECTIONS_CONFIGURED } from "@/directions/service/fetchRoute";
import { useT } from "@/i18n";
import { entryOf } from "@/lib/entryOf";
import { EditPinSheet } from "@/pins/edit/EditPinSheet";
import { applyEdit } from "@/pins/edit/saveEdit";
import { PendingSeedGate } from "@/pins/PendingSeedGate";
import { PhotoLostDialog } from "@/pins/photo/PhotoLostDialog";
import { openPinInMaps, sharePin } from "@/pins/share/sharePin";
import { useAppStore } from "@/store/appStore";
import type { PendingPinSeed, Pin, Trail } from "@/store/types";
import { useItemSheet } from "@/ui/sheet/useItemSheet";
import { PinActionSheet } from "./PinActionSheet";
import type { PinAction } from "./sheetActions";

export interface PinActionFlowHandle {
  /** Opens the action sheet. */
  open: (pin: Pin) => void;
  /** Opens the editor. */
  edit: (pin: Pin) => void;
}

interface Props {
  ref: Ref<PinActionFlowHandle>;
  /**
   * Must do the deletion itself: this component only passes the pin on and closes the editor.
   */
  onDelete: (pin: Pin) => void;
  /** Called when the text was copied because there is no share sheet. */
  onCopied: () => void;
  /** The pin whose sheet is open, or null. */
  onSelectedPinChange?: (pinId: string | null) => void;
}

/**
 * One object stands for one opening of the editor. Its identity matters: when a save finishes, it
 * tells that opening from a later one.
 */
interface Editing {
  pinId: string;
  /** Unsaved changes, if the process ended while the form was open. */
  unsaved?: PendingPinSeed;
}

/**
 * The selector returns the stored object itself, not a copy, so a change to another pin causes no
 * render here. An id that is missing or no longer stored gives null.
 */
function useStoredPin(id: string | null | undefined): Pin | null {
  return useAppStore(({ pins }) => pins.find((pin) => pin.id === id) ?? null);
}

/** A trail needs two points. */
function useFollowableTrail(pin: Pin | null): Trail | null {
  // A trail with a single point counts as none, so its pin gets the buttons of a pin without a
  // trail.
  const trail = useAppStore((state) => (pin ? entryOf(state.trails, pin.id) : undefined));
  return trail && trail.points.length >= 2 ? trail : null;
}

/**
 * Runs the action sheet, the editor and what they lead to. Actions run after the sheet has closed.
 */
export function PinActionFlow({ ref, onDelete, onCopied, onSelectedPinChange }: Props) {
  const t = useT();
  const router = useRouter();
  // The pin whose trail is being recorded can't be deleted from the editor: EditPinSheet then gets
  // no onDelete.
  const recordingPinId = useAppStore((state) => state.recordingTrailPinId);
  const sheet = useItemSheet<Pin, PinAction>();
  const [editing, setEditing] = useState<Editing | null>(null);
  const [directionsId, setDirectionsId] = useState<string | null>(null);
  const [photoLost, setPhotoLost] = useState(false);
  // The sheet's item is the pin as it was on opening. Actions use the stored pin instead, which is
  // current, and null once the pin is deleted.
  const actionPin = useStoredPin(sheet.item?.id);
  const editPin = useStoredPin(editing?.pinId);
  const directionsPin = useStoredPin(directionsId);
  const actionTrail = useFollowableTrail(actionPin);
  const editTrail = useFollowableTrail(editPin);
  const markPinSeen = useAppStore((state) => state.markPinSeen);
  // Close the editor when its pin is deleted, also if the pin is restored later.
  if (editing && !editPin) setEditing(null);

  useImperativeHandle(ref, () => ({
    open(pin) {
      markPinSeen(pin.id);
      sheet.open(pin);
    },
    edit(pin) {
      markPinSeen(pin.id);
      setEditing({ pinId: pin.id });
    },
  }));

  // The editor's pin goes before the sheet's. Open directions don't count as a selection.
  const selectedId = editPin?.id ?? actionPin?.id ?? null;
  // The effect event calls the latest onSelectedPinChange without depending on it, so a parent may
  // pass a new function on each render and is still told only when the id changes. The first call
  // comes on mount, with null if nothing is open.
  const reportSelected = useEffectEvent((id: string | null) => onSelectedPinChange?.(id));
  useEffect(() => reportSelected(selectedId), [selectedId]);

  function runChosenAction() {
    // The choice is collected before the checks, so it is also used up when the sheet was
    // cancelled or the pin was deleted meanwhile. actionPin keeps this render's value for the rest
    // of the function.
    const action = sheet.end();
    if (!action || !actionPin) return;
    switch (action) {
      case "navigate":
        return router.push({ pathname: "/navigate", params: { pinId: actionPin.id } });
      case "directions":
        return setDirectionsId(actionPin.id);
      case "edit":
        return setEditing({ pinId: actionPin.id });
      case "maps":
        return void openPinInMaps(actionPin, t);
      case "share":
        return void share(actionPin);
    }
  }

  // Drops the stored unsaved changes together with the form, so that a closed form leaves none
  // behind.
  function closeEditor() {
    setEditing(null);
    useAppStore.getState().setUnsavedPin(null);
  }

  // actionTrail is the value of the render in which the sheet closed, so it still belongs to this
  // pin. onCopied is called only if there was no share sheet and copying succeeded.
  async function share(pin: Pin) {
    if (await sharePin(pin, t, actionTrail)) onCopied();
  }

  return (
    <>
      <PendingSeedGate
        isEdit
        onSeed={(unsaved) => setEditing({ pinId: unsaved.pinId!, unsaved })}
      />
      <PinActionSheet
        pin={actionPin ?? sheet.item}
        hasTrail={actionTrail !== null}
        directionsAvailable={DIRECTIONS_CONFIGURED}
        visible={sheet.visible && actionPin !== null}
        onSelect={sheet.choose}
        onCancel={sheet.cancel}
        onClose={runChosenAction}
      />
      <DirectionsFlow
        target={directionsPin}
        params={({ id }) => ({ pinId: id })}
        onClose={() => setDirectionsId(null)}
      />
      <EditPinSheet
        pin={editPin}
        trail={editTrail}
        unsaved={editing?.unsaved}
        onClose={closeEditor}
        onSave={(saved) => {
          // The comparison below is by object, not by pin id: `edit` creates a new object each
          // time, so even the same pin opened again stays open.
          applyEdit(saved);
          setPhotoLost(saved.photoLost);
          // Another editor may have been opened while the photo was copied.
          setEditing((current) => (current === editing ? null : current));
        }}
        onDelete={
          editPin && editPin.id !== recordingPinId
            ? () => {
                onDelete(editPin);
                closeEditor();
              }
            : undefined
        }
      />
      <PhotoLostDialog visible={photoLost} onDismiss={() => setPhotoLost(false)} />
    </>
  );
}
