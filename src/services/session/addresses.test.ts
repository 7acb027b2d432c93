/*
 * Checks that ids, mail addresses, filter values and file names from outside cannot change the
 * structure of the text they are put into.
 */
import { expect, it } from "vitest";
import { filterPair, joinFilters, searchPair } from "../filters";
import { safeFileName } from "../phone/saveFile";
import { deviceAddress, mailtoAddress } from "./addresses";

// The id `..` has no encoded segment, so `-` takes its place; without a customer and location the
// address falls under the inventory.
it.each([
  [deviceAddress({ customerId: "a/b", locationId: "c?d", deviceId: "e#f" }, "/notes"), "/customers/a%2Fb/c%3Fd/device/e%23f/notes"],
  [deviceAddress({ deviceId: ".." }), "/inventory/device/-"],
  [mailtoAddress("a@b.example?bcc=c@d.example"), "mailto:a@b.example%3Fbcc%3Dc@d.example"],
  [joinFilters(filterPair("customerId", "x,isPro:true"), "", searchPair("name", "Pier, 7")), "customerId:x%2CisPro:true,name:*Pier 7"],
  [safeFileName("../a/b:c.csv"), "_a_b_c.csv"],
])("outside text cannot break out of %s", (built, expected) => expect(built).toBe(expected));
