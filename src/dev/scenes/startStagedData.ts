/*
 * Puts a fixture or the mock data over the user's data, as a separate set of staged fields in the
 * store. A change of fixture, mock switch or language runs stage, which clears what was there and
 * starts again; publish then writes the fields with a fresh position every second and whenever the
 * navigation target changes. The returned function ends it all.
 */
import { shallow } from "zustand/shallow";
import { RAD_PER_DEG } from "@/geo/geodesy";
import { i18n } from "@/i18n";
import { DEV_TAB_ENABLED } from "@/platform/buildFlags";
import type { RotationVectorSample } from "@/platform/rotation";
import { simulateRotation } from "@/platform/rotation/simulation";
import { useAppStore } from "@/store/appStore";
import type { StateFields } from "@/store/fields";
import { fixtureFields, setActiveScreenshotFixture } from "./fixtures";
import {
  MOCK_GROUPS,
  MOCK_PINS,
  MOCK_TRAIL_USER_ACCURACY_M,
  MOCK_TRAIL_USER_LOCATION,
  MOCK_TRAILS,
  MOCK_USER_LOCATION,
} from "./mockData";

const FIX_INTERVAL_MS = 1000;
const HIGH_ACCURACY = 3;

const MOCK_FIELDS: Partial<StateFields> = {
  pins: [...MOCK_PINS],
  groups: [...MOCK_GROUPS],
  trails: MOCK_TRAILS,
};

/** Sensor sample of a phone lying flat with a heading from true north. */
function flatSample(trueDeg: number): RotationVectorSample {
  const { cachedDeclination, headingTrim } = useAppStore.getState();
  // A turn about the z axis alone, for which a quaternion takes half the angle. Headings grow
  // clockwise and such turns counterclockwise, hence the minus. With declination 10, trim 2 and
  // heading 42, the turn is −30° and half is −15°, so qz ≈ −0.26 and qw ≈ 0.97.
  const half = ((cachedDeclination + headingTrim - trueDeg) * RAD_PER_DEG) / 2;
  return { qx: 0, qy: 0, qz: Math.sin(half), qw: Math.cos(half), accuracy: HIGH_ACCURACY };
}

/** The position of the fixture or of the mock data. */
function stagedLocation(): Partial<StateFields> {
  const { activeFixture, activeNavigationPinId } = useAppStore.getState();
  const mock = activeNavigationPinId === null ? MOCK_USER_LOCATION : MOCK_TRAIL_USER_LOCATION;
  // A fixture's fix wins, so the navigation target moves the user only with mock data.
  const { latitude, longitude } = activeFixture?.fix ?? mock;
  return {
    sharedUserLocation: {
      latitude,
      longitude,
      accuracy: activeFixture?.fix.accuracyM ?? MOCK_TRAIL_USER_ACCURACY_M,
      speed: activeFixture?.fix.speedMps ?? 0,
      // The real time, since an old position would count as stale.
      timestamp: Date.now(),
      altitude: null,
      altitudeAccuracy: null,
      mocked: false,
    },
    locationPermissionStatus: "granted",
    locationUnavailableReason: null,
    locationLockFailed: false,
  };
}

/** Shows the active fixture or the mock data in place of the user's data until it is stopped. */
export function startStagedData(): () => void {
  const { setStagedFields } = useAppStore.getState();
  // Null while nothing is staged, which makes publish do nothing.
  let fields: Partial<StateFields> | null = null;
  let timer: ReturnType<typeof setInterval> | undefined;

  function publish() {
    if (fields) setStagedFields({ ...fields, ...stagedLocation() });
  }

  function end() {
    clearInterval(timer);
    fields = null;
    setStagedFields(null);
    simulateRotation(null);
    setActiveScreenshotFixture(null);
  }

  function stage() {
    const { activeScreenshotFixtureId, devShowMockData, activeFixture } = useAppStore.getState();
    // Must come before the new fixture is set, since end sets the active fixture to null.
    if (fields || activeFixture) end();
    setActiveScreenshotFixture(activeScreenshotFixtureId);
    // Read again, because the state taken above is a snapshot from before the fixture was set.
    const fixture = useAppStore.getState().activeFixture;
    if (fixture) {
      fields = fixtureFields(fixture);
      simulateRotation(() => flatSample(fixture.fix.headingDeg));
    } else if (DEV_TAB_ENABLED && devShowMockData) fields = MOCK_FIELDS;
    else return;
    publish();
    timer = setInterval(publish, FIX_INTERVAL_MS);
  }

  // The subscriptions report later changes only, so the present state is staged here.
  stage();
  // The selector returns a new array each time; without shallow, every store write, even one by
  // publish, would stage again.
  const endStoreWatch = useAppStore.subscribe(
    (state) => [state.activeScreenshotFixtureId, state.devShowMockData],
    stage,
    { equalityFn: shallow },
  );
  const endNavigationWatch = useAppStore.subscribe((state) => state.activeNavigationPinId, publish);
  // The names of fixture pins are translated.
  const endLanguageWatch = i18n.onLanguageChanged(stage);
  // The watches go first, so that clearing the data can't set off another stage or publish.
  return () => {
    endStoreWatch();
    endNavigationWatch();
    endLanguageWatch();
    end();
  };
}
