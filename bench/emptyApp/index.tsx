import { Pressable, StyleSheet, Text } from "react-native";
import { GestureHandlerRootView } from "react-native-gesture-handler";
import Animated from "react-native-reanimated";

/** The least that the same stack can show: what the app's start is measured against. */
export default function Empty() {
  return (
    <GestureHandlerRootView style={StyleSheet.absoluteFill}>
      <Animated.View>
        <Pressable role="button">
          <Text>Ready</Text>
        </Pressable>
      </Animated.View>
    </GestureHandlerRootView>
  );
}
