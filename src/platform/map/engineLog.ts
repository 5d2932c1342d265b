interface EngineMessage {
  level: string;
  tag: string;
  message: string;
}

const UNREACHABLE =
  /unable to resolve host|failed to connect|time(d )?out|offline|could not be found|network is unreachable|connection (abort|reset|refused|was lost)/i;

/** Whether an error or warning of the engine only reports a missing network connection. */
export function isOfflineMessage({ level, message }: EngineMessage): boolean {
  return (level === "error" || level === "warn") && UNREACHABLE.test(message);
}

export function logOffline({ tag, message }: Pick<EngineMessage, "tag" | "message">): void {
  console.info(`MapLibre [OFFLINE] [${tag}] ${message}`);
}
