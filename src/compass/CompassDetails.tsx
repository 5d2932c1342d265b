import { View } from "react-native";
import { CoordinateReadout } from "./coordinates/CoordinateReadout";
import { useCompassPins } from "./pins/CompassPinsContext";
import { MakesWay } from "./reveal/MakesWay";
import { FurtherPinCards } from "./reveal/PinReveal";

/** What is read beside the dial, until the phone points at something that has a card. */
export function CompassDetails() {
  const { active } = useCompassPins();
  return (
    <View>
      <MakesWay isCovered={active !== null}>
        <CoordinateReadout />
      </MakesWay>
      <FurtherPinCards />
    </View>
  );
}
