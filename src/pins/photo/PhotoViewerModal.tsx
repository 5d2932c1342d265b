/*
 * Shows one photo over the whole window, on a dark backdrop with a close button. The caller owns
 * the open state through uri: closing only calls onClose, and the viewer disappears once the
 * caller passes null. The window, the backdrop and the button share one close function, so they
 * give the same haptic feedback.
 */
import { Image, Pressable, StyleSheet, useWindowDimensions } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useT } from "@/i18n";
import { useDisplayUri } from "@/marks/useDisplayUri";
import { isSecondTap } from "@/platform/doubleTap";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { FullWindow } from "@/ui/dialog/FullWindow";
import { Scrim } from "@/ui/dialog/Scrim";
import { FaIcon } from "@/ui/icons/FaIcon";
import { useSideInsets } from "@/ui/layout/useSideInsets";

interface Props {
  /** The photo to show; null closes the viewer. */
  uri: string | null;
  onClose: () => void;
}

/** Full-screen photo viewer. */
export function PhotoViewerModal({ uri, onClose }: Props) {
  const t = useT();
  function close() {
    hapticTabSwitch();
    onClose();
  }
  return (
    <FullWindow
      visible={uri !== null}
      name={t("a11y.photoViewer.photo")}
      transparent
      onClose={close}
    >
      {uri !== null && <Viewer uri={uri} onClose={close} />}
    </FullWindow>
  );
}

/**
 * A component of its own, mounted only while there is a uri, so its hooks always get a string and
 * don't run while the viewer is closed.
 */
function Viewer({ uri, onClose }: { uri: string; onClose: () => void }) {
  const t = useT();
  // The image gets the size of the window and is fitted into it by "contain", so it is never
  // cropped. New dimensions, as after a rotation, render it again.
  const { width, height } = useWindowDimensions();
  const { top } = useSafeAreaInsets();
  const { end } = useSideInsets();
  // While this is null the image is left out, but the backdrop and the close button are there, so
  // the viewer can still be closed.
  const display = useDisplayUri(uri);
  // Night mode makes the backdrop fully black and shows the photo at 40 % opacity, to give off
  // less light.
  const { nightMode } = useM3Colors();
  return (
    <>
      <Scrim onPress={onClose} style={[styles.backdrop, nightMode && styles.black]}>
        {display !== null && (
          <Image
            source={{ uri: display }}
            resizeMode="contain"
            accessible
            accessibilityRole="image"
            accessibilityLabel={t("a11y.photoViewer.photo")}
            style={[{ width, height }, nightMode && styles.dimmed]}
          />
        )}
      </Scrim>
      <Pressable
        role="button"
        aria-label={t("a11y.photoViewer.close")}
        hitSlop={12}
        onPress={(event) => isSecondTap(event) || onClose()}
        style={[styles.close, { top: top + 12, end: end + 16 }]}
      >
        <FaIcon name="xmark" size={22} color="#FFFFFF" solid />
      </Pressable>
    </>
  );
}

/**
 * black has to follow backdrop in the style array, since the later background colour wins. The
 * close button measures 44, and its hitSlop of 12 on each side makes the touch area 68.
 */
const styles = StyleSheet.create({
  backdrop: {
    flex: 1,
    alignItems: "center",
    justifyContent: "center",
    backgroundColor: "rgba(0,0,0,0.92)",
  },
  black: { backgroundColor: "#000000" },
  dimmed: { opacity: 0.4 },
  close: {
    position: "absolute",
    width: 44,
    height: 44,
    borderRadius: 22,
    alignItems: "center",
    justifyContent: "center",
    backgroundColor: "rgba(0,0,0,0.45)",
  },
});
