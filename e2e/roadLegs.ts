import type { Locator, Page } from "playwright-core";
import { SAMPLE_PASSWORD } from "~service/seed/people";

/** A request that a leg can't do without, what is said when it fails, and the way to ask again where that is not "Reload". */
export type Need = { request: string; says: string; again?: () => Promise<unknown> };
export type Leg = { walk: () => Promise<unknown>; needs: Need[]; goal: Locator };

export const NOTE = "Winch breaker is behind the left door.";
const UNREACHABLE = "Unable to reach the Velmora servers";

/** The daily road from the sign-in page, leg by leg, for the tests that disturb or measure it. */
export function roadLegs(page: Page) {
  const button = (name: string) => page.getByRole("button", { name, exact: true });
  const link = (name: string) => page.getByRole("link", { name, exact: true });
  const heading = (name: string) => page.getByRole("heading", { name, exact: true });
  const cell = (text: string) => page.getByRole("gridcell").getByText(text, { exact: true });
  const inTurn =
    (...controls: Locator[]) =>
    async () => {
      for (const control of controls) await control.click();
    };

  const logIn = inTurn(button("Log In"));
  const turnOff = inTurn(page.getByRole("switch", { name: "Amplifier" }), button("Turn Off"));
  const applyUpdate = inTurn(button("Apply Updates"), button("Confirm"));
  const save = inTurn(button("Save"));

  return {
    signIn: {
      async walk() {
        await page.getByLabel("Email").fill("dealer@velmora.example");
        await page.getByLabel("Password", { exact: true }).fill(SAMPLE_PASSWORD);
        await logIn();
      },
      needs: [
        { request: "POST /v1/users/login", says: UNREACHABLE, again: logIn },
        { request: "GET /v1/users/mydetails", says: UNREACHABLE, again: () => page.reload() },
        { request: "GET /v1/users/preferences", says: "Something went wrong", again: inTurn(button("Try Again")) },
        { request: "GET /v2/customers", says: "The customers could not be loaded." },
      ],
      goal: cell("Harbour Marina"),
    },
    openCustomer: {
      walk: inTurn(cell("Harbour Marina")),
      needs: [
        { request: "GET /v2/customers", says: "The customer could not be loaded." },
        { request: "GET /v1/locations/morelocations", says: "The locations could not be loaded." },
      ],
      goal: cell("Boathouse"),
    },
    openLocation: {
      walk: inTurn(cell("Boathouse")),
      needs: [
        { request: "GET /v3/locations", says: "The location could not be loaded." },
        { request: "GET /v1/devices", says: "The devices could not be loaded." },
      ],
      goal: page.getByRole("region", { name: "Device health" }).getByText("5", { exact: true }),
    },
    listDevices: { walk: inTurn(page.getByRole("main").getByText("Devices", { exact: true })), needs: [], goal: cell("Winch power") },
    openDevice: {
      walk: inTurn(cell("Winch power")),
      needs: [{ request: "GET /v1/devices/details", says: "This device could not be loaded." }],
      goal: page.getByRole("switch", { name: "Amplifier" }),
    },
    switchOutlet: {
      walk: turnOff,
      needs: [{ request: "POST /v1/voltaro/outletoff", says: "Unable to turn off outlet 4.", again: turnOff }],
      goal: page.getByRole("switch", { name: "Amplifier", checked: false }),
    },
    seeUpdate: {
      walk: inTurn(link("Update")),
      needs: [{ request: "GET /v1/firmware", says: "The available updates could not be loaded." }],
      goal: button("Apply Updates"),
    },
    updateFirmware: {
      walk: applyUpdate,
      needs: [{ request: "POST /v1/devices/firmwareupdate", says: "Unable to update firmware.", again: applyUpdate }],
      goal: heading("Winch power"),
    },
    openNotes: {
      async walk() {
        await link("Boathouse").click();
        await heading("Boathouse").waitFor();
        await page.getByRole("main").getByText("Notes", { exact: true }).click();
      },
      needs: [{ request: "GET /v1/locations/summary", says: "The notes could not be loaded." }],
      goal: page.getByRole("textbox", { name: "Notes" }),
    },
    writeNote: {
      async walk() {
        await page.getByRole("textbox", { name: "Notes" }).fill(NOTE);
        await save();
      },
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

export async function walk(...legs: Leg[]) {
  for (const leg of legs) {
    await leg.walk();
    await leg.goal.waitFor();
  }
}
