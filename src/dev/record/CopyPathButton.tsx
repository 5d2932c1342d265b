/*
 * Renders a button that copies the URI of a GPS log and switches its label to "Copied" once
 * copyText reports success.
 */
import { gpsLogUri } from "@/location/gpsLog/logs";
import { copyText } from "@/platform/clipboard";
import { useCopied } from "@/ui/useCopied";
import { ToneButton } from "./ToneButton";

export function CopyPathButton({ name }: { name: string }) {
  const [copied, confirmCopy] = useCopied();
  async function copyPath() {
    if (await copyText(gpsLogUri(name))) confirmCopy();
  }
  return (
    <ToneButton
      label={copied ? "Copied" : "Copy path"}
      tone="neutral"
      onPress={() => void copyPath()}
    />
  );
}
