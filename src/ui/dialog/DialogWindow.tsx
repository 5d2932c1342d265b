/*
 * Places the dialog in a native modal window and keeps that window mounted until the closing
 * animation has had its time. Without the delay, the window would vanish together with the dialog
 * as soon as `visible` turns false.
 */
import { type ComponentProps, useEffect, useState } from "react";
import { Modal } from "react-native";
import { M3_DIALOG_EXIT_MS, M3Dialog } from "./M3Dialog";

/** A dialog over the whole window, system bars included; the system's back button dismisses it. */
export function DialogWindow(props: Omit<ComponentProps<typeof M3Dialog>, "onBack" | "hasWindow">) {
  const { visible, onDismiss } = props;
  const [mounted, setMounted] = useState(visible);
  if (visible && !mounted) setMounted(true);
  useEffect(() => {
    if (visible) return;
    const timer = setTimeout(() => setMounted(false), M3_DIALOG_EXIT_MS);
    // Reopening within the 150 ms cancels the unmount.
    return () => clearTimeout(timer);
  }, [visible]);
  if (!mounted) return null;
  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      aria-label={props.title}
      onRequestClose={onDismiss}
    >
      <M3Dialog {...props} hasWindow />
    </Modal>
  );
}
