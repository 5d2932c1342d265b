import type { Documents, PickedDocument } from "./types";

export type * from "./types";

export const pickDocument: Documents["pickDocument"] = () =>
  new Promise<PickedDocument | null>((resolve) => {
    const input = document.createElement("input");
    input.type = "file";
    input.addEventListener("change", () => {
      const file = input.files?.[0];
      resolve(
        file
          ? {
              name: file.name,
              sizeBytes: file.size,
              readText: () => file.text(),
              readBytes: async () => new Uint8Array(await file.arrayBuffer()),
            }
          : null,
      );
    });
    input.addEventListener("cancel", () => resolve(null));
    input.click();
  });
