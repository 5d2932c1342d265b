/*
 * Draws a note icon as a button and leaves the opening itself to the `onPress` of its owner, so it
 * holds no state.
 */
import { useT } from "@/i18n";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";

const ICON_SIZE = 20;
/**
 * Widens the touch area on each side without changing the layout: 12 + 20 + 12 = 44.
 */
const HIT_SLOP = 12;

interface Props {
  onPress: () => void;
  /** Default: `onSurfaceVariant`. */
  color?: string;
}

/** Opens the notes of a pin. */
export function NotesButton({ onPress, color }: Props) {
  const t = useT();
  const { onSurfaceVariant } = useM3Colors();
  return (
    <PlatformPressable
      accessibilityLabel={t("a11y.navigate.openNotes")}
      hitSlop={HIT_SLOP}
      haptic={hapticTabSwitch}
      onPress={onPress}
    >
      <FaIcon name="note-sticky" size={ICON_SIZE} color={color ?? onSurfaceVariant} solid />
    </PlatformPressable>
  );
}
