/** A developer's switch: while it is on, no location work runs. Off in every new process. */
let killed = false;

export function setGpsKilled(on: boolean): void {
  killed = on;
}

export function isGpsKilled(): boolean {
  return killed;
}
