/*
 * Shows the name and version of the app in one centred line, with an arrow drawn in place of the
 * second letter. Because the name is split into pieces, the line carries one label with the full
 * name for screen readers.
 */
import { StyleSheet, View } from "react-native";
import { PELLMORA_RED } from "@/geo/brandColors";
import { APP_VERSION } from "@/platform/appInfo";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { M3Arrow } from "@/ui/icons/M3Arrow";
import { LeftToRight } from "@/ui/text/LeftToRight";
import { Text } from "@/ui/text/Text";

/** Wordmark and version of the app. */
export function VersionLine() {
  const colors = useM3Colors();
  // Both pieces of text share this style and turn font scaling off, because the arrow between them
  // has a fixed size of 8 and would no longer fit larger letters.
  const text = [styles.text, { color: colors.onSurfaceVariant }];
  return (
    <LeftToRight accessible role="img" aria-label={`Pellmora v${APP_VERSION}`} style={styles.line}>
      <Text allowFontScaling={false} style={text}>
        P
      </Text>
      <View style={styles.arrow}>
        <M3Arrow size={8} color={PELLMORA_RED} />
      </View>
      <Text allowFontScaling={false} style={text}>
        llmora v{APP_VERSION}
      </Text>
    </LeftToRight>
  );
}

/**
 * The top margin of the arrow moves it down from the centre of the line, towards the foot of the
 * letters.
 */
const styles = StyleSheet.create({
  line: { flexDirection: "row", alignItems: "center", justifyContent: "center", marginTop: 32 },
  arrow: { marginTop: 3 },
  text: { fontFamily: Fonts.semiBold, fontSize: 14, lineHeight: 20 },
});
