import { goOffline } from "firebase/database";
import { expect, test, vi } from "vitest";
import { cloudWithPhone } from "@/account/cloudWithPhone";

const RALLY_ID = "ABCD2345";
const { start, plant } = cloudWithPhone();

test("a location service that can't start is asked again only when the notification's text changes", async () => {
  const { signIn, useAppStore } = await start();
  const { phone } = await import("@/platform/backgroundLocation/fake");
  const { startPublisher } = await import("./publisher");
  const { db } = await import("@/rally/core/db");
  const { startLocationService } = await import("@/location/background/service");
  const { rallyConsumer } = await import("@/rally/sharing/consumer");
  startLocationService([rallyConsumer]);
  vi.spyOn(console, "error").mockImplementation(() => {});
  phone.startFailures = Array.from({ length: 1000 }, () => new Error("No location service"));

  const { uid } = await signIn("bob");
  const expiresAt = Date.now() + 3_600_000;
  const member = (who: string) => `rallies/${RALLY_ID}/members/${who}`;
  plant("ann", `rallies/${RALLY_ID}/meta`, { owner: "ann", name: "Ann's", expiresAt });
  plant("ann", member("ann"), { name: "Ann" });
  plant(uid, member(uid), { name: "Bob" });
  useAppStore.getState().setActiveRally({ id: RALLY_ID, role: "member", name: "Ann's", expiresAt });
  const stop = startPublisher(RALLY_ID);

  /** The attempts so far, once no other follows. */
  async function attempts(): Promise<number> {
    const before = phone.calls.length;
    await new Promise((resolve) => setTimeout(resolve, 300));
    return phone.calls.length === before || before > 20 ? before : attempts();
  }
  const atStart = await attempts();
  expect(atStart).toBeLessThan(5);
  plant("ann", member("ann"), { name: "Ann", batteryOptimized: true });
  expect(await attempts()).toBe(atStart);
  plant("cleo", member("cleo"), { name: "Cleo" });
  expect(await attempts()).toBe(atStart + 1);
  stop();
  goOffline(db);
});
