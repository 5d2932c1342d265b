/**
 * Texts for pins around the dial; `_one` and `_other` are plural forms: "1 person", "3 people".
 */
export const compassPins = {
  enableSubtitle: "Saved pins appear around the dial",
  rangeHeading: "Pin range",
  rangeUnlimited: "Unlimited",
  rangePreview: "In range: {{shown}}/{{total}}",
  groupFilterTitle: "Pin groups",
  groupFilterShowAll: "Show all",
  rallyGroup: "Rally",
  rallyMemberCount_one: "{{count}} person",
  rallyMemberCount_other: "{{count}} people",
};
