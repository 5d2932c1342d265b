/*
 * Adds a layer to the map and removes it when the component unmounts or its engine, id or source
 * changes. One effect adds the layer with its full look, and a second applies later changes of
 * paint, layout and filter to the existing layer. Both record in `shown` what the map has, which
 * is the base of the next comparison.
 */
import type { AddLayerObject, Map as EngineMap } from "maplibre-gl";
import { use, useEffectEvent, useLayoutEffect, useRef } from "react";
import type { LayerProps } from "@/platform/map/types";
import { useEngine } from "./engine";
import { SourceContext } from "./source";

type PaintName = Parameters<EngineMap["setPaintProperty"]>[1];
type LayoutName = Parameters<EngineMap["setLayoutProperty"]>[1];
type Look = Pick<LayerProps, "paint" | "layout" | "filter">;

export function Layer({ beforeId, ...layer }: LayerProps) {
  const { engine } = useEngine();
  const source = use(SourceContext);
  const { id, paint, layout, filter } = layer;
  const shown = useRef<Look>({});

  const add = useEffectEvent(() => {
    source?.add();
    const { map } = engine;
    // The engine refuses to insert a layer before one it doesn't have. Without a place, the layer
    // goes on top.
    const place = beforeId !== undefined && map.getLayer(beforeId) ? beforeId : undefined;
    map.addLayer({ ...layer, source: source?.id } as AddLayerObject, place);
    // The second effect runs right after this one and finds nothing to change.
    shown.current = { paint, layout, filter };
  });
  useLayoutEffect(() => {
    if (engine.removed) return;
    add();
    return () => {
      if (!engine.removed && engine.map.getLayer(id)) engine.map.removeLayer(id);
    };
  }, [engine, id, source?.id]);

  useLayoutEffect(() => {
    if (engine.removed) return;
    const before = shown.current;
    shown.current = { paint, layout, filter };
    restyle(engine.map, id, before, shown.current);
  }, [engine, id, paint, layout, filter]);
  return null;
}

function restyle(map: EngineMap, id: string, before: Look, after: Look) {
  if (after.filter !== before.filter) map.setFilter(id, after.filter);
  for (const [name, value] of changes<PaintName>(before.paint, after.paint)) {
    map.setPaintProperty(id, name, value);
  }
  for (const [name, value] of changes<LayoutName>(before.layout, after.layout)) {
    map.setLayoutProperty(id, name, value);
  }
}

/** All properties of both objects with their new values; the engine skips unchanged ones. */
function changes<Name>(before: object = {}, after: object = {}): [Name, undefined][] {
  if (before === after) return [];
  const names = new Set([...Object.keys(before), ...Object.keys(after)]);
  // A property missing from the new look gets undefined, which resets it to its default: from { a:
  // 1, b: 2 } to { b: 3 }, the result is a: undefined and b: 3.
  return [...names].map((name) => [name as Name, (after as Record<string, undefined>)[name]]);
}
