/*
 * Draws the filters of a search as sliders and chip groups that keep no state of their own. Values
 * come from `geocacheSearch` in the app store, and a change on any control goes straight back
 * through `setGeocacheSearch`, which leads to the next render. The radius is stored in kilometres
 * but picked as an index into the steps of the current unit system, so it is converted in both
 * directions. Types and sizes are lists of ids that `ChipSection` replaces as a whole.
 */
import { StyleSheet, View } from "react-native";
import Animated from "react-native-reanimated";
import {
  DT_MAX,
  DT_MIN,
  FILTERABLE_SIZES,
  FILTERABLE_TYPES,
  GEOCACHE_TYPE_ICONS,
} from "@/geocaching/model/kinds";
import {
  nearestRadiusStepIndex,
  RADIUS_STEPS,
  radiusStepToKm,
  radiusUnitLabel,
} from "@/geocaching/model/radius";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import type { GlyphName } from "@/ui/icons/FaIcon";
import { TopFade, useScrollEdgeFade } from "@/ui/surface/ScrollEdgeFade";
import { useUnits } from "@/ui/useUnits";
import { Chip } from "./Chip";
import { FormSection } from "./FormSection";
import { StepSlider } from "./StepSlider";

/**
 * Returns a new array and leaves the stored one untouched. With ["a", "b"], toggling "a" gives
 * ["b"] and toggling "c" gives ["a", "b", "c"], so ids stand in the order they were tapped.
 */
const toggled = (ids: readonly string[], id: string) =>
  ids.includes(id) ? ids.filter((other) => other !== id) : [...ids, id];

/** The filters of the next search; changes are saved at once. */
export function SearchForm() {
  const t = useT();
  const { system } = useUnits();
  const { radiusKm, types, sizes, difficultyMax, terrainMax } = useAppStore(
    (state) => state.geocacheSearch,
  );
  // Handlers below pass just the field they change, which relies on the setter keeping the other
  // filters.
  const change = useAppStore((state) => state.setGeocacheSearch);
  const { scrollY, onScroll } = useScrollEdgeFade();

  const steps = RADIUS_STEPS[system];
  // The saved radius need not match a step, for instance after a change of units. 10 km in
  // imperial lies between 5 mi (8.05 km) and 10 mi (16.09 km) and shows as the nearer 5, index 3.
  // The stored 10 km stays until the slider is moved.
  const step = nearestRadiusStepIndex(radiusKm, system);
  // `count` is a number from `steps`, so already in the unit of the label and not in kilometres.
  const radius = (count: number) => `${count} ${radiusUnitLabel(system)}`;
  // Shared by difficulty and terrain. `as const` keeps `ends` a pair; as a plain `string[]` it
  // would not fit the tuple type that `StepSlider` expects.
  const rating = { min: DT_MIN, max: DT_MAX, ends: [`${DT_MIN}`, `${DT_MAX}`] } as const;
  return (
    <View style={styles.fill}>
      <Animated.ScrollView
        onScroll={onScroll}
        scrollEventThrottle={16}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.content}
      >
        <StepSlider
          title={t("geocache.radius")}
          text={radius(steps[step]!)}
          value={step}
          min={0}
          max={steps.length - 1}
          ends={[radius(steps[0]!), radius(steps.at(-1)!)]}
          onChange={(index) => change({ radiusKm: radiusStepToKm(steps[index]!, system) })}
        />
        <ChipSection
          title={t("geocache.cacheType")}
          chips={FILTERABLE_TYPES.map((id) => ({
            id,
            label: t(`geocache.type.${id}`),
            icon: GEOCACHE_TYPE_ICONS[id],
          }))}
          chosen={types}
          onChange={(next) => change({ types: next })}
        />
        <ChipSection
          title={t("geocache.containerSize")}
          chips={FILTERABLE_SIZES.map((id) => ({ id, label: t(`geocache.size.${id}`) }))}
          chosen={sizes}
          onChange={(next) => change({ sizes: next })}
        />
        <StepSlider
          {...rating}
          title={t("geocache.difficulty")}
          text={t("geocache.upTo", { n: difficultyMax })}
          value={difficultyMax}
          onChange={(next) => change({ difficultyMax: next })}
        />
        <StepSlider
          {...rating}
          title={t("geocache.terrain")}
          text={t("geocache.upTo", { n: terrainMax })}
          value={terrainMax}
          onChange={(next) => change({ terrainMax: next })}
        />
      </Animated.ScrollView>
      <TopFade scrollY={scrollY} />
    </View>
  );
}

interface ChipSectionProps {
  title: string;
  chips: readonly { id: string; label: string; icon?: GlyphName }[];
  /**
   * May hold ids that have no chip. They light up nothing here, but `toggled` carries them along,
   * and `queryAround` drops them later.
   */
  chosen: readonly string[];
  /**
   * Receives the whole next selection, not the tapped id.
   */
  onChange: (chosen: string[]) => void;
}

/**
 * No chosen chip means no restriction, which the subtitle tells the user, so the last chip can be
 * switched off too.
 */
function ChipSection({ title, chips, chosen, onChange }: ChipSectionProps) {
  const t = useT();
  return (
    <FormSection title={title} subtitle={t("geocache.anyIfNone")}>
      <View style={styles.chips}>
        {chips.map(({ id, ...chip }) => (
          <Chip
            key={id}
            {...chip}
            selected={chosen.includes(id)}
            onPress={() => onChange(toggled(chosen, id))}
          />
        ))}
      </View>
    </FormSection>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { gap: 28, paddingTop: 12, paddingHorizontal: 20, paddingBottom: 24 },
  chips: { flexDirection: "row", flexWrap: "wrap", columnGap: 8, rowGap: 10 },
});
