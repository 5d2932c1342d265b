import type { ReactNode } from "react";
import { View } from "react-native";

interface Props {
  isReading: boolean;
  children: ReactNode;
}

/** Keeps the space of a row that loads its text, so that the rows below don't move. */
export function ReadRow({ isReading, children }: Props) {
  return (
    <View aria-hidden={isReading} style={isReading && { opacity: 0 }}>
      {children}
    </View>
  );
}
