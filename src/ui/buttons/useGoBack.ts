import { useNavigation, useRouter } from "expo-router";

/**
 * Leaves the screen. One that was opened by its address has nothing behind it but the first one. A
 * second press, while the screen is already on its way out, leaves nothing else.
 */
export function useGoBack(): () => void {
  const router = useRouter();
  const navigation = useNavigation();
  return () => {
    if (!navigation.isFocused()) return;
    if (router.canGoBack()) router.back();
    else router.replace("/");
  };
}
