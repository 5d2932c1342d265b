import { type ReactNode, useState } from "react";
import {
  type LayoutChangeEvent,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from "react-native";
import { useStore } from "zustand";
import { BatteryPackCoachGate } from "@/compass/coach/BatteryPackCoachGate";
import { MAP_RAIL_EDGE_RESERVE, RAIL_GAP } from "@/map/rail/metrics";
import { hasNotes } from "@/pins/noteLinks";
import { PhotoButton } from "@/pins/photo/PhotoButton";
import { useAppStore } from "@/store/appStore";
import { BANNER_GAP } from "@/ui/status/StatusBanner";
import { StatusBannerStack } from "@/ui/status/StatusBannerStack";
import type { StatusIssue } from "@/ui/status/StatusIssue";
import { useCollapsibleStatus } from "@/ui/status/useCollapsibleStatus";
import { FadesOnArrival } from "./arrival/FadesOnArrival";
import type { Guidance } from "./guidance/guidance";
import { RallyBoostBanner } from "./member/RallyBoostBanner";
import { PinNotesSheet } from "./notes/PinNotesSheet";
import { ArrivalColumn } from "./readouts/EtaArrReadout";
import { StatusRow } from "./status/StatusRow";
import { UncertaintyArcCoachGate } from "./status/UncertaintyArcCoach";
import { TargetHeader } from "./TargetHeader";
import type { NavigationTarget } from "./target/navigationTarget";
import type { GuidingWay } from "./target/useGuidingWay";
import { MapInk } from "./views/MapInk";

const INSET = 20;
/** Where the rail stands beside the column. */
const RAIL_INSET = MAP_RAIL_EDGE_RESERVE + RAIL_GAP;
const PHOTO_SIZE = 64;
/** Issues that also show on the map. */
const TOLD_ON_MAP = ["offTrail", "reroute"];

interface Props {
  guidance: Guidance;
  target: NavigationTarget;
  way: GuidingWay | null;
  /** Round controls stand beside the column. */
  hasRail: boolean;
  issues: readonly StatusIssue[];
  /** The compass can't be trusted. */
  isDisturbed: boolean;
  strip: ReactNode;
  /** A map shows where the way leads: the target's name would only cover it. */
  isOnMap: boolean;
  /** The column stands beside the arrow, on a low screen. */
  isAside: boolean;
  style?: StyleProp<ViewStyle>;
  onLayout: (event: LayoutChangeEvent) => void;
  onEtaHeight: (height: number) => void;
  onViewPhoto: (uri: string) => void;
}

/** Banners, heading strip and target. */
export function TopColumn({
  guidance,
  target,
  way,
  hasRail,
  issues,
  isDisturbed,
  strip,
  isOnMap,
  isAside,
  style,
  onLayout,
  onEtaHeight,
  onViewPhoto,
}: Props) {
  const { notes, photoUri } = target;
  const [readsNotes, setReadsNotes] = useState(false);
  const hasLocation = useStore(guidance.state, (state) => state.hasLocation);
  const showsEta = useAppStore((state) => state.showEta || state.devForceEtaArr);
  const status = useCollapsibleStatus(issues);
  const hasFullHud = useAppStore((state) => state.devMapFullHud);
  const isQuiet = isOnMap && !hasFullHud;
  const told = (shown: readonly StatusIssue[]) =>
    isQuiet ? shown.filter(({ key }) => TOLD_ON_MAP.includes(key)) : shown;
  const isNoticeOpen = useAppStore((state) => !state.hasSeenMagnetNotice);
  const paddingEnd = hasRail ? RAIL_INSET : INSET;
  return (
    <View onLayout={onLayout} style={[styles.column, { paddingEnd }, style]}>
      <StatusRow
        guidance={guidance}
        pills={told(status.pills)}
        hasQuality={!isQuiet}
        onExpand={status.expandAll}
      />
      <View style={styles.wide}>
        <RallyBoostBanner name={target.name} />
      </View>
      <StatusBannerStack
        banners={told(status.banners)}
        onCollapse={status.collapse}
        itemStyle={styles.wide}
      />
      {!isQuiet && (
        <View style={styles.wide}>
          <UncertaintyArcCoachGate guidance={guidance} />
        </View>
      )}
      <View style={styles.wide}>
        <BatteryPackCoachGate suppressed={!hasLocation || isQuiet || isDisturbed || isNoticeOpen} />
      </View>
      <MapInk isOnMap={isOnMap}>
        <View style={hasRail && styles.besideRail}>{strip}</View>
        <TargetHeader
          target={target}
          isNameless={isOnMap}
          onNotes={hasNotes(notes) ? () => setReadsNotes(true) : undefined}
          guidance={guidance}
          way={way}
        />
      </MapInk>
      {hasNotes(notes) && (
        <PinNotesSheet visible={readsNotes} notes={notes} onClose={() => setReadsNotes(false)} />
      )}
      {photoUri && (
        <FadesOnArrival>
          <PhotoButton
            photoUri={photoUri}
            category={target.category}
            size={PHOTO_SIZE}
            borderRadius={16}
            onPress={() => onViewPhoto(photoUri)}
            style={styles.photo}
          />
        </FadesOnArrival>
      )}
      {showsEta && hasLocation && (
        <View style={styles.eta}>
          <MapInk isOnMap={isOnMap}>
            {/* The key resets the measured width when the layout changes. */}
            <ArrivalColumn
              key={String(isAside)}
              guidance={guidance}
              inRow={isAside}
              onHeight={onEtaHeight}
            />
          </MapInk>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  column: {
    // Banners never push the distance and the close button off the screen.
    flexShrink: 1,
    overflow: "hidden",
    paddingTop: 16,
    paddingBottom: 12,
    paddingStart: INSET,
    pointerEvents: "box-none",
  },
  // Banners keep their own distance from the sides of the screen.
  wide: { marginHorizontal: -INSET },
  // The strip's mark stays in the middle of the screen.
  besideRail: { marginEnd: INSET - RAIL_INSET },
  photo: { marginTop: BANNER_GAP, alignSelf: "flex-start", borderRadius: 16 },
  eta: { marginTop: BANNER_GAP * 1.5 },
});
