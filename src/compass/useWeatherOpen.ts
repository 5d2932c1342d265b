import { useEffect, useState } from "react";
import { useAppStore } from "@/store/appStore";

/** Whether the weather sheet is open; a staged scene may begin with it. */
export function useWeatherOpen() {
  const [isOpen, setOpen] = useState(() => useAppStore.getState().staged?.opensWeather ?? false);
  useEffect(
    () =>
      useAppStore.subscribe(({ staged }, before) => {
        if (staged !== before.staged) setOpen(staged?.opensWeather ?? false);
      }),
    [],
  );
  return [isOpen, setOpen] as const;
}
