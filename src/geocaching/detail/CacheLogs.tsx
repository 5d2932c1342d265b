/*
 * Shows a cache's logs under a heading that works as a toggle. While closed, a spoiler warning
 * stands in for the logs; a press on the heading swaps it for one block per log with icon, user
 * name, age and text. Whether it is open is held in the component itself, so a new mount starts
 * closed again.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import type { GeocacheLog } from "@/geocaching/model/geocache";
import type { GeocacheLogType } from "@/geocaching/model/kinds";
import { getTimeLocale, useT } from "@/i18n";
import { formatRelativeTime } from "@/i18n/relativeTime";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";

/**
 * Log types without an entry here fall back to the "comment" glyph where the icon is looked up, so
 * a further type needs no change in this map.
 */
const ICONS: Partial<Record<GeocacheLogType, GlyphName>> = {
  found: "circle-check",
  "not-found": "circle-xmark",
};

/** Visitors' logs; collapsed at first, because they contain spoilers. */
export function CacheLogs({ logs }: { logs: readonly GeocacheLog[] }) {
  const t = useT();
  const colors = useM3Colors();
  const [isOpen, setOpen] = useState(false);
  // React calls the passed function once, at mount, so every age in the list is measured from the
  // same instant and rendering again does not shift it.
  const [now] = useState(Date.now);
  const title = t("geocache.logs", { count: logs.length });
  const quiet = { color: colors.onSurfaceVariant };
  // A loggedAt of 0 leaves out the age instead of showing one counted from 1970, and an empty text
  // leaves out the paragraph, so such a log is a single row.
  return (
    <View style={styles.column}>
      <PlatformPressable
        haptic={hapticTabSwitch}
        accessibilityLabel={title}
        accessibilityState={{ expanded: isOpen }}
        onPress={() => setOpen(!isOpen)}
        style={styles.heading}
      >
        <Text style={[styles.title, { color: colors.onSurface }]}>{title}</Text>
        <FaIcon
          name={isOpen ? "chevron-up" : "chevron-down"}
          size={14}
          color={colors.onSurfaceVariant}
          solid
        />
      </PlatformPressable>
      {!isOpen && <Text style={[styles.note, quiet]}>{t("geocache.logsSpoilerWarning")}</Text>}
      {isOpen &&
        logs.map(({ id, type, username, loggedAt, text }) => (
          <View key={id} style={styles.log}>
            <View style={styles.first}>
              <FaIcon
                name={ICONS[type] ?? "comment"}
                size={14}
                color={colors.onSurfaceVariant}
                solid
              />
              <Text numberOfLines={1} style={[styles.user, { color: colors.onSurface }]}>
                {username}
              </Text>
              {loggedAt > 0 && (
                <Text style={[styles.note, quiet]}>
                  {formatRelativeTime(loggedAt, now, t, getTimeLocale())}
                </Text>
              )}
            </View>
            {text !== "" && <Text style={[styles.text, { color: colors.onSurface }]}>{text}</Text>}
          </View>
        ))}
    </View>
  );
}

/**
 * The heading is 48 high to give a comfortable touch area, which leaves empty space around its
 * text. Its margin of -14 outweighs the column's gap of 12, so what follows starts 2 px inside
 * that area instead of 12 px below it.
 */
const styles = StyleSheet.create({
  column: { gap: 12 },
  heading: {
    minHeight: 48,
    marginBottom: -14,
    flexDirection: "row",
    alignItems: "center",
    justifyContent: "space-between",
    borderRadius: 8,
  },
  title: { fontFamily: Fonts.medium, fontSize: 15 },
  note: { fontFamily: Fonts.regular, fontSize: 13 },
  log: { gap: 4 },
  first: { flexDirection: "row", alignItems: "center", gap: 8 },
  user: { flex: 1, fontFamily: Fonts.medium, fontSize: 14 },
  text: { fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
});
