import { memo, useSyncExternalStore } from "react";
import { StyleSheet } from "react-native";
import type { LatLng } from "@/geo/types";
import { useT } from "@/i18n";
import type { Pin, Trail, TrashedPin } from "@/store/types";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { rowChart } from "@/trails/elevation/rowChart";
import { GroupedListItem } from "@/ui/list/GroupedList";
import { groupedCornerRadii, GROUPED_ROW_GAP, type GroupedPosition } from "@/ui/list/groupedRows";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { SpokenActions } from "@/ui/buttons/SpokenActions";
import { resolveGroupColor } from "@/marks/groupColors";
import { distanceKey, parseDistanceKey, summarizeTrail } from "./distances";
import { useList } from "./ListContext";
import type { ListedPin } from "./listItems";
import { ROW_PADDING, SELECTED_ROW_BORDER_WIDTH } from "@/ui/list/rowMetrics";
import { ROW_INSET } from "./metrics";
import { NewBadge } from "./NewBadge";
import { PinRowContent } from "./PinRowContent";
import { countdown, goesAt, rowLabel, trailDetails } from "./rowTexts";
import { SwipeActionsRow } from "./SwipeActionsRow";
import { TallTrailContent } from "./TallTrailContent";
import { rowHeightOf } from "./tallRows";
import { TargetRowContent } from "./TargetRowContent";
import { holdRow } from "./useRowSwipe";

interface Props {
  pin: ListedPin;
  position: GroupedPosition;
  aboveId: string | null;
  belowId: string | null;
  trailPoints?: readonly LatLng[];
  /** If given, the row shows all figures of this trail. */
  tallTrail?: Trail;
  selected: boolean;
  /** The pin can't be deleted now. */
  locked: boolean;
  /** For the countdown; constant for rows without one, so that they don't render. */
  now: number;
  /** The row belongs to the guessing game. */
  isTarget?: boolean;
  /** Best score so far, in percent. */
  score?: number;
  /** Reason why it can't be played now. */
  closedFor?: string;
}

/** One row of a pin list. */
export const PinRow = memo(function PinRow({
  pin,
  position,
  aboveId,
  belowId,
  trailPoints,
  tallTrail,
  selected,
  locked,
  now,
  isTarget = false,
  score,
  closedFor,
}: Props) {
  const t = useT();
  const colors = useM3Colors();
  const list = useList();
  const { metrics, trashRetentionMs, onPinSwipeDelete, onPinSwipeFavorite } = list;
  const { rowScale } = metrics;
  const rowHeight = rowHeightOf(tallTrail, metrics, list.tall);
  const chart = tallTrail && rowChart(tallTrail);
  const trashed = trashRetentionMs !== null;
  const trail = trailPoints && summarizeTrail(trailPoints);
  const item = { id: pin.id, position, aboveId, belowId };

  const distances = parseDistanceKey(
    useSyncExternalStore(list.position.subscribe, () =>
      distanceKey(list.position.get(), pin, trail?.ends, list),
    ),
  );
  const end = goesAt(pin, trashRetentionMs);

  const onFavorite = onPinSwipeFavorite && (() => onPinSwipeFavorite(pin));
  const onDelete = onPinSwipeDelete && !locked ? () => onPinSwipeDelete(pin) : undefined;
  const actions = [
    onFavorite && {
      name: "favorite",
      run: onFavorite,
      label: t(pin.favorite ? "home.removeFromFavorites" : "home.addToFavorites"),
    },
    onDelete && { name: "delete", run: onDelete, label: t("home.moveToTrash") },
  ].filter((action) => action !== undefined);

  const press = (handler: (pin: Pin | TrashedPin) => void) => () => {
    hapticTabSwitch();
    handler(pin);
  };
  const { onPinLongPress } = list;
  const onLongPress =
    onPinLongPress &&
    press((held) => {
      holdRow(held.id);
      onPinLongPress(held);
    });
  let details: string[] = [];
  if (tallTrail && chart) details = trailDetails(tallTrail, chart, list.units, t);
  else if (score !== undefined) details = [t("gameMode.percentAccurate", { pct: score })];
  const hint = isTarget
    ? "a11y.home.pinGuessHint"
    : trashed
      ? "a11y.home.pinTrashedHint"
      : "a11y.home.pinHint";
  const row = (
    <GroupedListItem
      item={item}
      style={{
        height: rowHeight - GROUPED_ROW_GAP,
        marginHorizontal: ROW_INSET,
        marginBottom: GROUPED_ROW_GAP,
        backgroundColor: colors.surfaceContainer,
        borderWidth: SELECTED_ROW_BORDER_WIDTH,
        borderColor: selected ? colors.primary : "transparent",
      }}
      overlay={
        pin.unseen &&
        !trashed &&
        !isTarget && (
          <NewBadge
            color={resolveGroupColor("pellmoraRed", colors)}
            rowScale={rowScale}
            cornerRadius={groupedCornerRadii(position).top}
          />
        )
      }
    >
      <PlatformPressable
        scrollCancel
        accessibilityLabel={rowLabel(
          {
            pin,
            trashed,
            distances,
            trail,
            units: list.units,
            details,
          },
          t,
        )}
        accessibilityHint={closedFor ?? t(hint)}
        accessibilityActions={actions.map(({ name, label }) => ({ name, label }))}
        onAccessibilityAction={({ nativeEvent }) =>
          actions.find(({ name }) => name === nativeEvent.actionName)?.run()
        }
        onPress={press(list.onPinPress)}
        onLongPress={onLongPress}
        style={[
          styles.press,
          {
            padding: ROW_PADDING * rowScale - SELECTED_ROW_BORDER_WIDTH,
            opacity: closedFor ? 0.55 : trashed ? 0.7 : 1,
          },
        ]}
      >
        {tallTrail && chart ? (
          <TallTrailContent pin={pin} trail={tallTrail} chart={chart} distances={distances} />
        ) : isTarget ? (
          <TargetRowContent pin={pin} distances={distances} score={score} />
        ) : (
          <PinRowContent
            pin={pin}
            distances={distances}
            ending={end === null ? null : countdown(end, now, trashed, t)}
            trail={trail}
          />
        )}
      </PlatformPressable>
      <SpokenActions subject={pin.name} actions={actions} />
    </GroupedListItem>
  );
  if (!onPinSwipeDelete && !onPinSwipeFavorite) return row;
  return (
    <SwipeActionsRow
      item={item}
      onDelete={onDelete}
      onFavorite={onFavorite}
      isFavorite={pin.favorite === true}
      rowHeight={rowHeight}
    >
      {row}
    </SwipeActionsRow>
  );
});

const styles = StyleSheet.create({
  press: { flex: 1 },
});
