import { createContext } from "react";

export interface LegacyFormInput {
  value: unknown;
  isRequired?: boolean;
  /** Absent counts as incomplete. */
  isComplete?: boolean;
  /** Puts a new value into the field from outside. */
  update?(value: unknown): void;
}

export interface LegacyFormRegistry {
  /** Fields add, change and delete their own entries in place, then call `updateForm`. The record never changes identity. */
  inputs: Record<string, LegacyFormInput>;
  /** Keeps its identity, so an effect may depend on it. */
  updateForm: () => void;
  isComplete: boolean;
  isLoading: boolean;
}

/** Empty outside a `LegacyForm`: fields then do not register. */
export const LegacyFormContext = createContext<Partial<LegacyFormRegistry>>({});
