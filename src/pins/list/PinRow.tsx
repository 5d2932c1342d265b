/*
 * Builds the card of one pin and decides which actions the row offers. The handlers come from the
 * list context and are bound to the pin here; the same functions then serve both the swipe gesture
 * and the spoken actions, so the two can't disagree. Props that the card doesn't need go on to
 * PinRowButton untouched. The memo compares props only, so a change of the context value still
 * renders the row.
 */
import { memo } from "react";
import { useT } from "@/i18n";
import { resolveGroupColor } from "@/marks/groupColors";
import { useM3Colors } from "@/theme/ThemeContext";
import { SpokenActions } from "@/ui/buttons/SpokenActions";
import { GroupedListItem } from "@/ui/list/GroupedList";
import { groupedCornerRadii, GROUPED_ROW_GAP, type GroupedPosition } from "@/ui/list/groupedRows";
import { ROW_PADDING, ROW_TILE_SIZE, SELECTED_ROW_BORDER_WIDTH } from "@/ui/list/rowMetrics";
import { useList } from "./ListContext";
import type { ListedPin } from "./listItems";
import { ROW_INSET } from "./metrics";
import { NewBadge } from "./NewBadge";
import { PinRowButton } from "./PinRowButton";
import { SwipeActionsRow } from "./SwipeActionsRow";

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
  selected,
  locked,
  ...content
}: Props) {
  const t = useT();
  const colors = useM3Colors();
  const { metrics, mode, trashed, onPinSwipeDelete, onPinSwipeFavorite } = useList();
  const { rowScale } = metrics;
  // Shared by the card and the layer behind it, so that both take their corners from the same
  // place in the group.
  const grouped = { id: pin.id, position, aboveId, belowId };

  const onFavorite = onPinSwipeFavorite && (() => onPinSwipeFavorite(pin));
  // A locked pin loses its delete action for swipes and for screen readers alike, while the
  // favourite action stays.
  const onDelete = onPinSwipeDelete && !locked ? () => onPinSwipeDelete(pin) : undefined;
  // A missing handler leaves undefined in the array, which the filter removes. PinRowButton finds
  // the action to run by its name, so the names must differ from each other.
  const actions = [
    onFavorite && {
      name: "favorite",
      run: onFavorite,
      label: t(pin.favorite ? "home.removeFromFavorites" : "home.addToFavorites"),
    },
    onDelete && { name: "delete", run: onDelete, label: t("home.moveToTrash") },
  ].filter((action) => action !== undefined);

  // Card and bottom margin together give exactly rowHeight, the length that the list uses for its
  // offsets: with a rowHeight of 72 and a gap of 2, the card would be 70 high. The border has the
  // same width whether selected or not and only changes colour, so selecting a row doesn't move
  // its content.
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
        mode !== "guess" && (
          <NewBadge
            color={resolveGroupColor("pellmoraRed", colors)}
            rowScale={rowScale}
            cornerRadius={groupedCornerRadii(position).top}
          />
        )
      }
    >
      <PinRowButton pin={pin} actions={actions} {...content} />
      <SpokenActions subject={pin.name} actions={actions} />
    </GroupedListItem>
  );
  // Tests the list's handlers, not this row's: a locked row keeps its wrapper even if it has no
  // action left. Without that, locking or unlocking would change the element tree and mount the
  // row anew.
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
