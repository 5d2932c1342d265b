import "expo-router/entry";
import { startWorkWithoutScreen } from "@/shell/work";

// The system may start the app for a recording alone: then no route ever loads.
startWorkWithoutScreen();
