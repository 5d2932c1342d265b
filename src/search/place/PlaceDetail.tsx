import { type ComponentRef, useRef } from "react";
import { StyleSheet, View } from "react-native";
import { useT } from "@/i18n";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Button } from "@/ui/buttons/Button";
import { useModalFocus } from "@/ui/dialog/useModalFocus";
import { SheetCancel } from "@/ui/sheet/SheetCancel";
import { Text } from "@/ui/text/Text";
import type { Place } from "./place";

interface Props {
  place: Place;
  /** Called with the measured height. */
  onLayout: (height: number) => void;
  /** Absent for own pins, which are saved already. */
  onSave?: (() => void) | undefined;
  onNavigate: () => void;
  /** Absent if there is no service for directions. */
  onDirections?: (() => void) | undefined;
  onCancel: () => void;
}

/** Address and actions of a place. Its name is in the header of the sheet. */
export function PlaceDetail(props: Props) {
  const { place, onSave, onDirections, onCancel } = props;
  const t = useT();
  const colors = useM3Colors();
  const view = useRef<ComponentRef<typeof View>>(null);
  useModalFocus(view, true, onCancel, place.name);
  return (
    <View
      ref={view}
      onLayout={({ nativeEvent: { layout } }) => {
        // In browsers the height is 0 while another screen covers the search.
        if (layout.height > 0) props.onLayout(Math.ceil(layout.height));
      }}
      style={styles.column}
    >
      {place.address !== "" && (
        <Text style={[styles.address, { color: colors.onSurfaceVariant }]}>{place.address}</Text>
      )}
      <View style={styles.actions}>
        <Button icon="arrow-up" title={t("pinSheet.navigate")} onPress={props.onNavigate} />
        {onSave && (
          <Button
            icon="location-dot"
            variant="secondary"
            title={t("search.savePin")}
            onPress={onSave}
          />
        )}
        {onDirections && (
          <Button
            icon="diamond-turn-right"
            variant="secondary"
            title={t("directions.getDirections")}
            onPress={onDirections}
          />
        )}
        <SheetCancel onPress={onCancel} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { paddingHorizontal: 24, paddingBottom: 16, gap: 4 },
  address: { fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
  actions: { marginTop: 12, gap: 12 },
});
