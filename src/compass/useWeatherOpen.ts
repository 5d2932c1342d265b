import { useEffect, useState } from "react";
import { useAppStore } from "@/store/appStore";

const opensWithSheet = () => useAppStore.getState().activeFixture?.display.weatherSheet ?? false;

/** Whether the weather sheet is open; a screenshot may begin with it. */
export function useWeatherOpen() {
  const [isOpen, setOpen] = useState(() => opensWithSheet());
  useEffect(
    () =>
      useAppStore.subscribe(
        (state) => state.activeFixture,
        () => setOpen(opensWithSheet()),
      ),
    [],
  );
  return [isOpen, setOpen] as const;
}
