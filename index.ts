import "expo-router/entry";
import { installFocusKeeping } from "@/platform/modalFocus";
import { startWorkWithoutScreen } from "@/shell/work";

// Before the router writes its first entry to the browser's history.
installFocusKeeping();
// The system may start the app for a recording alone: then no route ever loads.
startWorkWithoutScreen();
