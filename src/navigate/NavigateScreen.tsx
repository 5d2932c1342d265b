import { Redirect, useLocalSearchParams } from "expo-router";
import { useEffect } from "react";
import { keepAwake } from "@/platform/keepAwake";
import { useRenderPerfLog } from "@/platform/useRenderPerfLog";
import { useAppStore, usePersistHydrated } from "@/store/appStore";
import { ThemeBackground } from "@/ui/surface/ThemeBackground";
import { useGoBack } from "@/ui/buttons/useGoBack";
import { ArrivalProvider } from "./arrival/ArrivalProvider";
import { GuidanceScreen } from "./GuidanceScreen";
import { MagnetNotice } from "./magnet/MagnetNotice";
import { PinNotFound } from "./PinNotFound";
import type { NavigateParams } from "./target/navigationTarget";
import { useNavigationTarget } from "./target/useNavigationTarget";

export function NavigateScreen() {
  useRenderPerfLog("navigate");
  useEffect(() => keepAwake("pellmora-navigate"), []);
  const close = useGoBack();
  const params = useLocalSearchParams() as NavigateParams;
  const target = useNavigationTarget(params);
  const isLoaded = usePersistHydrated();
  const isWelcomed = useAppStore((state) => state.hasCompletedOnboarding);
  // Opened by its address, the screen may be there before the pins are.
  if (!isLoaded) return <ThemeBackground />;
  // Positions are watched only for somebody who has been through the welcome.
  if (!isWelcomed) return <Redirect href="/" />;
  return (
    <ThemeBackground>
      {target ? (
        <ArrivalProvider key={target.id}>
          <GuidanceScreen target={target} routeId={params.routeId} onClose={close} />
          <MagnetNotice />
        </ArrivalProvider>
      ) : (
        <PinNotFound onClose={close} />
      )}
    </ThemeBackground>
  );
}
