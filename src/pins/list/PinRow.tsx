import { memo, useSyncExternalStore } from "react";
import { StyleSheet } from "react-native";
import { useT } from "@/i18n";
import type { Pin, TrashedPin } from "@/store/types";
import { hapticTabSwitch } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { GroupedListItem } from "@/ui/list/GroupedList";
import { groupedCornerRadii, GROUPED_ROW_GAP, type GroupedPosition } from "@/ui/list/groupedRows";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { SpokenActions } from "@/ui/buttons/SpokenActions";
import { resolveGroupColor } from "@/marks/groupColors";
import { distanceKey, parseDistanceKey } from "./distances";
import { useList } from "./ListContext";
import type { ListedPin } from "./listItems";
import { ROW_PADDING, ROW_TILE_SIZE, SELECTED_ROW_BORDER_WIDTH } from "@/ui/list/rowMetrics";
import { ROW_INSET } from "./metrics";
import { NewBadge } from "./NewBadge";
import { PinRowContent } from "./PinRowContent";
import { countdown, rowLabel, trailDetails } from "./rowTexts";
import { SwipeActionsRow } from "./SwipeActionsRow";
import { TallTrailContent } from "./TallTrailContent";
import { GuessRowContent } from "./GuessRowContent";
import { holdRow } from "./useRowSwipe";

const SWIPE_ICON_SIZE = 20;

interface Props {
  pin: ListedPin;
  position: GroupedPosition;
  aboveId: string | null;
  belowId: string | null;
  /** Includes the gap below the row. */
  rowHeight: number;
  /** The row shows all figures of the pin's trail. */
  tall: boolean;
  selected: boolean;
  /** The pin can't be deleted now. */
  locked: boolean;
  /** Time at which the pin is deleted automatically. */
  expiresAt: number | null;
  /** For the countdown; constant for rows without one, so that they don't render. */
  now: number;
  /** Mean score in the guessing game, in percent. */
  score?: number;
  /** The pin can't be played now. */
  tooClose?: boolean;
}

/** One row of a pin list. */
export const PinRow = memo(function PinRow({
  pin,
  position,
  aboveId,
  belowId,
  rowHeight,
  tall,
  selected,
  locked,
  expiresAt,
  now,
  score,
  tooClose = false,
}: Props) {
  const t = useT();
  const colors = useM3Colors();
  const list = useList();
  const { trashed, onPinSwipeDelete, onPinSwipeFavorite } = list;
  const { rowScale } = list.metrics;
  const isGuess = list.mode === "guess";
  const trailLengthM = list.trailLengthByPin?.get(pin.id);
  const grouped = { id: pin.id, position, aboveId, belowId };

  const distances = parseDistanceKey(
    useSyncExternalStore(list.position.subscribe, () =>
      distanceKey(list.position.get(), pin, list.trailEndpointsByPin?.get(pin.id), list),
    ),
  );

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
  const ending = expiresAt === null || isGuess ? null : countdown(expiresAt, now, trashed, t);
  let details = ending ? [ending.label] : [];
  if (tall) details.push(...trailDetails(pin.id, list, list.units, t));
  else if (score !== undefined) details = [t("gameMode.percentAccurate", { pct: score })];
  let hint = t("a11y.home.pinHint");
  if (trashed) hint = t("a11y.home.pinTrashedHint");
  else if (tooClose) {
    // A landmark is closed for the rest of the day, an own pin while the user is near it.
    hint = t(pin.region === undefined ? "gameMode.tooCloseTitle" : "guess.alreadyPlayedTitle");
  } else if (isGuess) hint = t("a11y.home.pinGuessHint");
  const row = (
    <GroupedListItem
      item={grouped}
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
        !isGuess && (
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
            hasTrail: list.trailPinIds?.has(pin.id) === true,
            trailLengthM,
            units: list.units,
            details,
          },
          t,
        )}
        accessibilityHint={hint}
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
            opacity: tooClose ? 0.55 : trashed ? 0.7 : 1,
          },
        ]}
      >
        {tall ? (
          <TallTrailContent pin={pin} distances={distances} />
        ) : isGuess ? (
          <GuessRowContent pin={pin} distances={distances} score={score} />
        ) : (
          <PinRowContent
            pin={pin}
            distances={distances}
            ending={ending}
            trailLengthM={trailLengthM}
          />
        )}
      </PlatformPressable>
      <SpokenActions subject={pin.name} actions={actions} />
    </GroupedListItem>
  );
  if (!onPinSwipeDelete && !onPinSwipeFavorite) return row;
  return (
    <SwipeActionsRow
      grouped={grouped}
      onDelete={onDelete}
      onFavorite={onFavorite}
      isFavorite={pin.favorite === true}
      rowHeight={rowHeight}
      insetHorizontal={ROW_INSET}
      insetBottom={GROUPED_ROW_GAP}
      padding={ROW_PADDING * rowScale}
      slotSize={ROW_TILE_SIZE * rowScale}
      iconSize={SWIPE_ICON_SIZE * rowScale}
    >
      {row}
    </SwipeActionsRow>
  );
});

const styles = StyleSheet.create({
  press: { flex: 1 },
});
