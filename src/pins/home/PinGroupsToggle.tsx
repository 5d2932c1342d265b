/*
 * A header button that works as a switch for grouping. The switch reports the opposite of its
 * prop: flattened means that grouping is off, so checked is false and the button is dimmed. The
 * caller flips the value in onPress.
 */
import { useT } from "@/i18n";
import { useM3Colors } from "@/theme/ThemeContext";
import { HeaderCircle } from "@/ui/buttons/HeaderCircle";

interface Props {
  /** True while the list shows no groups. */
  flattened: boolean;
  onPress: () => void;
}

export function PinGroupsToggle({ flattened, onPress }: Props) {
  const t = useT();
  const colors = useM3Colors();
  return (
    <HeaderCircle
      icon="layer-group"
      color={flattened ? colors.onSurfaceVariant : colors.onSecondaryContainer}
      backgroundColor={flattened ? colors.surfaceContainerHigh : colors.secondaryContainer}
      opacity={flattened ? 0.7 : 1}
      accessibilityRole="switch"
      accessibilityLabel={t("groups.manageTitle")}
      accessibilityState={{ checked: !flattened }}
      onPress={onPress}
    />
  );
}
