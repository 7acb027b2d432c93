/*
 * Pins two rules: the path shown after a location is deleted, chosen by the count before the
 * deletion, and the text that explains a failed one. Failures come bare, wrapped in `response`, or
 * as a plain `Error` without an answer.
 */
import { expect, it } from "vitest";
import { getDeleteErrorMessage } from "./getDeleteErrorMessage";
import { getPathAfterLocationDelete } from "./getPathAfterLocationDelete";

it.each([
  [1, "/customers"],
  [2, "/customers/harbour"],
  [3, "/customers/harbour/more-locations"],
])("deleting one of %i locations leads to %s", (count, path) => expect(getPathAfterLocationDelete(count, "harbour")).toBe(path));

const answer = (internalError: string, description = "") => ({ data: { message: { internalError, description } } });

// Most patterns fix just the start of the message, so text may follow it; the one for "Try later."
// is closed at both ends and allows no addition.
it.each([
  [answer("409: one or more locations has a registered keystead controller", "Conflict"), /^One or more locations have/],
  [{ response: answer("locations with an Velmora-registered automation controller can not be deleted.") }, /^Locations with a registered/],
  [answer("row is locked", "Try later."), /^Try later\.$/],
  [answer("row is locked"), /^Something went wrong/],
  [new Error("Network Error"), /^Something went wrong/],
])("explains %j", (failure, text) => expect(getDeleteErrorMessage(failure)).toMatch(text));
