import { useState } from "react";
import { useAppStore } from "@/store/appStore";
import { TrimAdjustSheet } from "./TrimAdjustSheet";
import { TrimChip } from "./TrimChip";

/** The correction of the heading, while there is one. */
export function TrimControl() {
  const trim = useAppStore((state) => state.headingTrim);
  const [isOpen, setOpen] = useState(false);
  return (
    <>
      {trim !== 0 && <TrimChip value={trim} onPress={() => setOpen(true)} />}
      <TrimAdjustSheet visible={isOpen} onClose={() => setOpen(false)} />
    </>
  );
}
