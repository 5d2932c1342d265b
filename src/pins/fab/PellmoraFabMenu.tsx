import { useT } from "@/i18n";
import { FabActionButton } from "@/ui/fab/FabActionButton";
import { type FabItem, PellmoraFabStack } from "@/ui/fab/PellmoraFabStack";
import { RecordButton } from "@/trails/recording/RecordButton";

interface Props {
  /** Absent: no weather entry. */
  onWeatherPress?: (() => void) | undefined;
  /** Absent: no geocache entry. */
  onGeocachePress?: (() => void) | undefined;
  /** Absent: no rally entry. */
  onRallyPress?: (() => void) | undefined;
  /** Disables the geocache entry, which needs the location. */
  disabled: boolean;
  onMarkPress: () => void;
  /** Starts or stops the recording. */
  onRecordPress: () => void;
  isRecording: boolean;
  isAcquiring: boolean;
  side: "left" | "right";
}

/** Menu of the home and compass tabs. */
export function PellmoraFabMenu({
  onWeatherPress,
  onGeocachePress,
  onRallyPress,
  disabled,
  onMarkPress,
  onRecordPress,
  isRecording,
  isAcquiring,
  side,
}: Props) {
  const t = useT();
  const label = t("home.markMyLocation");
  const items: FabItem[] = [
    {
      key: "record",
      label: t(isRecording ? "trail.stopRecording" : "trail.record"),
      render: (closeThen, scale) => (
        <RecordButton
          isRecording={isRecording}
          isAcquiring={isAcquiring}
          scale={scale}
          onPress={closeThen(onRecordPress)}
        />
      ),
    },
    {
      key: "mark",
      label,
      render: (closeThen, scale) => (
        <FabActionButton
          icon="location-dot"
          accessibilityLabel={label}
          scale={scale}
          onPress={closeThen(onMarkPress)}
        />
      ),
    },
  ];
  if (onRallyPress) {
    const rally = t("rally.startOrJoin");
    items.unshift({
      key: "rally",
      label: rally,
      beta: true,
      render: (closeThen, scale) => (
        <FabActionButton
          icon="users"
          accessibilityLabel={rally}
          scale={scale}
          onPress={closeThen(onRallyPress)}
        />
      ),
    });
  }
  if (onGeocachePress) {
    items.unshift({
      key: "geocache",
      label: t("geocache.find"),
      render: (closeThen, scale) => (
        <FabActionButton
          icon="box-archive"
          accessibilityLabel={t("a11y.home.geocacheButton")}
          disabled={disabled}
          scale={scale}
          onPress={closeThen(onGeocachePress)}
        />
      ),
    });
  }
  if (onWeatherPress) {
    items.unshift({
      key: "weather",
      label: t("compass.weatherChip"),
      render: (closeThen, scale) => (
        <FabActionButton
          icon="cloud-sun"
          accessibilityLabel={t("a11y.compass.weatherChip")}
          scale={scale}
          onPress={closeThen(onWeatherPress)}
        />
      ),
    });
  }
  return <PellmoraFabStack items={items} side={side} />;
}
