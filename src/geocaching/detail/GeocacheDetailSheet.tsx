/*
 * Shows a cache's details in a bottom sheet, with the same hook, body and actions as the full
 * screen. The caller owns the cache and the visibility, while the inner component loads the full
 * record and creates the pin when navigation starts. Moving to the navigation is left to the
 * caller, who receives the pin's id.
 */
import { StyleSheet, useWindowDimensions, View } from "react-native";
import type { Geocache } from "@/geocaching/model/geocache";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { isLowWindow } from "@/ui/layout/lowWindow";
import { BottomSheet } from "@/ui/sheet/BottomSheet";
import { Text } from "@/ui/text/Text";
import { GeocacheDetailActions } from "./GeocacheDetailActions";
import { GeocacheDetailBody } from "./GeocacheDetailBody";
import { useGeocacheDetail } from "./useGeocacheDetail";

interface ActionProps {
  /**
   * Called only once a pin exists in the store, so the id can be used right away.
   */
  onNavigate: (pinId: string) => void;
  /** Absent while the map is visible. */
  onShowOnMap?: (() => void) | undefined;
}

interface Props extends ActionProps {
  /**
   * Separate from visible, so the caller can keep the cache set until onClose and the content does
   * not vanish during the closing animation.
   */
  cache: Geocache | null;
  visible: boolean;
  /** Called after the closing animation. */
  onClose: () => void;
}

/** The details of a cache that was found by a search. */
export function GeocacheDetailSheet({ cache, visible, onClose, ...actions }: Props) {
  // The key mounts the content anew for another cache. Without it, a revealed hint or opened logs
  // would carry over and show the next cache's spoilers.
  return (
    <BottomSheet visible={visible} onClose={onClose} accessibilityLabel={cache?.name ?? ""}>
      {cache && <Detail key={cache.uid} found={cache} {...actions} />}
    </BottomSheet>
  );
}

function Detail({ found, onNavigate, onShowOnMap }: ActionProps & { found: Geocache }) {
  const { onSurfaceVariant } = useM3Colors();
  const detail = useGeocacheDetail(found);
  const { cache, loading, error, distance } = detail;
  // In landscape the actions stand beside the text: below it they would be out of sight.
  const isLow = isLowWindow(useWindowDimensions());
  // Satisfies the type: the hook also accepts null, but here it gets a cache and falls back to it
  // while nothing fuller has arrived.
  if (!cache) return null;
  return (
    <View style={styles.column}>
      <Text numberOfLines={1} style={[styles.code, { color: onSurfaceVariant }]}>
        {cache.code}
      </Text>
      <View style={isLow ? styles.columns : styles.column}>
        <View style={isLow && styles.body}>
          <GeocacheDetailBody {...{ cache, loading, error, distance }} surface="sheet" />
        </View>
        <View style={isLow && styles.actions}>
          <GeocacheDetailActions
            archived={cache.status === "archived"}
            savedPermanently={detail.savedPermanently}
            onNavigate={() => {
              const pinId = detail.startNavigation();
              if (pinId) onNavigate(pinId);
            }}
            onSave={detail.save}
            onShowOnMap={onShowOnMap}
            surface="sheet"
          />
        </View>
      </View>
    </View>
  );
}

/**
 * In landscape the actions keep a fixed width of 200 and the text takes the rest: in a row 700
 * wide, 700 - 200 - 20 leaves 480.
 */
const styles = StyleSheet.create({
  column: { gap: 8 },
  columns: { flexDirection: "row", gap: 20 },
  body: { flex: 1 },
  actions: { width: 200 },
  code: { fontFamily: Fonts.medium, fontSize: 13 },
});
