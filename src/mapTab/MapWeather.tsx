import { useState } from "react";
import { StyleSheet } from "react-native";
import Animated from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { MAP_TOP_CONTROL_INSET } from "@/map/rail/metrics";
import { useSideControlsFade } from "@/map/rail/useSideControlsFade";
import { useAppStore } from "@/store/appStore";
import { hapticTabSwitch } from "@/theme/haptics";
import { PILL_COLLAPSED_SIZE } from "@/ui/choice/pillMetrics";
import { useWeatherRefresh } from "@/weather/useWeather";
import { WeatherSheet } from "@/weather/sheet/WeatherSheet";
import { WeatherChip } from "@/weather/WeatherChip";

interface Props {
  isFocused: boolean;
  hidden: boolean;
}

/** The weather in the corner of the map, and its sheet. */
export function MapWeather({ isFocused, hidden }: Props) {
  const isOn = useAppStore((state) => state.showWeather);
  useWeatherRefresh(isFocused && isOn);
  const [isOpen, setOpen] = useState(false);
  const { top, left } = useSafeAreaInsets();
  const { style: fade, ...visibility } = useSideControlsFade(hidden);
  if (!isOn) return null;
  return (
    <>
      <Animated.View
        {...visibility}
        style={[styles.corner, { top: top + MAP_TOP_CONTROL_INSET, left: left + 16 }, fade]}
      >
        <WeatherChip
          onPress={() => {
            hapticTabSwitch();
            setOpen(true);
          }}
        />
      </Animated.View>
      <WeatherSheet visible={isOpen} onClose={() => setOpen(false)} />
    </>
  );
}

const styles = StyleSheet.create({
  corner: { position: "absolute", height: PILL_COLLAPSED_SIZE, justifyContent: "center" },
});
