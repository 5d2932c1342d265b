import { BarcodeDetector } from "qr/decode.js";
import { useEffect, useEffectEvent, useRef } from "react";
import type { QrCameraProps, QrCameraView } from "./types";

/** Interval between scans; decoding a frame takes a phone some 60 ms. */
const SCAN_INTERVAL_MS = 150;

const FILL = {
  position: "absolute",
  inset: 0,
  width: "100%",
  height: "100%",
  objectFit: "cover",
} as const;

/** With the usual width of 640 px, a code on another phone could only be read from within 25 cm. */
const PICTURE = { facingMode: { ideal: "environment" }, width: { ideal: 1280 } };

/** Scans with a bundled decoder, since few browsers have one built in. */
export const QrCamera: QrCameraView = ({ onRead, onBlockedChange }: QrCameraProps) => {
  const video = useRef<HTMLVideoElement>(null);
  const read = useEffectEvent((text: string) => onRead(text));
  const reportBlocked = useEffectEvent((isBlocked: boolean) => onBlockedChange(isBlocked));
  useEffect(() => {
    const picture = video.current!;
    const detector = new BarcodeDetector();
    let isOver = false;
    let stream: MediaStream | null = null;
    let timer: ReturnType<typeof setTimeout> | undefined;
    const stop = () => {
      for (const track of stream?.getTracks() ?? []) track.stop();
    };

    async function scan(): Promise<void> {
      // Fails while there is no video frame yet, or the page is in the background.
      const codes = await detector.detect(picture).catch(() => []);
      if (isOver) return;
      for (const { rawValue } of codes) read(rawValue);
      timer = setTimeout(() => void scan(), SCAN_INTERVAL_MS);
    }

    async function start(): Promise<void> {
      try {
        stream = await navigator.mediaDevices.getUserMedia({ video: PICTURE });
        if (isOver) return stop();
        picture.srcObject = stream;
        await picture.play();
      } catch {
        // Permission denied, no camera, or the page may not request one.
        if (!isOver) reportBlocked(true);
        return;
      }
      if (isOver) return;
      reportBlocked(false);
      void scan();
    }
    void start();
    return () => {
      isOver = true;
      clearTimeout(timer);
      stop();
    };
  }, []);
  return <video ref={video} muted playsInline style={FILL} />;
};
