import type { JumpToOptions, Map as EngineMap } from "maplibre-gl";
import { useCallback, useEffect, useLayoutEffect, useRef, useState } from "react";
import type { MapViewProps } from "@/platform/map/types";
import { createEngine } from "./createEngine";
import { type Engine, EngineContext } from "./engine";
import { keepOwnLayers } from "./keepOwnLayers";

export function EngineView(props: MapViewProps) {
  const { mapStyle, accessibilityLabel, children } = props;
  const [engine, setEngine] = useState<Engine | null>(null);
  const [styled, setStyled] = useState(false);
  const latest = useRef(props);
  const shownStyle = useRef(mapStyle);

  useLayoutEffect(() => {
    latest.current = props;
  });

  // Created in the ref callback, so that the camera is set before the first tile request.
  const attach = useCallback((container: HTMLDivElement) => {
    let current: Engine | null = null;
    function create(camera?: JumpToOptions) {
      shownStyle.current = latest.current.mapStyle;
      setStyled(false);
      const created = createEngine(container, () => latest.current, camera);
      current = created;
      setEngine(created);
      created?.map.on("style.load", () => setStyled(true));
      // Phones take the GPU from pages in the background. Until the browser returns it, the map has
      // no style, and many calls throw.
      created?.map.on("webglcontextlost", () => {
        created.removed = true;
      });
      created?.map.on("webglcontextrestored", () => {
        const shown = cameraOf(created.map);
        created.remove();
        create(shown);
      });
    }
    create();
    return () => current?.remove();
  }, []);

  useEffect(() => {
    if (engine) engine.map.getCanvas().ariaLabel = accessibilityLabel;
  }, [engine, accessibilityLabel]);

  useEffect(() => {
    // Wait for the style to load: replacing it earlier would drop what the app adds to it
    // meanwhile.
    if (!engine || !styled || engine.removed || shownStyle.current === mapStyle) return;
    shownStyle.current = mapStyle;
    engine.map.setStyle(mapStyle, { transformStyle: keepOwnLayers });
  }, [engine, styled, mapStyle]);

  return (
    <div ref={attach} style={FILL}>
      {engine && <EngineContext value={{ engine, styled }}>{children}</EngineContext>}
    </div>
  );
}

function cameraOf(map: EngineMap): JumpToOptions {
  return {
    center: map.getCenter(),
    zoom: map.getZoom(),
    bearing: map.getBearing(),
    pitch: map.getPitch(),
    padding: map.getPadding(),
  };
}

const FILL = { position: "absolute", inset: 0, overflow: "hidden" } as const;
