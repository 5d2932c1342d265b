import { type StyleProp, View, type ViewStyle } from "react-native";
import { PELLMORA_RED } from "@/geo/brandColors";

const RING_PX = 2;

interface Props {
  size?: number;
  color?: string;
  /** Colour of a ring around the dot. */
  ringColor?: string;
  style?: StyleProp<ViewStyle>;
}

/** Dot that marks something new; hidden from screen readers. */
export function NotificationDot({ size = 9, color = PELLMORA_RED, ringColor, style }: Props) {
  const outer = ringColor ? size + 2 * RING_PX : size;
  return (
    <View
      aria-hidden
      style={[
        { width: outer, height: outer, borderRadius: outer / 2, backgroundColor: color },
        ringColor !== undefined && { borderWidth: RING_PX, borderColor: ringColor },
        style,
      ]}
    />
  );
}
