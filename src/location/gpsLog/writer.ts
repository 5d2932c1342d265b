import { logFiles } from "@/platform/logFiles";
import { GPS_LOG_VERSION, type GpsLogHeader, type GpsLogLine } from "./lines";

const ENDING = ".jsonl";
const asText = (line: GpsLogLine) => `${JSON.stringify(line)}\n`;
const two = (value: number) => String(value).padStart(2, "0");

/** File name from the local start time. */
function baseName(startedAt: number): string {
  const at = new Date(startedAt);
  const day = [at.getFullYear(), two(at.getMonth() + 1), two(at.getDate())].join("-");
  return `gps-${day}_${[at.getHours(), at.getMinutes(), at.getSeconds()].map(two).join("")}`;
}

/** Creates the file; a counter avoids a name that exists. */
async function createFile(startedAt: number, text: string): Promise<string> {
  const base = baseName(startedAt);
  let name = base + ENDING;
  for (let count = 2; !(await logFiles.create(name, text)); count++)
    name = `${base}-${count}${ENDING}`;
  return name;
}

/** Buffers lines until `flush`. */
export class GpsLogWriter {
  private held = "";

  private constructor(readonly name: string) {}

  /** Rejects when the file can't be written. */
  static async open(header: GpsLogHeader): Promise<GpsLogWriter> {
    const { platform } = logFiles;
    const first = asText({ type: "header", v: GPS_LOG_VERSION, platform, ...header });
    return new GpsLogWriter(await createFile(header.startedAt, first));
  }

  push(line: GpsLogLine): void {
    this.held += asText(line);
  }

  /** Appends the buffered lines to the file. */
  async flush(): Promise<void> {
    if (!this.held) return;
    const lines = this.held;
    this.held = "";
    await logFiles.append(this.name, lines);
  }
}

let active: GpsLogWriter | null = null;

export function setActiveGpsLog(writer: GpsLogWriter | null): void {
  active = writer;
}

/** Adds a line to the active log, if there is one. */
export function logGpsLine(line: GpsLogLine): void {
  active?.push(line);
}
