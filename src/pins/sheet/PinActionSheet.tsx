/*
 * Draws the bottom sheet of a pin in one of two forms, chosen by `trashed`: a live pin with
 * weather, map and its actions, or a trashed pin with restoring and deleting. The sheet doesn't
 * run actions or hide itself. A button reports its action through onSelect, the parent then
 * changes `visible`, and onClose tells it that the sheet is gone and the action can run.
 */
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useT } from "@/i18n";
import { PinMap } from "@/pins/PinMap";
import { useAppStore } from "@/store/appStore";
import type { Pin, TrashedPin } from "@/store/types";
import { Button } from "@/ui/buttons/Button";
import { OutlinedButton } from "@/ui/buttons/OutlinedButton";
import { LOW_WINDOW_PX } from "@/ui/layout/lowWindow";
import { BottomSheet } from "@/ui/sheet/BottomSheet";
import { SheetCancel } from "@/ui/sheet/SheetCancel";
import { useMinuteClock } from "@/ui/useClock";
import { usePinWeatherEnabled } from "@/weather/useWeather";
import { temporaryCaption } from "./captions";
import { PinSheetHeader } from "./PinSheetHeader";
import { PinWeather } from "./PinWeather";
import { type PinAction, pinSheetButtons, type TrashedPinAction } from "./sheetActions";

/** With a map, windows lower than this use the low layout. */
const LOW_WINDOW_WITH_MAP_PX = 720;

interface SharedProps {
  visible: boolean;
  onCancel: () => void;
  /** Called after the sheet has closed. */
  onClose: () => void;
}

interface LiveProps extends SharedProps {
  pin: Pin | null;
  /**
   * Tells the two kinds of props apart. Left out, it means a live pin, and onSelect then receives
   * a PinAction.
   */
  trashed?: false;
  hasTrail?: boolean;
  /** Offers directions. */
  directionsAvailable?: boolean;
  onSelect: (action: PinAction) => void;
}

interface TrashedProps extends SharedProps {
  pin: TrashedPin | null;
  trashed: true;
  /** When the pin is deleted for good. */
  trashedCaption: string | null;
  onSelect: (action: TrashedPinAction) => void;
}

/** Action sheet of a pin. */
export function PinActionSheet(props: LiveProps | TrashedProps) {
  // `props` is also kept whole, because the check of props.trashed below narrows it to the type
  // that each content needs.
  const { pin, visible, onCancel, onClose } = props;
  const t = useT();
  return (
    <BottomSheet
      visible={visible}
      onClose={onClose}
      accessibilityLabel={t("pinSheet.title", { name: pin?.name })}
    >
      {props.trashed ? <TrashedContent {...props} /> : <LiveContent {...props} />}
      <SheetCancel onPress={onCancel} />
    </BottomSheet>
  );
}

function LiveContent(props: LiveProps) {
  const { pin, hasTrail = false, directionsAvailable = false, visible, onSelect } = props;
  const t = useT();
  const now = useMinuteClock(visible);
  const hasWeather = usePinWeatherEnabled();
  const hasPreview = useAppStore((state) => state.mapPreview);
  // In a low window the main button comes first, so that it is visible.
  const { height } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  // Only the height between the insets counts. A window of 760 with insets of 24 and 24 leaves
  // 712, which is low with a map, as 712 < 720.
  const isLow = height - top - bottom < (hasPreview ? LOW_WINDOW_WITH_MAP_PX : LOW_WINDOW_PX);
  // `pin?.expiresAt` is undefined both without a pin and for a pin that doesn't expire, so neither
  // gets a caption.
  const caption = pin?.expiresAt === undefined ? null : temporaryCaption(pin.expiresAt, now, t);
  // The key mounts the weather anew for another pin, so no state is carried over from the previous
  // one.
  const place = pin && (
    <>
      {hasWeather && <PinWeather key={pin.id} pin={pin} />}
      {hasPreview && <PinMap pin={pin} />}
    </>
  );
  // The first button is the primary one, so the order in pinSheetButtons decides which action
  // stands out.
  const buttons = pinSheetButtons(hasTrail, directionsAvailable).map(
    ({ action, labelKey, icon }, index) => (
      <Button
        key={action}
        variant={index === 0 ? "primary" : "secondary"}
        title={t(labelKey)}
        icon={icon}
        scrollCancel
        onPress={() => onSelect(action)}
      />
    ),
  );
  // In a low window the buttons are split as first, place, rest. Otherwise slice(0, 0) is empty
  // and all buttons follow the place. The empty array still fills the first child slot, which
  // keeps `place` in the second.
  const above = isLow ? 1 : 0;
  return (
    <>
      {pin && <PinSheetHeader pin={pin} caption={caption} showDistance={!hasTrail} />}
      <View style={styles.buttons}>
        {buttons.slice(0, above)}
        {/* Always the second child, so that an open map stays mounted when the phone is turned. */}
        {place}
        {buttons.slice(above)}
      </View>
    </>
  );
}

/**
 * Neither button touches the store. TrashScreen restores the pin after closing, or asks for
 * confirmation before a purge.
 */
function TrashedContent({ pin, trashedCaption, onSelect }: TrashedProps) {
  const t = useT();
  return (
    <>
      {pin && <PinSheetHeader pin={pin} caption={trashedCaption} />}
      <View style={styles.buttons}>
        <Button
          title={t("groups.restorePin")}
          icon="rotate-left"
          scrollCancel
          onPress={() => onSelect("restore")}
        />
        <OutlinedButton label={t("groups.deleteForever")} onPress={() => onSelect("purge")} />
      </View>
    </>
  );
}

const styles = StyleSheet.create({ buttons: { gap: 12 } });
