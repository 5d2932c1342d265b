import { forceWebSockets, getDatabase } from "firebase/database";
import { auth } from "@/account/cloud";
import { IS_CLOUD_SAMPLE } from "@/platform/buildSettings";

// The local stand-in speaks through sockets alone.
if (IS_CLOUD_SAMPLE) forceWebSockets();

/** The database's client: it hears of changes at once, and keeps writes until there is a network. */
export const db = getDatabase(auth.app);
