import { indexedDBLocalPersistence, type Persistence } from "firebase/auth";

export const signInPersistence: Persistence = indexedDBLocalPersistence;

/** A browser starts nothing without its page, so nobody is in a hurry. */
export const readPersistedUser = async (_key: string): Promise<unknown> => null;
