// Reads from the Kotlin sources of Expo's modules which functions they have on Android, so that the
// app can't call one that exists only elsewhere.
import { globSync, readFileSync } from "node:fs";
import { basename, join } from "node:path";

const ROOT = join(import.meta.dirname, "../..");

export interface Definition {
  functions: string[];
  asyncFunctions: string[];
  classes: string[];
  viewProps: string[];
}

const allNames = (source: string, pattern: RegExp) =>
  [...source.matchAll(pattern)].map((match) => match[1]!);

/** `AsyncFunction("name")`, also with types in between. */
const called = (source: string, word: string) =>
  allNames(source, new RegExp(`\\b${word}(?:<[^(]*>)?\\(\\s*"(\\w+)"`, "g"));

/** Newer modules mark their functions: `@JS suspend fun name`. */
const marked = (source: string, word: string) =>
  allNames(
    source,
    new RegExp(`@JS(?:\\([^)]*\\))?\\s+(?:@\\S+\\s+|override\\s+)*${word} (\\w+)`, "g"),
  );

function nameIn(source: string, file: string): string {
  const pattern = /(?:\bName|@ExpoModule)\(\s*(?:name = )?(?:"(\w+)"|(\w+))/;
  const [, name, constant] = pattern.exec(source) ?? [];
  const value = constant && new RegExp(`\\b${constant}\\b[^=\\n]*=\\s*"(\\w+)"`).exec(source)?.[1];
  return name ?? value ?? basename(file, ".kt");
}

/** Android has only those that their package's config lists, and newer ones, marked `@ExpoModule`. */
const isRegistered = (source: string, file: string, config: string) =>
  source.includes("@ExpoModule(") || config.includes(`.${basename(file, ".kt")}"`);

/** All Expo modules that the app is built with, by their names. */
export function readExpoModules(): Record<string, Definition> {
  const definitions: Record<string, Definition> = {};
  const packages = ["modules/*", "node_modules/*", "node_modules/@*/*"];
  const configs = globSync(
    packages.map((folder) => `${folder}/expo-module.config.json`),
    {
      cwd: ROOT,
    },
  );
  for (const config of configs) {
    const folder = join(ROOT, config, "../android/src/main");
    const listed = readFileSync(join(ROOT, config), "utf8");
    const files = globSync("**/*.kt", { cwd: folder });
    const sources = files.map((file) => readFileSync(join(folder, file), "utf8"));
    // Definitions that several modules of the package share.
    const shared = sources.filter((source) => source.includes("ModuleDefinitionBuilder.")).join("");
    for (const [i, source] of sources.entries()) {
      if (!isRegistered(source, files[i]!, listed)) continue;
      const all = source + shared;
      definitions[nameIn(source, files[i]!)] = {
        functions: [...called(all, "Function"), ...marked(all, "fun")],
        asyncFunctions: [...called(all, "AsyncFunction"), ...marked(all, "suspend fun")],
        classes: allNames(all, /\bClass(?:<[^(]*>)?\(\s*"?(\w+)/g),
        viewProps: called(all, "Prop"),
      };
    }
  }
  return definitions;
}
