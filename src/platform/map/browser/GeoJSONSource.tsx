/*
 * Keeps one data source of the map in step with its props. `sent` holds the data that the map has
 * now, so that unchanged data isn't sent twice and `sendData` gets the earlier version to compare
 * with.
 */
import { useEffect, useEffectEvent, useLayoutEffect, useRef } from "react";
import type { GeoJSONSourceProps, MapEvent, MapFeaturesPress } from "@/platform/map/types";
import { useEngine } from "./engine";
import { removeSource, sendData, SourceContext } from "./source";

/** Renders the source and its layers once the map style has loaded. */
export function GeoJSONSource(props: GeoJSONSourceProps) {
  const { styled } = useEngine();
  return styled && <StyledSource {...props} />;
}

function StyledSource({ id, data, onPress, children }: GeoJSONSourceProps) {
  const { engine } = useEngine();
  const sent = useRef<GeoJSON.GeoJSON | null>(null);

  // Layers call this too: React runs the effects of children first, and a layer needs its source
  // on the map. The source's own effect then finds the data already sent.
  function add() {
    if (engine.removed || sent.current === data) return;
    sendData(engine, id, sent.current, data);
    sent.current = data;
  }
  const send = useEffectEvent(add);
  useLayoutEffect(() => send(), [engine, id, data]);
  useLayoutEffect(
    () => () => {
      // The next `add` must send everything, since the new source starts empty.
      sent.current = null;
      if (!engine.removed) removeSource(engine, id);
    },
    [engine, id],
  );

  const press = useEffectEvent((event: MapEvent<MapFeaturesPress>) => onPress?.(event));
  const isPressable = onPress !== undefined;
  useEffect(() => {
    if (!isPressable) return;
    engine.pressableSources.set(id, (event) => press(event));
    return () => void engine.pressableSources.delete(id);
  }, [engine, id, isPressable]);

  return <SourceContext value={{ id, add }}>{children}</SourceContext>;
}
