import { useRef, useState } from "react";

/** A sheet about one pin, which only tells the choice: it is carried out once the sheet is gone. */
export function usePinSheet<SomePin, Action>() {
  const [pin, setPin] = useState<SomePin | null>(null);
  const [visible, setVisible] = useState(false);
  const chosen = useRef<Action | null>(null);

  function choose(action: Action | null) {
    chosen.current = action;
    setVisible(false);
  }

  return {
    /** Kept while the sheet slides out. */
    pin,
    visible,
    open(next: SomePin) {
      chosen.current = null;
      setPin(next);
      setVisible(true);
    },
    choose,
    cancel: () => choose(null),
    /** To be called when the sheet is gone; hands over what was chosen, once. */
    end(): Action | null {
      const action = chosen.current;
      choose(null);
      setPin(null);
      return action;
    },
  };
}
