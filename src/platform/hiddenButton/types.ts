/**
 * What a hidden button needs: the name that screen readers announce and the action for a press.
 */
export interface HiddenButtonProps {
  label: string;
  onPress: () => void;
}
