import { getDocumentAsync } from "expo-document-picker";
import { Directory, File } from "expo-file-system";
import { ignoreSecondTap } from "@/platform/doubleTap";
import type { Documents } from "./types";

export type * from "./types";

export const pickDocument: Documents["pickDocument"] = async () => {
  ignoreSecondTap();
  // The picker would copy on the main thread, and a file in a cloud is downloaded meanwhile.
  const { assets } = await getDocumentAsync({ copyToCacheDirectory: false });
  const [asset] = assets ?? [];
  if (!asset) return null;
  const file = new File(asset.uri);
  return {
    name: asset.name,
    sizeBytes: asset.size ?? null,
    readText: () => file.text(),
    readBytes: () => file.bytes(),
  };
};

export const saveDocument: Documents["saveDocument"] = async (name, text) => {
  // The library rejects both when the user cancels and when the picker fails.
  const folder = await Directory.pickDirectoryAsync().catch(() => null);
  if (!folder) return false;
  await folder.createFile(name, "application/octet-stream").write(text);
  return true;
};
