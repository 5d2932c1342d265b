/*
 * Makes the same calls under each profile and compares the effects that the fake platform
 * recorded, in order.
 */
import { expect, test } from "vitest";
import { played } from "@/platform/haptics/fake";
import { useAppStore } from "@/store/appStore";
import type { HapticProfile } from "@/store/types";
import { fireHaptic, hapticCardinalTick, hapticMinorTick, hapticTabSwitch } from "./haptics";

test.each([
  ["off", []],
  ["standard", ["effectClick", "effectClick"]],
  ["textured", ["effectClick", "softTick", "effectClick"]],
  ["unheard-of", ["effectClick", "effectClick"]],
])("the profile %s plays %j; previews ignore the profile", (profile, effects) => {
  useAppStore.getState().setHapticProfile(profile as HapticProfile);
  // The recorded list is shared by all cases, so it is emptied in place before each.
  played.length = 0;
  hapticCardinalTick();
  hapticMinorTick();
  hapticTabSwitch();
  fireHaptic("soft");
  expect(played).toEqual([...effects, "soft"]);
});
