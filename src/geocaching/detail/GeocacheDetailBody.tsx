/*
 * Renders everything a listing says about one cache, from top to bottom: name and type, warnings,
 * facts, coordinates and the longer texts. It loads nothing itself. The caller passes the record
 * known so far, and when a fuller one replaces it, further sections appear below the spinner's
 * place. The surface decides the side margin and the background of hint and chips, so the same
 * body fits a screen and a sheet.
 */
import { StyleSheet, View } from "react-native";
import { formatCoordinates, resolveCoordFormat } from "@/geo/coordinates/coordinates";
import type { DistanceParts } from "@/geo/format";
import type { Geocache } from "@/geocaching/model/geocache";
import type { GeocacheErrorKind } from "@/geocaching/model/GeocacheError";
import { GEOCACHE_TYPE_ICONS, isDecoyType } from "@/geocaching/model/kinds";
import { stripHtml } from "@/geocaching/service/stripHtml";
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
import { CONTAINER_COLOR, type DetailSurface, SIDE_MARGIN } from "./surface";

interface Props {
  cache: Geocache;
  /**
   * Only adds a spinner above the listing; what is already known about the cache stays readable
   * meanwhile.
   */
  loading: boolean;
  /**
   * Shown as a banner among the warnings, so a failed request does not hide the record from the
   * search.
   */
  error: GeocacheErrorKind | null;
  distance: DistanceParts | null;
  surface?: DetailSurface;
}

/** All that a listing says about a cache. */
export function GeocacheDetailBody(props: Props) {
  const { cache, loading, error, distance, surface = "screen" } = props;
  const t = useT();
  const { latitude, longitude } = cache;
  // Selecting this single field renders the body again when the user changes the format, but not
  // on other changes to the store.
  const format = useAppStore((state) => state.coordFormat);
  // The format is resolved for this very position before use, so the one that is displayed can
  // depend on where the cache lies and not just on the setting.
  const coordFormat = resolveCoordFormat(latitude, longitude, format);
  return (
    <View style={[styles.column, { marginHorizontal: SIDE_MARGIN[surface] }]}>
      <Head cache={cache} />
      <Warnings type={cache.type} status={cache.status} error={error} />
      <CacheFacts cache={cache} distance={distance} />
      <DetailPart label={t("geocache.coordinates")}>
        <DetailText>{formatCoordinates(latitude, longitude, coordFormat)}</DetailText>
      </DetailPart>
      {loading && (
        <View style={styles.wait}>
          <M3Spinner size={32} strokeWidth={5} />
        </View>
      )}
      <Listing cache={cache} surface={surface} />
    </View>
  );
}

function Head({ cache: { name, type, size, ownerName } }: Pick<Props, "cache">) {
  const t = useT();
  const colors = useM3Colors();
  // A missing owner leaves a falsy entry that filter(Boolean) drops before the join. With an owner
  // the line has three parts and two dots; without one it has two parts and one dot, and no
  // separator is left dangling.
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
  status: Geocache["status"];
  error: GeocacheErrorKind | null;
}

/**
 * Shows a banner for each condition that holds. Archived and disabled exclude each other, but a
 * decoy type and an error can come on top, so up to three banners can stack.
 */
function Warnings({ type, status, error }: WarningsProps) {
  const t = useT();
  const isDecoy = isDecoyType(type);
  // Has to cover the same conditions as the banners below; a banner added there without a change
  // here would not show on its own. Returning null matters because an empty wrapper would still
  // count as a child of the column and bring its gap of 20 and its negative margins.
  if (status !== "archived" && status !== "disabled" && !isDecoy && !error) return null;
  // A "premium" error is only a warning, while the other kinds are critical. The kind is also part
  // of the translation key, so a new kind needs a text of its own.
  return (
    <View style={styles.warnings}>
      {status === "archived" && (
        <StatusBanner severity="critical" message={t("geocache.warn.archived")} />
      )}
      {status === "disabled" && (
        <StatusBanner severity="warning" message={t("geocache.warn.disabled")} />
      )}
      {isDecoy && <StatusBanner severity="warning" message={t("geocache.warn.postedCoords")} />}
      {error && (
        <StatusBanner
          severity={error === "premium" ? "warning" : "critical"}
          message={t(`geocache.error.${error}`)}
        />
      )}
    </View>
  );
}

/**
 * Adds a section only for what the record contains, so a sparse search result shows no empty
 * headings. The fragment makes each section a direct child of the body's column, which spaces them
 * by its gap.
 */
function Listing({ cache, surface }: { cache: Geocache; surface: DetailSurface }) {
  const t = useT();
  const colors = useM3Colors();
  // The two lists may be absent from a record; the defaults let the length checks below treat that
  // like an empty list.
  const { description, descriptionIsHtml, hint, attributes = [], logs = [] } = cache;
  // Hint box and chips share this colour, which is chosen by surface because a sheet's own
  // background differs from a screen's.
  const backgroundColor = colors[CONTAINER_COLOR[surface]];
  // HTML is stripped only if the record is marked as HTML. A plain description keeps its
  // characters, so a "<" in it is not taken for the start of a tag. Attributes serve as their own
  // keys, which relies on each occurring once in the list.
  return (
    <>
      {description && (
        <DetailPart label={t("geocache.description")}>
          <DetailText>{descriptionIsHtml ? stripHtml(description) : description}</DetailText>
        </DetailPart>
      )}
      {hint && (
        <DetailPart label={t("geocache.hint")}>
          <HintBox hint={hint} backgroundColor={backgroundColor} />
        </DetailPart>
      )}
      {attributes.length > 0 && (
        <DetailPart label={t("geocache.attributes")}>
          <View style={styles.chips}>
            {attributes.map((attribute) => (
              <Text
                key={attribute}
                style={[styles.chip, { color: colors.onSurface, backgroundColor }]}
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
  // Cancels the banner's own inset: the content has one.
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
