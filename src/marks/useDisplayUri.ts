import { useEffect, useState } from "react";
import { files } from "@/platform/files";

/** A displayable URI of a stored photo; null while loading, or if the file is gone. */
export function useDisplayUri(uri: string): string | null {
  const [shown, setShown] = useState<{ uri: string; display: string | null } | null>(null);
  useEffect(() => {
    let current = true;
    files.toDisplayUri(uri).then(
      (display) => current && setShown({ uri, display }),
      () => current && setShown({ uri, display: null }),
    );
    return () => {
      current = false;
    };
  }, [uri]);
  return shown?.uri === uri ? shown.display : null;
}
