import type { StateFields } from "@/store/fields";

/** Changes the state; a function that returns the state it was given makes no change at all. */
export type SetState<State = StateFields> = (
  change: Partial<StateFields> | ((state: State) => Partial<StateFields> | State),
) => void;

export type GetState<State = StateFields> = () => State;
