export const ONBOARDING_SLIDES = [
  {
    titleKey: "onboarding.slide1Title",
    descriptionKey: "onboarding.slide1Description",
    illustration: "arrow-nav",
  },
  {
    titleKey: "onboarding.slide2Title",
    descriptionKey: "onboarding.slide2Description",
    illustration: "drop-pin",
  },
  {
    titleKey: "onboarding.slide3Title",
    descriptionKey: "onboarding.slide3Description",
    illustration: "tap-navigate",
  },
] as const;

export type Slide = (typeof ONBOARDING_SLIDES)[number];

const CLAIM_PX = 10;
const TURN_PX = 60;

/** True for drags that are long enough and mostly horizontal. */
export function isSwipe(dx: number, dy: number): boolean {
  return Math.abs(dx) > CLAIM_PX && Math.abs(dx) > Math.abs(dy);
}

/** The slide after a swipe; `dir` is -1 in right-to-left layouts. */
export function slideAfterSwipe(index: number, dx: number, dir: 1 | -1): number {
  const travel = dx * dir;
  if (travel <= -TURN_PX) return Math.min(index + 1, ONBOARDING_SLIDES.length - 1);
  if (travel >= TURN_PX) return Math.max(index - 1, 0);
  return index;
}
