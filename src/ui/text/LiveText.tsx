import { type ComponentProps, useEffect } from "react";
import { StyleSheet, type StyleProp, type TextStyle } from "react-native";
// oxlint-disable-next-line no-restricted-imports -- not scaled with the system's font size
import { TextInput } from "react-native";
import Animated, {
  type SharedValue,
  useAnimatedProps,
  useSharedValue,
} from "react-native-reanimated";
import { everyScript } from "./everyScript";
import { UNSCALED } from "./unscaled";

const Field = Animated.createAnimatedComponent(TextInput);

interface Props {
  text: SharedValue<string>;
  style?: StyleProp<TextStyle>;
}

/**
 * A text that can change every frame without a render, which only a TextInput allows. Hidden from
 * screen readers.
 */
export function LiveText({ text, style }: Props) {
  // The first render ignores animated props, so the text is set again after it.
  const isDrawn = useSharedValue(false);
  useEffect(() => isDrawn.set(true), [isDrawn]);
  const animatedProps = useAnimatedProps(
    () => ({ text: isDrawn.get() ? text.get() : "" }) as ComponentProps<typeof TextInput>,
  );
  return (
    <Field
      aria-hidden
      editable={false}
      focusable={false}
      tabIndex={-1}
      allowFontScaling={false}
      underlineColorAndroid="transparent"
      animatedProps={animatedProps}
      style={[styles.field, style, everyScript(style), UNSCALED]}
    />
  );
}

const styles = StyleSheet.create({ field: { padding: 0, pointerEvents: "none" } });
