import { StyleSheet, View } from "react-native";
import { PIN_RING_RADIUS, polar } from "@/compass/dial/geometry";
import { ClusterBadge } from "./ClusterBadge";
import { useActivePins, useCompassPins } from "./CompassPinsContext";
import type { CompassPin } from "./compassPins";
import { markerLook } from "./markerLook";
import { boxAt, PIN_CHIP_BOX_SIZE, PinMarker } from "./PinMarker";
import { UncertaintyArc } from "./UncertaintyArc";
import { useDialBearing } from "./useActivePin";
import { useSpokenPin } from "./useSpokenPin";

/** Pins and people on the turning ring, each at their bearing. */
export function DialPins() {
  return (
    <>
      <Chips />
      <SpokenPins />
    </>
  );
}

function useRingPoint() {
  const toDialBearing = useDialBearing();
  return ({ bearing }: CompassPin) => {
    const { x, y } = polar(toDialBearing(bearing), PIN_RING_RADIUS);
    return { x: Math.round(x), y: Math.round(y) };
  };
}

function Chips() {
  const { dial, clusters } = useCompassPins();
  const { activeCluster } = useActivePins();
  const ringPoint = useRingPoint();
  const nearestM = dial[0]?.distanceM ?? 0;
  const marks = clusters.map((cluster) => ({ cluster, primary: cluster.pins[0]! }));
  return (
    <>
      <UncertaintyArc pin={activeCluster?.pins[0] ?? null} />
      {marks.map(({ cluster, primary }) => (
        <PinMarker
          key={primary.pin.id}
          {...ringPoint(primary)}
          {...markerLook(primary, nearestM)}
          category={primary.pin.category}
          member={primary.pin.member}
          isActive={cluster === activeCluster}
        />
      ))}
      {marks.map(
        ({ cluster: { pins }, primary }) =>
          pins.length > 1 && (
            <ClusterBadge
              key={primary.pin.id}
              {...ringPoint(primary)}
              extraCount={pins.length - 1}
            />
          ),
      )}
    </>
  );
}

/** For screen readers, which find each pin where it lies, also those that share a chip. */
function SpokenPins() {
  const ringPoint = useRingPoint();
  return useCompassPins().dial.map((pin) => (
    <SpokenPin key={pin.pin.id} pin={pin} {...ringPoint(pin)} />
  ));
}

function SpokenPin({ pin, x, y }: { pin: CompassPin; x: number; y: number }) {
  const label = useSpokenPin()(pin);
  return <View accessible role="img" aria-label={label} style={[styles.spoken, boxAt(x, y)]} />;
}

const styles = StyleSheet.create({
  spoken: { position: "absolute", width: PIN_CHIP_BOX_SIZE, height: PIN_CHIP_BOX_SIZE },
});
