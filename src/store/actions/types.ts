import type { StateFields } from "@/store/fields";

/** Changes the state. A function that returns the same state changes nothing. */
export type SetState<State = StateFields> = (
  change: Partial<StateFields> | ((state: State) => Partial<StateFields> | State),
) => void;

export type GetState<State = StateFields> = () => State;
