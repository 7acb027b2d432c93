/*
 * Checks that each action writes its own group of fields and leaves the other group alone.
 */
import { expect, it } from "vitest";
import { SessionReducer, setSessionPreferences, setSessionUser } from "./SessionReducer";

it("replaces the whole of an action's own group, and nothing of the other", () => {
  const settings = SessionReducer(undefined, setSessionPreferences({ mfaEnabled: true, userId: "stray" }));
  expect(settings).toEqual({ mfaEnabled: true });

  const first = SessionReducer(settings, setSessionUser({ userId: "dana", locationCount: 3 }));
  // `locationCount` is now undefined, which `toEqual` treats as absent.
  expect(SessionReducer(first, setSessionUser({ userId: "emil", mfaEnabled: false }))).toEqual({ userId: "emil", mfaEnabled: true });
});
