/*
 * Checks that empty city, state and postal code leave as dashes, while other empty parts stay
 * empty and other form fields are dropped.
 */
import { expect, it } from "vitest";
import { toSentAddress } from "./addressParts";
import { defaultLocationFormValues } from "./form/LocationFormValues";

it("sends a dash for an empty city, state or postal code only, and nothing else of the form", () => {
  const sent = toSentAddress({ ...defaultLocationFormValues, state: "NC" });
  expect(sent).toEqual({ address1: "", address2: "", city: "-", state: "NC", postalCode: "-", country: "" });
});
