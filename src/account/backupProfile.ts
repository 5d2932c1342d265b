import { auth } from "@/cloud/client";
import { knownGoogleAccount } from "@/platform/googleSignIn";
import { useAppStore } from "@/store/appStore";

export interface BackupProfile {
  name: string;
  /** Picture URL. */
  photo: string | null;
}

/** Name and picture of the user for other rally members. Never rejects. */
export async function resolveBackupProfile(): Promise<BackupProfile> {
  const { backupProfileName, backupProfilePhoto, setBackupProfile } = useAppStore.getState();
  if (backupProfileName) return { name: backupProfileName, photo: backupProfilePhoto };
  const google = await knownGoogleAccount().catch(() => null);
  const name = google?.name || auth.currentUser?.displayName;
  // Not stored, so that the next call looks for the real name again.
  if (!name) return { name: "Pellmora User", photo: null };
  const photo = (google?.name ? google.photo : auth.currentUser?.photoURL) ?? null;
  setBackupProfile({ name, photo });
  return { name, photo };
}
