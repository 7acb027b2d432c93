/*
 * Drives the add and edit page through its form against a simulated service, whose stored records
 * can be changed and whose answers can be held, refused or lost. The tests watch three things:
 * what the user sees, which requests were sent and what the service has stored in the end. Much of
 * it concerns bad timing, such as late time zones, lost answers and edits made elsewhere while the
 * form is open. One table checks `keepsTimeOf` directly, without a page.
 */
import { screen, waitFor } from "@testing-library/react";
import { Route, Routes } from "react-router";
import { expect, it } from "vitest";
import { zoneIdOf } from "~service/locations/timeZones.routes";
import { setBrowserClock, setBrowserZone } from "~test/clock";
import { setFlags, withFlags } from "~test/flags";
import { choosePlace, field, fill, findField, giveConsents, saveButton } from "~test/locationForm";
import { currentPath, renderInApp } from "~test/render";
import { service } from "~test/service";
import { AddLocationPage } from "./AddLocationPage";
import { keepsTimeOf } from "./regionZones";

/**
 * The catch-all route renders nothing, so a test can follow the page's navigation by the path
 * alone, without loading the target page.
 */
const pages = (
  <Routes>
    <Route path="/customers/:customerId/location-info/:locationId?" element={<AddLocationPage />} />
    <Route path="*" element={null} />
  </Routes>
);
/**
 * Without an id the path ends in a slash and the optional parameter stays empty, which opens the
 * form for a new location.
 */
const openPage = (locationId = "") => renderInApp(withFlags(pages), { path: `/customers/harbour/location-info/${locationId}` });

it("names what is missing and sends nothing", async () => {
  const { user } = openPage();
  // The consents appear only after a short delay, so the test waits for one before it saves.
  // Saving earlier would miss their errors.
  await findField("I have the customer's consent");
  expect(field("Residential")).toBeChecked();
  await user.click(saveButton());
  // Three of the four messages belong to the consents, each of which is required.
  expect(await screen.findAllByText("This is a required field")).toHaveLength(4);

  // The document's button sits inside the checkbox's label. Opening the document must not tick the
  // box as well.
  await user.click(screen.getByText("Velmora Privacy Policy."));
  await screen.findByText("Velmora Privacy Policy", { selector: "#alert-dialog-title" });
  expect(field("I agree to the Velmora Privacy")).not.toBeChecked();
  expect(service.requests("POST /v3/locations")).toEqual([]);
});

it("offers no form for another company's customer, whose new location would be refused", async () => {
  // Has to happen before the page opens, since the page decides by the customer record whether to
  // show the form.
  Object.assign(service.world.customers.get("harbour") ?? {}, { isSharedIn: true });
  openPage();
  await screen.findByText("You don't have permission to add a location to a shared user.");
  expect(screen.queryByText("Save")).toBeNull();
});

it("keeps what was typed through late time zones and a failed save, and creates the location once", async () => {
  // Differs from the zone expected below, so the result can't simply be the browser's own zone.
  setBrowserZone("America/Winnipeg");
  // Holds the zones back until `sendZones` is called, after the fields have been filled in.
  const sendZones = service.hold("GET /v1/timezones");
  const acceptAgain = service.refuse("POST /v3/locations");
  // Never lifted in this test: the location must be created and its dashboard opened although the
  // auto-claim setting is refused.
  service.refuse("PUT /v1/locations/autoclaim");
  const { user } = openPage();
  await fill(user, "Location Name", "Slipway");
  await user.click(screen.getByText("Enter manually"));
  await choosePlace(user, "Texas");
  await fill(user, "Address 1", "Gate 4");
  await giveConsents(user);
  sendZones();
  await waitFor(() => expect(field("Time Zone")).toHaveValue(zoneIdOf("America/Chicago")));

  await user.click(saveButton());
  await screen.findByText("Something went wrong. Please try again later.");
  // The form is still open with its values, so the second save needs no new input.
  acceptAgain();
  await user.click(saveButton());

  await screen.findByText(/auto-claim setting could not be saved/);
  await waitFor(() => expect(currentPath()).toMatch(/^\/customers\/harbour\/location.+\/dashboard$/));
  // Index 1 is the second attempt, the first having been refused. A precision of -1 allows a
  // difference of less than 5, so a latitude between 25 and 35 passes, as does a longitude between
  // -103 and -93.
  expect(service.requests("POST /v3/locations")[1].body).toEqual({
    customerId: "harbour",
    locationId: "",
    name: "Slipway",
    notifyMe: false,
    rescom: "residential",
    addressV2: {
      address1: "Gate 4",
      address2: "",
      city: "-",
      state: "Texas",
      postalCode: "-",
      country: "United States",
      countryShortCode: "US",
    },
    geometry: { lat: expect.closeTo(30, -1), lng: expect.closeTo(-98, -1) },
    postalCodeOnly: true,
    timezoneId: zoneIdOf("America/Chicago"),
    ispName: "",
    jobCode: "",
  });
});

it("creates no second location when the answer to the first creation was lost", async () => {
  setBrowserZone("America/Chicago");
  // The creation takes effect but its answer doesn't arrive, so the page sees a failure although
  // the location exists.
  service.loseAnswer("POST /v3/locations");
  const { user } = openPage();
  await fill(user, "Location Name", "Slipway");
  await giveConsents(user);
  await user.click(saveButton());
  await screen.findByText(/^Something went wrong. Please try again later. There was no answer/);

  await user.click(saveButton());
  await screen.findByText("Location successfully created!");
  // Counts the stored records rather than the requests, because a duplicate would show up here
  // whichever way the second save went about it.
  const made = [...service.world.locations.values()].filter(({ name }) => name === "Slipway");
  expect(made).toHaveLength(1);
  await waitFor(() => expect(currentPath()).toBe(`/customers/harbour/${made[0].locationId}/dashboard`));
});

it("shows what another tab has saved, and doesn't write the old value back", async () => {
  const { user } = openPage("pier-7");
  await fill(user, "Job Code", "J-1");
  // Changes the stored record behind the open form, as another tab would. The focus event then
  // makes the page read it again.
  Object.assign(service.world.locations.get("pier-7") ?? {}, { ispName: "Quayside Fibre" });
  window.dispatchEvent(new Event("focus"));
  await waitFor(() => expect(field("ISP Name")).toHaveValue("Quayside Fibre"));
  await user.click(saveButton());
  await screen.findByText("Location successfully updated!");
  // The typed job code and the other tab's provider must both survive: the new read may not wipe
  // the unsaved field, nor the save restore the old one.
  expect(service.world.locations.get("pier-7")).toMatchObject({ jobCode: "J-1", ispName: "Quayside Fibre" });
});

it("keeps what a colleague has saved in the fields that were not touched, and takes no address from two", async () => {
  const { user } = openPage("pier-7");
  await choosePlace(user, "120 Main");
  const stored = service.world.locations.get("pier-7");
  const theirs = { address1: "5 Quay Walk", address2: "Unit 2", city: "Bristol", state: "England", countryShortCode: "GB" };
  // Comes after the form has read the location and without a new read, so the form still holds the
  // older job code when it saves.
  Object.assign(stored ?? {}, { jobCode: "J-2", addressV2: { ...stored?.addressV2, ...theirs } });
  await user.click(saveButton());
  await screen.findByText("Location successfully updated!");
  const addressV2 = { address1: "120 Main Street", address2: "Unit 2", city: "Charlotte", countryShortCode: "US" };
  expect(service.world.locations.get("pier-7")).toMatchObject({ jobCode: "J-2", addressV2 });
});

// Denver is on standard time on the first date and on daylight time on the second, so the zone
// must be recognised in both seasons.
it.each(["2026-01-14T12:00:00Z", "2026-07-15T12:00:00Z"])(
  "at %s offers the browser's time zone, and says where an address may have another",
  async (now) => {
    setBrowserClock({ zone: "America/Denver", now });
    const { user } = openPage();
    const mountainTime = zoneIdOf("America/Denver");
    await waitFor(() => expect(field("Time Zone")).toHaveValue(mountainTime));
    await fill(user, "Location Name", "Slipway");
    await giveConsents(user);
    // Boston is not on Denver's time. The page only warns and keeps the offered zone, which the
    // request below then carries.
    await choosePlace(user, "Boston");
    await screen.findByText("This address may have another time zone. Please choose the site's.");
    await user.click(saveButton());
    await screen.findByText("Location successfully created!");
    expect(service.bodies("POST /v3/locations")).toMatchObject([{ timezoneId: mountainTime, addressV2: { city: "Boston" } }]);
  },
);

// A zone from another country can pass if its clocks agree, as Toronto's do with Georgia. Arizona
// fails for Denver because most of it has no daylight time, and Texas because most of it is on
// Central time. An unknown place counts as not kept.
it.each([
  ["America/Denver", "Colorado", "US", true],
  ["America/Denver", "Arizona", "US", false],
  ["America/Denver", "Texas", "US", false],
  ["America/Toronto", "Georgia", "US", true],
  ["Europe/London", "England", "GB", true],
  ["America/New_York", "England", "GB", false],
  ["America/New_York", "", "XX", false],
])("the time of %s holds in %s, %s: %s", (zone, state, countryShortCode, isKept) =>
  expect(keepsTimeOf(zone, { state, countryShortCode })).toBe(isKept),
);

it("keeps the stored time zone beside an address that may have another, and says so", async () => {
  const { user } = openPage("pier-7");
  await choosePlace(user, "Seattle");
  await screen.findByText("This address may have another time zone. Please choose the site's.");
  // Choosing a zone by hand answers the warning, so it has to disappear.
  await user.selectOptions(field("Time Zone"), zoneIdOf("America/Los_Angeles"));
  await waitFor(() => expect(screen.queryByText(/^This address may have/)).toBeNull());
});

// The auto-claim request is expected only when its own switch was changed, not merely because the
// flag is on. The location starts with auto-claim on, so one click sends `disable: true`.
it.each([
  { label: "Notify me", singleDeviceTakeover: false, autoClaims: [] },
  { label: "Notify me", singleDeviceTakeover: true, autoClaims: [] },
  { label: "Auto-claim", singleDeviceTakeover: true, autoClaims: [{ locationId: "pier-7", disable: true }] },
])("updates a stored location after a change of $label", async ({ label, singleDeviceTakeover, autoClaims }) => {
  setFlags({ singleDeviceTakeover });
  const { user } = openPage("pier-7");
  const control = await findField(label);
  // Nothing has been changed yet, and only a dirty form can be saved.
  expect(saveButton()).toBeDisabled();
  await user.click(control);
  await user.click(saveButton());

  await screen.findByText("Location successfully updated!");
  // The location itself is sent once in all three cases, with its name and time zone, even if only
  // the auto-claim switch was touched.
  expect(service.requests("PUT /v2/locations")).toMatchObject([
    { body: { name: "Pier 7", timeZoneId: service.world.locations.get("pier-7")?.timeZoneId } },
  ]);
  expect(service.bodies("PUT /v1/locations/autoclaim")).toEqual(autoClaims);
});

it("offers no deletion before it knows how many locations the customer has", async () => {
  // With the customer's answer held back the dialog can only say that it is preparing. The
  // question may follow once the answer is in.
  const sendCustomer = service.hold("GET /v2/customers");
  const { user } = openPage("boathouse");
  await user.click(await screen.findByText("Delete Location"));
  await screen.findByText(/^Preparing Location for deletion/);
  sendCustomer();
  await screen.findByText(/Are you sure you wish to delete this location/);
});

// Both cases must look the same to the user, so the page doesn't reveal that the second id exists
// under another customer.
it.each([
  ["unknown", "nowhere"],
  ["another customer's", "solo-home"],
])("leaves for the customer list when the location is %s", async (_what, locationId) => {
  openPage(locationId);
  await screen.findByText("Something went wrong. Please try again later.");
  await waitFor(() => expect(currentPath()).toBe("/customers"));
});

it("does not let a blank form overwrite a location that could not be read", async () => {
  // An empty form under a stored id could be saved over the real record, so there must be no Save
  // button at all.
  service.refuse("GET /v3/locations");
  openPage("pier-7");
  await screen.findByText("The location could not be loaded.");
  expect(screen.queryByText("Save")).toBeNull();
});

it("keeps the stored time zone when the zones could not be read", async () => {
  const timeZoneId = service.world.locations.get("pier-7")?.timeZoneId;
  // The field then has no list to show the stored zone from, yet the save must still send its id.
  service.refuse("GET /v1/timezones", 400);
  const { user } = openPage("pier-7");
  await screen.findByText("The time zones could not be loaded.");
  // Any change will do; it is needed to enable Save.
  await user.click(field("Notify me"));
  await user.click(saveButton());

  await screen.findByText("Location successfully updated!");
  expect(service.bodies("PUT /v2/locations")).toMatchObject([{ timeZoneId }]);
});
