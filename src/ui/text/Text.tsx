import { Children, type ComponentProps, type ReactNode } from "react";
import { PixelRatio, Platform, StyleSheet } from "react-native";
// oxlint-disable-next-line no-restricted-imports -- wrapped here for the whole app
import { Text as SystemText, TextInput as SystemTextInput } from "react-native";
import { IS_RTL } from "@/i18n/direction";
import { addDirectionMarks } from "@/i18n/readingOrder";
import { Fonts, MAX_FONT_SCALE } from "@/theme/fonts";
import { everyScript } from "./everyScript";
import { UNSCALED } from "./unscaled";

const styles = StyleSheet.create({
  plain: { fontFamily: Fonts.regular },
  /** Browsers would align Latin texts to the left in right-to-left layouts. */
  aligned: Platform.OS === "web" ? { textAlign: "start" } : {},
  naturalHeight: { lineHeight: undefined },
});

const isWord = (child: ReactNode) => typeof child !== "object" || child === null;

/** Adds direction marks; adjacent strings and numbers count as one text. */
function ordered(children: ReactNode): ReactNode {
  if (typeof children === "string") return addDirectionMarks(children);
  if (!Array.isArray(children)) return children;
  if (!children.every(isWord)) return Children.map(children, ordered);
  return addDirectionMarks(children.filter((child) => typeof child !== "boolean").join(""));
}

/** Roles that browsers announce without `aria-live`. */
const LIVE_ROLES: Record<string, "polite" | "assertive"> = { status: "polite", alert: "assertive" };

/** On phones, `Text` supports `accessibilityLiveRegion` but not `aria-live`. */
function liveRegion({
  role = "none",
  "aria-live": live = LIVE_ROLES[role],
}: ComponentProps<typeof SystemText>) {
  if (Platform.OS === "web" || live === undefined) return undefined;
  return { accessibilityLiveRegion: live === "off" ? "none" : live } as const;
}

/** Text in the app's font, with a limit for the system's font scale. */
export function Text({ style = styles.plain, ...props }: ComponentProps<typeof SystemText>) {
  // Selectable texts can be copied, so they get no invisible direction marks.
  const hasMarks = !props.selectable;
  // Android limits the size of the letters, but not a given line height.
  const isLimited = PixelRatio.getFontScale() > MAX_FONT_SCALE;
  return (
    <SystemText
      maxFontSizeMultiplier={MAX_FONT_SCALE}
      {...props}
      {...liveRegion(props)}
      style={[
        styles.aligned,
        style,
        everyScript(style),
        props.allowFontScaling === false ? UNSCALED : isLimited && styles.naturalHeight,
      ]}
    >
      {IS_RTL && hasMarks ? ordered(props.children) : props.children}
    </SystemText>
  );
}

/** Text input with the same font and limit. */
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
