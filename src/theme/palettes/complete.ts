/*
 * Turns a short list of hand-picked colours into a full `M3Colors` record. `lightPalette` and
 * `darkPalette` differ in their default error colours and in the `dark` flag, and both hand over
 * to `complete`, which copies the remaining roles from chosen ones.
 */
import type { M3Colors } from "@/theme/types";

type ErrorRole = "error" | "onError" | "errorContainer" | "onErrorContainer";
type DerivedRole =
  | ErrorRole
  | "background"
  | "onBackground"
  | "onSecondary"
  | "surfaceVariant"
  | "surfaceContainerLowest"
  | "elevation"
  | "dark"
  | "nightMode";

/** Roles that are set by hand; the others are derived from them. */
type Chosen = Omit<M3Colors, DerivedRole | "amoled" | "secondaryOutline"> &
  Partial<Pick<M3Colors, ErrorRole>>;

/**
 * The order of the spreads matters: `chosen` comes after `errors`, so an error role given by hand
 * replaces the default. Levels 4 and 5 share one colour, as there is no container role above the
 * highest.
 */
function complete(chosen: Chosen, errors: Pick<M3Colors, ErrorRole>, dark: boolean): M3Colors {
  return {
    ...errors,
    ...chosen,
    background: chosen.surface,
    onBackground: chosen.onSurface,
    onSecondary: chosen.onPrimary,
    surfaceVariant: chosen.surfaceContainerHighest,
    surfaceContainerLowest: chosen.surface,
    elevation: {
      level0: "transparent",
      level1: chosen.surfaceContainerLow,
      level2: chosen.surfaceContainer,
      level3: chosen.surfaceContainerHigh,
      level4: chosen.surfaceContainerHighest,
      level5: chosen.surfaceContainerHighest,
    },
    dark,
    nightMode: false,
  };
}

export function lightPalette(chosen: Chosen): M3Colors {
  const errors = {
    error: "#ba1a1a",
    onError: "#ffffff",
    errorContainer: "#ffdad6",
    onErrorContainer: "#410002",
  };
  return complete(chosen, errors, false);
}

export function darkPalette(chosen: Chosen): M3Colors {
  const errors = {
    error: "#ffb4ab",
    onError: "#690005",
    errorContainer: "#93000a",
    onErrorContainer: "#ffdad6",
  };
  return complete(chosen, errors, true);
}
