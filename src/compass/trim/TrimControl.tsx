/*
 * Shows the chip while the stored trim isn't 0 and opens the sheet when it is pressed. The sheet
 * sits outside that condition, so it stays open when the user moves the slider through 0 and the
 * chip disappears.
 */
import { useState } from "react";
import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import { useAppStore } from "@/store/appStore";
import { TrimAdjustSheet } from "./TrimAdjustSheet";
import { formatTrim, TrimChip } from "./TrimChip";

/** The correction of the heading, while there is one. */
export function TrimControl() {
  const t = useT();
  const trim = useAppStore((state) => state.headingTrim);
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      {trim !== 0 && (
        <TrimChip
          value={trim}
          onPress={() => setOpen(true)}
          accessibilityLabel={listed([t("a11y.compass.trimChip"), formatTrim(trim)])}
        />
      )}
      <TrimAdjustSheet visible={isOpen} onClose={() => setOpen(false)} />
    </>
  );
}
