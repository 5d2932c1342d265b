import { type ComponentRef, type ReactNode, useRef } from "react";
import { Modal, StyleSheet, View } from "react-native";
import { SafeAreaProvider } from "react-native-safe-area-context";
import { useModalFocus } from "./useModalFocus";

interface Props {
  visible: boolean;
  /** Accessible name, for browsers. */
  name: string;
  onClose: () => void;
  /** Transparent background. */
  transparent?: boolean;
  children: ReactNode;
}

/** Full-screen modal; Escape and the back button close it. */
export function FullWindow({ visible, name, onClose, transparent = false, children }: Props) {
  return (
    <Modal
      visible={visible}
      transparent={transparent}
      statusBarTranslucent
      navigationBarTranslucent
      aria-label={name}
      animationType="fade"
      onRequestClose={onClose}
    >
      {/* Only this window has insets at the sides if `KeyboardTracking` was used before: it places
          the main window's content beside the navigation bar. */}
      <SafeAreaProvider>
        <Layer isOpen={visible} onClose={onClose}>
          {children}
        </Layer>
      </SafeAreaProvider>
    </Modal>
  );
}

interface LayerProps {
  isOpen: boolean;
  onClose: () => void;
  children: ReactNode;
}

function Layer({ isOpen, onClose, children }: LayerProps) {
  const view = useRef<ComponentRef<typeof View>>(null);
  useModalFocus(view, isOpen, onClose);
  return (
    <View ref={view} style={styles.fill}>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
