/*
 * Offers three links for a pin: open it in maps, copy its coordinates, share them. With a trail,
 * the first link opens a dialog that asks for an end of the trail, and maps opens after the
 * choice; without one, maps opens at once. Copying and sharing use the same copied state, which
 * changes the copy link's label and disables it.
 */
import { useState } from "react";
import { Pressable, StyleSheet } from "react-native";
import { useT } from "@/i18n";
import { BulletedLine } from "@/pins/form/BulletedLine";
import { fixedCoordinates } from "@/pins/share/pinPlaces";
import { openPinInMaps, sharePin } from "@/pins/share/sharePin";
import { TrailEndpointDialog } from "@/pins/share/TrailEndpointDialog";
import { copyText } from "@/platform/clipboard";
import { isSecondTap } from "@/platform/doubleTap";
import type { Pin, Trail } from "@/store/types";
import { Fonts } from "@/theme/fonts";
import { hapticActionLink } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import { useCopied } from "@/ui/useCopied";

interface Props {
  pin: Pin;
  trail: Trail | null;
}

/** Buttons that copy or share a pin's coordinates. */
export function PinLinks({ pin, trail }: Props) {
  const t = useT();
  const [asksForEnd, setAsksForEnd] = useState(false);
  const [copied, confirmCopy] = useCopied();

  async function copy() {
    // The haptic and the new label confirm a copy, so both are skipped if copyText reports
    // failure.
    if (!(await copyText(fixedCoordinates(pin, ", ")))) return;
    hapticActionLink();
    confirmCopy();
  }

  async function share() {
    // A truthy result is confirmed on the copy link, just as after a copy.
    if (await sharePin(pin, t, trail)) confirmCopy();
  }

  return (
    <>
      <BulletedLine style={styles.row}>
        <Link
          label={t("home.openInMaps")}
          onPress={() => (trail ? setAsksForEnd(true) : void openPinInMaps(pin, t))}
        />
        <Link
          label={t(copied ? "home.coordinatesCopied" : "home.copyCoordinates")}
          confirmed={copied}
          onPress={copy}
        />
        <Link label={t("home.shareCoordinates")} onPress={share} />
      </BulletedLine>
      <TrailEndpointDialog
        visible={asksForEnd}
        pinName={pin.name}
        onDismiss={() => setAsksForEnd(false)}
        onSelect={(destination) => {
          // Closed first, so that the dialog isn't still open when the user comes back from maps.
          setAsksForEnd(false);
          // The trail can become null while the dialog is open; then no destination is passed on.
          void openPinInMaps(pin, t, trail && { trail, destination });
        }}
      />
    </>
  );
}

/**
 * Enlarges the touch area beyond the small text: at normal text size its height is 18 + 2 × 6
 * padding + 2 × 12 margin = 54.
 */
const TOUCH_MARGIN = { top: 12, bottom: 12, left: 4, right: 4 };

interface LinkProps {
  label: string;
  onPress: () => void;
  /** Disabled for a moment after a copy. */
  confirmed?: boolean;
}

/**
 * Drops the second tap of a double tap, which would otherwise run the action twice: onPress is
 * called only if isSecondTap gives false.
 */
function Link({ label, onPress, confirmed = false }: LinkProps) {
  const colors = useM3Colors();
  return (
    <Pressable
      role="link"
      aria-label={label}
      disabled={confirmed}
      hitSlop={TOUCH_MARGIN}
      onPress={(event) => isSecondTap(event) || onPress()}
      style={({ pressed }) => [styles.link, pressed && styles.pressed]}
    >
      {confirmed && <FaIcon name="check" size={12} color={colors.primary} solid />}
      <Text style={[styles.label, { color: colors.primary }]}>{label}</Text>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { justifyContent: "center" },
  link: {
    flexDirection: "row",
    alignItems: "center",
    gap: 5,
    paddingVertical: 6,
    borderRadius: 6,
    outlineOffset: 2,
  },
  pressed: { opacity: 0.6 },
  label: { fontFamily: Fonts.semiBold, fontSize: 13, lineHeight: 18 },
});
