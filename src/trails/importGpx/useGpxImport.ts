/*
 * Takes a file from the picker through decoding, parsing and building the preview, and exposes the
 * progress as one state. Each read has its own AbortController, which cancel and unmounting use to
 * stop it.
 */
import { useEffect, useRef, useState } from "react";
import { type TextKey, useT } from "@/i18n";
import { runInSlices } from "@/lib/runInSlices";
import { pickDocument, type PickedDocument } from "@/platform/documents";
import { parseGpxInSteps } from "@/trails/gpx/parseGpx";
import { GpxParseError } from "@/trails/gpx/types";
import { type GpxPreview, importItems } from "./importItems";
import { readXml } from "./readXml";

/**
 * 25 MiB.
 */
const MAX_FILE_BYTES = 26_214_400;

export type GpxImportState =
  | { kind: "idle" }
  | { kind: "reading"; share: number }
  | { kind: "error"; messageKey: TextKey }
  | ({ kind: "preview" } & GpxPreview);

/**
 * Errors other than GpxParseError count as failed reading.
 */
function messageFor(error: unknown): TextKey {
  if (!(error instanceof GpxParseError)) return "gpxImport.errorRead";
  return error.code === "empty" ? "gpxImport.errorEmpty" : "gpxImport.errorNotGpx";
}

/** Picks and reads a GPX file for the preview. */
export function useGpxImport() {
  const t = useT();
  const [state, setState] = useState<GpxImportState>({ kind: "idle" });
  const reading = useRef<AbortController | null>(null);
  // Reads the ref at unmount, so it stops the latest read.
  useEffect(() => () => reading.current?.abort(), []);

  async function read(document: PickedDocument): Promise<void> {
    const controller = new AbortController();
    reading.current = controller;
    const { signal } = controller;
    const onProgress = (share: number) => setState({ kind: "reading", share });
    onProgress(0);
    try {
      const text = await readXml(document);
      signal.throwIfAborted();
      const gpx = await runInSlices(parseGpxInSteps(text), { onProgress, signal });
      // Runs without onProgress, since its progress also starts at 0 and would throw the bar back.
      const preview = await runInSlices(importItems(gpx, document.name, Date.now(), t), { signal });
      signal.throwIfAborted();
      setState({ kind: "preview", ...preview });
    } catch (error) {
      // After a cancel the state is already idle and must stay so.
      if (!signal.aborted) setState({ kind: "error", messageKey: messageFor(error) });
    }
  }

  async function pick(): Promise<void> {
    const document = await pickDocument().catch(() => undefined);
    // Null keeps the current state, such as an open preview; undefined stands for a failed picker.
    if (document === null) return;
    if (!document) return setState({ kind: "error", messageKey: "gpxImport.errorRead" });
    // An unknown size counts as 0 and passes.
    if ((document.sizeBytes ?? 0) > MAX_FILE_BYTES) {
      return setState({ kind: "error", messageKey: "gpxImport.errorTooLarge" });
    }
    await read(document);
  }

  function cancel(): void {
    reading.current?.abort();
    setState({ kind: "idle" });
  }
  return { state, pick, cancel };
}
