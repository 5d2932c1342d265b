import { indexedDBLocalPersistence, type Persistence } from "firebase/auth";

export const signInPersistence: Persistence = indexedDBLocalPersistence;

/** Not needed in browsers, which never start the app in the background. */
export const readPersistedUser = async (_key: string): Promise<unknown> => null;
