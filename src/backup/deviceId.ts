/*
 * Makes a random id at the first call and puts it in the store, where later calls find it.
 */
import { randomBytes } from "@/platform/random";
import { useAppStore } from "@/store/appStore";

/** A random UUID (version 4). */
function newDeviceId(): string {
  const bytes = randomBytes(16);
  // The high half of this byte is the version: 0xab becomes 0x4b.
  bytes[6] = (bytes[6]! & 0x0f) | 0x40;
  // The top two bits become 10, the variant: 0xff becomes 0xbf.
  bytes[8] = (bytes[8]! & 0x3f) | 0x80;
  const hex = Array.from(bytes, (byte) => byte.toString(16).padStart(2, "0")).join("");
  return hex.replace(/^(.{8})(.{4})(.{4})(.{4})/, "$1-$2-$3-$4-");
}

/** Identifies this installation in the backup. */
export function deviceId(): string {
  const { backupDeviceId, setBackupDeviceId } = useAppStore.getState();
  if (backupDeviceId !== null) return backupDeviceId;
  const id = newDeviceId();
  setBackupDeviceId(id);
  return id;
}
