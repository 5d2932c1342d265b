import { onAuthStateChanged, type User } from "firebase/auth";
import { useEffect, useState } from "react";
import { auth } from "@/cloud/client";

interface BackupAuth {
  user: User | null;
  /** True until the stored sign-in is restored. */
  initializing: boolean;
}

/** The signed-in user, updated when they sign in or out. */
export function useBackupAuth(): BackupAuth {
  const [state, setState] = useState<BackupAuth>({ user: auth.currentUser, initializing: true });
  useEffect(() => onAuthStateChanged(auth, (user) => setState({ user, initializing: false })), []);
  return state;
}
