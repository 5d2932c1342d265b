import {
  Camera as EngineCamera,
  type CameraProps as EngineCameraProps,
  type CameraRef,
  GeoJSONSource as EngineSource,
  Layer as EngineLayer,
  type LayerProps as EngineLayerProps,
  Map as EngineMap,
  type MapProps as EngineMapProps,
  Marker as EngineMarker,
} from "@maplibre/maplibre-react-native";
import { createContext, use, useEffect, useEffectEvent, useImperativeHandle, useRef } from "react";
import { haveTilesJustFailed, onTilesFailed } from "./phoneGround";
import type {
  CameraProps,
  CameraStop,
  GeoJSONSourceProps,
  LayerProps,
  MapViewProps,
  MarkerProps,
} from "./types";

export { Images } from "@maplibre/maplibre-react-native";

export function MapView({
  mapStyle,
  staysNorthUp = false,
  onGroundChange,
  ...props
}: MapViewProps) {
  const tell = useEffectEvent((available: boolean) => onGroundChange?.(available));
  useEffect(() => onTilesFailed(() => tell(false)), []);
  return (
    <EngineMap
      {...props}
      // The engine brings an older edition of the same types.
      mapStyle={mapStyle as EngineMapProps["mapStyle"]}
      logo={false}
      compass={false}
      attribution={false}
      touchRotate={!staysNorthUp}
      touchPitch={!staysNorthUp}
      onDidFinishRenderingMapFully={() => !haveTilesJustFailed() && onGroundChange?.(true)}
    />
  );
}

/** Without an easing the engine would jump, however long the way is to take. */
const eased = <Stop extends CameraStop>(stop: Stop) =>
  ({ ...stop, easing: stop.easing ?? "ease" }) as EngineCameraProps;

export function Camera({ ref, ...props }: CameraProps) {
  const camera = useRef<CameraRef>(null);
  useImperativeHandle(
    ref,
    () => ({ setStop: (stop) => void camera.current?.setStop(eased(stop)) }),
    [],
  );
  return <EngineCamera ref={camera} {...eased(props)} />;
}

/** The engine tells only a source's own children where they belong, not what those draw. */
const SourceContext = createContext("");

export function GeoJSONSource({ onPress, children, ...props }: GeoJSONSourceProps) {
  return (
    <EngineSource
      {...props}
      onPress={
        onPress &&
        ((event) => {
          event.stopPropagation();
          onPress(event);
        })
      }
    >
      <SourceContext value={props.id}>{children}</SourceContext>
    </EngineSource>
  );
}

export function Layer(props: LayerProps) {
  const layer = { ...props, source: use(SourceContext) };
  return <EngineLayer {...(layer as EngineLayerProps)} />;
}

/** A press on one that takes no touches goes on to the map. */
export function Marker({ onPress, ...props }: MarkerProps) {
  return (
    <EngineMarker
      {...props}
      onPress={(event) => {
        if (props.style?.pointerEvents === "none") return;
        event.stopPropagation();
        onPress?.();
      }}
    />
  );
}
