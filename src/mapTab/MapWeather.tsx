/*
 * Shows the weather chip at the top of the map, the sheet that it opens, and the alerts beside it.
 * The measured frame of the chip and the combined frame of rail and camera controls go to the
 * alerts as obstacles. Nothing is drawn while weather is switched off.
 */
import { useState } from "react";
import { StyleSheet } from "react-native";
import Animated from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { IS_RTL } from "@/i18n/direction";
import { MAP_TOP_CONTROL_INSET } from "@/map/rail/metrics";
import { useSideControlsFade } from "@/map/rail/useSideControlsFade";
import { hapticTabSwitch } from "@/theme/haptics";
import { PILL_COLLAPSED_SIZE } from "@/ui/choice/pillMetrics";
import { useSideInsets } from "@/ui/layout/useSideInsets";
import { EMPTY_FRAME, frameOf, type ObstacleFrame } from "@/ui/status/pillPlacement";
import { WeatherSheet } from "@/weather/sheet/WeatherSheet";
import { useWeatherEnabled, useWeatherRefresh } from "@/weather/useWeather";
import { WeatherChip } from "@/weather/WeatherChip";
import { MapWeatherAlerts } from "./MapWeatherAlerts";

interface Props {
  isFocused: boolean;
  hidden: boolean;
  /** Width of the map. */
  width: number;
  /** Frame of the map rail, which the alerts keep clear of. */
  rail: ObstacleFrame;
  /** Width of the camera controls where they stand beside the rail, otherwise 0. */
  besideRail: number;
}

/** Weather chip in the corner of the map, with the weather sheet and the alerts. */
export function MapWeather({ isFocused, hidden, width, rail, besideRail }: Props) {
  const isOn = useWeatherEnabled();
  useWeatherRefresh(isFocused);
  const [isOpen, setOpen] = useState(false);
  const [chip, setChip] = useState(EMPTY_FRAME);
  const top = useSafeAreaInsets().top + MAP_TOP_CONTROL_INSET;
  const start = 16 + useSideInsets().start;
  // Hiding fades the chip but keeps it mounted, so its measured frame remains; touches and screen
  // readers are shut out separately.
  const fade = useSideControlsFade(hidden);
  // Joins the rail and the controls beside it into one obstacle. Left to right, the controls stand
  // left of the rail: x 340, width 56 and 64 beside it give x 276, width 120. Right to left they
  // stand on its other side, so x stays and only the width grows.
  const controls = {
    x: rail.x - (IS_RTL ? 0 : besideRail),
    width: rail.width + besideRail,
  };
  // Comes after the hooks, which must run in the same order on each render.
  if (!isOn) return null;
  return (
    <>
      <Animated.View
        pointerEvents={hidden ? "none" : "box-none"}
        aria-hidden={hidden}
        onLayout={(event) => setChip(frameOf(event))}
        style={[styles.corner, { top, start }, fade]}
      >
        <WeatherChip
          onPress={() => {
            hapticTabSwitch();
            setOpen(true);
          }}
        />
      </Animated.View>
      <MapWeatherAlerts
        top={top}
        containerWidth={width}
        obstacles={[chip, controls]}
        besideRail={besideRail}
        hidden={hidden}
      />
      <WeatherSheet visible={isOpen} onClose={() => setOpen(false)} />
    </>
  );
}

const styles = StyleSheet.create({
  corner: { position: "absolute", height: PILL_COLLAPSED_SIZE, justifyContent: "center" },
});
