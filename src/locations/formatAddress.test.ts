/*
 * Checks the one-line address case by case, with each row's expected text as part of the test's
 * name.
 */
import { expect, it } from "vitest";
import { formatAddress } from "./formatAddress";

/**
 * The blanks around the street must not show up in the text.
 */
const whole = { address1: " 5 Quay Walk ", address2: "Unit 2", city: "Austin", state: "TX", postalCode: "78701", country: "USA" };

// A part given as "-" counts as missing, and so does a blank one. The cast gets a numeric postal
// code past the type, and it must still read "TX 78701".
it.each([
  { address: whole, withSecondLine: true, text: "5 Quay Walk, Unit 2, Austin, TX 78701, USA" },
  { address: whole, withSecondLine: false, text: "5 Quay Walk, Austin, TX 78701, USA" },
  { address: { city: "-", state: "TX", postalCode: "-", country: "USA" }, withSecondLine: true, text: "TX, USA" },
  { address: { city: "Lund", state: "-", postalCode: "", country: "Sweden" }, withSecondLine: true, text: "Lund, Sweden" },
  { address: { city: "Austin", state: "TX", postalCode: 78701 as unknown as string }, withSecondLine: true, text: "Austin, TX 78701" },
  { address: { address1: " ", city: "-", state: "-", postalCode: "-" }, withSecondLine: true, text: "" },
])("reads '$text'", ({ address, withSecondLine, text }) => expect(formatAddress(address, withSecondLine)).toBe(text));
