/*
 * Puts together the home tab: header controls, filter field, mode switch and, depending on the
 * mode, the pin list or the rally's members. The screen holds the state its parts share, such as
 * the filter query and the height of the notices, and passes it down. The pin sheet and the
 * floating button are driven through refs instead: taps on pins call flow, while the search quick
 * action and the rally list's manage action call fab. The id of the selected pin comes back from
 * PinActions and goes on to the pin list.
 */
import { useRouter } from "expo-router";
import { useDeferredValue, useRef, useState } from "react";
import { Keyboard, StyleSheet, useWindowDimensions, View } from "react-native";
import { useT } from "@/i18n";
import { GpsActivityIndicator } from "@/location/GpsActivityIndicator";
import { PellmoraFab, type PellmoraFabHandle } from "@/pins/fab/PellmoraFab";
import { PinActions } from "@/pins/PinActions";
import type { PinActionFlowHandle } from "@/pins/sheet/PinActionFlow";
import { useUndoableTrash } from "@/pins/useUndoableTrash";
import { QUICK_ACTION_MARK_ON_MAP, QUICK_ACTION_SEARCH } from "@/platform/quickActions/types";
import { useQuickActionHandler } from "@/platform/quickActions/useQuickActionHandler";
import { announce } from "@/platform/screenReader";
import { useRenderPerfLog } from "@/platform/useRenderPerfLog";
import { RallyEndedNotice } from "@/rally/list/RallyEndedNotice";
import { useAppStore } from "@/store/appStore";
import type { Pin } from "@/store/types";
import { useFabMargin } from "@/ui/fab/useFabMargin";
import { FadeTab } from "@/ui/layout/FadeTab";
import { isLowWindow } from "@/ui/layout/lowWindow";
import { SafeArea } from "@/ui/layout/SafeArea";
import { useColumn } from "@/ui/layout/useColumn";
import { BANNER_INSET, StatusBanner } from "@/ui/status/StatusBanner";
import { StatusBannerStack } from "@/ui/status/StatusBannerStack";
import { useCollapsibleStatus } from "@/ui/status/useCollapsibleStatus";
import { BottomFade } from "@/ui/surface/ScrollEdgeFade";
import { effectiveSortMode } from "./arrangePins";
import { GameModeToggle } from "./GameModeToggle";
import { HomeHeader } from "./HomeHeader";
import { pinsOfMode } from "./homeMode";
import { HomePinList } from "./HomePinList";
import { HomeRallyList } from "./HomeRallyList";
import { LocationDiagnostics } from "./LocationDiagnostics";
import { PinFilterField } from "./PinFilterField";
import { PinFilterToggle } from "./PinFilterToggle";
import { PinGroupsToggle } from "./PinGroupsToggle";
import { PinSortToggle } from "./PinSortToggle";
import { RecordingTrailChip } from "./RecordingTrailChip";
import { useHomeMode } from "./useHomeMode";
import { useListFilter } from "./useListFilter";
import { useLocationIssues } from "./useLocationIssues";
import { useStorageIssue } from "./useStorageIssue";

export function HomeScreen() {
  useRenderPerfLog("home");
  const t = useT();
  // The locations are read inside the selector and only the resulting mode leaves it. A new
  // position therefore doesn't render the screen again through this line unless it changes the
  // mode.
  const sortMode = useAppStore((state) =>
    effectiveSortMode(state.pinSortMode, state.sharedUserLocation ?? state.oldUserLocation),
  );
  const setSortMode = useAppStore((state) => state.setPinSortMode);
  // Kept here and not in the store, so each mount starts with groups shown. The list gets it only
  // together with the controls; otherwise it could stay flattened with no switch to undo it.
  const [flattened, setFlattened] = useState(false);
  const [selectedPinId, setSelectedPinId] = useState<string | null>(null);
  // Never shrinks while the screen is mounted: heights of 60, 110 and 0 leave 110.
  const [highestNotice, setHighestNotice] = useState(0);
  const [diagnosticsShown, setDiagnosticsShown] = useState(false);
  const locationIssues = useLocationIssues(() => setDiagnosticsShown(true));
  // One status object feeds two places, the pills in the header and the banners among the notices.
  // Expanding in one and collapsing in the other must go through this same object. The storage
  // issue comes before the location issues.
  const status = useCollapsibleStatus([useStorageIssue(), ...locationIssues]);
  // The swipe in the list and PinActions share this object, so don't call the hook a second time
  // for either of them.
  const trash = useUndoableTrash();
  const flow = useRef<PinActionFlowHandle>(null);
  const fab = useRef<PellmoraFabHandle>(null);
  const router = useRouter();
  // The search does nothing while the button isn't mounted, as the ref is null then. dismissTo
  // returns to a map that is already in the stack instead of pushing another one.
  useQuickActionHandler((id) => {
    if (id === QUICK_ACTION_SEARCH) fab.current?.search();
    if (id === QUICK_ACTION_MARK_ON_MAP) router.dismissTo("/map?pick=point");
  });

  const { mode, setMode, hasTrails, hasRally } = useHomeMode();
  const isRally = mode === "rally";
  const isLow = isLowWindow(useWindowDimensions());
  // In a low window the list ends below the notices.
  const noticeHeight = isLow ? 0 : highestNotice;
  // Used only outside the rally mode, because the floating button is hidden there.
  const besideButton = useFabMargin();
  const column = useColumn();
  const hasModes = hasTrails || hasRally;
  // With 0 or 1 pins in the current mode there is nothing to arrange, so the header's buttons go
  // away; a rally keeps those for sorting and filtering. The comparison is part of the selector,
  // so going from 5 pins to 6 gives the same true and causes no render here.
  const hasManyPins = useAppStore((state) => pinsOfMode(state, mode).length >= 2);
  const hasControls = isRally || hasManyPins;
  const filter = useListFilter(hasControls);
  // The list follows while the user types, and never delays a letter.
  const filterQuery = useDeferredValue(filter.query);
  const hasRallyEnded = useAppStore((state) => state.hasRallyEnded);

  // The flag is the one from before the change, for the update as well as for the message: a pin
  // with favorite true is stored with false and announced as removed.
  function toggleFavorite({ id, name, favorite }: Pin) {
    useAppStore.getState().updatePin(id, { favorite: !favorite });
    announce(t(favorite ? "home.pinRemovedFromFavorites" : "home.pinAddedToFavorites", { name }));
  }

  // Defined outside the JSX, so that the compiler keeps them when the selected pin changes.
  // A filter field that keeps the focus can bring the keyboard back when the sheet closes.
  const openPin = (pin: Pin) => {
    Keyboard.dismiss();
    flow.current?.open(pin);
  };
  // Reached by a long press, while a tap goes to openPin. Both use the same flow, and do nothing
  // beyond closing the keyboard while its ref is null.
  const editPin = (pin: Pin) => {
    Keyboard.dismiss();
    flow.current?.edit(pin);
  };
  // Shown in one of two places: above the list in a normal window, or inside the rally list as its
  // header in a low one. The two conditions on isLow exclude each other, so it never appears
  // twice.
  const beta = <StatusBanner severity="info" icon="flask" message={t("rally.betaNotice")} />;
  return (
    <FadeTab>
      <SafeArea style={styles.screen}>
        <View style={[column, styles.header]}>
          <HomeHeader pills={status.pills} onExpand={status.expandAll}>
            {hasControls && (
              <>
                {!isRally && (
                  <PinGroupsToggle flattened={flattened} onPress={() => setFlattened(!flattened)} />
                )}
                <PinSortToggle value={sortMode} onChange={setSortMode} />
                <PinFilterToggle active={filter.open} onPress={filter.toggle} />
              </>
            )}
          </HomeHeader>
          <PinFilterField
            active={filter.open}
            query={filter.query}
            onChangeQuery={filter.setQuery}
            onClear={() => filter.setQuery("")}
          />
        </View>
        <RecordingTrailChip />
        {hasModes && (
          <GameModeToggle
            value={mode}
            onChange={setMode}
            showTrails={hasTrails}
            showRally={hasRally}
          />
        )}
        {isRally && !isLow && <View style={column}>{beta}</View>}
        <View style={[styles.body, !isRally && besideButton]}>
          {isRally ? (
            <HomeRallyList
              sortMode={sortMode}
              filterQuery={filterQuery}
              header={isLow && beta}
              noticeHeight={noticeHeight}
              onManage={() => fab.current?.openRally()}
            />
          ) : (
            <HomePinList
              query={filterQuery}
              mode={mode}
              noticeHeight={noticeHeight}
              flattenSections={hasControls && flattened}
              selectedPinId={selectedPinId}
              onPinPress={openPin}
              onPinLongPress={editPin}
              onPinSwipeDelete={trash.trash}
              onPinSwipeFavorite={toggleFavorite}
            />
          )}
        </View>
      </SafeArea>
      <BottomFade />
      <PinActions
        ref={flow}
        trash={trash}
        isQuiet={isRally}
        // Not above the list: it would move under the finger when a notice comes or goes.
        notices={
          <View
            // The room at the end of the list stays when a notice goes, for the same reason.
            onLayout={({ nativeEvent: { layout } }) =>
              setHighestNotice((before) => Math.max(before, layout.height))
            }
            style={styles.notices}
          >
            {hasRallyEnded && <RallyEndedNotice />}
            <StatusBannerStack
              banners={status.banners}
              onCollapse={status.collapse}
              itemStyle={column}
            />
          </View>
        }
        onSelectedPinChange={setSelectedPinId}
      />
      <PellmoraFab ref={fab} hidden={isRally} hasStorageNotice />
      <LocationDiagnostics
        visible={diagnosticsShown}
        onDismiss={() => setDiagnosticsShown(false)}
      />
      <GpsActivityIndicator />
    </FadeTab>
  );
}

/**
 * With box-none the container of the notices takes no touches itself, so the list under it can
 * still be used beside and between the banners, which do take them.
 */
const styles = StyleSheet.create({
  screen: { flex: 1 },
  header: { paddingHorizontal: 16, paddingVertical: 8 },
  body: { flex: 1 },
  // Cancels the inset that each banner adds.
  notices: { marginHorizontal: -BANNER_INSET, pointerEvents: "box-none" },
});
