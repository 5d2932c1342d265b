/** One figure: what the app does, measured against a plain way of doing the same in the same run. */
export interface Figure {
  name: string;
  ratio: number;
  /** The run fails when the ratio passes this. */
  limit: number;
  note?: string;
}

export type Bench = () => Promise<Figure[]>;
