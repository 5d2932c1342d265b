import * as Clipboard from "expo-clipboard";

/** Resolves with false when the text could not be copied. */
export async function copyText(text: string): Promise<boolean> {
  try {
    return await Clipboard.setStringAsync(text);
  } catch {
    return false;
  }
}

/** The text on the clipboard; null when there is none or it may not be read. */
export async function pasteText(): Promise<string | null> {
  try {
    return (await Clipboard.getStringAsync()) || null;
  } catch {
    return null;
  }
}
