import { StyleSheet, View } from "react-native";
import { CoordinateReadout } from "./coordinates/CoordinateReadout";
import { useActivePins } from "./pins/CompassPinsContext";
import { MakesWay } from "./reveal/MakesWay";
import { FurtherPinCards } from "./reveal/PinReveal";
import { CelestialHours } from "./sky/CelestialReveal";
import { useSky } from "./sky/SkyContext";

/** What is read beside the dial, until the phone points at something that has a card. */
export function CompassDetails() {
  const { active } = useActivePins();
  const { shownBody } = useSky();
  return (
    <View style={styles.details}>
      <MakesWay isCovered={active !== null || shownBody !== null}>
        <CoordinateReadout />
      </MakesWay>
      <FurtherPinCards />
      <CelestialHours />
    </View>
  );
}

const styles = StyleSheet.create({ details: { alignSelf: "stretch" } });
