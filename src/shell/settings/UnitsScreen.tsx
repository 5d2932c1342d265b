/*
 * Lets the user set the units for distance, elevation, speed and temperature, and switch precise
 * distances on or off. The rows are data: each names the store field it changes, its choices and a
 * function for the text of its current value. The screen hands them to `FieldRow`, first the four
 * unit rows as one group and then the single row for precise distances.
 */
import { StyleSheet, View } from "react-native";
import { type TextKey, useT } from "@/i18n";
import { ScrollingSubScreen } from "@/ui/layout/ScrollingSubScreen";
import { GROUPED_ROW_GAP, groupedPositionAt } from "@/ui/list/groupedRows";
import { FieldRow } from "@/ui/settings/FieldRow";
import { type ChoiceRow, type Label, resolveLabel } from "@/ui/settings/settingRows";
import { SETTINGS_GUTTER } from "@/ui/settings/settingsMetrics";
import { Paragraph } from "./ChoiceScreen";
import { UNIT_EXAMPLES, UNIT_LABEL_KEY } from "./units";

/** Adds the resulting units to a choice, such as "Auto (m, km)". */
function withExample(choice: Label, example: Label): Label {
  // Nothing is resolved until the row asks for its text, so choice and example are both read from
  // the same state and language at that moment. Building the label at module load would freeze it.
  return (state, t) => `${resolveLabel(choice, state, t)} (${resolveLabel(example, state, t)})`;
}

/**
 * `satisfies` checks that the values are text keys while keeping the exact key names, so that
 * indexing with the stored format stays type-checked.
 */
const SPEED_LABEL_KEY = {
  perHour: "unitsScreen.speedPerHour",
  perSecond: "unitsScreen.speedPerSecond",
} as const satisfies Record<string, TextKey>;

const TEMPERATURE_LABEL_KEY = {
  auto: "settings.unitPrefAuto",
  fahrenheit: "unitsScreen.fahrenheit",
  celsius: "unitsScreen.celsius",
} as const satisfies Record<string, TextKey>;

/**
 * Elevation offers every unit system but nautical. Destructuring makes a copy without that key and
 * leaves `UNIT_LABEL_KEY` whole for the distance row.
 */
const { nautical: _, ...ELEVATION_LABEL_KEY } = UNIT_LABEL_KEY;

/**
 * The order here is the order on screen, and the position of each row in the group comes from its
 * index. `field` is also the React key, so two rows must not share one. Each `value` reads the
 * same field that its row changes; if the two differ, the row would show a setting other than the
 * one it sets.
 */
const ROWS: readonly ChoiceRow[] = [
  {
    label: "unitsScreen.distance",
    subtitle: "unitsScreen.distanceSubtitle",
    icon: "ruler",
    iconStyle: "solid",
    field: "unitSystem",
    choices: UNIT_LABEL_KEY,
    value: withExample(
      ({ unitSystem }, t) => t(UNIT_LABEL_KEY[unitSystem]),
      UNIT_EXAMPLES.distance,
    ),
    accessibilityHint: "unitsScreen.distanceCycleHint",
  },
  {
    label: "unitsScreen.elevation",
    subtitle: "unitsScreen.elevationSubtitle",
    icon: "mountain",
    iconStyle: "solid",
    field: "elevationUnitSystem",
    choices: ELEVATION_LABEL_KEY,
    value: withExample(
      ({ elevationUnitSystem }, t) => t(UNIT_LABEL_KEY[elevationUnitSystem]),
      UNIT_EXAMPLES.elevation,
    ),
    accessibilityHint: "unitsScreen.cycleHint",
  },
  {
    label: "unitsScreen.speed",
    subtitle: "unitsScreen.speedSubtitle",
    icon: "gauge-high",
    iconStyle: "solid",
    field: "speedFormat",
    choices: SPEED_LABEL_KEY,
    value: withExample(
      ({ speedFormat }, t) => t(SPEED_LABEL_KEY[speedFormat]),
      UNIT_EXAMPLES.speed,
    ),
    accessibilityHint: "unitsScreen.speedCycleHint",
  },
  {
    label: "unitsScreen.temperature",
    subtitle: "unitsScreen.temperatureSubtitle",
    icon: "temperature-half",
    iconStyle: "solid",
    field: "temperatureUnit",
    choices: TEMPERATURE_LABEL_KEY,
    value: withExample(
      ({ temperatureUnit }, t) => t(TEMPERATURE_LABEL_KEY[temperatureUnit]),
      UNIT_EXAMPLES.temperature,
    ),
    accessibilityHint: "unitsScreen.temperatureCycleHint",
  },
];

/**
 * The precise distance row stands outside the list with the position "solo", so it isn't counted
 * in the group above. It has no `choices`, unlike the unit rows.
 */
export function UnitsScreen() {
  const t = useT();
  return (
    <ScrollingSubScreen title={t("settings.units")} bottomRoom={48}>
      <View style={styles.intro}>
        <Paragraph text={t("unitsScreen.description")} />
      </View>
      <View style={styles.rows}>
        {ROWS.map((row, index) => (
          <FieldRow key={row.field} row={row} position={groupedPositionAt(index, ROWS.length)} />
        ))}
      </View>
      <FieldRow
        position="solo"
        row={{
          label: "unitsScreen.preciseDistance",
          subtitle: "unitsScreen.preciseDistanceSubtitle",
          icon: "ruler-combined",
          iconStyle: "solid",
          field: "preciseDistance",
        }}
      />
    </ScrollingSubScreen>
  );
}

const styles = StyleSheet.create({
  intro: { paddingTop: 4, paddingHorizontal: SETTINGS_GUTTER },
  rows: { marginVertical: 16, gap: GROUPED_ROW_GAP },
});
