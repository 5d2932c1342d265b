import { useState } from "react";

/** State of a list's filter. Closing it clears the query. */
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
