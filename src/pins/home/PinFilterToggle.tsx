/*
 * A round header button whose colours show whether the filter is open. The caller holds that state
 * and changes it in onPress.
 */
import { useT } from "@/i18n";
import { ignoreSecondTap } from "@/platform/doubleTap";
import { useM3Colors } from "@/theme/ThemeContext";
import { HeaderCircle } from "@/ui/buttons/HeaderCircle";
import { useModalFocus } from "@/ui/dialog/useModalFocus";

interface Props {
  active: boolean;
  onPress: () => void;
  accessibilityLabel?: string;
}

/** Opens and closes the filter field. The back button closes it, too. */
export function PinFilterToggle({ active, onPress, accessibilityLabel }: Props) {
  const t = useT();
  const colors = useM3Colors();
  // Gets the same callback as the tap, so onPress has to toggle.
  useModalFocus(null, active, onPress);
  return (
    <HeaderCircle
      icon="filter"
      solid
      color={active ? colors.onPrimary : colors.onSecondaryContainer}
      backgroundColor={active ? colors.primary : colors.secondaryContainer}
      accessibilityLabel={accessibilityLabel ?? t("a11y.home.filterToggle")}
      accessibilityState={{ selected: active }}
      onPress={() => {
        // Two quick taps that both got through would toggle twice and leave the field as it was.
        ignoreSecondTap();
        onPress();
      }}
    />
  );
}
