import { router } from "expo-router";
import { useStore } from "zustand";
import type { LiveRowProps } from "@/ui/settings/settingRows";
import { SettingsRow } from "@/ui/settings/SettingsRow";
import { weatherExchanges } from "@/weather/service/exchanges";

export function WeatherExchangesRow({ label, position }: LiveRowProps) {
  const exchanges = useStore(weatherExchanges);
  const count = exchanges.length;
  return (
    <SettingsRow
      icon="cloud-arrow-down"
      iconStyle="solid"
      label={label}
      subtitle={
        count === 0
          ? "No weather requests this session"
          : `${count} exchange${count === 1 ? "" : "s"} · last ${exchanges[0]!.status ?? "failed"}`
      }
      position={position}
      onPress={() => router.push("/weather-debug")}
    />
  );
}
