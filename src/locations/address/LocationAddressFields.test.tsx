/*
 * Checks what the address form stores and shows after the user has searched, typed, switched
 * between finder and manual entry, or met a failure. The table test plays a list of steps on the
 * real page, saves, compares the stored record and opens the form again. The later tests mount
 * only the address fields beside a dump of the form's values, so that changes can be seen without
 * saving. The times used in the steps are tied to the one-second delay that the table test gives
 * the places service.
 */
import { screen, waitFor } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { useWatch } from "react-hook-form";
import { Route, Routes } from "react-router";
import { expect, it } from "vitest";
import { parseJson } from "~/services/json";
import { waitSeconds } from "~/services/waitSeconds";
import { FormV2 } from "~/ui/form/FormV2";
import { choosePlace, field, fill, findField, saveButton } from "~test/locationForm";
import { controlTime, passTime, renderInApp } from "~test/render";
import { service } from "~test/service";
import { AddLocationPage } from "../form/AddLocationPage";
import { toLocationValues } from "../form/locationValues";
import type { AddressValues, StoredAddress } from "./addressEntry";
import { LocationAddressFields } from "./LocationAddressFields";

/**
 * Parts that are not known are stored as a dash for city, state and postal code, but as empty
 * strings for the country and the second line.
 */
const unplaced = { address2: "", city: "-", state: "-", postalCode: "-", country: "", countryShortCode: "" };
/**
 * The town a typed street may keep. "999 Cedar Lane, Austin" is stored as "999 Cedar Lane" with
 * these parts minus the country, while "999 Cedar Lane, Dallas" matches none of them and goes
 * whole into `address1` over `unplaced`.
 */
const austin = { ...unplaced, city: "Austin", state: "Texas", postalCode: "78701", country: "United States", countryShortCode: "US" };
const noCountry = { country: "", countryShortCode: "" };
const cedarLane = {
  addressV2: { ...austin, address1: "26 Cedar Lane" },
  geometry: { lat: 30.27012, lng: -97.74543 },
  postalCodeOnly: false,
};
/**
 * The position expected wherever the text does not belong to a place that was looked up.
 */
const nowhere = { lat: 0, lng: 0 };

const FINDER = "Address Finder";
const REGION = "City, State";
/**
 * This helper and those below return a function of the user, because the table is built before any
 * user exists.
 */
const type = (label: string, text: string) => (user: UserEvent) => fill(user, label, text);
const press = (text: string) => (user: UserEvent) => user.click(screen.getByText(text));
/**
 * Passing 1.2 seconds covers the delayed suggestions. Nothing is waited for after the click, so
 * the place's details are still on their way when the next step begins.
 */
const choose = (label: string, text: string) => async (user: UserEvent) => {
  await fill(user, label, text);
  await passTime(1_200);
  await user.click((await screen.findAllByText(new RegExp(text), { selector: "li" }))[0]);
};
/**
 * Types into whatever has the focus, so a step that focuses the field has to come before it.
 */
const pressKeys = (keys: string) => async (user: UserEvent) => {
  await user.keyboard(keys);
  await passTime(1_500);
};
/**
 * Leaves the text as it was but makes the field go through two changes, which must not cost the
 * address its verified place.
 */
const typeAndDelete = (label: string) => async (user: UserEvent) => {
  await user.click(field(label));
  await user.keyboard("x{Backspace}");
};

const byHand = press("Enter manually");
const byFinder = press("USE ADDRESS FINDER");

/**
 * A field that is not on the screen adds nothing, while an empty one adds an empty string. The
 * finder mode thus gives one text and the manual mode two. The pattern is tied only to the start
 * of the label, so something may follow it.
 */
const texts = () =>
  [FINDER, REGION, "Address 1"].flatMap((label) => screen.queryByLabelText<HTMLInputElement>(new RegExp(`^${label}`))?.value ?? []);

/** The site stands at 26 Cedar Lane, and the places service answers a second late. `shown` is what the form shows when it is opened again. */
it.each([
  {
    what: "a place, before its details have come",
    steps: [choose(FINDER, "120 Main")],
    stored: { addressV2: { address1: "120 Main Street", city: "Charlotte", countryShortCode: "US" }, geometry: { lat: 35.23325 } },
    shown: ["120 Main Street, Charlotte, North Carolina 28202, United States"],
  },
  {
    what: "the place that Enter takes, which is none of an earlier text",
    steps: [type(FINDER, ""), pressKeys("1"), pressKeys("9 Beacon{Enter}"), pressKeys("{Enter}")],
    stored: { addressV2: { address1: "19 Beacon Street", city: "Boston" }, postalCodeOnly: false },
    shown: ["19 Beacon Street, Boston, Massachusetts 02110, United States"],
  },
  {
    what: "another house number in the same town",
    steps: [type(FINDER, "999 Cedar Lane, Austin")],
    stored: { addressV2: { ...austin, ...noCountry, address1: "999 Cedar Lane" }, geometry: nowhere, postalCodeOnly: false },
    shown: ["999 Cedar Lane, Austin, Texas 78701"],
  },
  {
    what: "a street of another town, with nothing of the old one",
    steps: [type(FINDER, "999 Cedar Lane, Dallas")],
    stored: { addressV2: { ...unplaced, address1: "999 Cedar Lane, Dallas" }, geometry: nowhere, postalCodeOnly: false },
    shown: ["999 Cedar Lane, Dallas"],
  },
  {
    what: "what is typed over a place whose details are on their way",
    steps: [choose(FINDER, "120 Main"), type(FINDER, "Gate 4")],
    stored: { addressV2: { ...austin, ...noCountry, address1: "Gate 4" }, geometry: nowhere },
    shown: ["Gate 4, Austin, Texas 78701"],
  },
  {
    what: "the same after looks at both ways, and a letter typed and deleted in each field",
    steps: [typeAndDelete(FINDER), byHand, type(REGION, "Dallas"), type("Address 1", "1 Elm Street"), byFinder],
    stored: cedarLane,
    shown: ["26 Cedar Lane, Austin, Texas 78701, United States"],
  },
  {
    what: "the way that is shown last, with what was entered there",
    steps: [byHand, choose(REGION, "Seattle"), type("Address 1", "1 Elm Street"), byFinder, byHand],
    stored: { addressV2: { address1: "1 Elm Street", city: "Seattle", postalCode: "-" }, postalCodeOnly: true },
    shown: ["Seattle", "1 Elm Street"],
  },
  {
    what: "a typed city",
    steps: [byHand, type(REGION, "Round Rock")],
    stored: { addressV2: { ...unplaced, address1: "26 Cedar Lane", city: "Round Rock" }, geometry: nowhere, postalCodeOnly: true },
    shown: ["Round Rock", "26 Cedar Lane"],
  },
  {
    what: "a typed postal code",
    steps: [byHand, type(REGION, " 78664 ")],
    stored: { addressV2: { ...unplaced, address1: "26 Cedar Lane", postalCode: "78664" }, geometry: nowhere, postalCodeOnly: true },
    shown: ["78664", "26 Cedar Lane"],
  },
  {
    what: "another region beside the street",
    steps: [byHand, choose(REGION, "Seattle")],
    stored: { addressV2: { address1: "26 Cedar Lane", city: "Seattle", postalCode: "-" }, geometry: { lat: 47.61 }, postalCodeOnly: true },
    shown: ["Seattle", "26 Cedar Lane"],
  },
])("stores $what", async ({ steps, stored, shown }) => {
  // Comes before the page is drawn, so that its waits run on the time that `passTime` moves.
  controlTime();
  for (const route of ["GET /outside/places/autocomplete", "GET /outside/places/details"]) {
    // Suggestions and details are each a second late, which leaves room for steps that overtake an
    // answer.
    service.intercept(route, async (_request, pass) => {
      await waitSeconds(1);
      return pass();
    });
  }
  const site = service.world.locations.get("boathouse");
  // Each row starts from the same site. The clone keeps a save in one row from changing
  // `cedarLane` for the next.
  Object.assign(site ?? {}, structuredClone(cedarLane));
  // The catch-all route draws nothing, so any address the page may lead to after saving is
  // accepted without warnings or further reads.
  const page = (
    <Routes>
      <Route path="/customers/:customerId/location-info/:locationId" element={<AddLocationPage />} />
      <Route path="*" element={null} />
    </Routes>
  );
  const path = "/customers/harbour/location-info/boathouse";
  const { user, goTo } = renderInApp(page, { path });
  // Gives each row something to save, even the one whose address steps cancel each other out.
  await fill(user, "Job Code", "J-1");
  // One after another, since a step relies on the text, focus and elapsed time left by the one
  // before.
  for (const step of steps) await step(user);
  await user.click(saveButton());
  await passTime(1_000);
  await screen.findByText("Location successfully updated!");
  // Compares only the keys that the row names: `geometry: { lat: 47.61 }` says nothing of the
  // longitude. `site` is the object taken from the store before the save.
  expect(site).toMatchObject({ jobCode: "J-1", ...stored });

  await goTo(path);
  await findField("Job Code");
  // An exact comparison, so the number of texts also tells which of the two modes the form opened
  // in.
  expect(texts()).toEqual(shown);
});

/**
 * Prints the watched form values as JSON, which is how the tests below read them. Keys with an
 * undefined value drop out on the way.
 */
const Values = () => <pre data-testid="values">{JSON.stringify(useWatch())}</pre>;
const values = () => parseJson<AddressValues>(screen.getByTestId("values").textContent);

/**
 * Without an argument it opens a location that has no address at all.
 */
const openAddress = (address: StoredAddress = {}) =>
  renderInApp(
    <FormV2 values={toLocationValues(address)}>
      <LocationAddressFields address={address} />
      <Values />
      <button type="submit">Submit</button>
    </FormV2>,
  );

it("brings a chosen place back with its text", async () => {
  const { user } = openAddress();
  await choosePlace(user, "120 Main");
  // Kept as a snapshot, so that the end of the test can demand every value back and not just the
  // ones listed here.
  const chosen = values();
  expect(field(FINDER)).toHaveValue("120 Main Street, Charlotte, North Carolina 28202, United States");
  expect(chosen).toMatchObject({ postalCode: "28202", countryShortCode: "US", lat: 35.23325, lng: -80.84786 });

  // Goes to the focused field, so it also relies on the finder having the focus after a choice.
  await user.keyboard("x");
  expect(screen.queryByTitle("Verified")).toBeNull();
  // One stray letter at the end keeps the street and the city but costs the country, the position
  // and the tick.
  expect(values()).toMatchObject({ address1: chosen?.address1, city: "Charlotte", country: "", ...nowhere });
  await user.keyboard("{Backspace}");
  // Restoring the exact text restores the whole place, without choosing it again.
  expect(values()).toEqual(chosen);
});

it("opens a location placed by its region in the manual mode, and keeps no part of it under another region", async () => {
  // With a dash for the city, the region field falls to the state and shows "Colorado", although a
  // postal code is stored as well.
  const addressV2 = { address1: "Gate 4", address2: "Unit 2", city: "-", state: "Colorado", postalCode: "80202", country: "United States" };
  const { user } = openAddress({ addressV2, geometry: { lat: 39, lng: -104 }, postalCodeOnly: true });
  expect(field(REGION)).toHaveValue("Colorado");
  expect(field("Address 2")).toHaveValue("Unit 2");
  expect(screen.getByTitle("Verified")).toBeInTheDocument();

  await choosePlace(user, "Texas");
  // The street belongs to the user and stays, whereas 80202 belonged to Colorado and must not end
  // up under Texas.
  expect(values()).toMatchObject({ address1: "Gate 4", state: "Texas", postalCode: "" });
  expect(screen.getByText("Latitude").nextSibling).toHaveTextContent("30.267");
});

it.each([
  { what: "on the equator", addressComponents: [{ long_name: "Line Road", types: ["route"] }], lat: 0, text: "Line Road" },
  { what: "without parts", addressComponents: [], lat: 5, text: "" },
])("never verifies a place $what", async ({ addressComponents, lat, text }) => {
  // The first row has a street but latitude 0, the second a usable latitude but no address parts.
  // Either lack is enough to store 0 for both coordinates, even though the longitude given is 9.
  service.answer("GET /outside/places/details", { addressComponents, geometry: { lat, lng: 9 } });
  const { user } = openAddress();
  await fill(user, FINDER, "120 Main");
  await user.click(await screen.findByRole("option"));
  await waitFor(() => expect(values()).toMatchObject({ searchAddress: text, address1: text, ...nowhere }));
});

it("says so when the search fails, or the look-up that a save waits for", async () => {
  const answerAgain = service.refuse("GET /outside/places/autocomplete");
  const { user } = openAddress();
  await fill(user, FINDER, "120 Main");
  await screen.findByText("The address search is not answering. Please try again.");
  // A failed search must not cost the user the typed text.
  expect(field(FINDER)).toHaveValue("120 Main");

  answerAgain();
  // Does nothing until the details are requested; the intercept below then puts the rejecting
  // function in its place. `fail` may therefore be called only after an option has been chosen.
  let fail = () => {};
  service.intercept(
    "GET /outside/places/details",
    () => new Promise((_, reject) => (fail = () => reject(new TypeError("Failed to fetch")))),
  );
  // Changes the text, so that the search which failed before is made again.
  await user.keyboard(" ");
  await user.click(await screen.findByRole("option"));
  // Submitted while the look-up is still open, so the submission has to wait for it and then meet
  // its failure.
  await user.click(screen.getByText("Submit"));
  fail();
  await screen.findByText("This address could not be looked up. Choose it again, or save it as it stands.");
  // The suggestion's own text stays as the street, without a position, so the address can still be
  // saved as it stands.
  expect(values()).toMatchObject({ address1: "120 Main Street, Charlotte, NC 28202, United States", ...nowhere });
  // The focus returns to the field that needs attention, possibly a little after the message
  // appears.
  await waitFor(() => expect(field(FINDER)).toHaveFocus());
});
