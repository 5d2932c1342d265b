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
import { distanceBetween } from "@/geo/geodesy";
import type { LatLng } from "@/geo/types";
import { KeyboardTracking } from "@/platform/keyboard";
import { useRenderPerfLog } from "@/platform/useRenderPerfLog";
import { shownLocation } from "@/location/shownLocation";
import { useAppStore, usePersistHydrated } from "@/store/appStore";
import type { Pin } from "@/store/types";
import { hapticTabSwitch } from "@/theme/haptics";
import { NEVER_SCROLLED } from "@/ui/layout/neverScrolled";
import type { TextInput } from "@/ui/text/Text";
import { useScreenReader } from "@/ui/useScreenReader";
import { CONTENT_SNAPS, LIST_SNAPS, SEARCH_BAR_HEIGHT } from "./layout";
import { SearchMap } from "./map/SearchMap";
import type { SearchMapHandle } from "./map/useSearchCamera";
import { useNearby } from "./nearby/useNearby";
import { FavoritePinStrip } from "./pins/FavoritePinStrip";
import { useOwnPins } from "./pins/useOwnPins";
import { type Place, pinOf, pinPlace, targetParams, toPlace, toTarget } from "./place/place";
import { PlaceDetail } from "./place/PlaceDetail";
import { PlaceHeader } from "./place/PlaceHeader";
import { createSearch } from "./query/createSearch";
import { isNearbyShown, shownPlaces } from "./query/shownPlaces";
import { SearchBar } from "./SearchBar";
import { ListHeader } from "./sheet/ListHeader";
import { MapSheet } from "./sheet/MapSheet";
import { SearchResults } from "./sheet/SearchResults";
import { useSheetRest } from "./sheet/useSheetRest";
import { usePlaceActions } from "./usePlaceActions";
import { useSearchLayout } from "./useSearchLayout";

/** A map of both, where the user is on another continent, would show neither. */
const SHOWN_TOGETHER_M = 200_000;

const locate = (): LatLng | null => shownLocation();

function withUser(place: Place): LatLng[] {
  const user = locate();
  return user && distanceBetween(user, place) < SHOWN_TOGETHER_M ? [place, user] : [place];
}

export function SearchScreen() {
  const isLoaded = usePersistHydrated();
  const isWelcomed = useAppStore((state) => state.hasCompletedOnboarding);
  // Opened by its address, it may be there before the settings are.
  if (!isLoaded) return null;
  // It asks for the position, which the welcome explains.
  if (!isWelcomed) return <Redirect href="/" />;
  return (
    <KeyboardTracking>
      <PlaceSearch />
    </KeyboardTracking>
  );
}

/** Finds places by their names, and shows them on the map behind. */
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
  const [selected, setSelected] = useState<Place | null>(null);
  const selectedPin = selected ? pinOf(selected, own.pins) : undefined;

  const hasStrip = own.favorites.length > 0 && state.text === "" && !selected;
  const [stripHeight, setStripHeight] = useState(0);
  const [isRailBusy, setRailBusy] = useState(false);
  const { layout, width, bottomInset, sheetStart, bar, strip } = useSearchLayout(
    hasStrip ? stripHeight : 0,
  );
  const sheetHeight = useSharedValue(layout.peek);

  // A screen reader doesn't reach rows below the window.
  const isReadAloud = useScreenReader();
  const isOverMap = layout.columnWidth === null;
  const listBesideMap = isOverMap && !isReadAloud ? LIST_SNAPS.half : LIST_SNAPS.full;
  // The list is there first: it is what people read while they type.
  const marked = useDeferredValue(marks);
  const isNearby = isNearbyShown(state) && own.matches.length === 0;
  const rowCount = own.matches.length + (state.error ? 0 : places.length);
  const [target, setTarget] = useState<Pin | null>(null);
  const mode = selected ? "place" : !isNearby && rowCount > 0 ? "list" : "fit";
  const sheet = useSheetRest(layout, mode);

  function openPlace(place: Place) {
    hapticTabSwitch();
    // A field that kept the focus would get it back with the next window that closes.
    field.current?.blur();
    sheet.moveTo({ place: CONTENT_SNAPS.content });
    setSelected(place);
  }
  /** The list comes back beside the map; over a place pressed on the map, it stays as it is. */
  function openListed(place: Place) {
    openPlace(place);
    sheet.moveTo({ list: listBesideMap });
  }

  const placeTop = sheet.snapPoints[CONTENT_SNAPS.content]!;
  const showSelected = useEffectEvent(() => {
    if (selected) map.current?.fit(withUser(selected), placeTop);
  });
  useEffect(() => showSelected(), [selected, placeTop]);

  async function submit() {
    const result = await search.submit();
    if (!result) return;
    Keyboard.dismiss();
    sheet.moveTo({ list: listBesideMap });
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
        onPlacePress={openPlace}
        layout={layout}
        width={width}
        sheetHeight={sheetHeight}
        onRailChange={setRailBusy}
      />
      <MapSheet
        {...sheet}
        height={sheetHeight}
        ceiling={layout.ceiling}
        bottomInset={bottomInset}
        width={layout.columnWidth}
        start={sheetStart}
        content={selected ?? found}
        header={
          selected ? (
            <PlaceHeader place={selected} />
          ) : (
            <ListHeader state={state} isNearby={isNearby} nearby={nearby} count={rowCount} />
          )
        }
      >
        <View onLayout={({ nativeEvent }) => sheet.onContentHeight(nativeEvent.layout.height)}>
          {selected ? (
            <PlaceDetail
              place={selected}
              onNavigate={() => actions.navigate(selectedPin ?? toTarget(selected))}
              onSave={selectedPin ? undefined : () => actions.save(selected)}
              onDirections={() => setTarget(selectedPin ?? toTarget(selected))}
              onCancel={() => setSelected(null)}
            />
          ) : (
            <SearchResults
              state={state}
              pins={own.matches}
              places={places}
              isNearby={isNearby}
              nearby={nearby}
              onPress={openListed}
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
          onFocus={() => {
            setSelected(null);
            sheet.moveTo({ list: LIST_SNAPS.full });
          }}
          onBack={() => (selected ? setSelected(null) : actions.close())}
        />
      </View>
      {hasStrip && (
        <FavoritePinStrip
          pins={own.favorites}
          isCutShort={isRailBusy}
          style={strip(isRailBusy)}
          onHeight={setStripHeight}
          onPress={openListed}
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
