/*
 * Shows React children at a position on the map. They are rendered through a portal into an
 * element that lasts as long as the component, so they keep their state when a new engine or
 * anchor needs a new marker.
 */
import type { Marker as EngineMarker } from "maplibre-gl";
import { useEffectEvent, useLayoutEffect, useRef, useState } from "react";
import { createPortal } from "react-dom";
import type { MarkerProps } from "@/platform/map/types";
import { useEngine } from "./engine";

export function Marker({ lngLat, anchor = "center", style, children }: MarkerProps) {
  const { engine } = useEngine();
  const [longitude, latitude] = lngLat;
  const [element] = useState(() => document.createElement("div"));
  const marker = useRef<EngineMarker | null>(null);

  const place = useEffectEvent(() => {
    // A zoomed-out map repeats the world: use the copy nearest to the map's centre.
    const turns = Math.round((engine.map.getCenter().lng - longitude) / 360);
    return engine
      .createMarker(element, anchor)
      .setLngLat([longitude + 360 * turns, latitude])
      .addTo(engine.map);
  });
  // The position is left out of the dependencies on purpose: a change of it only moves the
  // existing marker, in the last effect below.
  useLayoutEffect(() => {
    if (engine.removed) return;
    const own = (marker.current = place());
    return () => void own.remove();
  }, [engine, element, anchor]);

  useLayoutEffect(() => void Object.assign(element.style, style), [element, style]);
  useLayoutEffect(() => {
    if (!engine.removed) marker.current?.setLngLat([longitude, latitude]);
  }, [engine, longitude, latitude]);
  return createPortal(children, element);
}
