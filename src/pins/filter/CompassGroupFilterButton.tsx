/*
 * Shows the header button that opens the group filter. Icon and background change colour together,
 * from the secondary container pair to the primary pair when filtered is true, so the icon keeps
 * the colour meant for its background.
 */
import { useT } from "@/i18n";
import { hapticActionLink } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { HeaderCircle } from "@/ui/buttons/HeaderCircle";

interface Props {
  /** True if the filter hides pins. */
  filtered: boolean;
  onPress: () => void;
}

export function CompassGroupFilterButton({ filtered, onPress }: Props) {
  const t = useT();
  const colors = useM3Colors();
  return (
    <HeaderCircle
      icon="layer-group"
      solid
      color={filtered ? colors.onPrimary : colors.onSecondaryContainer}
      backgroundColor={filtered ? colors.primary : colors.secondaryContainer}
      accessibilityRole="button"
      accessibilityLabel={t("a11y.compass.groupFilter")}
      accessibilityHint={t("a11y.compass.groupFilterHint")}
      haptic={hapticActionLink}
      onPress={onPress}
    />
  );
}
