import type { ComponentProps } from "react";
import type { Pressable } from "react-native";

/** The properties by which a control tells the screen reader what it will do. */
export type HintProps = (
  hint: string | undefined,
) => Pick<ComponentProps<typeof Pressable>, "accessibilityHint" | "ref">;
