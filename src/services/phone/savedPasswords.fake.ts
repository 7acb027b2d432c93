import { vi } from "vitest";
import { savedPasswords } from "./savedPasswords";

/** For one test: a prompt that the user answers at once. */
export const fakeSavedPasswordPrompt = () => vi.spyOn(savedPasswords, "offerToSave").mockResolvedValue();
