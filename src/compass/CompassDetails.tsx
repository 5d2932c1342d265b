import { StyleSheet, View } from "react-native";
import { useAppStore } from "@/store/appStore";
import { hapticTabSwitch } from "@/theme/haptics";
import { WeatherChip } from "@/weather/WeatherChip";
import { CoordinateReadout } from "./coordinates/CoordinateReadout";
import { useActivePins } from "./pins/CompassPinsContext";
import { MakesWay } from "./reveal/MakesWay";
import { FurtherPinCards } from "./reveal/PinReveal";
import { CelestialDetails } from "./sky/CelestialReveal";
import { useSky } from "./sky/SkyContext";

/** What is read beside the dial, until the phone points at something that has a card. */
export function CompassDetails({ onWeatherPress }: { onWeatherPress: () => void }) {
  const hasWeather = useAppStore((state) => state.showWeather);
  const { active } = useActivePins();
  const { shownBody } = useSky();
  return (
    <View style={styles.details}>
      <MakesWay isCovered={active !== null || shownBody !== null}>
        <CoordinateReadout>
          {hasWeather && (
            <WeatherChip
              onPress={() => {
                hapticTabSwitch();
                onWeatherPress();
              }}
            />
          )}
        </CoordinateReadout>
      </MakesWay>
      <FurtherPinCards />
      <CelestialDetails />
    </View>
  );
}

const styles = StyleSheet.create({ details: { alignSelf: "stretch" } });
