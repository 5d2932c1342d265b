/*
 * Makes up names for streets, parks, shops and roads in the style of a country. Each exported
 * function looks up the naming for a country code, takes a word from its list by the caller's luck
 * number, or the town that the caller passes, and puts it into a pattern through the shared join.
 * The tables are filled once on loading and then only read. A country without an entry gets
 * English names.
 */
import { pick } from "../earth/chance.ts";

/** Names for generated streets, roads and parks in a language. */
type StreetNames = {
  /**
   * Codes are separated by single spaces and matched exactly, so they have to be in capitals.
   */
  countries: string;
  /** A name and a kind of street make a street's name; "*" stands for the name. */
  names: string;
  /**
   * Patterns are separated by "|", since they can contain spaces themselves. Repeating one gives
   * it a larger share of the streets.
   */
  streets: string;
  /**
   * Filled with the name of a town instead of a word from the list.
   */
  road: string;
  park: string;
};

/**
 * The fallback stays out of LOCAL_NAMES, so its countries are not looked up.
 */
const ENGLISH: StreetNames = {
  countries: "",
  names:
    "Maple Oak Cedar Chestnut Willow Hazel Orchard Meadow Spring River Mill Church School Station Market Garden Hill Valley Forest Lake Bridge Castle Harbour Rose Violet Lark Heron Fox Sunset North South West East King Queen Victoria Bakers Millers Weavers",
  streets: "* Street|* Street|* Road|* Avenue|* Lane|* Way|* Close|* Drive",
  road: "* Road",
  park: "* Park",
};

/**
 * A name of several words is written with underscores, because the lists are split at spaces.
 * Endings and articles belong to the entry, so Switzerland has its own, with "strasse" where
 * Germany has "straße".
 */
const LOCAL_NAMES: StreetNames[] = [
  {
    countries: "CH LI",
    names:
      "Linden Birken Schul Garten Berg Wald Mühle Kirch Bahnhof Wiesen Rosen Haupt Brunnen Feld Ahorn Tal Sonnen Markt Bach See Reb Kastanien Tannen Ufer Dorf Kreuz Post Amsel Finken Quell Stein Eichen",
    streets: "*strasse|*strasse|*weg|*gasse|*rain|*halde",
    road: "*strasse",
    park: "*park",
  },
  {
    countries: "DE AT LU",
    names:
      "Linden Birken Schul Garten Berg Wald Mühlen Kirch Bahnhof Wiesen Rosen Haupt Brunnen Feld Ahorn Tal Sonnen Markt Bach See Wein Kastanien Tannen Ufer Dorf Kreuz Post Amsel Finken Quellen Stein Eichen",
    streets: "*straße|*straße|*weg|*gasse|*ring|*allee",
    road: "*er Straße",
    park: "*park",
  },
  {
    countries:
      "FR BE MC SN CI ML BF NE TD CM GA CG CD BJ TG GN MG HT RE GP MQ GF NC PF DZ TN MA DJ",
    names:
      "des_Tilleuls des_Lilas des_Acacias des_Roses des_Jardins des_Vignes des_Écoles des_Peupliers des_Prés des_Champs du_Moulin du_Marché du_Pont du_Château du_Lac du_Bois du_Port de_l’Église de_la_Gare de_la_Fontaine de_la_Forge de_la_Colline de_la_Liberté de_la_Rivière Neuve Haute Basse",
    streets: "Rue *|Rue *|Rue *|Avenue *|Chemin *|Allée *",
    road: "Route de *",
    park: "Parc *",
  },
  {
    countries: "ES MX AR CO CL PE VE EC GT CU BO DO HN PY SV NI CR PA UY GQ PR AD",
    names:
      "de_las_Flores de_los_Olivos de_los_Pinos de_las_Rosas de_la_Iglesia de_la_Fuente de_la_Luna de_la_Estación de_la_Paz del_Mercado del_Molino del_Puente del_Río del_Sol del_Prado del_Parque del_Mar del_Norte del_Castillo de_la_Libertad Mayor Nueva Real Ancha",
    streets: "Calle *|Calle *|Calle *|Avenida *|Camino *|Paseo *",
    road: "Carretera de *",
    park: "Parque *",
  },
  {
    countries: "PT BR AO MZ CV ST GW",
    names:
      "das_Flores das_Rosas das_Palmeiras das_Oliveiras dos_Pinheiros da_Igreja da_Fonte da_Escola da_Praia da_Liberdade da_Paz da_Estação do_Mercado do_Moinho do_Rio do_Sol do_Campo do_Norte do_Castelo do_Comércio Nova Direita",
    streets: "Rua *|Rua *|Rua *|Avenida *|Travessa *|Estrada *",
    road: "Estrada de *",
    park: "Parque *",
  },
  {
    countries: "IT SM VA",
    names:
      "dei_Tigli dei_Pini dei_Fiori dei_Giardini degli_Ulivi delle_Rose delle_Scuole della_Chiesa della_Fontana della_Stazione della_Pace della_Libertà del_Mercato del_Mulino del_Ponte del_Lago del_Castello del_Bosco del_Sole del_Porto Nuova Vecchia",
    streets: "Via *|Via *|Via *|Viale *|Vicolo *",
    road: "Via per *",
    park: "Parco *",
  },
  {
    countries: "NL SR AW CW",
    names:
      "Linde Beuken Eiken School Kerk Station Molen Markt Tuin Rozen Tulpen Dijk Haven Brug Water Veld Bos Park Zand Wilgen Merel Vinken Dorps Nieuw",
    streets: "*straat|*straat|*laan|*weg|*plein",
    road: "*seweg",
    park: "*park",
  },
  {
    countries: "PL",
    names:
      "Lipowa Szkolna Ogrodowa Leśna Polna Słoneczna Krótka Długa Kwiatowa Kościelna Łąkowa Brzozowa Różana Sosnowa Młyńska Rynkowa Zielona Wodna Spacerowa Klonowa Dębowa Kolejowa Wiosenna Zamkowa",
    streets: "*|*|*|Aleja *",
    road: "Droga *",
    park: "Park *",
  },
  {
    countries: "SE",
    names:
      "Björk Skol Kyrko Trädgårds Berg Skogs Äng Kvarn Stations Hamn Sjö Rosen Ek Lind Sol Nord Söder Öst Väster Slotts Bro Käll",
    streets: "*gatan|*gatan|*vägen|*vägen|*gränd",
    road: "*vägen",
    park: "*parken",
  },
  {
    countries: "NO DK",
    names:
      "Bjørke Skole Kirke Have Berg Skov Eng Mølle Stations Havne Sø Rosen Ege Linde Sol Nord Sønder Øster Vester Slots Bro Kilde",
    streets: "*gade|*gade|*vej|*vej|*stræde",
    road: "*vejen",
    park: "*parken",
  },
  {
    countries: "TR",
    names:
      "Çınar Gül Lale Papatya Okul Bahçe Çeşme Köprü Deniz Güneş Yıldız Zeytin Çam Kavak Menekşe İstasyon Pazar Değirmen Orman Barış",
    streets: "* Sokak|* Sokak|* Sokak|* Caddesi",
    road: "* Yolu",
    park: "* Parkı",
  },
  {
    countries: "ID MY",
    names:
      "Melati Mawar Kenanga Cempaka Anggrek Flamboyan Merdeka Pasar Sekolah Mangga Kelapa Cemara Beringin Teratai Merpati Rajawali Pelangi Damai Sentosa Bahagia",
    streets: "Jalan *|Jalan *|Jalan *|Lorong *",
    road: "Jalan *",
    park: "Taman *",
  },
  {
    countries: "JP",
    names:
      "Sakura Matsu Ume Momiji Take Hikari Midori Asahi Yamate Kawabata Minami Kita Higashi Nishi Chūō Ekimae Tera Miyamae Hana Fuji",
    streets: "*-dōri|*-dōri|*-michi|*-zaka",
    road: "*-kaidō",
    park: "*-kōen",
  },
];

/**
 * One key for each code: "DE AT LU" becomes three keys that share a naming. If two entries had the
 * same code, the later one would win.
 */
const byCountry = new Map(
  LOCAL_NAMES.flatMap((naming) => naming.countries.split(" ").map((code) => [code, naming])),
);

/**
 * Replaces only the first "*", so a pattern should have exactly one. "Rue *" and "des_Tilleuls"
 * become "Rue des Tilleuls".
 */
function join(pattern: string, name: string): string {
  return pattern.replace("*", name.replaceAll("_", " "));
}

/**
 * An undefined country and an unknown code both end at the English names.
 */
const naming = (country: string | undefined) => byCountry.get(country ?? "") ?? ENGLISH;

export function streetName(country: string | undefined, luck: number): string {
  const { names, streets } = naming(country);
  // The kind of street needs a number of its own, or each name would be tied to one or two kinds.
  // The fraction of a large multiple serves as that number: a luck of 0.25 gives 1979.75, and so
  // 0.75.
  return join(pick(streets.split("|"), (luck * 7919) % 1), pick(names.split(" "), luck));
}

export function parkName(country: string | undefined, luck: number): string {
  const { names, park } = naming(country);
  // Uses luck unchanged, as streetName does for its word, so a Swiss park and street with equal
  // luck can be "Lindenpark" and "Lindenstrasse".
  return join(park, pick(names.split(" "), luck));
}

export function shopName(country: string | undefined, kind: string, luck: number): string {
  // The kind is not translated and comes first in all languages, as in "Bakery Linden". It must
  // not contain "*", which would be replaced instead.
  return join(`${kind} *`, pick(naming(country).names.split(" "), luck));
}

/** Roads between towns are named after the town they lead to. */
export function roadName(country: string | undefined, town: string): string {
  // The town is inserted whole, even with spaces in it. "Berlin" gives "Berliner Straße" in
  // Germany and "Route de Berlin" in France.
  return join(naming(country).road, town);
}
