/*
 * Shows the icon groups as a row of tabs that scrolls sideways and keeps the selected one in view.
 * Scroll and layout events collect offset, width and content width in a ref, from which the fades
 * at the edges and the scroll target are computed. The parent owns the selected group; a press
 * only reports the new one. Tabs change their width while they open and close, so the target is
 * computed again whenever the selected tab or the content reports a new size.
 */
import { useRef, useState } from "react";
import { ScrollView, type ScrollViewInstance, StyleSheet } from "react-native";
import { useT } from "@/i18n";
import { IS_RTL } from "@/i18n/direction";
import { ICON_GROUPS, type IconGroupId } from "@/marks/icons";
import { hapticGroupTab } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { useButtonGroupPulse } from "@/ui/choice/buttonGroup";
import { LeftToRight } from "@/ui/text/LeftToRight";
import { EdgeFade } from "./EdgeFade";
import { GroupTab, PILL_HPAD_COLLAPSED } from "./GroupTab";
import { hiddenEdges, offsetForTab } from "./iconGrid";

/** Always laid out left to right; reversed for right-to-left languages. */
const GROUPS = IS_RTL ? [...ICON_GROUPS].reverse() : ICON_GROUPS;

interface Props {
  group: IconGroupId;
  onSelect: (group: IconGroupId) => void;
}

export function GroupTabStrip({ group, onSelect }: Props) {
  const t = useT();
  const colors = useM3Colors();
  const { pulse, firePulse } = useButtonGroupPulse();
  const scroll = useRef<ScrollViewInstance>(null);
  // Layout of each tab within the scrolled content. Tabs that aren't selected are stored too, so
  // their place is already known when they become selected.
  const tabs = useRef(new Map<IconGroupId, { x: number; width: number }>());
  /** Keeps the selected tab in view until the user scrolls the strip. */
  const following = useRef(true);
  const [edges, setEdges] = useState({ left: false, right: false });
  // Kept in a ref because scroll events come in quick succession and only a change of the edges
  // needs a render.
  const strip = useRef({ offset: 0, contentWidth: 0, width: 0 });

  // Each event knows only one of the three values, so it is merged into the others before the
  // edges are computed.
  function measure(part: Partial<typeof strip.current>) {
    strip.current = { ...strip.current, ...part };
    const next = hiddenEdges(strip.current);
    // hiddenEdges returns a new object each time. Keeping the old one when both sides are equal
    // lets React skip the render.
    setEdges((now) => (now.left === next.left && now.right === next.right ? now : next));
  }

  function showTab() {
    const tab = tabs.current.get(group);
    // Gives up while the sizes are unknown; the layout events that deliver them call this again.
    if (!following.current || !tab || strip.current.contentWidth === 0) return;
    const x = offsetForTab(tab, strip.current, IS_RTL);
    // Jumps without an animation, since this can run many times while a tab widens and animated
    // scrolls would keep interrupting each other.
    if (x !== strip.current.offset) scroll.current?.scrollTo({ x, animated: false });
  }

  return (
    <LeftToRight role="tablist" style={styles.strip}>
      <ScrollView
        ref={scroll}
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
        scrollEventThrottle={16}
        onScroll={({ nativeEvent }) => measure({ offset: nativeEvent.contentOffset.x })}
        onLayout={({ nativeEvent }) => measure({ width: nativeEvent.layout.width })}
        onScrollBeginDrag={() => (following.current = false)}
        onContentSizeChange={(contentWidth) => {
          // Has to come before showTab, which reads the content width from the ref and does
          // nothing while it is 0.
          measure({ contentWidth });
          showTab();
        }}
        contentContainerStyle={styles.tabs}
      >
        {GROUPS.map(({ id, faName }, index) => (
          <GroupTab
            key={id}
            index={index}
            faName={faName}
            label={t(`icons.groups.${id}`)}
            active={id === group}
            pulse={pulse}
            onLayout={(tab) => {
              tabs.current.set(id, tab);
              if (id === group) showTab();
            }}
            onPress={() => {
              hapticGroupTab();
              // Both positions are in displayed order, which is reversed for right-to-left
              // languages, and so match the index that each tab compares with the pulse.
              firePulse(
                GROUPS.findIndex((other) => other.id === group),
                index,
              );
              // A press resumes the following that a drag has stopped, so the newly selected tab
              // is kept in view while it opens.
              following.current = true;
              onSelect(id);
            }}
          />
        ))}
      </ScrollView>
      {edges.left && <EdgeFade side="left" color={colors.surfaceContainerHigh} />}
      {edges.right && <EdgeFade side="right" color={colors.surfaceContainerHigh} />}
    </LeftToRight>
  );
}

const styles = StyleSheet.create({
  strip: { marginTop: 12 },
  tabs: { gap: 8, paddingHorizontal: PILL_HPAD_COLLAPSED },
});
