import { Children, type ComponentProps, type ReactNode } from "react";
import { Platform, StyleSheet } from "react-native";
// oxlint-disable-next-line no-restricted-imports -- all others take theirs from here
import { Text as SystemText, TextInput as SystemTextInput } from "react-native";
import { IS_RTL } from "@/i18n/direction";
import { inReadingOrder } from "@/i18n/readingOrder";
import { Fonts, MAX_FONT_SCALE } from "@/theme/fonts";
import { everyScript } from "./everyScript";

const styles = StyleSheet.create({
  plain: { fontFamily: Fonts.regular },
  /** A browser would set a Latin name at the far end of an Arabic line; a phone does not. */
  aligned: Platform.OS === "web" ? { textAlign: "start" } : {},
});

const isWord = (child: ReactNode) => typeof child !== "object" || child === null;

/** What React would join to one text is put in order as one. */
function ordered(children: ReactNode): ReactNode {
  if (typeof children === "string") return inReadingOrder(children);
  if (!Array.isArray(children)) return children;
  if (!children.every(isWord)) return Children.map(children, ordered);
  return inReadingOrder(children.filter((child) => typeof child !== "boolean").join(""));
}

/** A browser speaks up for these roles by itself. */
const LIVE_ROLES: Record<string, "polite" | "assertive"> = { status: "polite", alert: "assertive" };

/** A phone's texts know this by its older name only, unlike its views. */
function liveRegion({
  role = "none",
  "aria-live": live = LIVE_ROLES[role],
}: ComponentProps<typeof SystemText>) {
  if (Platform.OS === "web" || live === undefined) return undefined;
  return { accessibilityLiveRegion: live === "off" ? "none" : live } as const;
}

/** A text in the app's font, which the system's text size enlarges only as far as layouts hold. */
export function Text({ style = styles.plain, ...props }: ComponentProps<typeof SystemText>) {
  // What can be selected is somebody's own writing, and is copied as it is.
  const isOurs = !props.selectable;
  return (
    <SystemText
      maxFontSizeMultiplier={MAX_FONT_SCALE}
      {...props}
      {...liveRegion(props)}
      style={[styles.aligned, style, everyScript(style)]}
    >
      {IS_RTL && isOurs ? ordered(props.children) : props.children}
    </SystemText>
  );
}

/** The same for a field to write in. */
export function TextInput({
  style = styles.plain,
  ...props
}: ComponentProps<typeof SystemTextInput>) {
  return (
    <SystemTextInput
      maxFontSizeMultiplier={MAX_FONT_SCALE}
      {...props}
      style={[styles.aligned, style, everyScript(style)]}
    />
  );
}
