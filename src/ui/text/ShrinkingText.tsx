import { type ComponentProps, type ComponentRef, useLayoutEffect, useRef } from "react";
import { shrinkToFit } from "@/platform/shrinkToFit";
import { Text } from "./Text";

interface Props extends Omit<ComponentProps<typeof Text>, "ref" | "children"> {
  children: string;
  /** What the width that is left to the text depends on: it is fitted again when that changes. */
  room: number | string;
  minimumFontScale: number;
}

/** One line that gets smaller, within limits, rather than losing its end. */
export function ShrinkingText({ room, minimumFontScale, children, ...props }: Props) {
  const text = useRef<ComponentRef<typeof Text>>(null);
  useLayoutEffect(
    () => shrinkToFit(text.current, minimumFontScale),
    [room, children, minimumFontScale],
  );
  return (
    <Text
      {...props}
      ref={text}
      numberOfLines={1}
      adjustsFontSizeToFit
      minimumFontScale={minimumFontScale}
    >
      {children}
    </Text>
  );
}
