/*
 * Connects the search, the user's own pins, the map and the sheet. Typed text goes to a search
 * object with its own store; its results are ordered, turned into places and shown both as rows
 * and as markers. A hook for the sheet holds the selected place and the layout, which decide
 * whether the list or a single place is shown. Submitting, regaining the connection and getting a
 * first position all start a search whose results are then framed on the map.
 */
import { Redirect } from "expo-router";
import {
  type ComponentRef,
  useDeferredValue,
  useEffect,
  useEffectEvent,
  useMemo,
  useRef,
  useState,
} from "react";
import { Keyboard, StyleSheet, View } from "react-native";
import { useSharedValue } from "react-native-reanimated";
import { useStore } from "zustand";
import { DirectionsFlow } from "@/directions/DirectionsFlow";
import { DIRECTIONS_CONFIGURED } from "@/directions/service/fetchRoute";
import type { LatLng } from "@/geo/types";
import { shownLocation } from "@/location/shownLocation";
import { useDisplayedLocation } from "@/location/useUserLocation";
import { onReconnect } from "@/platform/connection";
import { KeyboardTracking } from "@/platform/keyboard";
import { useRenderPerfLog } from "@/platform/useRenderPerfLog";
import { useAppStore, usePersistHydrated } from "@/store/appStore";
import type { Pin } from "@/store/types";
import { NEVER_SCROLLED } from "@/ui/layout/neverScrolled";
import type { TextInput } from "@/ui/text/Text";
import { BAR_MARGIN, CONTROL_GAP, SEARCH_BAR_HEIGHT } from "./layout";
import { SearchMap } from "./map/SearchMap";
import type { SearchMapHandle } from "./map/useSearchCamera";
import { useNearby } from "./nearby/useNearby";
import { FavoritePinStrip } from "./pins/FavoritePinStrip";
import { useOwnPins } from "./pins/useOwnPins";
import { isPin, pinPlace, type Place, targetParams, toPlace, toTarget } from "./place/place";
import { PlaceDetail } from "./place/PlaceDetail";
import { PlaceHeader } from "./place/PlaceHeader";
import { createSearch, isNearbyView } from "./query/createSearch";
import { orderResults } from "./query/searchResults";
import { SearchBar } from "./SearchBar";
import { ListHeader } from "./sheet/ListHeader";
import { MapSheet } from "./sheet/MapSheet";
import { SearchResults } from "./sheet/SearchResults";
import { usePlaceActions } from "./usePlaceActions";
import { useSearchSheet } from "./useSearchSheet";

/**
 * Reads the location at the moment of the call. Defined outside the component, it stays the same
 * function in each render.
 */
const locate = (): LatLng | null => shownLocation();

/**
 * Keeps the content unmounted until both checks pass, so none of its hooks run before that.
 */
export function SearchScreen() {
  const isLoaded = usePersistHydrated();
  const isWelcomed = useAppStore((state) => state.hasCompletedOnboarding);
  // The route can be opened before the state has loaded.
  if (!isLoaded) return null;
  // The onboarding explains the location permission, which this screen asks for.
  if (!isWelcomed) return <Redirect href="/" />;
  return (
    <KeyboardTracking>
      <SearchScreenContent />
    </KeyboardTracking>
  );
}

/** Place search, with the results in a sheet and on the map. */
function SearchScreenContent() {
  useRenderPerfLog("search");
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  const map = useRef<SearchMapHandle>(null);
  const { close, navigateToPlace, handleSavePin } = usePlaceActions();
  const userLocation = useDisplayedLocation();
  const nearby = useNearby();

  // The initializer runs once per mounted screen, so the search and its store survive re-renders.
  const [search] = useState(() => createSearch(locate));
  // Returns `stop` as the cleanup, which ends the search when the screen unmounts. React calls it
  // without a receiver.
  useEffect(() => search.stop, [search]);
  const state = useStore(search.store);
  const { query, results, errorKind } = state;
  const sortMode = useAppStore((store) => store.searchSortMode);
  // Memoized also for its identity: the array is the sheet's `contentKey` while the list is shown,
  // so it should change only with the results or their order.
  const places = useMemo(() => orderResults(results, sortMode).map(toPlace), [results, sortMode]);
  const own = useOwnPins(query, locate);
  const markers = useMemo(() => [...own.matches.map(pinPlace), ...places], [own.matches, places]);
  // A matching own pin turns the nearby view off, even if the search alone would show it.
  const isNearby = isNearbyView(state) && own.matches.length === 0;
  // After an error only own pins count: two matching pins and five earlier places make two rows.
  const rowCount = own.matches.length + (errorKind ? 0 : places.length);

  // Stays true while a place is selected and the strip isn't drawn, so the layout keeps its room
  // and doesn't jump when the place is closed.
  const hasFavorites = own.favorites.length > 0 && query === "";
  // Measured by the strip itself, so it is 0 until the first layout. The last height remains here
  // while the strip is hidden, hence the check where it is passed on.
  const [stripHeight, setStripHeight] = useState(0);
  const [hasRailButtons, setRailButtons] = useState(false);
  const sheet = useSearchSheet({
    field,
    map,
    hasList: !isNearby && rowCount > 0,
    stripHeight: hasFavorites ? stripHeight : 0,
    here: nearby.here,
  });
  const { selected, layout, snaps } = sheet;
  // Shared by the sheet and the map, so that both work with one height. The peek height is only
  // the initial value; a later change of the layout doesn't reset it.
  const sheetHeight = useSharedValue(layout.peek);

  // The list renders before the markers.
  const deferredMarkers = useDeferredValue(markers);
  const [directionsTarget, setDirectionsTarget] = useState<Pin | null>(null);

  // Leaves the keyboard, the list and the camera alone if the search resolves to false.
  async function showWhenFound(searching: Promise<boolean>) {
    if (!(await searching)) return;
    Keyboard.dismiss();
    sheet.lowerList();
    // Sort mode and results are read from the stores after the wait, since the values of this
    // render date from before the search finished.
    const { searchSortMode } = useAppStore.getState();
    const found = orderResults(search.store.getState().results, searchSortMode);
    map.current?.fit([...own.matches, ...found.map(({ coordinate }) => coordinate)], layout.half);
  }
  const handleSubmit = () => void showWhenFound(search.runFullSearch(query.trim()));
  // An effect event sees the latest selection without being a dependency of the effects below.
  // With a place open, the search is still repeated, but its detail and the camera stay as they
  // are.
  const retry = useEffectEvent(() => {
    const searching = search.retry();
    if (!selected) void showWhenFound(searching);
  });
  // Subscribes once per mount; the arrow function passes none of the listener's arguments on.
  useEffect(() => onReconnect(() => retry()), []);
  // Reduced to a boolean so that the effect runs when a position appears and not with each
  // movement. It also runs on mount if the position is already known.
  const hasPosition = userLocation !== null;
  useEffect(() => {
    if (hasPosition) retry();
  }, [hasPosition]);
  // Setting a target opens the directions; closing them sets it back to null.
  const handleDirections = (place: Place) => setDirectionsTarget(toTarget(place, own.pins));

  return (
    <View style={[styles.screen, NEVER_SCROLLED]}>
      {/* First, also for the keyboard; drawn over the map by its z-index. */}
      <View style={[styles.bar, { top: layout.barBottom - SEARCH_BAR_HEIGHT }, sheet.barStyle]}>
        <SearchBar
          ref={field}
          query={query}
          onChangeQuery={search.updateQuery}
          onSubmit={handleSubmit}
          onFocus={sheet.raiseList}
          onBack={selected ? sheet.closePlace : close}
        />
      </View>
      <SearchMap
        ref={map}
        places={deferredMarkers}
        selected={selected}
        onPlacePress={sheet.selectPlace}
        layout={layout}
        width={sheet.width}
        sheetHeight={sheetHeight}
        restHeight={snaps.snapPoints[snaps.index]!}
        onRailChange={setRailButtons}
        isCovered={sheet.coversMap}
      />
      <MapSheet
        snapPoints={snaps.snapPoints}
        index={snaps.index}
        onIndexChange={snaps.onIndexChange}
        visibleHeight={sheetHeight}
        ceiling={layout.ceiling}
        bottomInset={sheet.bottomInset}
        width={layout.columnWidth}
        start={sheet.sheetStart}
        contentKey={selected ?? places}
        header={
          selected ? (
            <PlaceHeader place={selected} />
          ) : (
            <ListHeader state={state} isNearby={isNearby} nearby={nearby} count={rowCount} />
          )
        }
      >
        {selected ? (
          <PlaceDetail
            place={selected}
            onLayout={snaps.onContentHeight}
            onNavigate={() => navigateToPlace(toTarget(selected, own.pins))}
            onSave={isPin(selected, own.pins) ? undefined : () => handleSavePin(selected)}
            onDirections={DIRECTIONS_CONFIGURED ? () => handleDirections(selected) : undefined}
            onCancel={sheet.closePlace}
          />
        ) : (
          <View onLayout={({ nativeEvent }) => snaps.onContentHeight(nativeEvent.layout.height)}>
            <SearchResults
              state={state}
              pins={own.matches}
              places={places}
              isNearby={isNearby}
              nearby={nearby}
              onPress={sheet.openPlace}
            />
          </View>
        )}
      </MapSheet>
      {hasFavorites && !selected && (
        <FavoritePinStrip
          pins={own.favorites}
          userLocation={userLocation}
          onPress={(pin) => sheet.openPlace(pinPlace(pin))}
          gap={CONTROL_GAP}
          edgeInset={BAR_MARGIN}
          trailingInset={hasRailButtons ? 0 : BAR_MARGIN}
          style={sheet.stripStyle(hasRailButtons)}
          onHeight={setStripHeight}
        />
      )}
      <DirectionsFlow
        target={directionsTarget}
        params={targetParams}
        onClose={() => setDirectionsTarget(null)}
      />
    </View>
  );
}

/**
 * The bar floats over the map and takes no touches itself, so the map can still be used beside its
 * controls.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  bar: { position: "absolute", zIndex: 1, pointerEvents: "box-none" },
});
