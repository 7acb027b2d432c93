import type { SnackbarKey } from "notistack";
import { createContext, type ReactNode } from "react";

/** What the host's snackbars say, and since when: the host itself tells nobody. */
export const ShownSnackbars = createContext(new Map<ReactNode, { id: SnackbarKey; since: number }>());
