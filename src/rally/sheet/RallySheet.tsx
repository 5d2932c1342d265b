import { lazy, Suspense, useState } from "react";
import { useT } from "@/i18n";
import { untilLoaded } from "@/platform/untilLoaded";
import { useAppStore } from "@/store/appStore";
import { BottomSheet } from "@/ui/sheet/BottomSheet";
import { useRallySheet } from "./useRallySheet";

/** Loaded on first use, since most users never open it. */
const RallySheetContent = lazy(async () => ({
  default: (await untilLoaded("the rally's sheet", () => import("./RallySheetContent")))
    .RallySheetContent,
}));

interface Props {
  visible: boolean;
  /** Called after the closing animation, whatever closed the sheet. */
  onClose: () => void;
}

/** The sheet to start, join, share and leave a rally. */
export function RallySheet({ visible, onClose }: Props) {
  const t = useT();
  const sheet = useRallySheet();
  const name = useAppStore((state) => state.activeRally?.name);
  const [isLeaving, setLeaving] = useState(false);
  return (
    <BottomSheet
      visible={visible && !isLeaving}
      onClose={() => {
        setLeaving(false);
        sheet.clearErrors();
        onClose();
      }}
      accessibilityLabel={name || t("rally.title")}
    >
      <Suspense>
        <RallySheetContent sheet={sheet} onLeft={() => setLeaving(true)} />
      </Suspense>
    </BottomSheet>
  );
}
