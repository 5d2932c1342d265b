import { type ComponentProps, type ComponentRef, useLayoutEffect, useRef } from "react";
import { shrinkToFit } from "@/platform/shrinkToFit";
import { Text } from "./Text";

interface Props extends Omit<ComponentProps<typeof Text>, "ref" | "children"> {
  children: string;
  /** The text is fitted again when this value changes, such as the available width. */
  room: number | string;
  minimumFontScale: number;
}

/** Single line of text that shrinks to fit. */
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
