import { useRouter } from "expo-router";
import { useIsFocused } from "expo-router/react-navigation";
import {
  type ComponentProps,
  type Ref,
  useEffect,
  useEffectEvent,
  useImperativeHandle,
  useState,
} from "react";
import { whyNoLocation } from "@/location/locationErrors";
import { useDisplayedLocation } from "@/location/useUserLocation";
import { askForReview } from "@/pins/askForReview";
import { RallySheet } from "@/rally/sheet/RallySheet";
import { useAppStore } from "@/store/appStore";
import type { PendingPinSeed } from "@/store/types";
import { whenStored } from "@/store/whenStored";
import { NewPinSheet } from "@/pins/newPin/NewPinSheet";
import type { PinDraft } from "@/pins/newPin/pinDraft";
import { PhotoLostDialog } from "@/pins/photo/PhotoLostDialog";
import { WeatherSheet } from "@/weather/sheet/WeatherSheet";
import { NotKeptDialog } from "./NotKeptDialog";
import { PellmoraFabMenu } from "./PellmoraFabMenu";
import { PellmoraMapFabMenu } from "./PellmoraMapFabMenu";
import { RallyBatteryPrompt } from "./RallyBatteryPrompt";
import { RecordDialog } from "@/trails/recording/RecordDialog";
import { useOffersGeocaches } from "./useOffersGeocaches";
import { useRecordFlow } from "@/trails/recording/useRecordFlow";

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
  /** Where a rally is started, joined, shown to others and left. */
  openRally: () => void;
}

interface Props {
  ref?: Ref<PellmoraFabHandle>;
  /** The menu goes; a place that is handed over still opens the sheet. */
  hidden?: boolean;
  /** The menu of the map's tab, and what it starts there. */
  map?: Omit<ComponentProps<typeof PellmoraMapFabMenu>, "side">;
  /** The menu leads to the weather. */
  showWeather?: boolean;
  /** It leads to a rally, too. */
  showRally?: boolean;
  /** The tab says by itself when nothing can be saved. */
  hasStorageNotice?: boolean;
  /** The sheet was closed over a place that was handed over, and nothing is saved. */
  onSeedDropped?: (seed: PendingPinSeed) => void;
}

/** The floating button of a tab, with everything that its menu starts. */
export function PellmoraFab({
  ref,
  hidden = false,
  map,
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
  const offersGeocaches = useOffersGeocaches();
  /** The seed is kept while the sheet slides out, so that its form does not change on the way. */
  const [sheet, setSheet] = useState<NewPinOpening>({ visible: false, seed: null });
  const [isWeatherOpen, setWeatherOpen] = useState(false);
  const [isRallyOpen, setRallyOpen] = useState(false);
  const [photoLost, setPhotoLost] = useState(false);
  const [hasMarked, setHasMarked] = useState(false);
  const openRally = () => setRallyOpen(true);
  useImperativeHandle(ref, () => ({ openRally }));

  const open = (seed: PendingPinSeed | null) => setSheet({ visible: true, seed });

  return (
    <>
      <SeedGate onSeed={open} />
      {!hidden &&
        (map ? (
          <PellmoraMapFabMenu {...map} side={side} />
        ) : (
          <PellmoraFabMenu
            onWeatherPress={showWeather ? () => setWeatherOpen(true) : undefined}
            onGeocachePress={offersGeocaches ? () => router.push("/find-geocache") : undefined}
            onRallyPress={showRally ? openRally : undefined}
            disabled={isLocationDenied}
            onMarkPress={() => open(null)}
            onRecordPress={() => void recordFlow.press()}
            isRecording={isRecording}
            isAcquiring={userLocation === null}
            side={side}
          />
        ))}
      <RecordDialog flow={recordFlow} />
      {showWeather && !map && (
        <WeatherSheet visible={isWeatherOpen} onClose={() => setWeatherOpen(false)} />
      )}
      {showRally && !map && (
        <RallySheet visible={isRallyOpen} onClose={() => setRallyOpen(false)} />
      )}
      <RallyBatteryPrompt isHeldBack={isRallyOpen} />
      <NewPinSheet
        visible={sheet.visible}
        seed={sheet.seed}
        userLocation={userLocation}
        onClose={() => {
          if (sheet.visible && sheet.seed) onSeedDropped?.(sheet.seed);
          setSheet((now) => ({ ...now, visible: false }));
        }}
        onSave={(draft, outcome) => {
          savePin(draft, sheet.seed);
          // Saving takes a moment, in which the sheet may have been closed and opened anew.
          setSheet((now) => (now === sheet ? { ...now, visible: false } : now));
          setPhotoLost(outcome.photoLost);
          setHasMarked(!hasStorageNotice);
          // A failure that comes later is none of this pin's.
          void whenStored().then(() => setHasMarked(false));
        }}
      />
      <PhotoLostDialog visible={photoLost} onDismiss={() => setPhotoLost(false)} />
      <NotKeptDialog hasMarked={hasMarked} onDismiss={() => setHasMarked(false)} />
    </>
  );
}

/** A place handed over by another screen goes to the host of the focused tab, once. */
function SeedGate({ onSeed }: { onSeed: (seed: PendingPinSeed) => void }) {
  const focused = useIsFocused();
  const seed = useAppStore((state) => state.pendingPinSeed);
  const handOver = useEffectEvent((place: PendingPinSeed) => onSeed(place));
  useEffect(() => {
    if (!focused || !seed) return;
    handOver(seed);
    useAppStore.getState().setPendingPinSeed(null);
  }, [focused, seed]);
  return null;
}
