/*
 * Switches the order of the results between distance and relevance. The parent holds the mode: a
 * press reports the other one through onChange, and the new value comes back as a prop.
 */
import { useT } from "@/i18n";
import { announce } from "@/platform/screenReader";
import type { SearchSortMode } from "@/search/query/searchResults";
import { ExpandingPillToggle } from "@/ui/choice/ExpandingPillToggle";
import { FaIcon } from "@/ui/icons/FaIcon";

/**
 * Each mode names its successor in next, so a press needs no comparison.
 */
const MODES = {
  distance: { label: "search.sortDistance", icon: "location-dot", next: "relevance" },
  relevance: { label: "search.sortRelevance", icon: "ranking-star", next: "distance" },
} as const;

interface Props {
  value: SearchSortMode;
  onChange: (mode: SearchSortMode) => void;
}

export function SearchSortToggle({ value, onChange }: Props) {
  const t = useT();
  const { label, icon, next } = MODES[value];
  return (
    <ExpandingPillToggle
      label={t(label)}
      labels={Object.values(MODES).map((mode) => t(mode.label))}
      accessibilityLabel={t(label)}
      renderIcon={(color) => <FaIcon name={icon} size={14} color={color} solid />}
      onPress={() => {
        // Announces the label of next, because value still holds the old mode during this press.
        onChange(next);
        announce(t(MODES[next].label));
      }}
    />
  );
}
