import { useRouter } from "expo-router";

/** Leaves the screen. One that was opened by its address has nothing behind it but the first one. */
export function useGoBack(): () => void {
  const router = useRouter();
  return () => (router.canGoBack() ? router.back() : router.replace("/"));
}
