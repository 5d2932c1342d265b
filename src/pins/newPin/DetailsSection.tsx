/*
 * Stacks the name field, the group choice and the position row of a new pin. It keeps no state of
 * its own: values come from the form, and edits go back through onChange.
 */
import { StyleSheet, View } from "react-native";
import type { LatLng, UnitSystem } from "@/geo/types";
import { useT } from "@/i18n";
import { GroupSelectRow } from "../groups/GroupSelectRow";
import { PinNameField } from "../form/PinNameField";
import { LocationRow } from "./LocationRow";
import type { PinForm } from "./pinDraft";
import type { useFixedPosition } from "./useFixedPosition";
import type { PinFix } from "./usePinFix";

interface Props {
  form: PinForm;
  /**
   * Receives just the edited field, such as the name alone, so the parent has to merge it into the
   * form instead of replacing the form.
   */
  onChange: (part: Partial<PinForm>) => void;
  /**
   * Null for a pin without a trail; this also decides which default name the empty field shows.
   */
  trail: LatLng[] | null;
  fixed: ReturnType<typeof useFixedPosition>;
  onClear: () => void;
  fix: PinFix;
  unitSystem: UnitSystem;
}

export function DetailsSection({ form, onChange, trail, fixed, onClear, fix, unitSystem }: Props) {
  const t = useT();
  return (
    <View style={styles.section}>
      <PinNameField
        value={form.name}
        onChangeText={(name) => onChange({ name })}
        placeholder={t(trail ? "trail.newTrailPin" : "home.defaultPinName")}
      />
      <GroupSelectRow
        selectedGroupId={form.groupId}
        onSelect={(groupId) => onChange({ groupId })}
      />
      <LocationRow
        trail={trail}
        fixed={fixed}
        onClear={onClear}
        fix={fix}
        unitSystem={unitSystem}
      />
    </View>
  );
}

const styles = StyleSheet.create({ section: { gap: 12 } });
