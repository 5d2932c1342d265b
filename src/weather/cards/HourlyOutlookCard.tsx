/*
 * Wraps CurrentConditionsCard at the height of the module cards and adds the next sunrise or
 * sunset as its milestone.
 */
import { type ComponentProps, useMemo } from "react";
import { getSunRiseSet } from "@/geo/sky";
import type { LatLng } from "@/geo/types";
import { CurrentConditionsCard } from "./CurrentConditionsCard";
import { MODULE_CARD_HEIGHT } from "./ModuleCard";

export const HOURLY_CARD_HEIGHT = MODULE_CARD_HEIGHT;

type SharedProps = "weather" | "stale" | "temperatureUnit" | "focusAt" | "focusMarkerX";

/**
 * Picking the types from the wrapped card keeps both in step; these props are passed on untouched.
 */
interface Props extends Pick<ComponentProps<typeof CurrentConditionsCard>, SharedProps> {
  location: LatLng | null;
  now: number;
}

/** First card of the weather sheet: the conditions, with the next sunrise or sunset. */
export function HourlyOutlookCard({ location, now, ...card }: Props) {
  const milestone = useMemo(() => {
    const sun = location && getSunRiseSet(new Date(now), location.latitude, location.longitude);
    // Null without a location or a coming event, which leaves the timeline without a milestone.
    return sun && "date" in sun ? { at: sun.date.getTime() } : null;
  }, [location, now]);
  return (
    <CurrentConditionsCard {...card} now={now} height={HOURLY_CARD_HEIGHT} milestone={milestone} />
  );
}
