/*
 * Provides the inner layout that the pressable, static and switch rows share, and the scale for
 * their sizes. Icon, texts and trailing element stand side by side; the texts take the remaining
 * width. Presses, card background and spoken labels are left to the component around it.
 */
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon, type GlyphName } from "@/ui/icons/FaIcon";
import { useCompactScale } from "@/ui/layout/useCompactScale";
import { Text } from "@/ui/text/Text";

export interface RowIcon {
  /**
   * Must be set if `iconNode` can return null or undefined, since the icon is then drawn as the
   * fallback.
   */
  icon?: GlyphName;
  /**
   * If left out, the icon is drawn with neither the solid nor the brand flag.
   */
  iconStyle?: "solid" | "brands";
  /** Replaces the icon; gets the colour of the row's icon. */
  iconNode?: (color: string) => ReactNode;
}

interface Props extends RowIcon {
  label: string;
  subtitle?: string;
  /** Below the subtitle. */
  legend?: string;
  /** After the label, on the same line. */
  mark?: ReactNode;
  /** Trailing element. */
  children?: ReactNode;
  /**
   * Gives the icon and the label the error colour; subtitle and legend keep theirs.
   */
  destructive?: boolean;
  /**
   * Changes the opacity only; blocking presses is up to the wrapper.
   */
  faded?: boolean;
}

/** Layout of all settings rows: an icon, texts and a trailing element. */
export function SettingsRowBody(props: Props) {
  const { label, subtitle, legend, mark, children, destructive = false, faded = false } = props;
  const { icon, iconStyle, iconNode } = props;
  const colors = useM3Colors();
  const scale = useSettingsScale();
  const iconColor = destructive ? colors.error : colors.primary;
  // Shared by subtitle and legend, so that both lines look the same.
  const detail = [
    styles.detail,
    { fontSize: 14 * scale, lineHeight: 20 * scale, color: colors.onSurfaceVariant },
  ];
  // Heights and text sizes scale, but widths don't. At a scale of 0.9 the minimum height is 57.6
  // and the vertical padding 12.6, while the texts still begin 64 from the start edge: 16 of
  // padding, 40 for the icon and 8 of margin. Without an icon its box is left out, and they begin
  // at 16.
  return (
    <View
      style={[
        styles.body,
        { minHeight: 64 * scale, paddingVertical: 14 * scale, opacity: faded ? 0.38 : 1 },
      ]}
    >
      {(icon || iconNode) && (
        <View style={styles.icon}>
          {iconNode?.(iconColor) ?? (
            <FaIcon
              name={icon!}
              size={20}
              color={iconColor}
              solid={iconStyle === "solid"}
              brand={iconStyle === "brands"}
            />
          )}
        </View>
      )}
      <View style={styles.texts}>
        <View style={styles.labelLine}>
          <Text
            style={[
              styles.label,
              {
                fontSize: 16 * scale,
                lineHeight: 24 * scale,
                color: destructive ? colors.error : colors.onSurface,
              },
            ]}
          >
            {label}
          </Text>
          {mark}
        </View>
        {subtitle ? <Text style={detail}>{subtitle}</Text> : null}
        {legend ? <Text style={detail}>{legend}</Text> : null}
      </View>
      {children}
    </View>
  );
}

/**
 * Components that draw text beside or above the rows call this too, instead of choosing their own
 * limits, so that title, value and label shrink together.
 */
export function useSettingsScale(): number {
  return useCompactScale(800, 0.9);
}

const styles = StyleSheet.create({
  body: { flexDirection: "row", alignItems: "center", paddingHorizontal: 16 },
  icon: { width: 40, marginEnd: 8, alignItems: "center" },
  texts: { flex: 1, gap: 1 },
  labelLine: { flexDirection: "row", flexWrap: "wrap", alignItems: "center", columnGap: 8 },
  label: { flexShrink: 1, fontFamily: Fonts.semiBold },
  detail: { fontFamily: Fonts.regular },
});
