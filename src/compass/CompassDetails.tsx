/*
 * Lays out the lower part of the compass: coordinates with an optional weather chip, and the cards
 * for pins and celestial bodies. The pin and sky contexts decide whether the coordinates are
 * covered, while the cards stay outside `MakesWay` and so aren't covered with them. Presses on the
 * chip and on photos go to the parent through the callbacks.
 */
import { StyleSheet, View } from "react-native";
import { hapticTabSwitch } from "@/theme/haptics";
import { useWeatherEnabled } from "@/weather/useWeather";
import { WeatherChip } from "@/weather/WeatherChip";
import { CoordinateReadout } from "./coordinates/CoordinateReadout";
import { useActivePins } from "./pins/ActivePinsContext";
import { MakesWay } from "./reveal/MakesWay";
import { FurtherPinCards } from "./reveal/PinReveal";
import { CelestialDetails } from "./sky/CelestialReveal";
import { useSky } from "./sky/SkyContext";

interface Props {
  onWeatherPress: () => void;
  onPhotoPress: (uri: string) => void;
}

/** Coordinates and weather, replaced by a card's details while the phone points at something. */
export function CompassDetails({ onWeatherPress, onPhotoPress }: Props) {
  // When false, only the chip is left out; the coordinates stay.
  const hasWeather = useWeatherEnabled();
  // Either an active pin or a shown body is enough to cover the coordinates.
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
      <FurtherPinCards onPhotoPress={onPhotoPress} />
      <CelestialDetails />
    </View>
  );
}

const styles = StyleSheet.create({ details: { alignSelf: "stretch" } });
