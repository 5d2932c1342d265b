import { indexedDBLocalPersistence, type Persistence } from "firebase/auth";

export const signInPersistence: Persistence = indexedDBLocalPersistence;
