import { useLocalSearchParams, useRouter } from "expo-router";
import { useEffect } from "react";
import { keepAwake } from "@/platform/keepAwake";
import { useRenderPerfLog } from "@/platform/useRenderPerfLog";
import { GuidanceScreen } from "./GuidanceScreen";
import { PinNotFound } from "./PinNotFound";
import type { NavigateParams } from "./target/navigationTarget";
import { useNavigationTarget } from "./target/useNavigationTarget";
import { ThemeBackground } from "./ThemeBackground";

export function NavigateScreen() {
  useRenderPerfLog("navigate");
  useEffect(() => keepAwake("pellmora-navigate"), []);
  const router = useRouter();
  const target = useNavigationTarget(useLocalSearchParams() as NavigateParams);
  function close() {
    if (router.canGoBack()) router.back();
    // A page opened by its address has nothing behind it.
    else router.replace("/");
  }
  return (
    <ThemeBackground>
      {target ? (
        <GuidanceScreen key={target.id} target={target} onClose={close} />
      ) : (
        <PinNotFound onClose={close} />
      )}
    </ThemeBackground>
  );
}
