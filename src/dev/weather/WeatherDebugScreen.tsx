/*
 * Lists the recorded weather exchanges and offers to fetch, copy or clear them. The cards come
 * from the subscribed exchange store; the value that `getWeather` resolves to is dropped, and a
 * fetch started here reports back only through a note. Copying uses the same list that is on
 * screen.
 */
import { useState, useSyncExternalStore } from "react";
import { StyleSheet, View } from "react-native";
import { i18n } from "@/i18n";
import { copyText } from "@/platform/clipboard";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Button } from "@/ui/buttons/Button";
import { ScrollingSubScreen } from "@/ui/layout/ScrollingSubScreen";
import { Text } from "@/ui/text/Text";
import { useCopied } from "@/ui/useCopied";
import {
  clearWeatherExchanges,
  getWeatherExchanges,
  subscribeWeatherExchanges,
} from "@/weather/service/exchanges";
import { clearWeatherCache, getWeather } from "@/weather/service/getWeather";
import { ExchangeCard } from "./ExchangeCard";
import { exchangesText, WORKER_LINE } from "./exchangeTexts";

/**
 * Shown after each successful fetch, whichever fields arrived, because `forceFetch` does not look
 * at the reply.
 */
const FETCHED =
  "Fetched. If fields read `absent`, the Worker may still be serving its own 15-minute cache — " +
  "wait and retry before concluding.";

/** Fetches without the cache and returns the outcome as text. */
async function forceFetch(): Promise<string> {
  // Reads the position once, at the press, without subscribing to the store. Without a position it
  // returns before the cache is cleared, so nothing is lost.
  const at = useAppStore.getState().sharedUserLocation;
  if (!at) return "No GPS fix yet — nothing to ask about.";
  // Has to come before `getWeather`, which could otherwise answer from the cache without a new
  // request.
  clearWeatherCache();
  try {
    await getWeather(at.latitude, at.longitude, i18n.language);
    return FETCHED;
  } catch (error) {
    // A failed request becomes text instead of a rejection, so `fetchNow` carries on and enables
    // its button again.
    return (error as Error).message;
  }
}

/** The latest requests to the weather service with their replies. */
export function WeatherDebugScreen() {
  const colors = useM3Colors();
  // React compares snapshots by identity, so `getWeatherExchanges` has to return the same array
  // until the list changes; a new array on each call would make the screen render without end.
  const exchanges = useSyncExternalStore(subscribeWeatherExchanges, getWeatherExchanges);
  const [isFetching, setFetching] = useState(false);
  const [note, setNote] = useState<string | null>(null);
  const [copied, confirmCopy] = useCopied();

  // Removes the old note first, so that an earlier outcome is not taken for that of the running
  // request. The button is disabled meanwhile, which keeps fetches from overlapping.
  async function fetchNow() {
    setFetching(true);
    setNote(null);
    setNote(await forceFetch());
    setFetching(false);
  }
  // The button reads "Copied" only after `copyText` has reported success.
  async function copyAll() {
    if (await copyText(exchangesText(exchanges))) confirmCopy();
  }
  return (
    <ScrollingSubScreen title="Weather Exchanges" bottomRoom={48} style={styles.content}>
      <Text selectable style={[styles.worker, { color: colors.onSurfaceVariant }]}>
        {WORKER_LINE}
      </Text>
      <View style={styles.buttons}>
        <View style={styles.half}>
          <Button
            title={isFetching ? "Fetching…" : "Force fetch"}
            disabled={isFetching}
            onPress={() => void fetchNow()}
          />
        </View>
        <View style={styles.half}>
          <Button
            variant="secondary"
            title={copied ? "Copied" : "Copy all"}
            onPress={() => void copyAll()}
          />
        </View>
      </View>
      {note && <Text style={[styles.note, { color: colors.onSurface }]}>{note}</Text>}
      {exchanges.map((exchange) => (
        <ExchangeCard key={`${exchange.startedAt} ${exchange.url}`} exchange={exchange} />
      ))}
      {exchanges.length > 0 && (
        <Button variant="secondary" title="Clear" onPress={clearWeatherExchanges} />
      )}
    </ScrollingSubScreen>
  );
}

const styles = StyleSheet.create({
  content: { paddingHorizontal: 16, gap: 12 },
  worker: { fontFamily: "monospace", fontSize: 12, lineHeight: 17 },
  buttons: { flexDirection: "row", gap: 8 },
  half: { flex: 1 },
  note: { fontFamily: Fonts.medium, fontSize: 13, lineHeight: 18 },
});
