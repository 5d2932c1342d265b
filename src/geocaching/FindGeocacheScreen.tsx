/*
 * Shows the geocache search as one screen with three views: the form, the list of results and the
 * map. The search state lives above the views, so results survive a change between them. A search
 * takes a centre, from the user's position or the middle of the map, and moves on to a results
 * view only when it succeeds. Tapping a cache in either results view opens the same detail sheet,
 * whose choices lead to navigation or to the cache on the map.
 */
import { Redirect, useRouter } from "expo-router";
import { useMemo, useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import type { LatLng } from "@/geo/types";
import { useT } from "@/i18n";
import { useDisplayedLocation } from "@/location/useUserLocation";
import { useWhyNoPosition } from "@/location/useWhyNoPosition";
import { useRenderPerfLog } from "@/platform/useRenderPerfLog";
import { useAppStore, usePersistHydrated } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Button } from "@/ui/buttons/Button";
import { useGoBack } from "@/ui/buttons/useGoBack";
import { SegmentedControl } from "@/ui/choice/SegmentedControl";
import { SafeArea } from "@/ui/layout/SafeArea";
import { useItemSheet } from "@/ui/sheet/useItemSheet";
import { StatusBanner } from "@/ui/status/StatusBanner";
import { ThemeBackground } from "@/ui/surface/ThemeBackground";
import { ShrinkingText } from "@/ui/text/ShrinkingText";
import { GeocacheDetailSheet } from "./detail/GeocacheDetailSheet";
import { FinderHeader, ForwardPill } from "./FinderHeader";
import { SearchForm } from "./form/SearchForm";
import { CacheList } from "./list/CacheList";
import { GeocacheMapView } from "./map/GeocacheMapView";
import { SearchHereButton } from "./map/SearchHereButton";
import type { Geocache } from "./model/geocache";
import { SearchBanners } from "./SearchBanners";
import { hasConfiguredProvider } from "./service/providers";
import { useCacheSearch } from "./useCacheSearch";

/** Room for the header and the button over the map. */
const MAP_MARGIN = 84;
/** Smallest radius that the map shows before the first search. */
const MIN_FRAME_RADIUS_M = 5000;

/**
 * Decides whether the content may mount at all. The content is a component of its own so that its
 * hooks for location and search don't run before these checks have passed.
 */
export function FindGeocacheScreen() {
  const isLoaded = usePersistHydrated();
  const isWelcomed = useAppStore((state) => state.hasCompletedOnboarding);
  const isOffered = useAppStore((state) => state.devGeocaching);
  // The route can be opened before the state has loaded.
  if (!isLoaded) return <ThemeBackground />;
  // Must stay below the loading check: before the stored state is there, these flags could still
  // hold their initial values and send the user away wrongly.
  if (!isWelcomed || !isOffered) return <Redirect href="/" />;
  return <FindGeocacheContent />;
}

type ResultsView = "list" | "map";

function FindGeocacheContent() {
  useRenderPerfLog("find-geocache");
  const t = useT();
  const router = useRouter();
  const close = useGoBack();
  const { width } = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();
  const { onSurface } = useM3Colors();
  const user = useDisplayedLocation();
  const whyNoPosition = useWhyNoPosition("geocache.needsLocation");
  const hasSource = hasConfiguredProvider();
  // Held here and not in a view, since the form, list and map are unmounted when another one is
  // shown.
  const search = useCacheSearch();
  const { query, caches, error, pending } = search;
  // The current setting, used to frame the map: 2 km gives 5000 m because of the minimum, 10 km
  // gives 10,000. The circle of the last search uses `query.radiusKm` instead, so a changed
  // setting doesn't alter it.
  const radiusKm = useAppStore((state) => state.geocacheSearch.radiusKm);
  // The larger inset serves both edges, which keeps the framed area centred vertically: insets of
  // 47 and 34 give 131 above and below.
  const marginY = Math.max(top, bottom) + MAP_MARGIN;
  // Keeps the same object between renders until the margin changes, so that a comparison by
  // reference sees no change.
  const framePadding = useMemo(
    () => ({ top: marginY, bottom: marginY, left: 24, right: 24 }),
    [marginY],
  );

  // The view on screen. Opening the map from the form before a search sets only this one.
  const [shown, setShown] = useState<"form" | ResultsView>("form");
  // The results view to return to from the form, also used by the form's search button. After a
  // look at the map without a search it is still "list", so a search from the form then opens the
  // list.
  const [resultsView, setResultsView] = useState<ResultsView>("list");
  const isMap = shown === "map";

  // Sets both states, so that the way back from the form leads to the view chosen last.
  function showResults(view: ResultsView) {
    setResultsView(view);
    setShown(view);
  }
  const find = async (center: LatLng, view: ResultsView) => {
    // When the search yields nothing truthy, the present view stays.
    if (await search.find(center)) showResults(view);
  };
  function switchView(view: ResultsView) {
    // Drops a cache chosen earlier with "show on map", so a manual switch doesn't bring back its
    // focus.
    search.setFocusPoint(null);
    showResults(view);
  }

  // A choice in the sheet passes on a function instead of acting at once. `onClose` calls the
  // function that `end()` returns, if there is one, so navigation or the change of view comes with
  // the end of the sheet.
  const sheet = useItemSheet<Geocache, () => void>();
  function showOnMap(cache: Geocache) {
    // The focus point is the cache itself: while the sheet is not visible, its `uid` also marks
    // the selected cache on the map.
    search.setFocusPoint(cache);
    showResults("map");
  }

  // The map is the first child, so the header, banners and buttons are drawn over it. On the map
  // the sheet gets no `onShowOnMap`, as the cache is already in view there.
  return (
    <ThemeBackground>
      {isMap && (
        <GeocacheMapView
          caches={caches}
          selectedUid={(sheet.visible ? sheet.item : search.focusPoint)?.uid ?? null}
          searchCenter={query && query.center}
          searchRadiusM={query && query.radiusKm * 1000}
          frameRadiusM={Math.max(radiusKm * 1000, MIN_FRAME_RADIUS_M)}
          focusPoint={search.focusPoint}
          framePadding={framePadding}
          showCrosshair={search.offersSearch}
          onSelect={sheet.open}
          onCenterChange={search.onCenterChange}
        />
      )}
      <SafeArea style={styles.screen}>
        <FinderHeader
          overMap={isMap}
          onBack={() => (shown === "form" ? close() : setShown("form"))}
        >
          {shown === "form" ? (
            <>
              <ShrinkingText
                role="heading"
                room={width}
                minimumFontScale={0.7}
                style={[styles.title, { color: onSurface }]}
              >
                {t("geocache.title")}
              </ShrinkingText>
              {query ? (
                <ForwardPill
                  label={t("geocache.results", { count: caches.length })}
                  onPress={() => setShown(resultsView)}
                />
              ) : (
                <ForwardPill label={t("geocache.viewMap")} onPress={() => setShown("map")} />
              )}
            </>
          ) : (
            (query || error) && (
              <View style={styles.views}>
                <SegmentedControl
                  segments={[
                    { value: "list", label: t("geocache.viewList") },
                    { value: "map", label: t("geocache.viewMap") },
                  ]}
                  value={shown}
                  onChange={switchView}
                />
              </View>
            )
          )}
        </FinderHeader>
        {!hasSource && <StatusBanner severity="critical" message={t("geocache.noSource")} />}
        {hasSource && !user && !isMap && (
          <StatusBanner severity="warning" message={whyNoPosition} />
        )}
        {shown !== "form" && <SearchBanners {...search} isMap={isMap} />}
        {shown === "form" && (
          <>
            <SearchForm />
            <View style={[styles.footer, { marginBottom: bottom + 16 }]}>
              <Button
                icon="magnifying-glass"
                title={t("geocache.find")}
                disabled={!user || !hasSource}
                loading={pending === "search"}
                onPress={() => user && void find(user, resultsView)}
              />
            </View>
          </>
        )}
        {shown === "list" && (
          <CacheList state={search} user={user} onPress={sheet.open} onLoadMore={search.loadMore} />
        )}
      </SafeArea>
      {isMap && (
        <View style={[styles.searchHere, { bottom: bottom + 24 }]}>
          <SearchHereButton
            visible={search.offersSearch}
            loading={pending === "search"}
            onPress={() => {
              // Read from the ref when pressed, so it is the latest centre stored there. Until
              // there is one, the user's position stands in.
              const center = search.mapCenter.current ?? user;
              // With neither a centre nor a position there is nothing to search around, and the
              // press does nothing.
              if (center) void find(center, "map");
            }}
          />
        </View>
      )}
      <GeocacheDetailSheet
        cache={sheet.item}
        visible={sheet.visible}
        onClose={() => sheet.end()?.()}
        onNavigate={(pinId) =>
          sheet.choose(() => router.push({ pathname: "/navigate", params: { pinId } }))
        }
        onShowOnMap={
          isMap ? undefined : () => sheet.item && sheet.choose(() => showOnMap(sheet.item!))
        }
      />
    </ThemeBackground>
  );
}

/**
 * `box-none` on the full-size layers lets touches outside their children reach the map below.
 * Without it, `screen` would cover the map and block panning.
 */
const styles = StyleSheet.create({
  screen: { flex: 1, pointerEvents: "box-none" },
  title: { flex: 1, fontFamily: Fonts.semiBold, fontSize: 22, lineHeight: 28 },
  views: { flex: 1, maxWidth: 280, marginEnd: 8 },
  footer: {
    width: "100%",
    maxWidth: 520,
    alignSelf: "center",
    paddingHorizontal: 20,
    paddingTop: 8,
  },
  searchHere: { position: "absolute", start: 0, end: 0, pointerEvents: "box-none" },
});
