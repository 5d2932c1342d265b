/*
 * Lets the user choose what the heading strip shows and demonstrates the result on a moving
 * preview. One list of shown parts, read from the store, feeds both the switches and the preview,
 * so the two can't disagree. A switch writes to the store, and the change comes back through the
 * same list. The preview runs on constant angles and needs no sensor.
 */
import { useEffect } from "react";
import { StyleSheet, View } from "react-native";
import {
  Easing,
  useSharedValue,
  withRepeat,
  withSequence,
  withTiming,
} from "react-native-reanimated";
import { useShallow } from "zustand/react/shallow";
import { CompassStrip } from "@/compass/strip/CompassStrip";
import { useT } from "@/i18n";
import { getIconColors, getIconDef } from "@/marks/icons";
import { useAppStore } from "@/store/appStore";
import { useM3Colors } from "@/theme/ThemeContext";
import type { M3Colors } from "@/theme/types";
import { ScrollingSubScreen } from "@/ui/layout/ScrollingSubScreen";
import { GROUPED_ROW_GAP, groupedPositionAt } from "@/ui/list/groupedRows";
import { SectionHeader } from "@/ui/list/SectionHeader";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { SettingsToggleRow } from "@/ui/settings/SettingsToggleRow";
import { Paragraph } from "./ChoiceScreen";
import { HEADING_PARTS, type HeadingPart, isPartShown, showPart } from "./headingParts";
import { HeadingStripIcon } from "./HeadingStripIcon";

/**
 * The preview doesn't depend on `showCompass`: it is drawn even while the strip is switched off,
 * so the parts can be tried beforehand.
 */
export function HeadingScreen() {
  const t = useT();
  const colors = useM3Colors();
  const shown = useShownParts();
  return (
    <ScrollingSubScreen title={t("settings.heading")}>
      <View style={styles.intro}>
        <Paragraph text={t("heading.description")} />
      </View>
      <Switches shown={shown} />
      <SectionHeader label={t("heading.preview")} colors={colors} />
      <HeadingPreview
        colors={colors}
        showPin={shown.includes("showHeadingStripPin")}
        showDetails={shown.includes("showHeadingDetails")}
        showSun={shown.includes("showHeadingSunMoon")}
        highDetail={useAppStore((state) => state.highDetailDial)}
      />
    </ScrollingSubScreen>
  );
}

/**
 * The main switch and the parts form one group, so a part's position counts from 1 in a group one
 * longer than `HEADING_PARTS`. With three parts, they would be rows 1, 2 and 3 of 4, after the
 * main switch at the top.
 */
function Switches({ shown }: { shown: readonly HeadingPart[] }) {
  const t = useT();
  const isOn = useAppStore((state) => state.showCompass);
  return (
    <View style={styles.rows}>
      <SettingsToggleRow
        label={t("heading.enableLabel")}
        subtitle={t("heading.enableSubtitle")}
        iconNode={() => <HeadingStripIcon />}
        value={isOn}
        onValueChange={useAppStore((state) => state.setShowCompass)}
        position="top"
      />
      {HEADING_PARTS.map(({ field, label, subtitle, icon }, index) => (
        <SettingsToggleRow
          key={field}
          label={t(label)}
          subtitle={t(subtitle)}
          icon={icon}
          iconStyle="solid"
          value={shown.includes(field)}
          onValueChange={(value) => showPart(field, value)}
          position={groupedPositionAt(index + 1, HEADING_PARTS.length + 1)}
        />
      ))}
    </View>
  );
}

/**
 * The selector builds a new array on each call. `useShallow` compares the contents, so the screen
 * renders again only when a part is shown or hidden; without it, each store change would look like
 * a new list.
 */
function useShownParts() {
  return useAppStore(
    useShallow((state) =>
      HEADING_PARTS.flatMap(({ field }) => (isPartShown(state, field) ? [field] : [])),
    ),
  );
}

/** Headings of the preview: they never reach the pin, which would play a haptic. */
const SWEEP_DEG = [54, 66] as const;
/**
 * One leg covers 12° in 3.8 s, so a round trip takes 7.6 s. The sine easing slows down at both
 * ends, which keeps the turn from jerking.
 */
const SWEEP = { duration: 3800, easing: Easing.inOut(Easing.sin) };
/**
 * Lies 8° past the end of the sweep: the pin stays between 8° and 20° clockwise of the heading.
 */
const PIN_DEG = 74;
/**
 * Lies on the other side of the sweep, 20° to 32° counterclockwise of the heading, so that the sun
 * and the pin don't cover each other.
 */
const SUN_DEG = 34;
/**
 * A sample for the preview, not the value at the user's position.
 */
const DECLINATION_DEG = 13.4;

interface PreviewProps {
  colors: M3Colors;
  showPin: boolean;
  /**
   * Switches two things on the strip together: the target's bearing and the declination.
   */
  showDetails: boolean;
  showSun: boolean;
  highDetail: boolean;
}

/** The heading strip with the selected parts, turning slowly back and forth. */
function HeadingPreview({ colors, showPin, showDetails, showSun, highDetail }: PreviewProps) {
  // Starts where the sweep starts, so the first leg begins without a jump.
  const heading = useSharedValue<number>(SWEEP_DEG[0]);
  const pinBearing = useSharedValue(PIN_DEG);
  // -1 repeats without end. Each round finishes at `from`, where the next one begins, so the loop
  // has no visible seam. The shared value keeps its identity between renders, so switching a part
  // doesn't restart the sweep.
  useEffect(() => {
    const [from, to] = SWEEP_DEG;
    heading.set(withRepeat(withSequence(withTiming(to, SWEEP), withTiming(from, SWEEP)), -1));
  }, [heading]);
  const { bg, fg } = getIconColors("map-pin", colors);
  return (
    <View aria-hidden style={[styles.preview, { backgroundColor: colors.surfaceContainer }]}>
      <CompassStrip
        heading={heading}
        colors={colors}
        targetBearing={pinBearing}
        showTargetChip={showPin}
        targetIconName={getIconDef("map-pin").faName}
        targetChipBg={bg}
        targetChipFg={fg}
        sunOnStrip={showSun ? { bearingDeg: SUN_DEG } : null}
        showTargetBearing={showDetails}
        declinationDeg={showDetails ? DECLINATION_DEG : null}
        highDetail={highDetail}
        chipHeadroom={showPin || showSun}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  intro: { paddingTop: 4, paddingHorizontal: SETTINGS_GUTTER },
  rows: { marginTop: 16, gap: GROUPED_ROW_GAP },
  preview: {
    marginHorizontal: SETTINGS_GUTTER,
    padding: 16,
    borderRadius: 20,
    overflow: "hidden",
  },
});
