import { useEffect, useRef, useState } from "react";
import { copyText } from "@/platform/clipboard";
import type { LiveRowProps } from "@/ui/settings/settingRows";
import { SettingsRow } from "@/ui/settings/SettingsRow";

const OUTCOME_MS = 2000;
const OUTCOME_LABELS = { copied: "Copied to clipboard", signedOut: "Not signed in" };

async function copyToken(): Promise<keyof typeof OUTCOME_LABELS> {
  const { auth } = await import("@/cloud/client");
  await auth.authStateReady();
  const token = await auth.currentUser?.getIdToken();
  if (!token) return "signedOut";
  await copyText(token);
  return "copied";
}

/** Copies the ID token; never log it: it grants access for an hour. */
export function TokenRow({ label, position }: LiveRowProps) {
  const [outcome, setOutcome] = useState<keyof typeof OUTCOME_LABELS | null>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  async function copy() {
    setOutcome(await copyToken());
    clearTimeout(timer.current);
    timer.current = setTimeout(() => setOutcome(null), OUTCOME_MS);
  }
  return (
    <SettingsRow
      icon="key"
      iconStyle="solid"
      label={outcome ? OUTCOME_LABELS[outcome] : label}
      subtitle="For trying the rally's wake service by hand with curl. Good for about an hour"
      showChevron={false}
      position={position}
      onPress={() => {
        copy().catch(() => console.warn("[dev] could not read the ID token"));
      }}
    />
  );
}
