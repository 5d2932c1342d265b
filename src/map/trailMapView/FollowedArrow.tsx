import { StyleSheet, View } from "react-native";
import { type SharedValue, useDerivedValue } from "react-native-reanimated";
import { FOLLOW_ARROW_BOX, FollowArrowPuck } from "@/map/markers/FollowArrowPuck";
import type { MapUser } from "./useMapUser";

interface Props {
  user: MapUser;
  width: number;
  height: number;
  bearing: SharedValue<number>;
  pitch: SharedValue<number>;
}

/** The user while the map moves under them. */
export function FollowedArrow({ user, width, height, bearing, pitch }: Props) {
  const { isSticky, headingDeg } = user;
  // A map that turns with them does so in steps; the arrow needn't tremble between.
  const turned = useDerivedValue(() => (isSticky ? 0 : headingDeg.get() - bearing.get()));
  const left = (width - FOLLOW_ARROW_BOX) / 2;
  const top = height * 0.6 - FOLLOW_ARROW_BOX / 2;
  return (
    <View style={[styles.place, { left, top }]}>
      <FollowArrowPuck heading={turned} pitch={pitch} />
    </View>
  );
}

const styles = StyleSheet.create({ place: { position: "absolute", pointerEvents: "none" } });
