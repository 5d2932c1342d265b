import { get, goOffline, ref } from "firebase/database";
import { expect, test, vi } from "vitest";
import { cloudWithPhone } from "@/account/cloudWithPhone";

const RALLY_ID = "ABCD2345";
const { start, writeAs } = cloudWithPhone();

test("a location service that can't start is started again only when the notification's text changes", async () => {
  const { signIn, useAppStore } = await start();
  const { phone } = await import("@/platform/backgroundLocation/fake");
  const { startLocationService } = await import("@/location/background/service");
  const { rallyConsumer } = await import("@/rally/sharing/consumer");
  const { startPublisher } = await import("./publisher");
  const { db } = await import("@/rally/core/connection");
  vi.spyOn(console, "error").mockImplementation(() => {});
  phone.startFailures = Array.from({ length: 1000 }, () => new Error("No location service"));
  startLocationService([rallyConsumer]);

  const { uid } = await signIn("bob");
  const expiresAt = Date.now() + 3_600_000;
  const member = (who: string) => `rallies/${RALLY_ID}/members/${who}`;
  writeAs("ann", `rallies/${RALLY_ID}/meta`, { owner: "ann", name: "Ann's", expiresAt });
  writeAs("ann", member("ann"), { name: "Ann" });
  writeAs(uid, member(uid), { name: "Bob" });
  useAppStore.getState().setActiveRally({ id: RALLY_ID, role: "member", name: "Ann's", expiresAt });
  const stop = startPublisher(RALLY_ID);

  /** Resolves when the phone has handled every earlier change, since they arrive on the same socket. */
  const roundTrip = () => get(ref(db, `rallies/${RALLY_ID}/positions`));
  for (let joinedAt = 1; joinedAt <= 20; joinedAt++) {
    writeAs("ann", member("ann"), { name: "Ann", joinedAt });
    await roundTrip();
  }
  // One attempt at the start, and one as soon as the other members are known.
  expect(phone.calls.length).toBeLessThanOrEqual(2);
  writeAs("cleo", member("cleo"), { name: "Cleo" });
  const names = (text: string) =>
    phone.calls.some((call) => typeof call === "object" && call.notification.body.includes(text));
  while (!names("2 members")) await roundTrip();
  expect(phone.calls.length).toBeLessThanOrEqual(3);
  stop();
  goOffline(db);
});
