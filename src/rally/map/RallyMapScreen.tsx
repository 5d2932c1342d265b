/*
 * Fills the screen with a map of the rally and lays the rail, the notices and the close button
 * over it. The other members come from `useRallyOthers`, gain their marker texts in
 * `useRallyMapMembers` and go to `RallyMapView`. `useMapControls` links the rail to the map
 * through `mapRef`, and the map reports back through callbacks that decide which rail buttons are
 * shown. The screen closes itself when the rally is gone.
 */
import { useEffect, useEffectEvent, useState } from "react";
import { StyleSheet, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { useT } from "@/i18n";
import { useMapControls } from "@/map/controls/useMapControls";
import { useMapPosition } from "@/map/follow/useMapPosition";
import { PIN_NAME } from "@/map/markers/pinMetrics";
import { MapRail } from "@/map/rail/MapRail";
import { MAP_TOP_CONTROL_INSET } from "@/map/rail/metrics";
import { useRecenterOffer } from "@/map/rail/useRecenterOffer";
import { keepAwake } from "@/platform/keepAwake";
import { useRootViewSize } from "@/platform/rootViewSize";
import { useRenderPerfLog } from "@/platform/useRenderPerfLog";
import { NOBODY, useRallyOthers } from "@/rally/members/useRallyDialMembers";
import { useAppStore, usePersistHydrated } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { CloseButton } from "@/ui/buttons/CloseButton";
import { useGoBack } from "@/ui/buttons/useGoBack";
import { PILL_COLLAPSED_SIZE } from "@/ui/choice/pillMetrics";
import { LOW_WINDOW_PX } from "@/ui/layout/lowWindow";
import { M3Spinner } from "@/ui/progress/M3Spinner";
import { Text } from "@/ui/text/Text";
import { MEMBER_SIZE } from "./MemberMarker";
import { useRallyMapMembers } from "./rallyMapMembers";
import { RallyMapView } from "./RallyMapView";

/**
 * Also the gap between the close button and the safe area, and the side margin of the notice.
 */
const EDGE_PX = 24;
/** Height of the close button with the space above it. */
const CLOSE_PX = 88;
/** Distance from an avatar's centre to the lower edge of its name chip. */
const LABEL_PX = MEMBER_SIZE / 2 + PIN_NAME.gap + PIN_NAME.height;
/** Height of two buttons of the map rail with the space below them. */
const CONTROLS_PX = MAP_TOP_CONTROL_INSET + 2 * PILL_COLLAPSED_SIZE + 28;
/**
 * An avatar is centred on its position, so half of its 40 px reaches outwards and 20 px stay free
 * beside it.
 */
const SIDE_PX = MEMBER_SIZE;

/** The full-screen map of the rally members. */
export function RallyMapScreen() {
  useRenderPerfLog("rally map");
  // Passed as the effect itself, so what `keepAwake` returns is the clean-up that React runs when
  // the screen closes.
  useEffect(keepAwake, []);
  useCloseWithRally();
  const t = useT();
  const colors = useM3Colors();
  const goBack = useGoBack();
  const { top, bottom } = useSafeAreaInsets();
  const { width, height } = useRootViewSize();
  // Null while the members are loading, which shows the spinner; an empty list means that nobody
  // else is there, which shows the notice. Keep the two apart.
  const others = useRallyOthers(true);
  // Needs a list even while loading, hence `NOBODY`. `rosterLoaded` tells the map that this empty
  // list is not yet the answer.
  const members = useRallyMapMembers(others ?? NOBODY);
  const { userLocation, userAccuracyM } = useMapPosition();
  const { bearing, mapRef, faceNorth, fitAll, recenter } = useMapControls();
  // The map feeds `onCenterChange`, and the rail reads `showRecenter`.
  const { showRecenter, onCenterChange } = useRecenterOffer(userLocation);
  // Starts as true, so the button that fits everyone stays away until the map reports otherwise.
  const [isContentVisible, setContentVisible] = useState(true);
  // A low window gives up the room kept for the controls: the bottom padding uses 24 px instead of
  // 88, and the close button moves into the corner to stay off the framed members.
  const isLow = height < LOW_WINDOW_PX;
  return (
    <View style={[styles.fill, { backgroundColor: colors.surface }]}>
      <RallyMapView
        ref={mapRef}
        bearingShared={bearing}
        onCenterChange={onCenterChange}
        onContentVisibilityChange={setContentVisible}
        width={width}
        height={height}
        borderRadius={0}
        framePadding={{
          top: top + (isLow ? EDGE_PX : CONTROLS_PX),
          bottom: bottom + LABEL_PX + (isLow ? EDGE_PX : CLOSE_PX),
          left: SIDE_PX,
          right: SIDE_PX,
        }}
        userLocation={userLocation}
        userAccuracyM={userAccuracyM}
        members={members}
        rosterLoaded={others !== null}
      />
      <MapRail
        compass={{ bearing, onPress: faceNorth }}
        recenter={{ shown: showRecenter, onPress: recenter }}
        fitAll={{ shown: !isContentVisible && !!others?.length, onPress: fitAll }}
      />
      {!others && (
        <View accessible role="progressbar" style={styles.loading}>
          <M3Spinner size={32} strokeWidth={3} color={colors.primary} />
        </View>
      )}
      {others?.length === 0 && (
        <View style={[styles.notice, { bottom: bottom + CLOSE_PX + 20 }]}>
          <View style={[styles.box, { backgroundColor: colors.surfaceContainerHigh }]}>
            <Text role="status" style={[styles.text, { color: colors.onSurfaceVariant }]}>
              {t("rally.mapNobodyYet")}
            </Text>
          </View>
        </View>
      )}
      <View style={[styles.close, isLow && styles.corner, { bottom: bottom + EDGE_PX }]}>
        <CloseButton accessibilityLabel={t("a11y.close")} onPress={goBack} />
      </View>
    </View>
  );
}

/** Goes back as soon as there is no active rally. */
function useCloseWithRally(): void {
  // A null `activeRally` means nothing until the stored state has been restored. Without this
  // check, a screen opened during start-up would close at once.
  const isLoaded = usePersistHydrated();
  const hasNoRally = useAppStore((state) => state.activeRally === null) && isLoaded;
  // An effect event calls the latest go-back function without being a dependency, so a new
  // function does not run the effect again.
  const close = useEffectEvent(useGoBack());
  useEffect(() => {
    // Also runs on mount, so a screen opened without a rally closes too.
    if (hasNoRally) close();
  }, [hasNoRally]);
}

/**
 * `loading` and `notice` take no presses, so the map under them can still be moved. `start` and
 * `end` follow the writing direction. `corner` comes after `close` in the style array and so
 * overrides its `alignSelf`.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  loading: {
    ...StyleSheet.absoluteFill,
    alignItems: "center",
    justifyContent: "center",
    pointerEvents: "none",
  },
  notice: {
    position: "absolute",
    start: EDGE_PX,
    end: EDGE_PX,
    alignItems: "center",
    pointerEvents: "none",
  },
  box: { paddingHorizontal: 14, paddingVertical: 10, borderRadius: 14 },
  text: { fontFamily: Fonts.regular, fontSize: 13, textAlign: "center" },
  close: { position: "absolute", alignSelf: "center" },
  /** In a low window, where a button in the middle would hide more of the map. */
  corner: { alignSelf: "flex-start", start: EDGE_PX },
});
