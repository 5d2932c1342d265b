import { readPower } from "@/platform/power";
import type { RallyPosition } from "@/rally/core/records";

let known: Pick<RallyPosition, "battery" | "charging"> = {};

function refresh(): void {
  void readPower().then(({ level, charging }) => {
    known = {
      ...(level !== undefined && { battery: level }),
      ...(charging !== undefined && { charging }),
    };
  });
}
refresh();

/** As it was at the position before: none waits for the battery. */
export function batteryOfLastTime() {
  const last = known;
  refresh();
  return last;
}
