/**
 * Texts for three slides, their buttons and the sample content on them (`mock…`). A translation
 * may move `{{direction}}` within its sentence but must keep it; with `mockDirectionRight` the
 * English reads "to the right".
 */
export const onboarding = {
  slide1Title: "Find your way back",
  slide1Description: "Pellmora points an arrow at any spot you've saved. Just follow it.",
  slide2Title: "Mark any spot",
  slide2Description: "Your car, your tent, the trailhead. Save where you are with a tap.",
  slide3Title: "Tap a pin and go",
  slide3Description: "See which way it is and how far. No internet needed.",
  skip: "Skip",
  next: "Next",
  getStarted: "Get started",
  mockMarkMyLocation: "Mark my location",
  mockMyCar: "My Car",
  mockToday: "Today",
  mockAhead: "ahead",
  // Screens split this text at {{direction}}, which has a stronger colour.
  mockToTheRight: "to the {{direction}}",
  mockDirectionRight: "right",
};
