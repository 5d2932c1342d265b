/*
 * Computes the paths and the frame of a guess once per set of inputs, then shares them between the
 * camera, the lines and the marks. The camera gets the frame with padding for whatever covers the
 * map, and the marks stand on the ends of the computed paths, not on the raw coordinates. Legend
 * and curve note are an overlay, outside the map's own layers.
 */
import { Fragment, memo, useEffect, useMemo, useState } from "react";
import { StyleSheet, View } from "react-native";
import { getCountryByCode } from "@/game/countries/catalogue";
import { useT } from "@/i18n";
import { createFrameCamera } from "@/map/frame/frameCamera";
import { MapFrame } from "@/map/frame/MapFrame";
import type { GuessRevealMapProps } from "./GuessRevealMap";
import { CurveNote, Legend } from "./Legend";
import { revealOf } from "./paths";
import { RevealLines } from "./RevealLines";
import { GuessEnd, OriginMark, TargetMark } from "./RevealMarks";

const PADDING = 28;
/** Height of the curve note with two lines. */
const NOTE_HEIGHT = 50;
const LEGEND_HEIGHT = 34;
const NOT_COVERED = { top: 0, bottom: 0 };

/** The map itself, with its lines and their legend. */
export const RevealMapBody = memo(function RevealMapBody({
  origin,
  targetLatitude,
  targetLongitude,
  targetName,
  guessBearing,
  actualBearing,
  distanceMeters,
  bearingModel,
  countryCode,
  targetCategory,
  targetPhotoUri = null,
  isHit = false,
  guessLabel,
  borderRadius = 0,
  covered = NOT_COVERED,
  showHeadingPuck = true,
  interactive = true,
}: GuessRevealMapProps) {
  const t = useT();
  // The target is built inside, so only its two numbers are compared. `origin` is compared by
  // reference: a new object with equal coordinates computes everything again and sets the camera
  // again.
  const reveal = useMemo(
    () =>
      revealOf({
        model: bearingModel,
        origin,
        target: { latitude: targetLatitude, longitude: targetLongitude },
        guessBearing,
        actualBearing,
        distanceMeters,
        country: getCountryByCode(countryCode),
      }),
    [
      bearingModel,
      origin,
      targetLatitude,
      targetLongitude,
      guessBearing,
      actualBearing,
      distanceMeters,
      countryCode,
    ],
  );
  const { truePath, guessPath, edgeLines, frame, isCurved } = reveal;
  // The legend shares the top with whatever covers it, so the larger height counts: 0 covered
  // gives a padding of 62, 60 covered gives 88. At the bottom the note stands above the covered
  // part, so the heights add up: 40 covered and a curve give 118.
  const top = Math.max(covered.top, LEGEND_HEIGHT);
  const bottom = covered.bottom + (isCurved ? NOTE_HEIGHT : 0);
  const padding = useMemo(
    () => ({ top: PADDING + top, right: PADDING, bottom: PADDING + bottom, left: PADDING }),
    [top, bottom],
  );
  // The initializer runs once, so one camera serves the map for its whole life.
  const [camera] = useState(createFrameCamera);
  useEffect(
    () => camera.setStop({ bounds: frame, padding, bearing: 0, pitch: 0 }),
    [camera, frame, padding],
  );
  /** The frame that the camera has reached. */
  const [shownFrame, setShownFrame] = useState(frame);
  // A screen reader gets a single labelled image; the map's contents are hidden from it.
  return (
    <View
      accessible
      role="img"
      aria-label={t("guess.mapA11y", { name: targetName })}
      style={[styles.fill, !interactive && styles.still]}
    >
      <MapFrame
        camera={camera}
        style={[styles.fill, { borderRadius }]}
        androidView="texture"
        importantForAccessibility="no-hide-descendants"
        staysNorthUp
        onRegionDidChange={() => setShownFrame(frame)}
        overlay={
          <>
            <Legend targetName={targetName} guessLabel={guessLabel} />
            {isCurved && <CurveNote bottom={covered.bottom} />}
          </>
        }
      >
        <RevealLines {...reveal} />
        {/* Remounted for each frame: a wide map shows the world several times, and the engine chooses a
            marker's copy only when it is added. */}
        <Fragment key={shownFrame.join()}>
          <GuessEnd at={guessPath.at(-1)!} isHit={isHit} />
          {edgeLines.length === 0 && (
            <TargetMark
              at={truePath.at(-1)!}
              look={targetCategory ? { category: targetCategory, photoUri: targetPhotoUri } : null}
            />
          )}
          <OriginMark at={truePath[0]!} hasCone={showHeadingPuck} />
        </Fragment>
      </MapFrame>
    </View>
  );
});

const styles = StyleSheet.create({
  fill: { flex: 1 },
  still: { pointerEvents: "none" },
});
