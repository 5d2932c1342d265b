import { useRef, useState } from "react";

/** State of a sheet about one item. The action chosen in it runs after the sheet has closed. */
export function useItemSheet<Item, Action>() {
  const [item, setItem] = useState<Item | null>(null);
  const [visible, setVisible] = useState(false);
  const chosen = useRef<Action | null>(null);

  function choose(action: Action | null) {
    chosen.current = action;
    setVisible(false);
  }

  return {
    /** Kept for the closing animation. */
    item,
    visible,
    open(next: Item) {
      chosen.current = null;
      setItem(next);
      setVisible(true);
    },
    choose,
    cancel: () => choose(null),
    /** To be called after closing; returns the chosen action once. */
    end(): Action | null {
      const action = chosen.current;
      choose(null);
      setItem(null);
      return action;
    },
  };
}
