/*
 * Opens a full-screen modal in which confetti can be fired repeatedly. Confetti is started through
 * a ref handle, not through a prop, and reports back with a callback when a burst ends. The
 * confetti comes last in the modal, so it is drawn over the buttons and the background.
 */
import { useRef, useState } from "react";
import { Modal, StyleSheet, View } from "react-native";
import { useM3Colors } from "@/theme/ThemeContext";
import { Button } from "@/ui/buttons/Button";
import { M3Arrow } from "@/ui/icons/M3Arrow";
import { Confetti, type ConfettiHandle } from "@/ui/surface/Confetti";
import { CookieBackground } from "@/ui/surface/CookieBackground";

export function ConfettiSection() {
  const colors = useM3Colors();
  const [shown, setShown] = useState(false);
  // Lives outside the modal, so the count goes on after closing and reopening it. The callback
  // adds to the latest count, so bursts that end between two renders are all counted.
  const [ended, setEnded] = useState(0);
  // Null while the confetti isn't mounted, which is why firing uses optional chaining.
  const confetti = useRef<ConfettiHandle>(null);
  return (
    <View style={styles.list}>
      <M3Arrow size={40} color={colors.primary} />
      <Button title="Celebrate" onPress={() => setShown(true)} />
      <Modal visible={shown} onRequestClose={() => setShown(false)}>
        <View style={[styles.screen, { backgroundColor: colors.surface }]}>
          <CookieBackground color={colors.primaryContainer} />
          <Button
            title={`Fire (${ended} bursts have ended)`}
            onPress={() => confetti.current?.fire()}
          />
          <Button variant="ghost" title="Close" onPress={() => setShown(false)} />
          <Confetti ref={confetti} onBurstEnd={() => setEnded((count) => count + 1)} />
        </View>
      </Modal>
    </View>
  );
}

const styles = StyleSheet.create({
  list: { paddingHorizontal: 16, gap: 16 },
  screen: { flex: 1, justifyContent: "center", padding: 16, gap: 8 },
});
