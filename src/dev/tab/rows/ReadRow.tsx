import type { ReactNode } from "react";
import { View } from "react-native";

interface Props {
  isReading: boolean;
  children: ReactNode;
}

/**
 * A row keeps its room, unseen, while it reads what it has to say: rows that move away under a finger
 * don't hear the press.
 */
export function ReadRow({ isReading, children }: Props) {
  return (
    <View aria-hidden={isReading} style={isReading && { opacity: 0 }}>
      {children}
    </View>
  );
}
