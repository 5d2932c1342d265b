import { Redirect, useLocalSearchParams } from "expo-router";
import { lazy, Suspense, useEffect } from "react";
import { useT } from "@/i18n";
import { keepAwake } from "@/platform/keepAwake";
import { untilLoaded } from "@/platform/untilLoaded";
import { useRenderPerfLog } from "@/platform/useRenderPerfLog";
import { useAppStore, usePersistHydrated } from "@/store/appStore";
import { ThemeBackground } from "@/ui/surface/ThemeBackground";
import { useGoBack } from "@/ui/buttons/useGoBack";
import { NoTarget } from "./NoTarget";
import { memberTarget, type NavigateParams } from "./target/navigationTarget";
import { TargetNavigation } from "./TargetNavigation";
import { useNavigationTarget } from "./target/useNavigationTarget";

/** It brings the cloud's client along, which the way to a pin must do without. */
const MemberNavigation = lazy(async () => ({
  default: (await untilLoaded("the way to a member", () => import("./member/MemberNavigation")))
    .MemberNavigation,
}));

export function NavigateScreen() {
  useRenderPerfLog("navigate");
  useEffect(() => keepAwake("pellmora-navigate"), []);
  const t = useT();
  const close = useGoBack();
  const params = useLocalSearchParams() as NavigateParams;
  const member = memberTarget(params);
  const target = useNavigationTarget(params);
  const isLoaded = usePersistHydrated();
  const isWelcomed = useAppStore((state) => state.hasCompletedOnboarding);
  // Opened by its address, the screen may be there before the pins are.
  if (!isLoaded) return <ThemeBackground />;
  // Positions are watched only for somebody who has been through the welcome.
  if (!isWelcomed) return <Redirect href="/" />;
  return (
    <ThemeBackground>
      {member ? (
        <Suspense>
          <MemberNavigation
            key={member.memberUid}
            {...member}
            routeId={params.routeId}
            onClose={close}
          />
        </Suspense>
      ) : target ? (
        <TargetNavigation target={target} routeId={params.routeId} onClose={close} />
      ) : (
        <NoTarget text={t("navigate.pinNotFound")} onClose={close} />
      )}
    </ThemeBackground>
  );
}
