interface EngineMessage {
  level: string;
  tag: string;
  message: string;
}

const UNREACHABLE =
  /unable to resolve host|failed to connect|time(d )?out|offline|could not be found|network is unreachable|connection (abort|reset|refused|was lost)/i;

/** A phone without a network is no fault: such a message is told apart from errors and warnings. */
export function isOfflineMessage({ level, message }: EngineMessage): boolean {
  return (level === "error" || level === "warn") && UNREACHABLE.test(message);
}

export function logOffline({ tag, message }: Pick<EngineMessage, "tag" | "message">): void {
  console.info(`MapLibre [OFFLINE] [${tag}] ${message}`);
}
