import type { ComponentProps } from "react";
import type { Pressable } from "react-native";

/** Properties that give a control a hint for screen readers. */
export type HintProps = (
  hint: string | undefined,
) => Pick<ComponentProps<typeof Pressable>, "accessibilityHint" | "ref">;
