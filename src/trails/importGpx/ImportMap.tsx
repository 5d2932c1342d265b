/*
 * Shows one entry of the import list on a MiniMap by dressing it up as a stored trail and pin,
 * without putting anything in the store. Without an entry, both are passed as null.
 */
import { useMemo } from "react";
import { StyleSheet, View } from "react-native";
import { MiniMap } from "@/map/mini/MiniMap";
import type { Trail } from "@/store/types";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import type { GpxImportListItem } from "./importItems";

/** The trail as it would be saved; null for a single point. */
function previewTrail({ key, item }: GpxImportListItem): Trail | null {
  // Single points have no trail, so just their pin is shown.
  if (!item.trail) return null;
  // Takes the points out, since they need an accuracy of null added; the other fields stay
  // together in "times".
  const { points, ...times } = item.trail;
  return {
    pinId: key,
    points: points.map((point) => ({ ...point, accuracy: null })),
    startedAt: times.startedAt,
    endedAt: times.endedAt,
    intervalM: 0,
    ...(times.drawn ? { drawn: true } : {}),
  };
}

/** Mini map of the focused item. */
export function ImportMap({ entry }: { entry: GpxImportListItem | undefined }) {
  // Entries keep their identity while the selection changes, so ticking a checkbox builds neither
  // a new trail nor a new pin.
  const trail = useMemo(() => entry && previewTrail(entry), [entry]);
  const pin = useMemo(
    () =>
      entry && {
        id: `gpx-preview-${entry.key}`,
        name: entry.item.name,
        latitude: entry.item.latitude,
        longitude: entry.item.longitude,
        category: entry.item.category,
        photoUri: null,
        createdAt: 0,
        unseen: false,
      },
    [entry],
  );
  return (
    <View style={styles.map}>
      <MiniMap
        trail={trail ?? null}
        pin={pin ?? null}
        userLocation={null}
        reframeKey={entry?.key}
        mapAccessibilityLabel={entry?.item.name}
      />
    </View>
  );
}

const styles = StyleSheet.create({ map: { paddingHorizontal: SETTINGS_GUTTER } });
