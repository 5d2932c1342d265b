import { router } from "expo-router";
import { useSyncExternalStore } from "react";
import { entriesText } from "@/dev/deliveries/entryTexts";
import { agoLabel, serviceText } from "@/dev/tab/statusTexts";
import { useRead, useSecondClock } from "@/dev/tab/useRead";
import { type DeliveryLogEntry, loadDeliveryLog } from "@/location/background/deliveryLog";
import {
  countProcesses,
  printDeliveryLog,
  processesText,
} from "@/location/background/deliveryReport";
import {
  getLocationServiceStatus,
  type LocationServiceStatus,
} from "@/location/background/service";
import { loadRallyPublishLog, printRallyPublishLog } from "@/rally/sharing/publishLog";
import type { LiveRowProps } from "@/ui/settings/settingRows";
import { SettingsRow } from "@/ui/settings/SettingsRow";
import { getWeatherExchanges, subscribeWeatherExchanges } from "@/weather/service/exchanges";
import { ReadRow } from "./ReadRow";

/** Placeholder with a typical length. */
const UNREAD: LocationServiceStatus = {
  running: false,
  consumers: [],
  applied: null,
  startedAt: 0,
  lastDeliveryAt: 0,
  deliveryCount: 0,
  fixCount: 0,
};

export function LocationServiceRow({ label, position }: LiveRowProps) {
  const [status, readAgain] = useRead(getLocationServiceStatus);
  const now = useSecondClock();
  return (
    <ReadRow isReading={status === undefined}>
      <SettingsRow
        icon="satellite"
        iconStyle="solid"
        label={label}
        subtitle={serviceText(status === undefined ? UNREAD : status, now)}
        position={position}
        onPress={readAgain}
      />
    </ReadRow>
  );
}

function subtitleOf(entries: readonly DeliveryLogEntry[]): string {
  if (entries.length === 0) return "No deliveries logged yet";
  return `${entriesText(entries.length)} · ${processesText(countProcesses(entries))}`;
}

export function DeliveryLogRow({ label, position }: LiveRowProps) {
  const [entries] = useRead(loadDeliveryLog);
  function open() {
    void printDeliveryLog();
    router.push("/delivery-log");
  }
  return (
    <SettingsRow
      icon="heart-pulse"
      iconStyle="solid"
      label={label}
      subtitle={subtitleOf(entries ?? [])}
      position={position}
      onPress={open}
    />
  );
}

export function PublishLogRow({ label, position }: LiveRowProps) {
  const [log] = useRead(loadRallyPublishLog);
  const now = useSecondClock();
  const newest = log?.[0];
  return (
    <SettingsRow
      icon="list-check"
      iconStyle="solid"
      label={label}
      subtitle={
        newest
          ? `${log.length} publish(es) · newest ${agoLabel(now - newest.at)} ago`
          : "No publishes yet"
      }
      position={position}
      onPress={() => {
        void printRallyPublishLog();
        router.push("/rally-log");
      }}
    />
  );
}

export function WeatherExchangesRow({ label, position }: LiveRowProps) {
  const exchanges = useSyncExternalStore(subscribeWeatherExchanges, getWeatherExchanges);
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
