/*
 * Pairs a note icon with the sheet that it opens. Whether the sheet is open is known only here:
 * the button sets the flag, and the sheet's `onClose` clears it.
 */
import { useState } from "react";
import { useT } from "@/i18n";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { PinNotesSheet } from "./PinNotesSheet";

const ICON_SIZE = 20;
/**
 * Added on each side of the icon, for 44 to touch in height.
 */
const HIT_SLOP = 12;

/** A button that opens what its owner has noted about the place. */
export function PinNotes({ notes }: { notes: string }) {
  const t = useT();
  const { onSurfaceVariant: color } = useM3Colors();
  // The sheet is rendered in both states and gets this as `visible`, so it is told about closing
  // rather than just removed.
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      <PlatformPressable
        accessibilityLabel={t("a11y.navigate.openNotes")}
        hitSlop={HIT_SLOP}
        onPress={() => {
          hapticTabSwitch();
          setOpen(true);
        }}
      >
        <FaIcon name="note-sticky" size={ICON_SIZE} color={color} solid />
      </PlatformPressable>
      <PinNotesSheet visible={isOpen} notes={notes} onClose={() => setOpen(false)} />
    </>
  );
}
