import { StyleSheet, View } from "react-native";
import type { Geocache } from "@/geocaching/model/geocache";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { Button } from "@/ui/buttons/Button";
import { OutlinedButton } from "@/ui/buttons/OutlinedButton";
import { BottomSheet } from "@/ui/sheet/BottomSheet";
import { Text } from "@/ui/text/Text";
import { keepCache, pinForTheWay, pinOfCache } from "./cachePin";
import { GeocacheDetailBody } from "./GeocacheDetailBody";
import { useGeocacheDetails } from "./useGeocacheDetails";

interface ActionProps {
  onNavigate: (pinId: string) => void;
  /** Absent while the map is visible. */
  onShowOnMap?: (() => void) | undefined;
}

interface Props extends ActionProps {
  cache: Geocache | null;
  visible: boolean;
  /** Called after the closing animation. */
  onClose: () => void;
}

/** A cache in full, and what can be done with it. */
export function GeocacheDetailSheet({ cache, visible, onClose, ...actions }: Props) {
  return (
    <BottomSheet visible={visible} onClose={onClose} accessibilityLabel={cache?.name ?? ""}>
      {cache && <Detail key={cache.uid} cache={cache} {...actions} />}
    </BottomSheet>
  );
}

function Detail({ cache, onNavigate, onShowOnMap }: ActionProps & { cache: Geocache }) {
  const t = useT();
  const colors = useM3Colors();
  const { details, error } = useGeocacheDetails(cache);
  const isKept = useAppStore(({ pins }) => {
    const pin = pinOfCache(pins, cache);
    return pin !== undefined && pin.expiresAt === undefined;
  });
  return (
    <View style={styles.column}>
      <Text numberOfLines={1} style={[styles.code, { color: colors.onSurfaceVariant }]}>
        {cache.code}
      </Text>
      <GeocacheDetailBody cache={cache} details={details} error={error} />
      <View style={styles.actions}>
        <Button
          icon="location-arrow"
          title={t("geocache.navigate")}
          disabled={details?.status === "archived"}
          onPress={() => onNavigate(pinForTheWay(cache))}
        />
        <OutlinedButton
          icon={isKept ? "circle-check" : "thumbtack"}
          label={t(isKept ? "geocache.saved" : "geocache.savePin")}
          color={colors.primary}
          onPress={() => keepCache(cache)}
        />
        {onShowOnMap && (
          <OutlinedButton
            icon="map-location-dot"
            label={t("geocache.showOnMap")}
            color={colors.primary}
            onPress={onShowOnMap}
          />
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 8 },
  code: { fontFamily: Fonts.medium, fontSize: 13 },
  actions: { gap: 12, paddingTop: 16 },
});
