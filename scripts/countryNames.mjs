/** Usual names of countries whose standard names are long, rare or unclear. */
const USUAL_NAMES = {
  ar: {
    AE: "الإمارات",
    CD: "الكونغو الديمقراطية",
    CG: "جمهورية الكونغو",
    DK: "الدنمارك",
    HU: "المجر",
    MM: "ميانمار",
    SA: "السعودية",
    TL: "تيمور الشرقية",
  },
  de: {
    BN: "Brunei",
    CD: "DR Kongo",
    CG: "Republik Kongo",
    CI: "Elfenbeinküste",
    TL: "Osttimor",
  },
  en: {
    BA: "Bosnia and Herzegovina",
    CD: "DR Congo",
    CG: "Republic of the Congo",
    CI: "Ivory Coast",
    MM: "Myanmar",
    TT: "Trinidad and Tobago",
  },
  es: {
    CD: "RD del Congo",
    CG: "República del Congo",
    CI: "Costa de Marfil",
    ML: "Malí",
    MM: "Myanmar",
    TL: "Timor Oriental",
  },
  fr: { CD: "RD Congo", CG: "République du Congo", MM: "Birmanie", VN: "Vietnam" },
  it: { CD: "RD del Congo", CG: "Repubblica del Congo", MM: "Myanmar" },
  ja: { CD: "コンゴ民主共和国", CG: "コンゴ共和国", MM: "ミャンマー" },
  ko: {
    CD: "콩고민주공화국",
    CF: "중앙아프리카공화국",
    CG: "콩고공화국",
    ZA: "남아프리카공화국",
  },
  pl: {
    CD: "DR Konga",
    CG: "Republika Konga",
    CI: "Wybrzeże Kości Słoniowej",
    MM: "Mjanma",
    US: "USA",
    ZA: "RPA",
  },
  pt: {
    BF: "Burkina Faso",
    CD: "RD do Congo",
    MM: "Mianmar",
    PG: "Papua Nova Guiné",
  },
  ru: {
    CD: "ДР Конго",
    CG: "Республика Конго",
    KP: "Северная Корея",
    KR: "Южная Корея",
    MM: "Мьянма",
    SB: "Соломоновы Острова",
    US: "США",
    ZA: "ЮАР",
  },
  uk: {
    CD: "ДР Конго",
    CG: "Республіка Конго",
    MM: "М’янма",
    TL: "Східний Тимор",
    US: "США",
    ZA: "ПАР",
  },
};

/** The regional table of Spain uses the names of "es". */
export function countryName(code, language) {
  const usual = USUAL_NAMES[language.split("-")[0]]?.[code];
  const standard = new Intl.DisplayNames(language, { type: "region" }).of(code);
  // The app uses typographic apostrophes.
  return usual ?? standard.replaceAll("ʼ", "’");
}
