import { useEffect, useState } from "react";
import type { LatLng } from "@/geo/types";
import { useLanguage } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { getWeather } from "./service/getWeather";
import { NO_WEATHER, shownWeather, type WeatherValue } from "./useWeather";

/** A pin that is moved by a few steps keeps its weather. */
const cell = (degrees: number) => Math.round(degrees * 100) / 100;

/** The weather at a place, fetched for as long as somebody looks at it. */
export function usePinWeather(
  place: LatLng | null,
  active: boolean,
): WeatherValue & { loading: boolean } {
  const language = useLanguage();
  const isOn = useAppStore((state) => state.pinWeather) && active && place !== null;
  const question = isOn ? `${cell(place.latitude)},${cell(place.longitude)},${language}` : null;
  const [found, setFound] = useState<WeatherValue & { question: string | null }>({
    ...NO_WEATHER,
    question: null,
  });
  useEffect(() => {
    if (question === null) return;
    const over = new AbortController();
    const [latitude, longitude, lang] = question.split(",");
    const settle = (value: WeatherValue) => {
      if (!over.signal.aborted) setFound({ ...value, question });
    };
    getWeather(Number(latitude), Number(longitude), lang!, over.signal).then(
      (weather) => settle(shownWeather(weather, Date.now())),
      () => settle(NO_WEATHER),
    );
    return () => over.abort();
  }, [question]);
  if (question === null) return { ...NO_WEATHER, loading: false };
  return { weather: found.weather, stale: found.stale, loading: found.question !== question };
}
