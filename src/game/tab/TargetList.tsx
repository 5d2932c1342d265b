/*
 * Turns the store's pins or the fixed landmarks into a sorted list to press, together with the
 * statistics of that section's guesses. The section decides where the targets come from, which
 * guesses count and which obstacle fades a row. Sorting, scoring and obstacle tests are left to
 * the helpers in targets.ts. A press either opens the guess screen or sets the `obstacle` state,
 * which shows the dialog.
 */
import { useRouter } from "expo-router";
import { type ComponentProps, useState } from "react";
import { StyleSheet, useWindowDimensions, View } from "react-native";
import { GuessStatsCard } from "@/game/stats/GuessStatsCard";
import { isOwnPin } from "@/game/stats/playerRecord";
import { useLanguage, useT } from "@/i18n";
import { useSortOrigin } from "@/location/useUserLocation";
import { toggleCollapsed } from "@/pins/home/toggleCollapsed";
import { PinList } from "@/pins/list/PinList";
import { isLandmarkId } from "@/rules/guessTargets";
import { useAppStore } from "@/store/appStore";
import type { SharedUserLocation } from "@/store/types";
import { isLowWindow } from "@/ui/layout/lowWindow";
import { useMinuteClock } from "@/ui/useClock";
import { ObstacleDialog } from "./ObstacleDialog";
import { famousTargets, type Obstacle, obstacleTo, ownTargets, scoresByTarget } from "./targets";

interface Props {
  section: "mine" | "famous";
  userLocation: SharedUserLocation | null;
  onScroll: ComponentProps<typeof PinList>["onScroll"];
}

/** The list of targets, own pins or landmarks, below their statistics. */
export function TargetList({ section, userLocation, onScroll }: Props) {
  const t = useT();
  const language = useLanguage();
  const sortOrigin = useSortOrigin();
  const router = useRouter();
  const mode = useAppStore((state) => state.pinSortMode);
  const pins = useAppStore((state) => state.pins);
  const trails = useAppStore((state) => state.trails);
  const groups = useAppStore((state) => state.groups);
  const guesses = useAppStore((state) => state.guesses);
  const favoritesCollapsed = useAppStore((state) => state.favoritesCollapsed);
  // The obstacle met by the last refused press; null keeps the dialog closed.
  const [obstacle, setObstacle] = useState<Obstacle | null>(null);

  const isMine = section === "mine";
  // Only sorting by distance needs the position.
  const order = { mode, position: mode === "nearby" ? sortOrigin : null, language };
  const targets = isMine ? ownTargets(pins, trails, order) : famousTargets(order);
  // Updates at midnight, when landmarks open again.
  const now = useMinuteClock(!isMine);
  // The obstacle that fades rows in this section. A landmark that is merely too close stays
  // unfaded, though a press on it still opens the dialog. An own pin has no daily limit, so it can
  // meet no other obstacle than "tooClose".
  const fades: Obstacle = isMine ? "tooClose" : "alreadyPlayed";
  const closed = targets.filter(
    (target) => obstacleTo(target, guesses, userLocation, now) === fades,
  );
  // The section picks the predicate, which is then called with the guess's `pinId`. The statistics
  // card and the scores in the rows thus rest on the same guesses.
  const ofSection = guesses.filter(({ pinId }) => (isMine ? isOwnPin : isLandmarkId)(pinId));
  // In a low window the statistics come after the targets.
  const isLow = isLowWindow(useWindowDimensions());
  const record = (
    <View style={[styles.record, isLow ? styles.below : styles.above]}>
      <GuessStatsCard guesses={ofSection} />
    </View>
  );

  return (
    <>
      <PinList
        pins={targets}
        mode="guess"
        accuracyByPin={scoresByTarget(ofSection)}
        tooClosePinIds={new Set(closed.map(({ id }) => id))}
        header={isLow ? undefined : record}
        footer={isLow ? record : undefined}
        userLocation={userLocation}
        groups={groups}
        groupingEnabled={isMine}
        favoritesCollapsed={favoritesCollapsed}
        onToggleGroupCollapsed={toggleCollapsed}
        onPinPress={(target) => {
          // Tested again with the time of the press, as `now` dates from a render. Both obstacles
          // count here, not just the one that fades rows.
          const found = obstacleTo(target, guesses, userLocation, Date.now());
          if (found) setObstacle(found);
          else router.push({ pathname: "/guess-play", params: { pinId: target.id } });
        }}
        onScroll={onScroll}
        emptySubtitle={t("guess.noPinsSubtitle")}
      />
      <ObstacleDialog obstacle={obstacle} onDismiss={() => setObstacle(null)} />
    </>
  );
}

const styles = StyleSheet.create({
  record: { marginHorizontal: 16 },
  above: { marginBottom: 12 },
  below: { marginTop: 12 },
});
