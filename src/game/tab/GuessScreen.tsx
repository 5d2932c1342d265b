/*
 * Decides what the tab shows: the model prompt until hasChosenBearingModel is set, then the
 * sections. Sections reads the picked section from the store and draws the header and the toggle.
 * Section mounts the one matching panel and owns the scroll state behind the fade at the top;
 * lists get its scroll handler and the location.
 */
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { CountriesPanel } from "@/game/countries/CountriesPanel";
import { LeaderboardPanel } from "@/game/stats/LeaderboardPanel";
import { useDisplayedLocation } from "@/location/useUserLocation";
import { useRenderPerfLog } from "@/platform/useRenderPerfLog";
import { useAppStore } from "@/store/appStore";
import type { StateFields } from "@/store/fields";
import { FadeTab } from "@/ui/layout/FadeTab";
import { isLowWindow } from "@/ui/layout/lowWindow";
import { SafeArea } from "@/ui/layout/SafeArea";
import { useColumn } from "@/ui/layout/useColumn";
import { BottomFade, TopFade, useScrollEdgeFade } from "@/ui/surface/ScrollEdgeFade";
import { BearingModePrompt } from "./BearingModePrompt";
import { GuessHeader } from "./GuessHeader";
import { GuessSectionToggle } from "./GuessSectionToggle";
import { TargetList } from "./TargetList";

/** The "Guess" tab. */
export function GuessScreen() {
  useRenderPerfLog("guess");
  const hasChosen = useAppStore((state) => state.hasChosenBearingModel);
  return <FadeTab>{hasChosen ? <Sections /> : <BearingModePrompt />}</FadeTab>;
}

function Sections() {
  const stored = useAppStore((state) => state.guessSection);
  const setSection = useAppStore((state) => state.setGuessSection);
  const hasLeaderboard = useAppStore((state) => state.devGuess2Full);
  // A stored leaderboard falls back to "mine" while devGuess2Full is off. The store keeps its
  // value, so the leaderboard returns with the flag.
  const section = stored === "leaderboard" && !hasLeaderboard ? "mine" : stored;
  const isLow = isLowWindow(useWindowDimensions());
  const column = useColumn();
  // One toggle, placed inside the header row in a low window, which saves a line of height, and
  // below that row otherwise.
  const toggle = (
    <GuessSectionToggle value={section} onChange={setSection} showLeaderboard={hasLeaderboard} />
  );
  // The key on Section remounts it when the section changes, so scroll position and fade start
  // afresh with the new panel.
  return (
    <>
      <SafeArea style={styles.fill}>
        <View style={[column, styles.header]}>
          <GuessHeader>{isLow && toggle}</GuessHeader>
          {!isLow && toggle}
        </View>
        <Section key={section} section={section} />
      </SafeArea>
      <BottomFade />
    </>
  );
}

function Section({ section }: { section: StateFields["guessSection"] }) {
  const userLocation = useDisplayedLocation();
  const { scrollY, onScroll } = useScrollEdgeFade();
  // For the panels with a list; LeaderboardPanel does not scroll and gets neither.
  const shared = { userLocation, onScroll };
  return (
    <View style={styles.fill}>
      {section === "leaderboard" && <LeaderboardPanel />}
      {section === "countries" && <CountriesPanel {...shared} />}
      {(section === "mine" || section === "famous") && <TargetList section={section} {...shared} />}
      <TopFade scrollY={scrollY} />
    </View>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  header: { paddingHorizontal: 16, paddingTop: 8, paddingBottom: 4, gap: 12 },
});
