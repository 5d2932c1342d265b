import { useRouter } from "expo-router";
import { type Ref, useImperativeHandle, useState } from "react";
import { canSignIn } from "@/account/canSignIn";
import { whyNoLocation } from "@/location/locationErrors";
import { useDisplayedLocation } from "@/location/useUserLocation";
import { askForReview } from "@/pins/askForReview";
import { NewPinSheet } from "@/pins/newPin/NewPinSheet";
import type { PinDraft } from "@/pins/newPin/pinDraft";
import { PendingSeedGate } from "@/pins/PendingSeedGate";
import { PhotoLostDialog } from "@/pins/photo/PhotoLostDialog";
import { RallySheet } from "@/rally/sheet/RallySheet";
import { useAppStore } from "@/store/appStore";
import { whenStored } from "@/store/saving/whenStored";
import type { PendingPinSeed } from "@/store/types";
import { RecordDialog } from "@/trails/recording/RecordDialog";
import { useRecordFlow } from "@/trails/recording/useRecordFlow";
import { WeatherSheet } from "@/weather/sheet/WeatherSheet";
import { NotKeptDialog } from "./NotKeptDialog";
import { PellmoraFabMenu } from "./PellmoraFabMenu";
import { PellmoraMapFabMenu } from "./PellmoraMapFabMenu";
import { RallyBatteryPrompt } from "./RallyBatteryPrompt";

const REVIEW_FROM_PINS = 3;

function savePin(draft: PinDraft, seed: PendingPinSeed | null): void {
  const { addPin, saveDrawnTrail } = useAppStore.getState();
  const id = addPin({ ...draft, altitudePending: true });
  if (seed?.trailPoints) saveDrawnTrail(id, seed.trailPoints);
  if (useAppStore.getState().pins.length >= REVIEW_FROM_PINS) askForReview();
}

interface NewPinOpening {
  visible: boolean;
  seed: PendingPinSeed | null;
}

export interface PellmoraFabHandle {
  /** Opens the sheet for starting, joining and leaving a rally. */
  openRally: () => void;
  /** Opens the place search. */
  search: () => void;
}

const ignore = () => {};

interface Props {
  ref?: Ref<PellmoraFabHandle>;
  /** Hides the menu. A pending seed still opens the new-pin sheet. */
  hidden?: boolean;
  /** The menu: of the home and compass tabs, or of the map tab. */
  variant?: "default" | "map";
  /** Map tab only. */
  onMarkOnMapPress?: () => void;
  /** Map tab only. */
  onBuildTrailPress?: () => void;
  /** Map tab only: called when the menu opens or closes. */
  onMenuOpenChange?: (open: boolean) => void;
  /** Offers the weather in the menu. */
  showWeather?: boolean;
  /** Offers the rally in the menu, if the device supports signing in. */
  showRally?: boolean;
  /** The tab has its own banner for storage errors. */
  hasStorageNotice?: boolean;
  /** Called when the new-pin sheet is closed without saving its seed. */
  onSeedDropped?: (seed: PendingPinSeed) => void;
}

/** The floating action button of a tab, with the sheets and dialogs its menu opens. */
export function PellmoraFab({
  ref,
  hidden = false,
  variant = "default",
  onMarkOnMapPress = ignore,
  onBuildTrailPress = ignore,
  onMenuOpenChange,
  showWeather = true,
  showRally = true,
  hasStorageNotice = false,
  onSeedDropped,
}: Props) {
  const side = useAppStore((state) => state.fabSide);
  const userLocation = useDisplayedLocation();
  const isRecording = useAppStore((state) => state.recordingTrailPinId !== null);
  const isLocationDenied = useAppStore((state) => whyNoLocation(state) !== null);
  const recordFlow = useRecordFlow();
  const router = useRouter();
  const isMap = variant === "map";
  const showGeocache = useAppStore((state) => state.devGeocaching);
  /** The seed is kept for the closing animation. */
  const [sheet, setSheet] = useState<NewPinOpening>({ visible: false, seed: null });
  const [isWeatherOpen, setWeatherOpen] = useState(false);
  const [isRallyOpen, setRallyOpen] = useState(false);
  const [photoLost, setPhotoLost] = useState(false);
  const [hasMarked, setHasMarked] = useState(false);
  const openRally = () => setRallyOpen(true);
  const search = () => router.push("/search");
  useImperativeHandle(ref, () => ({ openRally, search }));

  const open = (seed: PendingPinSeed | null) => setSheet({ visible: true, seed });

  return (
    <>
      {/* A found place waits until the open form is saved or cancelled. */}
      {!sheet.visible && <PendingSeedGate onSeed={open} />}
      {!hidden &&
        (isMap ? (
          <PellmoraMapFabMenu
            onSearchPress={search}
            onBuildTrailPress={onBuildTrailPress}
            onMarkOnMapPress={onMarkOnMapPress}
            side={side}
            onOpenChange={onMenuOpenChange}
          />
        ) : (
          <PellmoraFabMenu
            onWeatherPress={() => setWeatherOpen(true)}
            onGeocachePress={() => router.push("/find-geocache")}
            onRallyPress={openRally}
            showWeather={showWeather}
            showRally={showRally && canSignIn()}
            showGeocache={showGeocache}
            disabled={isLocationDenied}
            onMarkPress={() => open(null)}
            onRecordPress={() => void recordFlow.press()}
            isRecording={isRecording}
            isAcquiring={userLocation === null}
            side={side}
          />
        ))}
      <RecordDialog flow={recordFlow} />
      {showWeather && !isMap && (
        <WeatherSheet visible={isWeatherOpen} onClose={() => setWeatherOpen(false)} />
      )}
      {showRally && !isMap && (
        <RallySheet visible={isRallyOpen} onClose={() => setRallyOpen(false)} />
      )}
      <RallyBatteryPrompt suppressed={isRallyOpen} />
      <NewPinSheet
        visible={sheet.visible}
        seed={sheet.seed}
        userLocation={userLocation}
        onClose={() => {
          if (sheet.visible && sheet.seed) onSeedDropped?.(sheet.seed);
          setSheet((now) => ({ ...now, visible: false }));
          // Older browsers don't report that a file picker was cancelled.
          useAppStore.getState().setUnsavedPin(null);
        }}
        onSave={(draft, outcome) => {
          savePin(draft, sheet.seed);
          // The sheet may have been closed and reopened while the pin was saved.
          setSheet((now) => (now === sheet ? { ...now, visible: false } : now));
          setPhotoLost(outcome.photoLost);
          setHasMarked(!hasStorageNotice);
          // Later storage errors don't concern this pin.
          void whenStored().then(() => setHasMarked(false));
        }}
      />
      <PhotoLostDialog visible={photoLost} onDismiss={() => setPhotoLost(false)} />
      <NotKeptDialog hasMarked={hasMarked} onDismiss={() => setHasMarked(false)} />
    </>
  );
}
