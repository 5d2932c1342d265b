/*
 * Shows the state of the location service in a settings row that is read again on a press. Until
 * the first read ends, the text for UNREAD is laid out unseen, so that the row already takes up
 * its space.
 */
import {
  getLocationServiceStatus,
  type LocationServiceStatus,
} from "@/location/background/service";
import type { LiveRowProps } from "@/ui/settings/settingRows";
import { SettingsRow } from "@/ui/settings/SettingsRow";
import { serviceText } from "@/dev/tab/serviceText";
import { useRead } from "@/dev/tab/useRead";
import { useSecondClock } from "@/dev/tab/useSecondClock";
import { ReadRow } from "./ReadRow";

/** As long as what it mostly says. */
const UNREAD: LocationServiceStatus = {
  running: false,
  consumers: [],
  applied: null,
  startedAt: 0,
  lastDeliveryAt: 0,
  deliveryCount: 0,
  fixCount: 0,
};

export function LocationServiceRow({ label, position }: LiveRowProps) {
  const [status, readAgain] = useRead(getLocationServiceStatus);
  // Passed to serviceText apart from the status, so ages can move on without a new read.
  const now = useSecondClock();
  return (
    <ReadRow isReading={status === undefined}>
      <SettingsRow
        icon="satellite"
        iconStyle="solid"
        label={label}
        subtitle={serviceText(status === undefined ? UNREAD : status, now)}
        position={position}
        onPress={readAgain}
      />
    </ReadRow>
  );
}
