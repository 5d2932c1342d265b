/*
 * Shows the saved facts of a pin in centred lines: position with accuracy and elevation, grid
 * reference, and time of saving. PinFacts formats the position and date itself and leaves the
 * other values to small components. Facts without a value are left out, except for a pending
 * elevation, which has a placeholder.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { formatCoordinates } from "@/geo/coordinates/coordinates";
import { formatOsGridRef } from "@/geo/coordinates/osGridRef";
import type { LatLng } from "@/geo/types";
import { getNumberLocale, getTimeLocale, useT } from "@/i18n";
import { formatDateAndTime } from "@/i18n/relativeTime";
import { BulletedLine } from "@/pins/form/BulletedLine";
import { Fact } from "@/pins/form/Fact";
import type { Pin } from "@/store/types";
import { useUnits } from "@/ui/useUnits";

/** Coordinates, accuracy, elevation and date of a pin. */
export function PinFacts({ pin }: { pin: Pin }) {
  const t = useT();
  // Read once on mounting, so that each render words the date against the same moment.
  const [now] = useState(() => Date.now());
  const { latitude, longitude, accuracy, createdAt } = pin;
  const position = formatCoordinates(latitude, longitude);
  const { date, time } = formatDateAndTime(createdAt, now, getNumberLocale(), getTimeLocale());
  // Compared with undefined, because an elevation of 0 is a real value. A pending one counts too
  // and holds its place with "…".
  const hasElevation = pin.altitudeMsl !== undefined || pin.altitudePending;
  return (
    <View style={styles.facts}>
      <BulletedLine style={styles.line}>
        <>
          <Fact
            icon="location-dot"
            text={position}
            spoken={t("a11y.pin.coordinates", { value: position })}
          />
          {accuracy !== undefined && <AccuracyReadout accuracyM={accuracy} />}
        </>
        {hasElevation && <PinElevationInline pin={pin} />}
      </BulletedLine>
      <OsGridRefLine latitude={latitude} longitude={longitude} />
      <View style={styles.single}>
        <Fact quiet icon="clock" text={t("home.savedAt", { date, time })} />
      </View>
    </View>
  );
}

/**
 * Rendered only if the accuracy is known. The visible text is the bare value, so the spoken text
 * has to say what it measures.
 */
function AccuracyReadout({ accuracyM }: { accuracyM: number }) {
  const t = useT();
  const value = useUnits().accuracy(accuracyM);
  return <Fact quiet text={value} spoken={t("a11y.pin.accuracy", { value })} />;
}

/** Empty outside the area of the Ordnance Survey grid. */
function OsGridRefLine({ latitude, longitude }: LatLng) {
  const t = useT();
  // Without a reference the whole row is dropped, as an empty one would still add the column's
  // gap.
  const gridRef = formatOsGridRef(latitude, longitude);
  if (!gridRef) return null;
  return (
    <View style={styles.single}>
      <Fact
        // Isolated, so that right-to-left text doesn't reorder it.
        text={`\u2066${gridRef}  ·  OS\u2069`}
        spoken={t("a11y.pin.coordinates", { value: gridRef })}
      />
    </View>
  );
}

function PinElevationInline({ pin }: { pin: Pin }) {
  const t = useT();
  const units = useUnits();
  const { name, altitudeMsl } = pin;
  // Null means still pending, since PinFacts renders this only with a value or the pending flag.
  // It selects both the "…" and a spoken text that puts the waiting into words.
  const value = altitudeMsl === undefined ? null : units.elevation(altitudeMsl);
  return (
    <Fact
      icon="mountain"
      text={value ?? "…"}
      spoken={
        value === null
          ? t("a11y.pin.altitudePending", { name })
          : t("a11y.pin.altitude", { name, value })
      }
    />
  );
}

const styles = StyleSheet.create({
  facts: { gap: 6 },
  single: { flexDirection: "row", justifyContent: "center" },
  line: { justifyContent: "center", rowGap: 4 },
});
