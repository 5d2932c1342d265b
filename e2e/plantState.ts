import type { Page } from "@playwright/test";
import { examplePin } from "@/store/examplePin";
import type { StateFields } from "@/store/fields";
import type { Pin } from "@/store/types";

/** Writes a text to the app's storage. The page must be on the app's origin. */
export function plantText(page: Page, key: string, text: string): Promise<void> {
  return page.evaluate(
    (entry) =>
      new Promise<void>((resolve, reject) => {
        const opening = indexedDB.open("pellmora");
        opening.onupgradeneeded = () => opening.result.createObjectStore("texts");
        opening.onerror = () => reject(opening.error);
        opening.onsuccess = () => {
          const writing = opening.result.transaction("texts", "readwrite");
          writing.objectStore("texts").put(entry.text, entry.key);
          writing.oncomplete = () => {
            opening.result.close();
            resolve();
          };
        };
      }),
    { key, text },
  );
}

/** Opens the app with this stored state. */
export async function openWithState(
  page: Page,
  state: Partial<StateFields>,
  address = "",
): Promise<void> {
  const text = JSON.stringify({
    state: { hasCompletedOnboarding: true, hasSeenWhatsNew110: true, ...state },
  });
  // An empty page on the app's origin, to write its storage.
  await page.route("**/planting", (route) =>
    route.fulfill({ contentType: "text/html", body: "<title>Planting</title>" }),
  );
  await page.goto(`${address}/planting`);
  await plantText(page, "pellmora-store", text);
  await page.goto(`${address}/`);
}

export function plantedPin(name: string, fields: Partial<Pin> = {}): Pin {
  return examplePin({ name, latitude: 46.56, longitude: 7.89, createdAt: Date.now(), ...fields });
}
