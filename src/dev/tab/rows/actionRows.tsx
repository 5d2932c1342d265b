import { copyText } from "@/platform/clipboard";
import type { GlyphName } from "@/ui/icons/FaIcon";
import type { GroupedPosition } from "@/ui/list/groupedRows";
import type { LiveRow, Label } from "@/ui/settings/settingRows";
import { SettingsRow } from "@/ui/settings/SettingsRow";
import { useLabel } from "@/ui/settings/useLabel";
import { useCopied } from "@/ui/useCopied";
import { english } from "./rowKinds";

interface Texts {
  icon: GlyphName;
  label: string;
  subtitle?: Label;
}

interface Action extends Texts {
  onPress: () => void;
  destructive?: boolean;
}

/** A settings row that runs an action. */
export function action(row: Action): LiveRow {
  return {
    label: english(row.label),
    Live: ({ position }) => <ActionRow row={row} position={position} />,
  };
}

function ActionRow({ row, position }: { row: Action; position: GroupedPosition }) {
  return (
    <SettingsRow
      icon={row.icon}
      iconStyle="solid"
      label={row.label}
      subtitle={useLabel(row.subtitle)}
      destructive={row.destructive}
      showChevron={false}
      position={position}
      onPress={row.onPress}
    />
  );
}

interface Report extends Texts {
  build: () => string | Promise<string>;
}

/** A settings row that copies a report and prints it to the console. */
export function report(row: Report): LiveRow {
  return {
    label: english(row.label),
    Live: ({ position }) => <ReportRow row={row} position={position} />,
  };
}

function ReportRow({ row, position }: { row: Report; position: GroupedPosition }) {
  const [copied, confirm] = useCopied();
  async function copy() {
    const text = await row.build();
    console.log(text);
    if (await copyText(text)) confirm();
  }
  return (
    <SettingsRow
      icon={row.icon}
      iconStyle="solid"
      label={copied ? "Copied to clipboard" : row.label}
      subtitle={useLabel(row.subtitle)}
      showChevron={false}
      position={position}
      onPress={() => {
        copy().catch((error: unknown) => console.warn("[dev]", row.label, error));
      }}
    />
  );
}
