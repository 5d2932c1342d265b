import { create } from "zustand";
import { TrimAdjustSheet } from "./TrimAdjustSheet";

const useOpenSheet = create(() => ({ isOpen: false }));

/** For a row that has no sheet of its own. */
export const openTrimSheet = () => useOpenSheet.setState({ isOpen: true });

export function TrimSheetHost() {
  const isOpen = useOpenSheet((state) => state.isOpen);
  return (
    <TrimAdjustSheet visible={isOpen} onClose={() => useOpenSheet.setState({ isOpen: false })} />
  );
}
