import { StyleSheet, View } from "react-native";
import { formatCoordinates, resolveCoordFormat } from "@/geo/coordinates/coordinates";
import type { Geocache, GeocacheDetails } from "@/geocaching/model/geocache";
import type { GeocacheErrorKind } from "@/geocaching/model/GeocacheError";
import { GEOCACHE_TYPE_ICONS, isDecoyType } from "@/geocaching/model/kinds";
import { useT } from "@/i18n";
import { useAppStore } from "@/store/appStore";
import { Fonts } from "@/theme/fonts";
import { useM3Colors } from "@/theme/ThemeContext";
import { FaIcon } from "@/ui/icons/FaIcon";
import { M3Spinner } from "@/ui/progress/M3Spinner";
import { BANNER_GAP, BANNER_INSET, StatusBanner } from "@/ui/status/StatusBanner";
import { Text } from "@/ui/text/Text";
import { CacheFacts } from "./CacheFacts";
import { CacheLogs } from "./CacheLogs";
import { DetailPart, DetailText } from "./DetailPart";
import { HintBox } from "./HintBox";

interface Props {
  cache: Geocache;
  /** Null while loading. */
  details: GeocacheDetails | null;
  error: GeocacheErrorKind | null;
}

/** The content of a cache's sheet. */
export function GeocacheDetailBody({ cache, details, error }: Props) {
  const t = useT();
  const { latitude, longitude } = cache;
  const format = useAppStore((state) => state.coordFormat);
  const coordFormat = resolveCoordFormat(latitude, longitude, format);
  return (
    <View style={styles.column}>
      <Head cache={cache} />
      <Warnings type={cache.type} status={details?.status} error={error} />
      <CacheFacts cache={cache} />
      <DetailPart label={t("geocache.coordinates")}>
        <DetailText>{formatCoordinates(latitude, longitude, coordFormat)}</DetailText>
      </DetailPart>
      {details ? (
        <Listing details={details} />
      ) : (
        !error && (
          <View style={styles.wait}>
            <M3Spinner size={32} strokeWidth={5} />
          </View>
        )
      )}
    </View>
  );
}

function Head({ cache: { name, type, size, ownerName } }: Pick<Props, "cache">) {
  const t = useT();
  const colors = useM3Colors();
  const facts = [
    t(`geocache.type.${type}`),
    t(`geocache.size.${size}`),
    ownerName && t("geocache.by", { owner: ownerName }),
  ];
  return (
    <View style={styles.head}>
      <FaIcon name={GEOCACHE_TYPE_ICONS[type]} size={22} color={colors.primary} solid />
      <View style={styles.names}>
        <Text role="heading" style={[styles.name, { color: colors.onSurface }]}>
          {name}
        </Text>
        <Text style={[styles.facts, { color: colors.onSurfaceVariant }]}>
          {facts.filter(Boolean).join(" · ")}
        </Text>
      </View>
    </View>
  );
}

interface WarningsProps {
  type: Geocache["type"];
  status: GeocacheDetails["status"] | undefined;
  error: GeocacheErrorKind | null;
}

function Warnings({ type, status, error }: WarningsProps) {
  const t = useT();
  const isDecoy = isDecoyType(type);
  if (status !== "archived" && status !== "disabled" && !isDecoy && !error) return null;
  return (
    <View style={styles.warnings}>
      {status === "archived" && (
        <StatusBanner severity="critical" message={t("geocache.warn.archived")} />
      )}
      {status === "disabled" && (
        <StatusBanner severity="warning" message={t("geocache.warn.disabled")} />
      )}
      {isDecoy && <StatusBanner severity="warning" message={t("geocache.warn.postedCoords")} />}
      {error && <StatusBanner severity="critical" message={t(`geocache.error.${error}`)} />}
    </View>
  );
}

function Listing({ details }: { details: GeocacheDetails }) {
  const t = useT();
  const colors = useM3Colors();
  const { description, hint, attributes, logs } = details;
  return (
    <>
      {description !== "" && (
        <DetailPart label={t("geocache.description")}>
          <DetailText>{description}</DetailText>
        </DetailPart>
      )}
      {hint !== "" && (
        <DetailPart label={t("geocache.hint")}>
          <HintBox hint={hint} />
        </DetailPart>
      )}
      {attributes.length > 0 && (
        <DetailPart label={t("geocache.attributes")}>
          <View style={styles.chips}>
            {attributes.map((attribute) => (
              <Text
                key={attribute}
                style={[
                  styles.chip,
                  { color: colors.onSurface, backgroundColor: colors.surfaceContainerHighest },
                ]}
              >
                {attribute}
              </Text>
            ))}
          </View>
        </DetailPart>
      )}
      {logs.length > 0 && <CacheLogs logs={logs} />}
    </>
  );
}

const styles = StyleSheet.create({
  column: { gap: 20 },
  head: { flexDirection: "row", gap: 14, paddingTop: 2 },
  names: { flex: 1, gap: 2 },
  name: { fontFamily: Fonts.semiBold, fontSize: 20, lineHeight: 26 },
  facts: { fontFamily: Fonts.regular, fontSize: 14, lineHeight: 20 },
  // Cancels the banner's own inset: the sheet has one.
  warnings: { marginHorizontal: -BANNER_INSET, marginBottom: -BANNER_GAP },
  wait: { alignItems: "center", paddingVertical: 16 },
  chips: { flexDirection: "row", flexWrap: "wrap", gap: 8 },
  chip: {
    maxWidth: "100%",
    borderRadius: 8,
    paddingHorizontal: 10,
    paddingVertical: 5,
    fontFamily: Fonts.regular,
    fontSize: 13,
  },
});
