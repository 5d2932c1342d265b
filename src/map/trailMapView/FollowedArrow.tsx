import { StyleSheet, View } from "react-native";
import { type SharedValue, useDerivedValue } from "react-native-reanimated";
import { FOLLOW_ARROW_BOX, FollowArrowPuck } from "@/map/markers/FollowArrowPuck";
import { FOLLOW_TOP_SHARE, type MapUser } from "./useMapUser";

interface Props {
  user: MapUser;
  width: number;
  height: number;
  bearing: SharedValue<number>;
  pitch: SharedValue<number>;
}

/** The user's arrow while the follow camera keeps it at a fixed place of the view. */
export function FollowedArrow({ user, width, height, bearing, pitch }: Props) {
  const { activeSticky, displayHeading } = user;
  // On a course-up map (`activeSticky`) the arrow always points up. The map turns in steps of some degrees, and an exact
  // arrow would tremble between two steps.
  const puckHeading = useDerivedValue(() =>
    activeSticky ? 0 : displayHeading.get() - bearing.get(),
  );
  const left = (width - FOLLOW_ARROW_BOX) / 2;
  // The follow camera keeps the user in the middle of the area below its top padding.
  const top = (height * (1 + FOLLOW_TOP_SHARE)) / 2 - FOLLOW_ARROW_BOX / 2;
  return (
    <View style={[styles.place, { left, top }]}>
      <FollowArrowPuck heading={puckHeading} pitch={pitch} />
    </View>
  );
}

const styles = StyleSheet.create({ place: { position: "absolute", pointerEvents: "none" } });
