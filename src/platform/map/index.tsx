import {
  Camera as EngineCamera,
  type CameraRef,
  type CameraStop as EngineStop,
  GeoJSONSource as EngineSource,
  Layer as EngineLayer,
  type LayerProps as EngineLayerProps,
  Map as EngineMap,
  type MapProps as EngineMapProps,
  Marker as EngineMarker,
} from "@maplibre/maplibre-react-native";
import { createContext, use, useEffect, useEffectEvent, useImperativeHandle, useRef } from "react";
import { StyleSheet, View } from "react-native";
import { hasTileFailedRecently, onTilesChange } from "./phoneGround";
import type {
  CameraProps,
  GeoJSONSourceProps,
  LayerProps,
  MapViewProps,
  MarkerProps,
} from "./types";

export { Images } from "@maplibre/maplibre-react-native";

/** Does nothing: only browsers have to load the map engine, which is part of the app on phones. */
export async function loadEngine() {}

export function MapView({
  mapStyle,
  staysNorthUp = false,
  onGroundChange,
  ...props
}: MapViewProps) {
  const tell = useEffectEvent((available: boolean) => onGroundChange?.(available));
  useEffect(() => onTilesChange((available) => tell(available)), []);
  return (
    <EngineMap
      {...props}
      // The engine's package contains an older version of the same types.
      mapStyle={mapStyle as EngineMapProps["mapStyle"]}
      logo={false}
      compass={false}
      attribution={false}
      // Must be set: by default the map pans, too, but a scrolling page takes the drag away.
      dragPan
      touchRotate={!staysNorthUp}
      touchPitch={!staysNorthUp}
      onDidFinishRenderingMapFully={() => !hasTileFailedRecently() && onGroundChange?.(true)}
    />
  );
}

export function Camera({ ref }: CameraProps) {
  const camera = useRef<CameraRef>(null);
  useImperativeHandle(
    ref,
    () => ({
      // Without an easing the engine jumps and ignores the duration.
      setStop: (stop) => void camera.current?.setStop({ easing: "ease", ...stop } as EngineStop),
    }),
    [],
  );
  return <EngineCamera ref={camera} />;
}

/**
 * Id of the enclosing source. The engine passes it only to direct children, not to layers nested in
 * other components.
 */
const SourceContext = createContext("");

/**
 * The engine throws when the id of a source, layer or marker changes. Each has its id as key, so that
 * React mounts another one instead.
 */
export function GeoJSONSource({ onPress, children, ...props }: GeoJSONSourceProps) {
  return (
    <EngineSource
      key={props.id}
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
  return <EngineLayer key={props.id} {...(layer as EngineLayerProps)} />;
}

/** Marker that lets presses through to the map if its `pointerEvents` is "none". */
export function Marker({ onPress, children, ...props }: MarkerProps) {
  const letsThrough = props.style?.pointerEvents === "none";
  return (
    <EngineMarker
      key={props.id}
      {...props}
      onPress={(event) => {
        if (letsThrough) return;
        event.stopPropagation();
        onPress?.(event.nativeEvent.lngLat);
      }}
    >
      {letsThrough ? (
        <View style={styles.point}>
          <View style={styles.around}>{children}</View>
        </View>
      ) : (
        children
      )}
    </EngineMarker>
  );
}

const styles = StyleSheet.create({
  /**
   * The engine ignores `pointerEvents` and gives a press to the first marker whose box contains it.
   * So the box is only a point, and the children are drawn around it. An empty box isn't shown.
   */
  point: { width: 1, height: 1 },
  /** Larger than any marker, so that texts don't wrap. */
  around: {
    position: "absolute",
    top: -200,
    right: -200,
    bottom: -200,
    left: -200,
    alignItems: "center",
    justifyContent: "center",
  },
});
