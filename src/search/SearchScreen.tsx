import { Redirect } from "expo-router";
import { type ComponentRef, useDeferredValue, useEffect, useMemo, useRef, useState } from "react";
import { Keyboard, StyleSheet, View } from "react-native";
import { useSharedValue } from "react-native-reanimated";
import { useStore } from "zustand";
import { DirectionsFlow } from "@/directions/DirectionsFlow";
import type { LatLng } from "@/geo/types";
import { KeyboardTracking } from "@/platform/keyboard";
import { useRenderPerfLog } from "@/platform/useRenderPerfLog";
import { shownLocation } from "@/location/shownLocation";
import { useAppStore, usePersistHydrated } from "@/store/appStore";
import type { Pin } from "@/store/types";
import { NEVER_SCROLLED } from "@/ui/layout/neverScrolled";
import type { TextInput } from "@/ui/text/Text";
import { SEARCH_BAR_HEIGHT } from "./layout";
import { SearchMap } from "./map/SearchMap";
import type { SearchMapHandle } from "./map/useSearchCamera";
import { useNearby } from "./nearby/useNearby";
import { FavoritePinStrip } from "./pins/FavoritePinStrip";
import { useOwnPins } from "./pins/useOwnPins";
import { pinOf, pinPlace, targetParams, toPlace, toTarget } from "./place/place";
import { PlaceDetail } from "./place/PlaceDetail";
import { PlaceHeader } from "./place/PlaceHeader";
import { createSearch } from "./query/createSearch";
import { isNearbyShown, shownPlaces } from "./query/shownPlaces";
import { SearchBar } from "./SearchBar";
import { ListHeader } from "./sheet/ListHeader";
import { MapSheet } from "./sheet/MapSheet";
import { SearchResults } from "./sheet/SearchResults";
import { usePlaceActions } from "./usePlaceActions";
import { useSearchSheet } from "./useSearchSheet";

const locate = (): LatLng | null => shownLocation();

export function SearchScreen() {
  const isLoaded = usePersistHydrated();
  const isWelcomed = useAppStore((state) => state.hasCompletedOnboarding);
  // The screen can be opened by its address before the state has loaded.
  if (!isLoaded) return null;
  // The onboarding explains the location permission, which this screen asks for.
  if (!isWelcomed) return <Redirect href="/" />;
  return (
    <KeyboardTracking>
      <PlaceSearch />
    </KeyboardTracking>
  );
}

/** Place search, with its results in a sheet and on the map behind. */
function PlaceSearch() {
  useRenderPerfLog("search");
  const field = useRef<ComponentRef<typeof TextInput>>(null);
  const map = useRef<SearchMapHandle>(null);
  const actions = usePlaceActions();
  const nearby = useNearby();

  const [search] = useState(() => createSearch(locate));
  useEffect(() => search.stop, [search]);
  const state = useStore(search.store);
  const sortMode = useAppStore((store) => store.searchSortMode);
  const { places: found, from } = state;
  const places = useMemo(
    () => shownPlaces({ places: found, from }, sortMode).map(toPlace),
    [found, from, sortMode],
  );
  const own = useOwnPins(state.text, locate);
  const marks = useMemo(() => [...own.matches.map(pinPlace), ...places], [own.matches, places]);
  const isNearby = isNearbyShown(state) && own.matches.length === 0;
  const rowCount = own.matches.length + (state.error ? 0 : places.length);

  const hasFavorites = own.favorites.length > 0 && state.text === "";
  const [stripHeight, setStripHeight] = useState(0);
  const [isRailBusy, setRailBusy] = useState(false);
  const sheet = useSearchSheet({
    field,
    map,
    hasList: !isNearby && rowCount > 0,
    stripHeight: hasFavorites ? stripHeight : 0,
  });
  const { selected, layout, width, bar, strip } = sheet;
  const selectedPin = selected ? pinOf(selected, own.pins) : undefined;
  const sheetHeight = useSharedValue(layout.peek);

  // The list is drawn before the map's markers.
  const marked = useDeferredValue(marks);
  const [target, setTarget] = useState<Pin | null>(null);

  async function submit() {
    const result = await search.submit();
    if (!result) return;
    Keyboard.dismiss();
    sheet.showList();
    const { searchSortMode } = useAppStore.getState();
    const shown = shownPlaces(search.store.getState(), searchSortMode);
    map.current?.fit([...own.matches, ...shown.map(({ coordinate }) => coordinate)], layout.half);
  }

  return (
    <View style={[styles.screen, NEVER_SCROLLED]}>
      <SearchMap
        ref={map}
        places={marked}
        selected={selected}
        onPlacePress={sheet.select}
        layout={layout}
        width={width}
        sheetHeight={sheetHeight}
        onRailChange={setRailBusy}
      />
      <MapSheet
        {...sheet.rest}
        height={sheetHeight}
        ceiling={layout.ceiling}
        bottomInset={sheet.bottomInset}
        width={layout.columnWidth}
        start={sheet.sheetStart}
        content={selected ?? found}
        header={
          selected ? (
            <PlaceHeader place={selected} />
          ) : (
            <ListHeader state={state} isNearby={isNearby} nearby={nearby} count={rowCount} />
          )
        }
      >
        <View onLayout={({ nativeEvent }) => sheet.rest.onContentHeight(nativeEvent.layout.height)}>
          {selected ? (
            <PlaceDetail
              place={selected}
              onNavigate={() => actions.navigate(selectedPin ?? toTarget(selected))}
              onSave={selectedPin ? undefined : () => actions.save(selected)}
              onDirections={() => setTarget(selectedPin ?? toTarget(selected))}
              onCancel={sheet.deselect}
            />
          ) : (
            <SearchResults
              state={state}
              pins={own.matches}
              places={places}
              isNearby={isNearby}
              nearby={nearby}
              onPress={sheet.selectListed}
            />
          )}
        </View>
      </MapSheet>
      <View style={[styles.bar, { top: layout.barBottom - SEARCH_BAR_HEIGHT }, bar]}>
        <SearchBar
          ref={field}
          text={state.text}
          onChangeText={search.edit}
          onSubmit={() => void submit()}
          onFocus={sheet.showWholeList}
          onBack={selected ? sheet.deselect : actions.close}
        />
      </View>
      {hasFavorites && !selected && (
        <FavoritePinStrip
          pins={own.favorites}
          isCutShort={isRailBusy}
          style={strip(isRailBusy)}
          onHeight={setStripHeight}
          onPress={sheet.selectListed}
        />
      )}
      <DirectionsFlow target={target} params={targetParams} onClose={() => setTarget(null)} />
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  bar: { position: "absolute", pointerEvents: "box-none" },
});
