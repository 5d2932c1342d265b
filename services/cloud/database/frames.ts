/** The client splits a long message into frames and sends their number first. */
export function joinFrames(receive: (message: string) => void): (frame: string) => void {
  let awaited = 0;
  let pieces: string[] = [];
  return (frame) => {
    if (awaited === 0 && /^\d{1,6}$/.test(frame)) {
      // A single 0 is a keep-alive.
      awaited = Number(frame);
      return;
    }
    pieces.push(frame);
    if (pieces.length < awaited) return;
    const message = pieces.join("");
    awaited = 0;
    pieces = [];
    receive(message);
  };
}
