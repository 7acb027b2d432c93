/*
 * Carries the dialog record merged with its operations; without a provider above, readers get
 * null.
 */
import { createContext } from "react";
import type { DialogOperations, ShownDialog } from "./DialogRecord";

export const DialogContext = createContext<(ShownDialog & DialogOperations) | null>(null);
