/**
 * Texts for the settings of the heading strip: a label and a subtitle for each option, then
 * `status…` texts that are shorter where space needs it, such as "Details" for "Navigation
 * details".
 */
export const heading = {
  description:
    "The heading strip is a compass tape across the top of the screen while you navigate. It slides as you turn.",
  enableLabel: "Heading strip",
  enableSubtitle: "Show it while you navigate",
  pinLabel: "Pin marker",
  pinSubtitle: "Mark the direction of your pin on the strip",
  sunMoonLabel: "Sun & Moon",
  sunMoonSubtitle: "Show their positions above the strip",
  detailsLabel: "Navigation details",
  detailsSubtitle: "The bearing to your pin and the magnetic declination",
  statusOn: "On",
  statusPin: "Pin marker",
  statusSunMoon: "Sun & Moon",
  statusDetails: "Details",
  statusOff: "Off",
  preview: "Preview",
};
