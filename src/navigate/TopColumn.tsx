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
import type { NavigationTarget } from "./target/navigationTarget";
import type { GuidanceTrail } from "./target/useGuidanceTrail";
import { TargetHeader } from "./TargetHeader";
import { MapInk } from "./views/MapInk";

const INSET = 20;
/** End inset beside the map rail. */
const RAIL_INSET = MAP_RAIL_EDGE_RESERVE + RAIL_GAP;
/** Width of the heading strip that the map rail covers. */
export const RAIL_OVERLAP = RAIL_INSET - INSET;
const PHOTO_SIZE = 64;
/** Keys of the issues that are also shown in the map view. */
const MAP_ISSUE_KEYS = ["offTrail", "reroute"];

interface Props {
  guidance: Guidance;
  target: NavigationTarget;
  guidanceTrail: GuidanceTrail | null;
  /** The map rail is shown beside the column. */
  hasRail: boolean;
  issues: readonly StatusIssue[];
  /** Magnetic interference, or a compass that needs calibration. */
  isDisturbed: boolean;
  strip: ReactNode;
  /** In the map view the column shows less, to keep the map free. */
  isOnMap: boolean;
  /** The column stands beside the arrow, in a low window. */
  isAside: boolean;
  style?: StyleProp<ViewStyle>;
  onLayout: (event: LayoutChangeEvent) => void;
  onEtaHeight: (height: number) => void;
  onViewPhoto: (uri: string) => void;
}

/** The top of the screen: status banners, heading strip, target and arrival time. */
export function TopColumn({
  guidance,
  target,
  guidanceTrail,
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
  const [showsNotes, setShowsNotes] = useState(false);
  const hasLocation = useStore(guidance.state, (state) => state.hasLocation);
  const showsEta = useAppStore((state) => state.showEta || state.devForceEtaArr);
  const status = useCollapsibleStatus(issues);
  const hasFullHud = useAppStore((state) => state.devMapFullHud);
  const isMapOnly = isOnMap && !hasFullHud;
  const visible = (issues: readonly StatusIssue[]) =>
    isMapOnly ? issues.filter(({ key }) => MAP_ISSUE_KEYS.includes(key)) : issues;
  const isNoticeOpen = useAppStore((state) => !state.hasSeenMagnetNotice);
  const paddingEnd = hasRail ? RAIL_INSET : INSET;
  return (
    <View onLayout={onLayout} style={[styles.column, { paddingEnd }, style]}>
      <StatusRow
        guidance={guidance}
        pills={visible(status.pills)}
        hasQuality={!isMapOnly}
        onExpand={status.expandAll}
      />
      <View style={styles.wide}>
        <RallyBoostBanner name={target.name} />
      </View>
      <StatusBannerStack
        banners={visible(status.banners)}
        onCollapse={status.collapse}
        itemStyle={styles.wide}
      />
      {!isMapOnly && (
        <View style={styles.wide}>
          <UncertaintyArcCoachGate guidance={guidance} />
        </View>
      )}
      <View style={styles.wide}>
        <BatteryPackCoachGate
          suppressed={!hasLocation || isMapOnly || isDisturbed || isNoticeOpen}
        />
      </View>
      <MapInk isOnMap={isOnMap}>
        <View style={[styles.strip, hasRail && isOnMap && styles.besideRail]}>{strip}</View>
        <TargetHeader
          target={target}
          hidesName={isOnMap}
          onNotes={hasNotes(notes) ? () => setShowsNotes(true) : undefined}
          guidance={guidance}
          guidanceTrail={guidanceTrail}
        />
      </MapInk>
      {hasNotes(notes) && (
        <PinNotesSheet visible={showsNotes} notes={notes} onClose={() => setShowsNotes(false)} />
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
    // Many banners must not push the distance and the close button off the screen.
    flexShrink: 1,
    overflow: "hidden",
    paddingTop: 16,
    paddingBottom: 12,
    paddingStart: INSET,
    pointerEvents: "box-none",
  },
  // Cancels the column's inset: banners have their own margins.
  wide: { marginHorizontal: -INSET },
  strip: { pointerEvents: "none" },
  // Cancels the rail's inset, so that the strip stays centred on the screen.
  besideRail: { marginEnd: -RAIL_OVERLAP },
  photo: { marginTop: BANNER_GAP, alignSelf: "flex-start", borderRadius: 16 },
  eta: { flexShrink: 1, marginTop: BANNER_GAP * 1.5, pointerEvents: "none" },
});
