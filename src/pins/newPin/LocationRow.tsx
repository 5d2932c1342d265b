/*
 * Shows where a new pin will be placed, as one of four views tried in a fixed order: the trail's
 * length, a fixed position, a notice about invalid coordinates, or the live measurement. The first
 * that applies returns early, so the later ones can rely on there being no trail and no fixed
 * position. The live view combines the fix with the location error to choose between accuracy and
 * error title, and to decide whether a line of advice follows.
 */
import { StyleSheet, View } from "react-native";
import { formatCoordinates } from "@/geo/coordinates/coordinates";
import { trailLengthM } from "@/geo/trail/trailPath";
import type { LatLng } from "@/geo/types";
import { useT } from "@/i18n";
import { LOW_ACCURACY_THRESHOLD_M } from "@/location/averagedFix";
import { LOCATION_ERRORS } from "@/location/locationErrors";
import { BulletedLine } from "@/pins/form/BulletedLine";
import type { LocationUnavailableReason } from "@/store/types";
import { Fonts } from "@/theme/fonts";
import { linkColor } from "@/theme/linkColor";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { GpsQualityIndicator } from "@/ui/progress/GpsQualityIndicator";
import { Text } from "@/ui/text/Text";
import { useUnits } from "@/ui/useUnits";
import { RefiningAccuracyText } from "./RefiningAccuracyText";
import type { useFixedPosition } from "./useFixedPosition";
import type { PinFix } from "./usePinFix";

interface Props {
  trail: LatLng[] | null;
  fixed: ReturnType<typeof useFixedPosition>;
  /**
   * Separate from the clearing in fixed, since the form also has to switch on its position watch,
   * which stays off for a seeded place.
   */
  onClear: () => void;
  fix: PinFix;
  /** Reason why there is no exact position. */
  locationError: LocationUnavailableReason | null;
}

/** Position of the new pin and its accuracy. */
export function LocationRow({ trail, fixed, onClear, fix, locationError }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const units = useUnits();
  const text = [styles.text, { color: colors.onSurface }];

  // Comes first because a trail supplies the position itself: neither a fixed position nor the
  // accuracy of a fix is shown beside it.
  if (trail) {
    return (
      <View style={styles.row}>
        <FaIcon name="route" size={15} color={colors.primary} solid />
        <Text style={text}>{units.distance(trailLengthM(trail))}</Text>
      </View>
    );
  }
  // A fixed position hides the live accuracy, which would describe a different place. Clearing it
  // brings the live view back.
  if (fixed.position) {
    const { latitude, longitude } = fixed.position;
    return (
      <View style={styles.row}>
        <FaIcon name="location-dot" size={15} color={colors.primary} solid />
        <Text style={text}>{formatCoordinates(latitude, longitude)}</Text>
        <PlatformPressable
          accessibilityLabel={t("common.clear")}
          hitSlop={8}
          onPress={onClear}
          style={styles.clear}
        >
          <FaIcon name="xmark" size={16} color={colors.onSurfaceVariant} solid />
        </PlatformPressable>
      </View>
    );
  }
  // Announced politely by the live region, so a screen reader user learns that the coordinates
  // were rejected without moving the focus.
  if (fixed.invalid) {
    return (
      <View style={styles.row}>
        <Text accessibilityLiveRegion="polite" style={[styles.text, { color: colors.error }]}>
          {t("gps.invalidCoordinates")}
        </Text>
      </View>
    );
  }
  // Accuracy is a radius in metres, so a larger number is worse. A relaxed fix without any
  // accuracy counts as weak too; one exactly at the threshold does not.
  const isWeak =
    fix.relaxed && (fix.accuracyM === null || fix.accuracyM > LOW_ACCURACY_THRESHOLD_M);
  // "coarse" is not treated as a failure: the accuracy stays visible, and its advice appears only
  // if the fix is weak as well. Other errors replace the accuracy with their title and always
  // bring advice. A weak fix without an error gets the general text.
  const hasAdvice = isWeak || (locationError !== null && locationError !== "coarse");
  return (
    <View style={styles.row}>
      <BulletedLine>
        {locationError && locationError !== "coarse" ? (
          <Text style={[styles.text, { color: colors.error }]}>
            {t(LOCATION_ERRORS[locationError].titleKey)}
          </Text>
        ) : (
          <>
            <GpsQualityIndicator accuracy={fix.accuracyM} colors={colors} />
            <RefiningAccuracyText
              accuracy={fix.accuracyM}
              acquiringLocation={fix.acquiring}
              colors={colors}
            />
          </>
        )}
        <PlatformPressable hitSlop={10} onPress={fixed.paste} style={styles.link}>
          <Text numberOfLines={1} style={[styles.linkText, { color: linkColor(colors) }]}>
            {t("gps.pasteCoordinates")}
          </Text>
        </PlatformPressable>
      </BulletedLine>
      {hasAdvice && (
        <Text style={[styles.advice, { color: colors.onSurfaceVariant }]}>
          {t(locationError ? LOCATION_ERRORS[locationError].detailKey : "home.gpsLockFailed")}
        </Text>
      )}
    </View>
  );
}

/**
 * The advice takes the full width, so the wrapping row puts it on a line of its own. The clear
 * button measures 32, and its hitSlop of 8 on each side makes that 48 to the touch. The link's
 * negative margin cancels its horizontal padding, which keeps its text aligned with its
 * neighbours.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 44,
    flexDirection: "row",
    flexWrap: "wrap",
    alignItems: "center",
    columnGap: 8,
    paddingHorizontal: 4,
  },
  text: { flexShrink: 1, fontFamily: Fonts.medium, fontSize: 14, lineHeight: 20 },
  advice: { width: "100%", fontFamily: Fonts.regular, fontSize: 13, lineHeight: 18 },
  clear: {
    width: 32,
    height: 32,
    borderRadius: 16,
    alignItems: "center",
    justifyContent: "center",
  },
  link: { borderRadius: 8, paddingVertical: 4, paddingHorizontal: 6, marginHorizontal: -6 },
  linkText: { fontFamily: Fonts.medium, fontSize: 13, lineHeight: 18 },
});
