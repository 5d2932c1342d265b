/*
 * Shows the pin's group in a row that unfolds into a radio list of groups, with a form for a new
 * one at its end. Group id and typed group live in the caller's form and are changed through
 * onChange; whether the list is open is local state. Choosing a group closes the list, and
 * creating one first adds it to the store and then chooses it the same way.
 */
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import { useLanguage, useT } from "@/i18n";
import { GroupColorDot } from "@/marks/GroupColorDot";
import { DEFAULT_GROUP_COLOR } from "@/marks/groupColors";
import { sortGroups } from "@/marks/sortGroups";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { hapticActionLink, hapticCategoryPick } from "@/theme/haptics";
import { useM3Colors } from "@/theme/ThemeContext";
import { PlatformPressable } from "@/ui/buttons/PlatformPressable";
import { FaIcon } from "@/ui/icons/FaIcon";
import { Text } from "@/ui/text/Text";
import { createNewGroup, type GroupChoice } from "./newGroup";
import { NewGroupForm } from "./NewGroupForm";
import { OptionRow } from "./OptionRow";

const DOT_PX = 18;

interface Props {
  form: GroupChoice;
  /**
   * Gets just the changed fields, which the caller merges into its form.
   */
  onChange: (part: Partial<GroupChoice>) => void;
}

/** The pin's group; expands to choose another or to create one. */
export function GroupSelectRow({ form, onChange }: Props) {
  const t = useT();
  const language = useLanguage();
  const colors = useM3Colors();
  const groups = useAppStore((state) => state.groups);
  const { groupId: selectedGroupId, newGroup } = form;
  // A typed group is still there after another section of the form was shown.
  const [expanded, setExpanded] = useState(newGroup !== null);
  // Undefined for a pin without a group, but also for an id that is no longer in the store; both
  // are shown as ungrouped.
  const current = groups.find((group) => group.id === selectedGroupId);
  const name = current?.name ?? t("groups.ungrouped");
  const layers = <FaIcon name="layer-group" size={16} color={colors.onSurfaceVariant} solid />;

  // Common end of picking a listed group, picking none (null) and creating a group. Both fields
  // change in one call, so a half-typed group is dropped and can't be created later in place of
  // the chosen one. For a new group, createNewGroup has already added it to the store and returned
  // its id: a form with the id "old" and the name "Huts" ends with the new group's id and newGroup
  // null.
  function choose(groupId: string | null) {
    hapticCategoryPick();
    setExpanded(false);
    onChange({ groupId, newGroup: null });
  }

  return (
    <View style={[styles.box, { backgroundColor: colors.surfaceContainerHighest }]}>
      <PlatformPressable
        scrollCancel
        accessibilityLabel={t("a11y.groups.trigger", { name })}
        accessibilityHint={t("a11y.groups.triggerHint")}
        accessibilityState={{ expanded }}
        haptic={hapticActionLink}
        onPress={() => {
          setExpanded(!expanded);
          // Dropped on opening and on closing alike. If a typed group outlived the closed list,
          // createNewGroup could still create it although its fields are out of sight.
          onChange({ newGroup: null });
        }}
        style={styles.trigger}
      >
        <View style={styles.leading}>
          {current ? <GroupColorDot color={current.color} size={DOT_PX} /> : layers}
        </View>
        <Text numberOfLines={1} style={[styles.name, { color: colors.onSurface }]}>
          {name}
        </Text>
        <FaIcon
          name={expanded ? "chevron-up" : "chevron-down"}
          size={14}
          color={colors.onSurfaceVariant}
          solid
        />
      </PlatformPressable>
      {expanded && (
        <View role="radiogroup">
          <OptionRow
            label={t("groups.ungrouped")}
            leading={layers}
            selected={selectedGroupId === null}
            onPress={() => choose(null)}
          />
          {sortGroups(groups, language).map((group) => (
            <OptionRow
              key={group.id}
              label={group.name}
              leading={<GroupColorDot color={group.color} size={DOT_PX} />}
              selected={group.id === selectedGroupId}
              onPress={() => choose(group.id)}
            />
          ))}
          {newGroup ? (
            <NewGroupForm
              group={newGroup}
              onChange={(typed) => onChange({ newGroup: typed })}
              onCreate={() => choose(createNewGroup(form).groupId)}
              onCancel={() => onChange({ newGroup: null })}
            />
          ) : (
            <OptionRow
              label={t("groups.newGroup")}
              labelColor={colors.primary}
              leading={<FaIcon name="plus" size={16} color={colors.primary} solid />}
              selected={false}
              onPress={() => {
                hapticActionLink();
                // A non-null newGroup swaps this row for the form. While the name is blank,
                // createNewGroup returns the form unchanged, so the pin keeps its present group.
                onChange({ newGroup: { name: "", color: DEFAULT_GROUP_COLOR } });
              }}
            />
          )}
        </View>
      )}
    </View>
  );
}

/**
 * The trigger has the same padding, gap and leading width as an OptionRow, so the names line up at
 * 12 + 24 + 12 = 48.
 */
const styles = StyleSheet.create({
  box: { borderRadius: 16, overflow: "hidden" },
  trigger: {
    minHeight: 52,
    flexDirection: "row",
    alignItems: "center",
    gap: 12,
    paddingHorizontal: 12,
  },
  leading: { width: 24, alignItems: "center" },
  name: { flex: 1, fontFamily: Fonts.medium, fontSize: 15, lineHeight: 20 },
});
