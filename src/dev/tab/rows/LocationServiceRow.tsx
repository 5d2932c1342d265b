import { getLocationServiceStatus } from "@/location/background/service";
import type { LiveRowProps } from "@/ui/settings/settingRows";
import { SettingsRow } from "@/ui/settings/SettingsRow";
import { serviceText } from "@/dev/tab/serviceText";
import { useRead } from "@/dev/tab/useRead";
import { useSecondClock } from "@/dev/tab/useSecondClock";

export function LocationServiceRow({ label, position }: LiveRowProps) {
  const [status, readAgain] = useRead(getLocationServiceStatus);
  const now = useSecondClock();
  return (
    <SettingsRow
      icon="satellite"
      iconStyle="solid"
      label={label}
      subtitle={serviceText(status, now)}
      position={position}
      onPress={readAgain}
    />
  );
}
