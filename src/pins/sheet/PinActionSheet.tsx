import { Fragment, type ReactNode } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { useT } from "@/i18n";
import { PinMap } from "@/pins/PinMap";
import { useAppStore } from "@/store/appStore";
import type { Pin, TrashedPin } from "@/store/types";
import { BottomSheet } from "@/ui/sheet/BottomSheet";
import { Button } from "@/ui/buttons/Button";
import { OutlinedButton } from "@/ui/buttons/OutlinedButton";
import { useMinuteClock } from "@/ui/useMinuteClock";
import { temporaryCaption, trashCaption } from "./captions";
import { PinSheetHeader } from "./PinSheetHeader";
import { PinWeather } from "./PinWeather";
import { SheetCancel } from "@/ui/sheet/SheetCancel";
import { type PinAction, pinSheetButtons, type TrashedPinAction } from "./sheetActions";
import { LOW_WINDOW_PX } from "@/ui/layout/lowWindow";

/** With a map, windows lower than this use the low layout. */
const LOW_WINDOW_WITH_MAP_PX = 720;

interface Shared {
  visible: boolean;
  onCancel: () => void;
  /** Called after the sheet has closed. */
  onClose: () => void;
}

interface LiveProps extends Shared {
  pin: Pin | null;
  hasTrail: boolean;
  onSelect: (action: PinAction) => void;
}

/** Action sheet of a pin. */
export function PinActionSheet({ pin, hasTrail, onSelect, ...shared }: LiveProps) {
  const t = useT();
  const now = useMinuteClock(shared.visible);
  const hasWeather = useAppStore((state) => state.pinWeather);
  const hasPreview = useAppStore((state) => state.mapPreview);
  // In a low window the main button comes first, so that it is visible.
  const { height } = useWindowDimensions();
  const isLow = height < (hasPreview ? LOW_WINDOW_WITH_MAP_PX : LOW_WINDOW_PX);
  const place = pin && (
    <>
      {hasWeather && <PinWeather key={pin.id} pin={pin} />}
      {hasPreview && <PinMap pin={pin} />}
    </>
  );
  return (
    <PinSheet
      {...shared}
      pin={pin}
      caption={pin?.expiresAt === undefined ? null : temporaryCaption(pin.expiresAt, now, t)}
      showDistance={!hasTrail}
    >
      {!isLow && place}
      {pinSheetButtons(hasTrail).map(({ action, labelKey, icon }, index) => (
        <Fragment key={action}>
          <Button
            variant={index === 0 ? "primary" : "secondary"}
            title={t(labelKey)}
            icon={icon}
            scrollCancel
            onPress={() => onSelect(action)}
          />
          {isLow && index === 0 && place}
        </Fragment>
      ))}
    </PinSheet>
  );
}

interface TrashedProps extends Shared {
  pin: TrashedPin | null;
  onSelect: (action: TrashedPinAction) => void;
}

/** Action sheet of a trashed pin. */
export function TrashedPinSheet({ pin, onSelect, ...shared }: TrashedProps) {
  const t = useT();
  const now = useMinuteClock(shared.visible);
  return (
    <PinSheet {...shared} pin={pin} caption={pin && trashCaption(pin, now, t)}>
      <Button
        title={t("groups.restorePin")}
        icon="rotate-left"
        scrollCancel
        onPress={() => onSelect("restore")}
      />
      <OutlinedButton label={t("groups.deleteForever")} onPress={() => onSelect("purge")} />
    </PinSheet>
  );
}

interface SheetProps extends Shared {
  pin: Pin | null;
  caption: string | null;
  showDistance?: boolean;
  /** The buttons above Cancel. */
  children: ReactNode;
}

function PinSheet(props: SheetProps) {
  const { pin, caption, showDistance, visible, onCancel, onClose, children } = props;
  const t = useT();
  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      accessibilityLabel={t("pinSheet.title", { name: pin?.name })}
    >
      {pin && <PinSheetHeader pin={pin} caption={caption} showDistance={showDistance} />}
      <View style={styles.buttons}>{children}</View>
      <SheetCancel onPress={onCancel} />
    </BottomSheet>
  );
}

const styles = StyleSheet.create({ buttons: { gap: 12 } });
