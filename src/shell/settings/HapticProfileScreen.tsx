/*
 * Offers the haptic profiles as radio cards built from a table of text keys. A press stores the
 * profile and then plays its preview, and the checked card follows the store.
 */
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { RadioCard } from "@/ui/choice/RadioCard";
import { ChoiceScreen } from "./ChoiceScreen";
import { playHapticPreview } from "./hapticPreview";

/**
 * One entry alone has a `footnote`, so the entry types differ; the `in` check in the render is
 * what lets TypeScript read it.
 */
const CHOICES = [
  { profile: "off", title: "hapticProfile.offTitle", subtitle: "hapticProfile.offSubtitle" },
  {
    profile: "standard",
    title: "hapticProfile.standardTitle",
    subtitle: "hapticProfile.standardSubtitle",
  },
  {
    profile: "textured",
    title: "hapticProfile.texturedTitle",
    subtitle: "hapticProfile.texturedSubtitle",
    footnote: "hapticProfile.texturedFootnote",
  },
] as const;

export function HapticProfileScreen() {
  const t = useT();
  const stored = useAppStore((state) => state.hapticProfile);
  const setHapticProfile = useAppStore((state) => state.setHapticProfile);
  return (
    <ChoiceScreen title={t("hapticProfile.title")} description={t("hapticProfile.description")}>
      {CHOICES.map(({ profile, title, subtitle, ...rest }) => (
        <RadioCard
          key={profile}
          title={t(title)}
          subtitle={t(subtitle)}
          footnote={"footnote" in rest ? t(rest.footnote) : undefined}
          checked={profile === stored}
          onPress={() => {
            // The handler doesn't compare with the stored profile, so pressing the checked card
            // can play the preview again.
            setHapticProfile(profile);
            playHapticPreview(profile);
          }}
        />
      ))}
    </ChoiceScreen>
  );
}
