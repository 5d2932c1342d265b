/*
 * Shows a pin's photo with buttons to replace or remove it or, without a photo, a camera button
 * above the icon picker. Photo and category belong to the caller: captures, removals and picks go
 * out through callbacks, and the props that come back decide which layout is drawn. The state kept
 * here is whether the last capture failed.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import type { IconId } from "@/marks/icons";
import { PinPhoto } from "@/marks/PinPhoto";
import { IconPicker } from "@/pins/icons/IconPicker";
import { SmallButton } from "@/pins/SmallButton";
import { takePhoto } from "@/platform/camera";
import type { PhotoOutcome } from "@/platform/camera/types";
import { Fonts } from "@/theme/fonts";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { Text } from "@/ui/text/Text";

interface Props {
  photo: string | null;
  /**
   * Gets the uri of a new photo, or null to remove the present one.
   */
  onPhoto: (uri: string | null) => void;
  openCamera?: () => Promise<PhotoOutcome>;
  /** If given, a press on the photo opens the viewer. */
  onView?: (uri: string) => void;
  category: string | null;
  onCategory: (category: IconId) => void;
  temporary: boolean;
}

/** Photo or icon of a pin. The chosen icon is kept while there is a photo. */
export function PhotoSection({
  photo,
  onPhoto,
  openCamera = takePhoto,
  onView,
  category,
  onCategory,
  temporary,
}: Props) {
  const t = useT();
  const colors = useM3Colors();
  // Set anew when a capture ends, so the message stays until a later capture ends without failure.
  // Both layouts show it, since replacing a photo can fail as well.
  const [failed, setFailed] = useState(false);
  const problem = failed && (
    <Text role="alert" style={[styles.problem, { color: colors.error }]}>
      {t("home.photoUnreadable")}
    </Text>
  );

  // Used by the take and the replace button alike. The old photo isn't cleared first, so it stays
  // in place while the camera is open.
  async function capturePhoto() {
    hapticTabSwitch();
    const outcome = await openCamera();
    // An outcome other than "failed" clears an older message. A uri is passed on for "taken"
    // alone; after another outcome the present photo is kept.
    setFailed(outcome.kind === "failed");
    if (outcome.kind === "taken") onPhoto(outcome.uri);
  }

  if (photo) {
    const picture = (
      <PinPhoto
        photoUri={photo}
        category={category ?? ""}
        colors={colors}
        size={96}
        borderRadius={12}
        showBadge={false}
      />
    );
    return (
      <View style={styles.photo}>
        {onView ? (
          <PlatformPressable
            accessibilityLabel={t("a11y.photoViewer.view")}
            haptic={hapticTabSwitch}
            onPress={() => onView(photo)}
            style={styles.picture}
          >
            {picture}
          </PlatformPressable>
        ) : (
          picture
        )}
        <View style={styles.buttons}>
          <SmallButton
            icon="camera"
            label={t("home.replacePhoto")}
            accessibilityLabel={t("a11y.pin.updatePhoto")}
            onPress={capturePhoto}
          />
          <SmallButton
            icon="trash-can"
            color={colors.error}
            label={t("home.removePhoto")}
            accessibilityLabel={t("a11y.pin.removePhoto")}
            onPress={() => onPhoto(null)}
          />
        </View>
        {problem}
      </View>
    );
  }
  return (
    <View style={styles.section}>
      <SmallButton
        icon="camera"
        label={t("home.takePhoto")}
        accessibilityLabel={t("a11y.pin.takePhoto")}
        onPress={capturePhoto}
      />
      {problem}
      <IconPicker selectedCategory={category} onSelect={onCategory} temporary={temporary} />
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 16 },
  picture: { borderRadius: 12 },
  photo: { alignItems: "center", gap: 16 },
  problem: { fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
  buttons: { flexDirection: "row", gap: 8 },
});
