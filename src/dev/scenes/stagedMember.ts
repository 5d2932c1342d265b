import avatar from "@assets/fixtures/member-avatar.png";
import { Image } from "react-native";
import { i18n } from "@/i18n";
import type { StagedMember } from "@/store/staged";

export const STAGED_RALLY = "screenshot-rally";
export const STAGED_MEMBER = "screenshot-member";

/** A browser is given the picture itself, a phone only its number. */
const { uri: photo } = (typeof avatar === "number" ? Image.resolveAssetSource(avatar) : avatar) as {
  uri: string;
};

/** A friend close by, heard of a moment ago. */
export const stagedMember = (): StagedMember => ({
  rallyId: STAGED_RALLY,
  target: {
    id: STAGED_MEMBER,
    name: i18n.t("screenshots.pinName.memberName"),
    latitude: 37.743712,
    longitude: -119.57148,
    category: "person-hiking",
    photoUri: null,
    accuracy: 4,
    createdAt: Date.now(),
    unseen: false,
    member: { photo, icon: "user" },
  },
  ageMs: 17_000,
});
