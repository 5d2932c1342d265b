import { Platform, Pressable, StyleSheet } from "react-native";
import { listed } from "@/i18n/listed";

interface SpokenAction {
  name: string;
  label: string;
  run: () => void;
}

interface Props {
  /** Whose actions they are. */
  subject: string;
  actions: readonly SpokenAction[];
}

/**
 * What a row offers by a swipe, for those who can't see it. A phone's screen reader has a menu for
 * that; a browser's finds only what stands in the page: buttons that take no room and no keyboard's stop.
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
  unseen: { position: "absolute", bottom: 0, width: 1, height: 1, opacity: 0 },
});
