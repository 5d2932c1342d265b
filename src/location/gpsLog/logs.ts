import { saveDocument } from "@/platform/documents";
import { logFiles } from "@/platform/logFiles";
import { fixesOf, type GpsLogLine, parseGpsLog } from "./lines";

/** A log file in the list. */
export interface GpsLogInfo {
  name: string;
  sizeBytes: number;
  startedAt: number | null;
  /** From its first position to its last. */
  durationMs: number;
  fixCount: number;
}

export async function readGpsLog(name: string): Promise<GpsLogLine[]> {
  return parseGpsLog(await logFiles.read(name));
}

async function describe(name: string): Promise<GpsLogInfo> {
  // An unreadable file is still listed, so that it can be deleted.
  const text = await logFiles.read(name).catch((error: unknown) => {
    console.warn("[gps-log] could not read", name, error);
    return "";
  });
  const lines = parseGpsLog(text);
  const fixes = fixesOf(lines);
  const header = lines.find((line) => line.type === "header");
  return {
    name,
    sizeBytes: new TextEncoder().encode(text).length,
    startedAt: Number.isFinite(header?.startedAt) ? header!.startedAt : null,
    durationMs: fixes.length > 1 ? fixes.at(-1)!.rt - fixes[0]!.rt : 0,
    fixCount: fixes.length,
  };
}

/** Newest first. */
export async function listGpsLogs(): Promise<GpsLogInfo[]> {
  const names = (await logFiles.names()).filter((name) => name.endsWith(".jsonl"));
  const infos = await Promise.all(names.map(describe));
  return infos.sort((a, b) => (b.startedAt ?? 0) - (a.startedAt ?? 0));
}

/** False if the user cancelled the choice of a folder. */
export async function exportGpsLog(name: string): Promise<boolean> {
  return saveDocument(name, await logFiles.read(name));
}

export const deleteGpsLog = (name: string) => logFiles.remove(name);
export const gpsLogUri = (name: string) => logFiles.uri(name);
