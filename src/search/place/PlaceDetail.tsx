import { useIsFocused } from "expo-router/react-navigation";
import { type ComponentRef, useRef } from "react";
import { StyleSheet, View } from "react-native";
import { DIRECTIONS_CONFIGURED } from "@/directions/service/fetchRoute";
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
  onNavigate: () => void;
  /** Absent for what is a pin already. */
  onSave: (() => void) | undefined;
  onDirections: () => void;
  onCancel: () => void;
}

/** What can be done with a place; its name stands above. */
export function PlaceDetail({
  place: { name, address },
  onNavigate,
  onSave,
  onDirections,
  onCancel,
}: Props) {
  const t = useT();
  const colors = useM3Colors();
  const view = useRef<ComponentRef<typeof View>>(null);
  // Guidance may open over the search: going back is then its own.
  useModalFocus(view, useIsFocused(), onCancel, name);
  return (
    <View ref={view} style={styles.column}>
      {address !== "" && (
        <Text style={[styles.address, { color: colors.onSurfaceVariant }]}>{address}</Text>
      )}
      <View style={styles.actions}>
        <Button icon="arrow-up" title={t("pinSheet.navigate")} onPress={onNavigate} />
        {onSave && (
          <Button
            icon="location-dot"
            variant="secondary"
            title={t("search.savePin")}
            onPress={onSave}
          />
        )}
        {DIRECTIONS_CONFIGURED && (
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
