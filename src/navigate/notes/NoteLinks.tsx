/*
 * Renders notes as one selectable text in which the parsed links can be pressed. The parser splits
 * the notes into segments: plain ones are put in as strings, the others become nested `Text`
 * elements, so links wrap with the words around them.
 */
import { StyleSheet } from "react-native";
import { useT } from "@/i18n";
import { IS_RTL } from "@/i18n/direction";
import { isolateLtr } from "@/i18n/readingOrder";
import { type NoteSegment, parseNoteLinks } from "@/pins/noteLinks";
import { openLink } from "@/platform/links";
import { Fonts } from "@/theme/fonts";
import { hapticActionLink } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { Text } from "@/ui/text/Text";

/** Notes with links for web addresses, e-mail addresses and phone numbers. */
export function NoteLinks({ notes }: { notes: string }) {
  const { onSurface } = useM3Colors();
  return (
    <Text selectable style={[styles.text, { color: onSurface }]}>
      {parseNoteLinks(notes).map((segment, index) =>
        // The index can be the key: segments never move.
        segment.kind === "text" ? segment.text : <Link key={index} link={segment} />,
      )}
    </Text>
  );
}

/**
 * Takes any segment but plain text, so `link.url` is there to open. In a right-to-left layout a
 * phone number is isolated as left-to-right, which keeps its groups of digits in order.
 */
function Link({ link }: { link: Exclude<NoteSegment, { kind: "text" }> }) {
  const t = useT();
  const { primary } = useM3Colors();
  return (
    <Text
      role="link"
      aria-label={t(`a11y.pin.notesLink.${link.kind}`, { value: link.text })}
      onPress={() => {
        hapticActionLink();
        // `void` marks that the promise is deliberately not awaited.
        void openLink(link.url);
      }}
      style={[styles.link, { color: primary }]}
    >
      {IS_RTL && link.kind === "phone" ? isolateLtr(link.text) : link.text}
    </Text>
  );
}

const styles = StyleSheet.create({
  text: { fontFamily: Fonts.regular, fontSize: 16, lineHeight: 24 },
  link: { fontFamily: Fonts.semiBold, textDecorationLine: "underline" },
});
