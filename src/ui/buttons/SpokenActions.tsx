import { Platform, Pressable, StyleSheet } from "react-native";
import { listed } from "@/i18n/listed";

interface SpokenAction {
  name: string;
  label: string;
  run: () => void;
}

interface Props {
  /** Name of the row's subject. */
  subject: string;
  actions: readonly SpokenAction[];
}

/**
 * A row's swipe actions as hidden buttons, for screen readers in browsers. Those on phones have a menu
 * for accessibility actions.
 */
export function SpokenActions({ subject, actions }: Props) {
  if (Platform.OS !== "web") return null;
  return actions.map(({ name, label, run }) => (
    <Pressable
      key={name}
      role="button"
      tabIndex={-1}
      aria-label={listed([label, subject])}
      onPress={run}
      style={styles.unseen}
    />
  ));
}

const styles = StyleSheet.create({
  unseen: { position: "absolute", bottom: 0, width: 1, height: 1, opacity: 0, overflow: "hidden" },
});
