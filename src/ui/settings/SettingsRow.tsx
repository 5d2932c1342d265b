/*
 * Draws one row of a settings list, as a button or as plain information depending on `onPress`.
 * SettingsRowBody lays out the icon and texts, and this component fills its trailing slot with a
 * value, a custom node or an arrow. The same body goes into either wrapper, and both wrappers
 * carry one spoken label for the whole row.
 */
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { IS_RTL } from "@/i18n/direction";
import { listed } from "@/i18n/listed";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { GroupedListItem } from "@/ui/list/GroupedList";
import type { GroupedPosition } from "@/ui/list/groupedRows";
import { NotificationDot } from "@/ui/status/NotificationDot";
import { Text } from "@/ui/text/Text";
import { SETTINGS_GUTTER, TRAILING_CONTROL_GAP } from "./settingsMetrics";
import { type RowIcon, SettingsRowBody, useSettingsScale } from "./SettingsRowBody";

interface Props extends RowIcon {
  label: string;
  subtitle?: string;
  /** Text at the end of the row, instead of the chevron. */
  value?: string;
  /**
   * Suppresses the chevron, but can stand beside `value`.
   */
  trailingNode?: ReactNode;
  /**
   * Without it the row has no press handling and no arrow, and is exposed as a single labelled
   * image.
   */
  onPress?: () => void;
  destructive?: boolean;
  position?: GroupedPosition;
  /**
   * Has an effect only on a row with `onPress` and neither `value` nor `trailingNode`.
   */
  showChevron?: boolean;
  /** Opens something outside the app. */
  external?: boolean;
  /** Shows a notification dot after the label. */
  showDot?: boolean;
  /** By default the label with its value or subtitle. */
  accessibilityLabel?: string;
  /**
   * Used only together with `onPress`.
   */
  accessibilityHint?: string;
}

/** Row of a settings list; with `onPress` it is a button. */
export function SettingsRow({
  label,
  subtitle,
  value,
  trailingNode,
  onPress,
  destructive = false,
  position = "solo",
  showChevron = true,
  external = false,
  showDot = false,
  accessibilityLabel,
  accessibilityHint,
  ...icon
}: Props) {
  const colors = useM3Colors();
  const scale = useSettingsScale();
  // An empty value counts as none and falls back to the subtitle. With both given, the value wins:
  // label "Theme", subtitle "Colours" and value "Dark" are spoken as "Theme" and "Dark", though
  // the subtitle stays visible.
  const detail = value || subtitle;
  const spoken = accessibilityLabel ?? listed([label, detail]);
  // The arrow marks a row that leads somewhere, so a value or a control at the end takes its
  // place.
  const leadsOn = onPress && showChevron && !value && !trailingNode;
  // Points in the reading direction, so it flips for right-to-left languages. The icon for
  // external targets is the same in both directions.
  const chevron = IS_RTL ? "chevron-left" : "chevron-right";

  const body = (
    <SettingsRowBody
      {...icon}
      label={label}
      subtitle={subtitle}
      destructive={destructive}
      mark={showDot && <NotificationDot size={8} />}
    >
      {value ? (
        <Text
          style={[
            styles.value,
            { fontSize: 14 * scale, lineHeight: 20 * scale, color: colors.onSurfaceVariant },
          ]}
        >
          {value}
        </Text>
      ) : null}
      {trailingNode && <View style={styles.trailing}>{trailingNode}</View>}
      {leadsOn && (
        <FaIcon
          name={external ? "up-right-from-square" : chevron}
          size={14}
          color={colors.onSurfaceVariant}
          solid
          style={styles.trailing}
        />
      )}
    </SettingsRowBody>
  );
  // `position` tells the list item where it stands in its group. In the branch without `onPress`,
  // `accessible` joins the texts into one element, so that a screen reader reads `spoken` once
  // instead of stopping at each text.
  return (
    <GroupedListItem
      item={position}
      style={[styles.card, { backgroundColor: colors.surfaceContainer }]}
    >
      {onPress ? (
        <PlatformPressable
          scrollCancel
          accessibilityLabel={spoken}
          accessibilityHint={accessibilityHint}
          haptic={hapticTabSwitch}
          onPress={onPress}
        >
          {body}
        </PlatformPressable>
      ) : (
        <View accessible role="img" aria-label={spoken}>
          {body}
        </View>
      )}
    </GroupedListItem>
  );
}

const styles = StyleSheet.create({
  card: { marginHorizontal: SETTINGS_GUTTER },
  // Long values wrap instead of squeezing the label.
  value: {
    marginStart: TRAILING_CONTROL_GAP,
    flexShrink: 1,
    maxWidth: "55%",
    fontFamily: Fonts.regular,
  },
  trailing: { marginStart: TRAILING_CONTROL_GAP },
});
