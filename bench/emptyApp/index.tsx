import { Pressable, Text } from "react-native";

/** The least that the same stack can show: what the app's start is measured against. */
export default function Empty() {
  return (
    <Pressable role="button">
      <Text>Ready</Text>
    </Pressable>
  );
}
