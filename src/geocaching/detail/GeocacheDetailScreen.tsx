/*
 * Shows a cache's details as a full screen, addressed by the uid in the route. The outer component
 * waits for the stored state and sends users who have not finished onboarding to the start; only
 * then does the inner one mount. That one takes the cache from the results of earlier searches,
 * lets the detail hook complete it, and hands the outcome to the body and the floating actions.
 */
import { Redirect, useLocalSearchParams, useRouter } from "expo-router";
import { useState } from "react";
import { StyleSheet, View } from "react-native";
import Animated from "react-native-reanimated";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { recall } from "@/geocaching/service/resultCache";
import { useT } from "@/i18n";
import { useAppStore, usePersistHydrated } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { SubScreen } from "@/ui/layout/SubScreen";
import { useScrollEdgeFade } from "@/ui/surface/ScrollEdgeFade";
import { ThemeBackground } from "@/ui/surface/ThemeBackground";
import { Text } from "@/ui/text/Text";
import { GeocacheDetailActions } from "./GeocacheDetailActions";
import { GeocacheDetailBody } from "./GeocacheDetailBody";
import { useGeocacheDetail } from "./useGeocacheDetail";

/** The details of a cache from the latest search, by its uid. */
export function GeocacheDetailScreen() {
  const isLoaded = usePersistHydrated();
  const isWelcomed = useAppStore((state) => state.hasCompletedOnboarding);
  // After a reload the screen mounts before the store has loaded.
  if (!isLoaded) return <ThemeBackground />;
  // Must come after the check above: until the store has loaded, the flag may still have its
  // initial value and would send away a user who has long finished onboarding.
  if (!isWelcomed) return <Redirect href="/" />;
  return <Detail />;
}

/**
 * A component of its own, because its hooks must not run behind the early returns above. It also
 * means that its pin lookups see the loaded store.
 */
function Detail() {
  const t = useT();
  const router = useRouter();
  const { bottom } = useSafeAreaInsets();
  const { onSurfaceVariant } = useM3Colors();
  const { scrollY, onScroll } = useScrollEdgeFade();
  const { uid } = useLocalSearchParams<{ uid?: string }>();
  // Looked up once, at mount. The state keeps the same object across renders, and the detail hook
  // relies on that: a new object would abort its request and start another.
  const [found] = useState(() => (uid ? recall(uid) : null));
  const detail = useGeocacheDetail(found);
  const { cache, loading, error, distance } = detail;
  // Reached without a uid, or when the results no longer hold the cache, as nothing is fetched by
  // uid alone.
  if (!cache) {
    return (
      <SubScreen title="" scrollY={scrollY}>
        <View style={styles.center}>
          <Text role="status" style={[styles.notFound, { color: onSurfaceVariant }]}>
            {t("geocache.error.not-found")}
          </Text>
        </View>
      </SubScreen>
    );
  }
  function navigate() {
    // May add a temporary pin to the store, so it belongs in the press handler and not in
    // rendering. The route gets only the pin's id.
    const pinId = detail.startNavigation();
    if (pinId) router.push({ pathname: "/navigate", params: { pinId } });
  }
  return (
    <SubScreen
      title={cache.code}
      scrollY={scrollY}
      floating={
        <View style={{ paddingBottom: bottom + 16 }}>
          <GeocacheDetailActions
            archived={cache.status === "archived"}
            savedPermanently={detail.savedPermanently}
            onNavigate={navigate}
            onSave={detail.save}
          />
        </View>
      }
    >
      <Animated.ScrollView
        showsVerticalScrollIndicator={false}
        onScroll={onScroll}
        scrollEventThrottle={16}
        contentContainerStyle={styles.content}
      >
        <GeocacheDetailBody {...{ cache, loading, error, distance }} />
      </Animated.ScrollView>
    </SubScreen>
  );
}

const styles = StyleSheet.create({
  content: { paddingVertical: 12 },
  center: { flex: 1, alignItems: "center", justifyContent: "center", padding: 32 },
  notFound: { fontFamily: Fonts.regular, fontSize: 15, lineHeight: 21, textAlign: "center" },
});
