import { useRouter } from "expo-router";
import { type Ref, useEffect, useEffectEvent, useImperativeHandle, useRef, useState } from "react";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import type { Pin, Trail } from "@/store/types";
import { EditPinSheet } from "../edit/EditPinSheet";
import { PhotoLostDialog } from "../photo/PhotoLostDialog";
import { type PinNotice, PinSnackbar } from "../PinSnackbar";
import { openPinInMaps, sharePin } from "../share/sharePin";
import { PinActionSheet } from "./PinActionSheet";
import type { PinAction } from "./sheetActions";

export interface PinActionFlowHandle {
  /** Shows what can be done with the pin. */
  open: (pin: Pin) => void;
  /** Goes straight to its editor. */
  edit: (pin: Pin) => void;
}

interface Props {
  ref: Ref<PinActionFlowHandle>;
  onDelete: (pin: Pin) => void;
  /** The pin whose sheet is open, or null. */
  onSelectedPinChange?: (pinId: string | null) => void;
}

/** A trail of one point leads nowhere. */
function useFollowableTrail(pin: Pin | null): Trail | null {
  const trail = useAppStore((state) => (pin ? state.trails[pin.id] : undefined));
  return trail && trail.points.length >= 2 ? trail : null;
}

/** Turns a tap on a pin into what is done with it; each choice is carried out once its sheet is gone. */
export function PinActionFlow({ ref, onDelete, onSelectedPinChange }: Props) {
  const t = useT();
  const router = useRouter();
  const recordingPinId = useAppStore((state) => state.recordingTrailPinId);
  const [actionPin, setActionPin] = useState<Pin | null>(null);
  const [sheetVisible, setSheetVisible] = useState(false);
  const pending = useRef<PinAction | null>(null);
  const [editId, setEditId] = useState<string | null>(null);
  const [copied, setCopied] = useState<PinNotice | null>(null);
  const [photoLost, setPhotoLost] = useState(false);
  const editPin = useAppStore(({ pins }) => pins.find(({ id }) => id === editId) ?? null);
  const actionTrail = useFollowableTrail(actionPin);
  const editTrail = useFollowableTrail(editPin);
  const markPinSeen = useAppStore((state) => state.markPinSeen);

  useImperativeHandle(ref, () => ({
    open(pin) {
      pending.current = null;
      markPinSeen(pin.id);
      setActionPin(pin);
      setSheetVisible(true);
    },
    edit(pin) {
      markPinSeen(pin.id);
      setEditId(pin.id);
    },
  }));

  const selectedId = editPin?.id ?? actionPin?.id ?? null;
  const reportSelected = useEffectEvent((id: string | null) => onSelectedPinChange?.(id));
  useEffect(() => reportSelected(selectedId), [selectedId]);

  function choose(action: PinAction | null) {
    pending.current = action;
    setSheetVisible(false);
  }

  function carryOut() {
    const action = pending.current;
    pending.current = null;
    setActionPin(null);
    setSheetVisible(false);
    if (!action || !actionPin) return;
    switch (action) {
      case "navigate":
        return router.push({ pathname: "/navigate", params: { pinId: actionPin.id } });
      case "edit":
        return setEditId(actionPin.id);
      case "maps":
        return void openPinInMaps(actionPin, t);
      case "share":
        return void share(actionPin);
    }
  }

  async function share(pin: Pin) {
    if (!(await sharePin(pin, t, actionTrail))) return;
    setCopied({ key: Date.now(), message: t("home.coordinatesCopied") });
  }

  return (
    <>
      <PinActionSheet
        pin={actionPin}
        hasTrail={actionTrail !== null}
        visible={sheetVisible}
        onSelect={choose}
        onCancel={() => choose(null)}
        onClose={carryOut}
      />
      <EditPinSheet
        pin={editPin}
        trail={editTrail}
        onClose={() => setEditId(null)}
        onSaved={(pinId, outcome) => {
          setPhotoLost(outcome?.photoLost === true);
          // Another pin's editor may have been opened while the photo was copied.
          setEditId((current) => (current === pinId ? null : current));
        }}
        onDelete={
          editPin && editPin.id !== recordingPinId
            ? () => {
                onDelete(editPin);
                setEditId(null);
              }
            : undefined
        }
      />
      <PinSnackbar notice={copied} icon="check" onDismiss={() => setCopied(null)} />
      <PhotoLostDialog visible={photoLost} onDismiss={() => setPhotoLost(false)} />
    </>
  );
}
