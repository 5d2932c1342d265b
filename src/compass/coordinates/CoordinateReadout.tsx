/*
 * Shows the position as text in the chosen format, with a copy button, and below it the elevation
 * next to whatever the parent passes in. The store holds both the chosen format and the switch
 * that hides the readout; the children are shown in either case. A tap writes the next format to
 * the store, and the subscription there brings the new text.
 */
import type { ReactNode } from "react";
import { StyleSheet, View } from "react-native";
import { useCompassPosition } from "@/compass/useCompassPosition";
import { formatCoordinates, resolveCoordFormat } from "@/geo/coordinates/coordinates";
import type { LatLng } from "@/geo/types";
import { useT } from "@/i18n";
import { listed } from "@/i18n/listed";
import { useCurrentElevation } from "@/location/elevation/useCurrentElevation";
import { copyText } from "@/platform/clipboard";
import { announce } from "@/platform/screenReader";
import { useAppStore } from "@/store/appStore";
import { faintColor } from "@/theme/faintColor";
import { Fonts } from "@/theme/fonts";
import { hapticActionLink, hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { gpsQuality } from "@/ui/progress/gpsQuality";
import { LeftToRight } from "@/ui/text/LeftToRight";
import { Text } from "@/ui/text/Text";
import { useCopied } from "@/ui/useCopied";
import { useUnits } from "@/ui/useUnits";
import { nextCoordFormat } from "./nextFormat";

/**
 * The user's coordinates; a tap switches to the next format. The children stand below them, beside
 * the elevation.
 */
export function CoordinateReadout({ children }: { children: ReactNode }) {
  const isShown = useAppStore((state) => state.showCoordinates);
  const { userLocation, userAccuracyM } = useCompassPosition();
  return (
    <View style={styles.readout}>
      {isShown && (
        <LeftToRight style={styles.coordinates}>
          {userLocation && <Coordinates place={userLocation} accuracyM={userAccuracyM} />}
        </LeftToRight>
      )}
      <View style={styles.below}>
        {children}
        {isShown && userLocation && <Elevation />}
      </View>
    </View>
  );
}

/**
 * Mounted only while there is a position, so `place` is never null here. The accuracy still can
 * be.
 */
function Coordinates({ place, accuracyM }: { place: LatLng; accuracyM: number | null }) {
  const t = useT();
  const colors = useM3Colors();
  const units = useUnits();
  const chosen = useAppStore((state) => state.coordFormat);
  const { latitude, longitude } = place;
  // The stored choice may not apply at this place: the British grid falls back to another format
  // outside Great Britain. Text and tag both use the resolved format, so they match.
  const format = resolveCoordFormat(latitude, longitude, chosen);
  const coords = formatCoordinates(latitude, longitude, format);
  const tags = { DD: "DD", DMS: "DMS", PLUS: t("compass.coordFormatPlus"), OSGB: "OS" };
  // A poor fix shows its error, in case the coordinates are read out to somebody.
  const isVague = accuracyM !== null && gpsQuality(accuracyM) === "poor";
  // Either false or a text such as "±" with a distance. It takes the place of the format's tag and
  // is also read out by screen readers; an unknown accuracy counts as no doubt.
  const doubt = isVague && `±${units.distance(accuracyM)}`;
  const [copied, confirmCopy] = useCopied();

  // Copies the bare coordinates, without the tag or the error. If copying fails, it stops before
  // the haptic, the check mark and the announcement, so none of them confirms a copy that didn't
  // happen.
  async function copy() {
    if (!(await copyText(coords))) return;
    hapticActionLink();
    confirmCopy();
    announce(t("home.coordinatesCopied"));
  }
  return (
    <View style={styles.row}>
      <PlatformPressable
        accessibilityLabel={t("a11y.compass.coordsTapToChangeFormat", {
          coords: doubt ? listed([coords, doubt]) : coords,
        })}
        hitSlop={8}
        onPress={() => {
          // Passes on the stored choice, not the resolved format, because `nextCoordFormat`
          // resolves it itself.
          useAppStore.getState().setCoordFormat(nextCoordFormat(place, chosen));
          hapticTabSwitch();
        }}
        style={styles.press}
      >
        <Text numberOfLines={1} style={[styles.text, { color: colors.onSurfaceVariant }]}>
          {coords}
          <Text style={[styles.text, !doubt && { color: faintColor(colors) }]}>
            {"  ·  "}
            {doubt || tags[format]}
          </Text>
        </Text>
      </PlatformPressable>
      <PlatformPressable
        accessibilityLabel={t("home.copyCoordinates")}
        hitSlop={{ top: 10, bottom: 10, left: 4, right: 12 }}
        onPress={copy}
        style={styles.copy}
      >
        <FaIcon
          name={copied ? "check" : "copy"}
          size={13}
          color={copied ? colors.primary : colors.onSurfaceVariant}
          solid={copied}
        />
      </PlatformPressable>
    </View>
  );
}

/**
 * A component of its own, so that the elevation hook runs only while coordinates are shown and a
 * position is known. It draws nothing until there is an elevation.
 */
function Elevation() {
  const t = useT();
  const { onSurfaceVariant: color } = useM3Colors();
  const units = useUnits();
  const elevation = useCurrentElevation();
  if (!elevation) return null;
  const value = units.elevation(elevation.altitudeMsl);
  return (
    <View
      accessible
      role="img"
      aria-label={t("compass.elevationA11y", { value })}
      style={styles.elevation}
    >
      <FaIcon name="mountain" size={11} color={color} solid />
      <Text style={[styles.text, { color }]}>{value}</Text>
    </View>
  );
}

/**
 * The coordinates may shrink to one cut-off line, which keeps the copy button's 20 by 20 in view.
 * Its hit slop widens the touch area to 36 by 40, with the smaller share on the side of the
 * coordinates.
 */
const styles = StyleSheet.create({
  readout: { alignSelf: "flex-start", alignItems: "flex-start", gap: 4 },
  // Reserved before the first position, so that nothing moves when it comes.
  coordinates: { minHeight: 20 },
  below: { flexDirection: "row", alignItems: "center", gap: 12 },
  row: { flexDirection: "row", alignItems: "center", gap: 6 },
  press: { flexShrink: 1, borderRadius: 6 },
  copy: { width: 20, height: 20, borderRadius: 6, alignItems: "center", justifyContent: "center" },
  text: {
    fontFamily: Fonts.semiBold,
    fontSize: 13,
    lineHeight: 17,
    letterSpacing: 0.3,
    textAlign: "left",
  },
  elevation: { flexDirection: "row", alignItems: "center", gap: 6 },
});
