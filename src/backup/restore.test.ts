import { expect, test, vi } from "vitest";
import { useAppStore } from "@/store/appStore";
import type { Guess } from "@/store/types";
import { restoreFromBackup } from "./restore";

vi.mock("@/account/cloud", () => ({ auth: {} }));
vi.mock("./cloud", () => ({}));

test("restored guesses unlock their trophies without a notice", () => {
  const guess = { id: "g", pinId: "lm-big-ben", timestamp: 1, errorDegrees: 1 } as Guess;
  const { guessesAdded } = restoreFromBackup({
    pins: [],
    groups: [],
    trails: {},
    guesses: [guess],
  });
  const { trophies, trophyToasts } = useAppStore.getState();
  expect(guessesAdded).toBe(1);
  expect(Object.keys(trophies)).toEqual(["firstLandmark", "bullseye"]);
  expect(trophyToasts).toEqual([]);
});
