import { type ComponentProps, useEffect } from "react";
import { StyleSheet, type StyleProp, type TextStyle } from "react-native";
// oxlint-disable-next-line no-restricted-imports -- a reading never grows with the system's text
import { TextInput } from "react-native";
import Animated, {
  type SharedValue,
  useAnimatedProps,
  useSharedValue,
} from "react-native-reanimated";
import { everyScript } from "./everyScript";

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
  // A field takes no text with its first drawing, and a reading may rest for long after it.
  const isDrawn = useSharedValue(false);
  useEffect(() => isDrawn.set(true), [isDrawn]);
  const animatedProps = useAnimatedProps(
    () => ({ text: isDrawn.get() ? text.get() : "" }) as ComponentProps<typeof TextInput>,
  );
  return (
    <Field
      aria-hidden
      importantForAccessibility="no"
      editable={false}
      focusable={false}
      tabIndex={-1}
      allowFontScaling={false}
      underlineColorAndroid="transparent"
      animatedProps={animatedProps}
      style={[styles.field, style, everyScript(style)]}
    />
  );
}

const styles = StyleSheet.create({ field: { padding: 0, pointerEvents: "none" } });
