/*
 * Runs the app's sign-in and cloud code in tests against a local HTTP server. Calling
 * `cloudWithPhone` registers hooks that mock the platform and start the server once, then empty
 * the phone's secrets and restore its network before each test. A test calls `start` to load the
 * app's modules anew, and works with the client, store and account chooser that it returns. The
 * cloud is created once per call and the hooks don't empty it, so tests that share it should use
 * different users or addresses.
 */
import type { AddressInfo } from "node:net";
import { deleteApp, getApps } from "firebase/app";
import { afterAll, beforeAll, beforeEach, vi } from "vitest";
import { createCloud } from "../../services/cloud/cloud.ts";
import { toChanges } from "../../services/cloud/database/database.ts";
import { toJson, toPath } from "../../services/cloud/database/value.ts";
import { serverOf } from "../../services/server.ts";

const authOf = (uid: string) => ({ uid, provider: "google.com", token: {} });

interface Net {
  base: string;
  /** Called before each request. It may answer it, or throw to simulate a network failure. */
  onRequest: (address: string) => Response | void;
}

/** Global, because the sign-in client keeps using the first `fetch` in the process. */
const current = globalThis as { netOfTest?: Net | undefined };

/** For tests: the local cloud, and a phone whose app can be restarted. */
export function cloudWithPhone() {
  const cloud = createCloud();
  const server = serverOf([cloud.service]);
  cloud.listenOn(server);
  /** The phone's encrypted storage. */
  const secrets = new Map<string, string>();
  // Tests replace `onRequest` on this one object, so a change takes effect from the next request.
  const net: Net = { base: "", onRequest: () => {} };

  beforeAll(async () => {
    // `secrets` lies outside the mocked module, so what the app stored is still there after
    // `start` has reset the modules.
    vi.doMock("expo-secure-store", () => ({
      getItemAsync: async (key: string) => secrets.get(key) ?? null,
      deleteItemAsync: async (key: string) => void secrets.delete(key),
      setItemAsync: async (key: string, value: string) => void secrets.set(key, value),
    }));
    vi.doMock("expo-constants", () => ({ default: { expoConfig: { version: "1.10.1" } } }));
    vi.doMock("@/platform/secureTexts", () => import("@/platform/secureTexts/index.ts"));
    vi.doMock(
      "@/platform/signInPersistence",
      () => import("@/platform/signInPersistence/index.ts"),
    );
    // Port 0 lets the system pick a free one, so the address is known only once the server
    // listens.
    await new Promise<void>((done) => server.listen(0, "localhost", done));
    net.base = `http://localhost:${(server.address() as AddressInfo).port}`;
    vi.stubEnv("EXPO_PUBLIC_LOCAL_SERVICES_URL", net.base);
    // Taken before the stub is installed, which would otherwise call itself.
    const { fetch } = globalThis;
    current.netOfTest = net;
    // Looks up `netOfTest` at each call, so a client that kept this stub still reaches the server
    // of the test file that runs now. Being async, it turns a throw in `onRequest` into a
    // rejection, as a failed `fetch` gives.
    vi.stubGlobal("fetch", async (...call: Parameters<typeof fetch>) => {
      return current.netOfTest?.onRequest(String(call[0])) ?? fetch(...call);
    });
  });
  afterAll(async () => {
    // The client outlives `vi.resetModules`.
    await Promise.all(getApps().map(deleteApp));
    current.netOfTest = undefined;
    vi.doUnmock("expo-secure-store");
    vi.doUnmock("expo-constants");
    vi.doUnmock("@/platform/secureTexts");
    vi.doUnmock("@/platform/signInPersistence");
    vi.unstubAllEnvs();
    vi.unstubAllGlobals();
    vi.restoreAllMocks();
    vi.resetModules();
    // `close` alone would wait for connections that are still in use.
    server.closeAllConnections();
    server.close();
  });
  beforeEach(() => {
    secrets.clear();
    net.onRequest = () => {};
    vi.spyOn(console, "warn").mockImplementation(() => {});
    vi.spyOn(console, "log").mockImplementation(() => {});
    vi.spyOn(console, "info").mockImplementation(() => {});
  });

  /** Restarts the app. */
  async function start() {
    vi.resetModules();
    await Promise.all(getApps().map(deleteApp));
    // Imported after the reset, so these and `./signIn` below share one new set of modules. An
    // import at the top of a test would give another store.
    const [{ auth }, { useAppStore }, { useAccountQuestion }, { storage }, { setAppState }] =
      await Promise.all([
        import("@/cloud/client"),
        import("@/store/appStore"),
        import("./accountChoice"),
        import("@/platform/storage/fake"),
        import("@/platform/appState/fake"),
      ]);
    const { signInForBackup } = await import("./signIn");
    await auth.authStateReady();
    const question = () => useAccountQuestion.getState().question;
    // Waits until the app asks for an account, then picks the person with this `sub`. For null or
    // an unknown `sub` the answer is null.
    async function choose(sub: string | null): Promise<void> {
      const { people, answer } = await new Promise<NonNullable<ReturnType<typeof question>>>(
        (resolve) => {
          // Called once directly too, since the question may be open already. Later calls change
          // nothing, because a promise resolves once.
          const look = () => question() && resolve(question()!);
          useAccountQuestion.subscribe(look);
          look();
        },
      );
      answer(people.find((person) => person.sub === sub) ?? null);
    }
    async function signIn(sub: string) {
      // Both must run at once: the sign-in waits for the answer that `choose` gives.
      const [user] = await Promise.all([signInForBackup("google"), choose(sub)]);
      return user;
    }
    return { auth, storage, setAppState, useAppStore, question, choose, signIn };
  }

  return {
    net,
    secrets,
    start,
    // Meant to be assigned to `net.onRequest`.
    noNetwork: (): never => {
      throw new TypeError("Network request failed");
    },
    /** Reads without rules. */
    storedAt: (address: string) => toJson(cloud.database.valueAt(toPath(address))),
    /** Reads and writes as a user on another phone. */
    readAs: (uid: string, address: string) =>
      toJson(cloud.database.read(authOf(uid), toPath(address))),
    writeAs: (uid: string, address: string, json: unknown) =>
      cloud.database.write(authOf(uid), toChanges(toPath(address), json, false)),
  };
}
