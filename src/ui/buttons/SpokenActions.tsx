import { listed } from "@/i18n/listed";
import { HiddenButton } from "@/platform/hiddenButton";

export interface SpokenAction {
  name: string;
  label: string;
  run: () => void;
}

interface Props {
  /** Name of the row's subject. */
  subject: string;
  actions: readonly SpokenAction[];
}

/** A row's swipe actions as hidden buttons, for screen readers in browsers. */
export function SpokenActions({ subject, actions }: Props) {
  return actions.map(({ name, label, run }) => (
    <HiddenButton key={name} label={listed([label, subject])} onPress={run} />
  ));
}
