import { createContext, use } from "react";
import type { FeatureFlag } from "./FeatureFlag";

/** The flag service's word on each flag; only "on" counts as on. */
export type Treatments = Partial<Record<FeatureFlag, string>>;

export type FlagClient = {
  /** The service has answered, or its last answer or the built-in defaults stand in for it. A frame can be drawn. */
  isSettled: boolean;
  /** Present while an answer of the service is in force, or the table of a deployment that has no service. */
  treatments?: Treatments;
  /** Goes on with the built-in defaults until the page is reloaded. */
  disconnect: () => void;
  isDisconnected?: boolean;
};

export const FlagContext = createContext<FlagClient>({ isSettled: false, disconnect: () => {} });

export const useFlagClient = () => use(FlagContext);
