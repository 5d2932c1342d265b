/*
 * Shows the buttons that fit the state of the picker, and reports presses through callbacks
 * without changing any state itself. With at least one point drawn, there are buttons to remove,
 * add, save and delete; before that, a single button begins the trail or confirms the place,
 * depending on `mode`. The close button stands below in each case. The parent passes new points
 * down after a press, and the layout follows from their number and from the free height.
 */
import { type StyleProp, StyleSheet, View, type ViewStyle } from "react-native";
import { formatCoordinates } from "@/geo/coordinates/coordinates";
import type { LatLng } from "@/geo/types";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { Button } from "@/ui/buttons/Button";
import { CloseButton } from "@/ui/buttons/CloseButton";
import { OutlinedButton } from "@/ui/buttons/OutlinedButton";
import type { PickMode } from "./usePicker";

/**
 * Spread before the other props of each outlined button, so a prop written after it wins.
 */
const OUTLINED = {
  fontSize: 15,
  fontFamily: Fonts.semiBold,
  numberOfLines: 1,
  frosted: true,
} as const;

/**
 * With less height than this below the crosshair, "Save trail" and "Delete trail" share a row: a row each
 * would cover the crosshair if texts are large.
 */
const MIN_HEIGHT_FOR_ROWS_PX = 270;

interface Props {
  mode: PickMode;
  /** The trail being drawn; null before its first point. */
  trailPoints: readonly LatLng[] | null;
  /** The place at the crosshair. */
  center: LatLng;
  /** Distance in pixels from the crosshair's centre down to the lower edge of these buttons. */
  heightBelowCrosshair: number;
  onUseLocation: () => void;
  onBuildTrail: () => void;
  onAddPoint: () => void;
  onRemovePoint: () => void;
  onSaveTrail: () => void;
  onDeleteTrail: () => void;
  onClose: () => void;
  closeLabel: string;
  style?: StyleProp<ViewStyle>;
}

/** Buttons of the map picker. */
export function PickerActionCluster({
  mode,
  trailPoints,
  center,
  heightBelowCrosshair,
  onUseLocation,
  onBuildTrail,
  onAddPoint,
  onRemovePoint,
  onSaveTrail,
  onDeleteTrail,
  onClose,
  closeLabel,
  style,
}: Props) {
  const t = useT();
  // Only spoken, in the accessibility labels for adding a point and for confirming the place.
  const coords = formatCoordinates(center.latitude, center.longitude);
  // Null and an empty list both count as 0 and lead to the buttons for a trail not yet begun.
  const count = trailPoints?.length ?? 0;
  // With 300 pixels below the crosshair, saving and deleting get a row each; with 250 they share
  // one.
  const hasRows = heightBelowCrosshair >= MIN_HEIGHT_FOR_ROWS_PX;
  // A trail needs two points. With a single one the button is disabled and gets no label of its
  // own for screen readers, as there is no count worth telling.
  const saveButton = (
    <Button
      title={t("pickLocation.saveTrail")}
      icon="route"
      disabled={count < 2}
      accessibilityLabel={count > 1 ? t("a11y.pickLocation.saveTrail", { count }) : undefined}
      onPress={onSaveTrail}
    />
  );
  // Built once, like the save button, because both layouts below place the same element.
  const deleteButton = (
    <OutlinedButton
      {...OUTLINED}
      label={t("pickLocation.deleteTrail")}
      icon="trash-can"
      onPress={onDeleteTrail}
    />
  );
  // Drawn points are checked before `mode`, so the drawing buttons stay for as long as there is a
  // point.
  return (
    <View style={[styles.column, style]}>
      {count > 0 ? (
        <>
          <View style={styles.row}>
            <OutlinedButton
              {...OUTLINED}
              label={t("pickLocation.removePoint")}
              icon="minus"
              disabled={count < 2}
              onPress={onRemovePoint}
              style={styles.half}
            />
            <View style={styles.half}>
              <Button
                title={t("pickLocation.addPoint")}
                icon="plus"
                accessibilityLabel={t("a11y.pickLocation.addPoint", { coords })}
                onPress={onAddPoint}
              />
            </View>
          </View>
          {hasRows ? (
            <>
              {saveButton}
              {deleteButton}
            </>
          ) : (
            <View style={styles.row}>
              <View style={styles.half}>{deleteButton}</View>
              <View style={styles.half}>{saveButton}</View>
            </View>
          )}
        </>
      ) : mode === "trail" ? (
        <Button
          title={t("pickLocation.beginTrail")}
          icon="route"
          accessibilityHint={t("a11y.pickLocation.buildTrailHint")}
          onPress={onBuildTrail}
        />
      ) : (
        <Button
          title={t("pickLocation.confirm")}
          icon="location-dot"
          accessibilityLabel={t("a11y.pickLocation.confirm", { coords })}
          onPress={onUseLocation}
        />
      )}
      <View style={styles.close}>
        <CloseButton accessibilityLabel={closeLabel} onPress={onClose} />
      </View>
    </View>
  );
}

/**
 * With `box-none`, the containers take no touches themselves: a drag that starts in a gap between
 * buttons can reach what lies below.
 */
const styles = StyleSheet.create({
  column: { gap: 12, pointerEvents: "box-none" },
  row: { flexDirection: "row", gap: 12, pointerEvents: "box-none" },
  half: { flex: 1 },
  close: { alignItems: "center", pointerEvents: "box-none" },
});
