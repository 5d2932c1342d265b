/*
 * Supplies the rail's buttons, each a `RailButton` inside a `RailSlot` that fades it and keeps its
 * room. The owner decides when recenter and fit-all are shown, whereas the north indicator works
 * it out from the live bearing.
 */
import { type ReactNode, useState } from "react";
import { type SharedValue, useAnimatedReaction, useSharedValue } from "react-native-reanimated";
import { scheduleOnRN } from "react-native-worklets";
import { useT } from "@/i18n";
import { ExpandingPillToggle } from "@/ui/choice/ExpandingPillToggle";
import { FaIcon } from "@/ui/icons/FaIcon";
import { NorthRose } from "./NorthRose";
import { isOffNorth } from "./offNorth";
import { RailSlot } from "./RailSlot";

const ICON_SIZE = 15;

interface NorthProps {
  /** Bearing of the map in degrees. */
  bearing: SharedValue<number>;
  onPress: () => void;
  /** Hides the indicator even while the map is turned. */
  hidden?: boolean;
}

/** Button that turns the map back to north; hidden while north is up. */
export function NorthIndicator({ bearing, onPress, hidden = false }: NorthProps) {
  const t = useT();
  // The same answer is held twice: this copy is read and written in the reaction on the UI thread,
  // and the state below drives rendering.
  const wasOff = useSharedValue(false);
  const [isOff, setOff] = useState(false);
  useAnimatedReaction(
    () => bearing.get(),
    (bearingDeg) => {
      // The earlier answer matters between the two thresholds: at 1° the button stays visible if
      // it was shown and stays away if it was not.
      const off = isOffNorth(bearingDeg, wasOff.get());
      // Lets only a flip reach React; otherwise every frame of a rotation would schedule a state
      // update.
      if (off === wasOff.get()) return;
      wasOff.set(off);
      scheduleOnRN(setOff, off);
    },
  );
  // `hidden` masks the result without stopping the reaction, so the right state is ready when it
  // is lifted.
  return (
    <RailSlot shown={isOff && !hidden}>
      <RailButton
        label={t("navigate.mapNorthUp")}
        renderIcon={() => <NorthRose bearing={bearing} />}
        onPress={onPress}
      />
    </RailSlot>
  );
}

interface RevealProps {
  shown: boolean;
  onPress: () => void;
}

export function RecenterButton({ shown, onPress }: RevealProps) {
  const t = useT();
  return (
    <RailSlot shown={shown}>
      <RailButton
        label={t("navigate.mapRecenter")}
        renderIcon={(color) => (
          <FaIcon name="location-crosshairs" size={ICON_SIZE} color={color} solid />
        )}
        onPress={onPress}
      />
    </RailSlot>
  );
}

export function FitAllButton({ shown, onPress }: RevealProps) {
  const t = useT();
  return (
    <RailSlot shown={shown}>
      <RailButton
        label={t("navigate.mapFitAll")}
        renderIcon={(color) => <FaIcon name="vector-square" size={ICON_SIZE} color={color} solid />}
        onPress={onPress}
      />
    </RailSlot>
  );
}

interface ButtonProps {
  label: string;
  /**
   * Receives the icon colour from the pill; the compass rose ignores it and picks its own colours.
   */
  renderIcon: (color: string) => ReactNode;
  onPress: () => void;
}

function RailButton({ label, renderIcon, onPress }: ButtonProps) {
  return (
    <ExpandingPillToggle
      label={label}
      labels={[label]}
      accessibilityLabel={label}
      renderIcon={renderIcon}
      onPress={onPress}
      fillOnActive={false}
    />
  );
}
