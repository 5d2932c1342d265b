/*
 * Shows the text and stack of a render error, records the error, and offers to copy it or to try
 * again. The same two strings are displayed and copied, so a pasted report matches the screen.
 * Apart from the error itself, the only state is whether the last copy succeeded.
 */
import { useEffect, useState } from "react";
import { Pressable, ScrollView, StyleSheet, View } from "react-native";
import { SafeAreaView } from "react-native-safe-area-context";
import { copyText } from "@/platform/clipboard";
import { captureBoundaryError, errorStack, errorText } from "@/platform/crashCapture";
import { Text } from "@/ui/text/Text";

interface Props {
  /**
   * Also the key for recording: a new error object is captured again.
   */
  error: Error;
  /** Mounts the route again. */
  retry: () => Promise<void> | void;
}

/**
 * Replaces the app after a render error. It uses no theme and no translations, since these may be what
 * has failed.
 */
export function DiagnosticErrorBoundary({ error, retry }: Props) {
  // Holds the result of the latest copy, so a failed attempt leaves or brings back the label
  // "Copy".
  const [copied, setCopied] = useState(false);
  // Bound to the error, so the render after a copy doesn't record it a second time.
  useEffect(() => captureBoundaryError(error), [error]);
  const message = errorText(error);
  const stack = errorStack(error);
  return (
    <SafeAreaView style={styles.screen}>
      <Text role="heading" style={styles.title}>
        Caught render error
      </Text>
      <Text style={styles.subtitle}>Diagnostic build · also saved to Dev › Crash Diagnostics</Text>
      <ScrollView style={styles.scroll}>
        <Text selectable style={styles.message}>
          {message}
        </Text>
        <Text selectable style={styles.stack}>
          {stack}
        </Text>
      </ScrollView>
      <View style={styles.actions}>
        <Pressable
          role="button"
          style={styles.button}
          onPress={async () => setCopied(await copyText(`${message}\n\n${stack}`))}
        >
          <Text style={styles.label}>{copied ? "Copied" : "Copy"}</Text>
        </Pressable>
        <Pressable role="button" style={styles.button} onPress={() => void retry()}>
          <Text style={styles.label}>Retry</Text>
        </Pressable>
      </View>
    </SafeAreaView>
  );
}

/**
 * Colours are fixed here because no theme is available. The scroll area takes the height that is
 * left, which keeps the buttons on screen however long the stack is. The radius of 24 is half the
 * button height and gives round ends.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, backgroundColor: "#1B1B1A", padding: 20, gap: 8 },
  title: { color: "#FF6B6B", fontSize: 18, fontWeight: "600" },
  subtitle: { color: "#9A9A98", fontSize: 12 },
  scroll: { flex: 1, marginVertical: 12 },
  message: { color: "#FFFFFF", fontSize: 14, marginBottom: 12 },
  stack: { color: "#C6C6C4", fontSize: 11 },
  actions: { flexDirection: "row", gap: 12 },
  button: {
    flex: 1,
    height: 48,
    borderRadius: 24,
    alignItems: "center",
    justifyContent: "center",
    backgroundColor: "#3A3A38",
  },
  label: { color: "#FFFFFF", fontSize: 15, fontWeight: "600" },
});
