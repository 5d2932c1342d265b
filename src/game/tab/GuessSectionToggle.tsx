/*
 * Offers the sections of the guess tab as an icon-only segmented control and reports the choice
 * through `onChange`, holding no state itself.
 */
import { useT } from "@/i18n";
import type { StateFields } from "@/store/fields";
import { SegmentedControl } from "@/ui/choice/SegmentedControl";

type GuessSection = StateFields["guessSection"];

/**
 * `as const` keeps the values as literal types, so they fit GuessSection instead of widening to
 * string.
 */
const SEGMENTS = [
  { value: "mine", icon: "location-dot", label: "guess.sectionMine" },
  { value: "famous", icon: "landmark", label: "guess.sectionFamous" },
  { value: "countries", icon: "earth-americas", label: "guess.sectionCountries" },
  { value: "leaderboard", icon: "ranking-star", label: "guess.sectionLeaderboard" },
] as const;

interface Props {
  value: GuessSection;
  onChange: (section: GuessSection) => void;
  showLeaderboard: boolean;
}

export function GuessSectionToggle({ value, onChange, showLeaderboard }: Props) {
  const t = useT();
  // Only the choices are filtered, not `value`, which is passed on even when it is the hidden
  // "leaderboard".
  const segments = SEGMENTS.filter((each) => showLeaderboard || each.value !== "leaderboard");
  return (
    <SegmentedControl<GuessSection>
      segments={segments.map((each) => ({ ...each, label: t(each.label) }))}
      value={value}
      onChange={onChange}
      iconOnly
      announceSelected
    />
  );
}
