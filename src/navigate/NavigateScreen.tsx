/*
 * Decides what the navigate route shows, from its URL parameters and the app store. Until the
 * stored state has loaded there is only the background, and a user without finished onboarding is
 * redirected to "/". After that the first match wins: an active fixture for the same member, a
 * member target, a place or pin, and last the message that nothing was found.
 */
import { Redirect, useLocalSearchParams } from "expo-router";
import { useEffect, useMemo } from "react";
import { useT } from "@/i18n";
import { keepAwake } from "@/platform/keepAwake";
import { useRenderPerfLog } from "@/platform/useRenderPerfLog";
import { useAppStore, usePersistHydrated } from "@/store/appStore";
import { useGoBack } from "@/ui/buttons/useGoBack";
import { ThemeBackground } from "@/ui/surface/ThemeBackground";
import { FixtureMemberNavigation } from "./member/FixtureMemberNavigation";
import { MemberNavigation } from "./member/MemberNavigation";
import { NoTarget } from "./NoTarget";
import {
  memberTarget,
  type NavigateParams,
  type NavigationTarget,
  placeTarget,
} from "./target/navigationTarget";
import { TargetNavigation } from "./TargetNavigation";

export function NavigateScreen() {
  useRenderPerfLog("navigate");
  // Passed as the effect itself, so it runs once on mount, and a function it returns is called on
  // unmount.
  useEffect(keepAwake, []);
  const t = useT();
  const close = useGoBack();
  const params = useLocalSearchParams() as NavigateParams;
  const member = memberTarget(params);
  const fixture = useAppStore((state) => state.activeFixture);
  // Rally and member must both match, so a fixture that is still active for another member does
  // not take over this URL.
  const isFixture =
    fixture?.params !== undefined &&
    "memberUid" in fixture.params &&
    fixture.params.rallyId === params.rallyId &&
    fixture.params.memberUid === params.memberUid;
  const target = useNavigationTarget(params);
  // Read before the early returns below, like the other hooks, because React needs the same hooks
  // in the same order on each render.
  const isLoaded = usePersistHydrated();
  const isOnboarded = useAppStore((state) => state.hasCompletedOnboarding);
  // After a reload the screen mounts before the store has loaded.
  if (!isLoaded) return <ThemeBackground />;
  // The position watch starts only after onboarding.
  if (!isOnboarded) return <Redirect href="/" />;
  return (
    <ThemeBackground>
      {isFixture ? (
        <FixtureMemberNavigation fixture={fixture} onClose={close} />
      ) : member ? (
        <MemberNavigation
          key={member.memberUid}
          {...member}
          routeId={params.routeId}
          onClose={close}
        />
      ) : target ? (
        <TargetNavigation target={target} routeId={params.routeId} onClose={close} />
      ) : (
        <NoTarget text={t("navigate.pinNotFound")} onClose={close} />
      )}
    </ThemeBackground>
  );
}

/** The place or pin of the URL; the place if it names both. */
function useNavigationTarget(params: NavigateParams): NavigationTarget | null {
  const { pinId, placeLat, placeLng, placeName } = params;
  // An id that matches no pin gives null, which leads to the message instead of a crash.
  const pin = useAppStore(({ pins }) => pins.find(({ id }) => id === pinId) ?? null);
  // Depends on the three values and not on params, so the place stays the same object while the
  // URL names the same place.
  const place = useMemo(
    () => placeTarget({ placeLat, placeLng, placeName }),
    [placeLat, placeLng, placeName],
  );
  return place ?? pin;
}
