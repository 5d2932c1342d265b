/*
 * Turns the menu's props into a list of entries and hands it to PellmoraFabStack, which calls each
 * entry's render with closeThen and a scale. The press handlers don't reach the buttons directly:
 * each goes through closeThen first, so the stack takes part in every press. Weather, geocache and
 * rally depend on their show flags, while record and mark are in the list at all times.
 */
import { useT } from "@/i18n";
import { RecordButton } from "@/trails/recording/RecordButton";
import { type FabItem, PellmoraFabStack } from "@/ui/fab/PellmoraFabStack";
import { GeocacheButton, MarkLocationButton, RallyButton, WeatherButton } from "./menuButtons";

interface Props {
  onMarkPress: () => void;
  onGeocachePress: () => void;
  onRallyPress: () => void;
  onWeatherPress: () => void;
  /** Starts or stops the recording. */
  onRecordPress: () => void;
  showWeather: boolean;
  showRally: boolean;
  showGeocache: boolean;
  /** Disables the geocache entry, which needs the location. */
  disabled: boolean;
  isRecording: boolean;
  isAcquiring: boolean;
  side: "left" | "right";
}

/** Menu of the home and compass tabs. */
export function PellmoraFabMenu(props: Props) {
  const { isRecording, isAcquiring } = props;
  const t = useT();
  const weather: FabItem = {
    key: "weather",
    label: t("compass.weatherChip"),
    render: (closeThen, scale) => (
      <WeatherButton scale={scale} onPress={closeThen(props.onWeatherPress)} />
    ),
  };
  const geocache: FabItem = {
    key: "geocache",
    label: t("geocache.find"),
    render: (closeThen, scale) => (
      <GeocacheButton
        disabled={props.disabled}
        scale={scale}
        onPress={closeThen(props.onGeocachePress)}
      />
    ),
  };
  const rally: FabItem = {
    key: "rally",
    label: t("rally.startOrJoin"),
    beta: true,
    render: (closeThen, scale) => (
      <RallyButton scale={scale} onPress={closeThen(props.onRallyPress)} />
    ),
  };
  // The label follows isRecording alone, so it doesn't change while a position is being acquired;
  // isAcquiring goes only to the button. The key stays the same in both states.
  const record: FabItem = {
    key: "record",
    label: t(isRecording ? "trail.stopRecording" : "trail.record"),
    render: (closeThen, scale) => (
      <RecordButton
        isRecording={isRecording}
        isAcquiring={isAcquiring}
        scale={scale}
        onPress={closeThen(props.onRecordPress)}
      />
    ),
  };
  const mark: FabItem = {
    key: "mark",
    label: t("home.markMyLocation"),
    render: (closeThen, scale) => (
      <MarkLocationButton scale={scale} onPress={closeThen(props.onMarkPress)} />
    ),
  };
  // The array order is the order handed to the stack. With only showRally set the list is rally,
  // record, mark, so the stack gets three entries instead of five.
  const items = [
    ...(props.showWeather ? [weather] : []),
    ...(props.showGeocache ? [geocache] : []),
    ...(props.showRally ? [rally] : []),
    record,
    mark,
  ];
  return <PellmoraFabStack items={items} side={props.side} />;
}
