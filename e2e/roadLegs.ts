/*
 * Describes a dealer's usual path through the application as named legs, from signing in to
 * signing out. Each leg has its actions, the requests it depends on and the element that shows it
 * has arrived. That goal is mostly what the next leg presses, so legs are meant to be walked in
 * the order of their keys. Building them touches nothing on the page, since locators are looked up
 * only on use, and the same legs serve tests that fail requests, measure loading or simply walk.
 */
import type { Locator, Page } from "playwright-core";
import { SAMPLE_PASSWORD } from "~service/seed/people";
import { screens } from "./browser";
import { controlsOf } from "./controls";
import { type Hand, mouse } from "./hands";

/** A request that a leg can't do without, what is said when it fails, and the way to ask again where that is not "Reload". */
type Need = { request: string; says: string; again?: () => Promise<unknown> };
/**
 * walk resolves once its last action is done, which may be before the page has reacted; only the
 * goal tells that the leg is complete.
 */
export type Leg = { walk: () => Promise<unknown>; needs: Need[]; goal: Locator };

export const NOTE = "Replaced the fuse of the winch.";
const UNREACHABLE = "Unable to reach the Velmora servers";

/** The daily road from the sign-in page, leg by leg and in order, for the tests that walk, disturb or measure it. */
export function roadLegs(page: Page, { press, write }: Hand = mouse) {
  const { button, link, heading, field } = controlsOf(page);
  // Decided once, when the legs are built, so the viewport must have its final size by then.
  const isPhone = page.viewportSize()?.width === screens.phone.viewport.width;
  const outletTile = button("4 Amplifier");
  const outletSwitch = page.getByRole("switch", { name: "Amplifier" });
  // Returns a function and presses nothing yet, so a sequence can serve both as a leg's walk and
  // as its retry. The controls are pressed strictly one after another, since a later one may
  // appear only through the press before it.
  const inTurn =
    (...controls: Locator[]) =>
    async () => {
      for (const control of controls) await press(control);
    };

  // Kept apart from the filling of the fields: a retry presses the button again and relies on the
  // form still holding what was typed.
  const logIn = inTurn(button("Log In"));
  const turnOff = inTurn(outletSwitch, button("Turn Off"));
  const applyUpdate = inTurn(button("Apply Updates"), button("Confirm"));
  const save = inTurn(button("Save"));

  // Used for the device's and the location's notes alike; the field and button are looked up on
  // whichever page is open.
  async function writeNote() {
    await write(field("Notes"), NOTE);
    await save();
  }

  // The key order is the walking order, as callers go through Object.values or Object.entries. The
  // satisfies at the end checks each leg but keeps the exact keys, so a caller can pick out signIn
  // by name.
  return {
    signIn: {
      // Expects the sign-in form to be open already; no leg navigates by address.
      async walk() {
        await write(page.getByLabel("Email"), "dealer@velmora.example");
        await write(page.getByLabel("Password", { exact: true }), SAMPLE_PASSWORD);
        await logIn();
      },
      needs: [
        { request: "POST /v1/users/login", says: UNREACHABLE, again: logIn },
        { request: "GET /v1/users/mydetails", says: UNREACHABLE, again: () => page.reload() },
        { request: "GET /v1/users/preferences", says: "Something went wrong", again: inTurn(button("Try Again")) },
        { request: "GET /v2/customers", says: "The customers could not be loaded." },
      ],
      goal: link("Seven Oaks Dental"),
    },
    findCustomer: {
      // The goal may be in the unfiltered list too and would then be met at once. Waiting for the
      // other customer to vanish proves that the search has taken effect.
      async walk() {
        await heading("Existing Customers").waitFor();
        await write(page.getByRole("searchbox").last(), "harbour");
        await link("Seven Oaks Dental").waitFor({ state: "detached" });
      },
      needs: [],
      goal: link("Harbour Marina"),
    },
    openCustomer: {
      walk: inTurn(link("Harbour Marina")),
      needs: [
        { request: "GET /v2/customers", says: "The customer could not be loaded." },
        { request: "GET /v1/locations/morelocations", says: "The locations could not be loaded." },
      ],
      goal: link("Boathouse"),
    },
    openLocation: {
      walk: inTurn(link("Boathouse")),
      needs: [
        { request: "GET /v3/locations", says: "The location could not be loaded." },
        { request: "GET /v1/devices", says: "The devices could not be loaded." },
      ],
      goal: link("Total: 5"),
    },
    listDevices: { walk: inTurn(link("Devices")), needs: [], goal: link("Winch power") },
    openDevice: {
      walk: inTurn(link("Winch power")),
      needs: [{ request: "GET /v1/devices/details", says: "This device could not be loaded." }],
      goal: isPhone ? outletTile : outletSwitch,
    },
    switchOutlet: {
      // On a phone the switch is reached through the outlet's tile. The retry leaves the tile out
      // and starts at the switch. The goal asks for a switch that is both off and enabled, so one
      // still locked during the request does not count.
      async walk() {
        if (isPhone) await press(outletTile);
        await turnOff();
      },
      needs: [{ request: "POST /v1/voltaro/outletoff", says: "Unable to turn off outlet 4.", again: turnOff }],
      goal: page.getByRole("switch", { name: "Amplifier", checked: false, disabled: false }),
    },
    seeUpdate: {
      walk: inTurn(page.getByRole("alert").getByText("Update", { exact: true })),
      needs: [{ request: "GET /v1/firmware", says: "The available updates could not be loaded." }],
      goal: button("Apply Updates"),
    },
    updateFirmware: {
      walk: applyUpdate,
      needs: [{ request: "POST /v1/devices/firmwareupdate", says: "Unable to update firmware.", again: applyUpdate }],
      goal: heading("Winch power"),
    },
    openDeviceNotes: { walk: inTurn(link("Notes")), needs: [], goal: field("Notes") },
    writeDeviceNote: { walk: writeNote, needs: [], goal: page.getByText("The notes for this device have been updated.") },
    backToLocation: { walk: inTurn(link("Devices")), needs: [], goal: heading("Boathouse") },
    openLocationNotes: {
      walk: inTurn(link("Notes")),
      needs: [{ request: "GET /v1/locations/summary", says: "The notes could not be loaded." }],
      goal: field("Notes"),
    },
    writeLocationNote: {
      walk: writeNote,
      needs: [{ request: "PATCH /v1/locations", says: "There was an error updating.", again: save }],
      goal: page.getByText("The notes for this location have been updated."),
    },
    signOut: {
      walk: inTurn(button("toggle account menu"), page.getByRole("menuitem", { name: "Logout" })),
      needs: [],
      goal: button("Log In"),
    },
  } satisfies Record<string, Leg>;
}

/**
 * A leg starts only when the goal of the one before is visible; a goal that never appears stops
 * the walk there.
 */
export async function walk(...legs: Leg[]) {
  for (const leg of legs) {
    await leg.walk();
    await leg.goal.waitFor();
  }
}
