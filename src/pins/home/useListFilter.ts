import { useState } from "react";

/** The filter of a list: a closed one never keeps what was typed. */
export function useListFilter(available: boolean) {
  const [open, setOpen] = useState(false);
  const [query, setQuery] = useState("");
  if (open && !available) {
    setOpen(false);
    setQuery("");
  }
  return {
    open,
    query: open ? query : "",
    setQuery,
    toggle() {
      setOpen(!open);
      setQuery("");
    },
  };
}
