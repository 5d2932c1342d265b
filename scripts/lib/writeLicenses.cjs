const { existsSync, readdirSync, readFileSync, writeFileSync } = require("node:fs");
const { basename, dirname, join } = require("node:path");
const { parseArgs } = require("node:util");

const FONTS = join(__dirname, "../../assets/fonts");
/** The folder of a package, in the path of one of its files. */
const PACKAGE_FOLDER = /^.*[\\/]node_modules[\\/](@[^\\/]+[\\/])?[^\\/]+(?=[\\/])/;
const LICENSE_FILE = /^(licen[cs]e|notice|copying)|-license\.txt$/i;

/** The texts of a folder's licence and notice files. */
const textsIn = (folder) =>
  readdirSync(folder, { withFileTypes: true })
    .filter((entry) => entry.isFile() && LICENSE_FILE.test(entry.name))
    .map(({ name }) => readFileSync(join(folder, name), "utf8").trim());

const readPackage = (folder) => JSON.parse(readFileSync(join(folder, "package.json"), "utf8"));

/** A package's name, licence and author, and the texts that it asks to pass on. */
function licenseOf(folder) {
  const { name, license, author } = readPackage(folder);
  const title = [name, license, author?.name ?? author].filter(Boolean).join(", ");
  return [title, ...textsIn(folder)].join("\n\n");
}

/** The folder to which Expo or Gradle writes the bundle; undefined for the development server. */
function outputFolder() {
  const options = { "output-dir": { type: "string" }, "bundle-output": { type: "string" } };
  const { values } = parseArgs({ options, strict: false });
  return values["output-dir"] ?? (values["bundle-output"] && dirname(values["bundle-output"]));
}

/** The published file of the map engine contains its dependencies, which the bundler therefore doesn't see. */
function foldersInEngine(engine) {
  const { dependencies } = readPackage(engine);
  return Object.keys(dependencies).map((name) => {
    const nested = join(engine, "node_modules", name);
    return existsSync(nested) ? nested : join(dirname(engine), name);
  });
}

/** Writes `licenses.txt` beside a bundle: the licences of the packages and fonts in it. */
module.exports = function writeLicenses({ dependencies }) {
  const output = outputFolder();
  if (!output) return;
  const paths = [...dependencies.keys()];
  const folders = new Set(paths.flatMap((path) => PACKAGE_FOLDER.exec(path)?.[0] ?? []));
  const engine = [...folders].find((folder) => basename(folder) === "maplibre-gl");
  for (const folder of engine ? foldersInEngine(engine) : []) folders.add(folder);
  const texts = new Set([...folders].map(licenseOf).concat(textsIn(FONTS)));
  writeFileSync(join(output, "licenses.txt"), [...texts].sort().join(`\n\n${"-".repeat(80)}\n\n`));
};
