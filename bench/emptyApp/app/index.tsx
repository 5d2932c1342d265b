import { useState } from "react";
import { Pressable, StyleSheet, Text } from "react-native";
import { GestureHandlerRootView } from "react-native-gesture-handler";
import Animated from "react-native-reanimated";

/** Reference for the app's start: one button on the same packages, without code of our own. */
export default function Empty() {
  const [isPressed, setPressed] = useState(false);
  return (
    <GestureHandlerRootView style={StyleSheet.absoluteFill}>
      <Animated.View>
        <Pressable role="button" onPress={() => setPressed(true)}>
          <Text>{isPressed ? "Pressed" : "Ready"}</Text>
        </Pressable>
      </Animated.View>
    </GestureHandlerRootView>
  );
}
