/*
 * Runs the location details form inside the whole app against a simulated service and compares the
 * PUT requests it sends with what was typed. Besides plain saves, the tests cover changes made
 * outside the form, refused and partly failed saves, and a record that can't be read again after a
 * save. Save being enabled or disabled is the main sign of whether the form regards itself as
 * changed.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { choosePlace, field, fill, findField, saveButton } from "~test/locationForm";
import { openApp } from "~test/openApp";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";

const SAVED = "Location details updated successfully";
/**
 * A service error with this body means that the record itself was saved, so the page has to treat
 * it as success.
 */
const partialFailure = { body: { err: "Some devices could not be updated" } };

async function openDetails(place = "harbour/boathouse", fragment = "") {
  const app = openApp(`/customers/${place}/project-settings/location-details${fragment}`);
  // The form is built only after both records have loaded, so waiting for one of its fields makes
  // the whole form ready.
  await findField("Firmware");
  return app;
}

/**
 * `from` counts PUT requests only, since the slice comes after the filter. A test can note the
 * length before a save and then read just what that save added.
 */
const writes = (from = 0) =>
  service
    .requests()
    .filter(({ method }) => method === "PUT")
    .slice(from)
    .map(({ path, body }) => [path, body]);

it("sends only the groups that changed, and is clean after each save", async () => {
  // A stored record that lacks a value must not make the untouched form look changed, which the
  // disabled Save button below confirms.
  Object.assign(service.world.locations.get("boathouse") ?? {}, { rescom: undefined });
  const { user } = await openDetails();
  expect(saveButton()).toBeDisabled();
  expect(field("ISP Name")).toBeDisabled();

  async function save() {
    const earlier = writes().length;
    await waitFor(() => expect(saveButton()).toBeEnabled());
    await user.click(saveButton());
    await waitFor(() => expect(writes(earlier)).not.toEqual([]));
    // A loading button is disabled as well, so the end of loading is awaited first. Only then does
    // a disabled button mean that nothing is left to save.
    await waitFor(() => expect(saveButton()).not.toHaveClass("MuiButton-loading"));
    await waitFor(() => expect(saveButton()).toBeDisabled());
    return writes(earlier);
  }

  await fill(user, "Display As", "The Marina");
  // A changed group is sent whole, which is why the untouched first name goes along. The match
  // also fixes the number of requests, so a write for the location would fail here.
  expect(await save()).toMatchObject([["/v2/customers", { customerId: "harbour", displayAs: "The Marina", firstName: "Marta" }]]);

  await user.click(screen.getByText("Enter manually"));
  await choosePlace(user, "80202");
  expect(await save()).toMatchObject([["/v2/locations", { postalCodeOnly: true, addressV2: { postalCode: "80202" } }]]);
  expect(screen.getByTitle("Verified")).toBeInTheDocument();

  await user.click(field("Auto-claim"));
  await user.selectOptions(field("Firmware"), "Beta");
  // The service takes the opposite of the switch, so turning auto-claim off sends `disable: true`.
  // The body of the tier request names only the tier that changed.
  expect(await save()).toEqual([
    ["/v1/locations/autoclaim", { locationId: "boathouse", disable: true }],
    ["/v1/locations/releasetier", { locationId: "boathouse", firmwareReleaseTier: "beta" }],
  ]);
});

// The bell changes the record behind the open form. If the form kept its first values, saving the
// job code would switch the notifications on again.
it("leaves the notifications off that the header's bell has just switched off", async () => {
  const { user } = await openDetails();
  await user.click(screen.getByLabelText("Notification Button"));
  await user.click(await screen.findByText("Confirm"));
  await waitFor(() => expect(field("Notify me")).not.toBeChecked());
  await fill(user, "Job Code", "J-7");
  await user.click(saveButton());
  await waitFor(() => expect(writes().at(-1)).toMatchObject(["/v2/locations", { jobCode: "J-7", notifyMe: false }]));
});

it("takes a partial failure for success, but not a real one behind it, and keeps what was typed", async () => {
  service.refuse("PUT /v2/locations", 500, "", partialFailure);
  const { user } = await openDetails();
  let refuseCustomer = () => {};
  // Holds the customer's answer open, so that the partial failure of the location comes first and
  // the real failure after it.
  const acceptAgain = service.intercept(
    "PUT /v2/customers",
    () =>
      new Promise((answer) => {
        refuseCustomer = () => answer(Response.json({}, { status: 500 }));
      }),
  );
  await fill(user, "Job Code", "J-77");
  await fill(user, "Business Name", "Marina Ltd");
  await user.click(saveButton());
  // `refuseCustomer` does nothing until the customer's request has arrived, so both writes must be
  // out before it is called.
  await waitFor(() => expect(writes()).toHaveLength(2));
  refuseCustomer();

  await screen.findByText("Unable to update location details. Please try again.");
  await waitFor(() => expect(saveButton()).toBeEnabled());
  expect(screen.queryByText(SAVED)).toBeNull();
  // A failed save must not reset the form, or the user would have to type everything again.
  expect([field("Job Code").value, field("Business Name").value]).toEqual(["J-77", "Marina Ltd"]);

  acceptAgain();
  await user.click(saveButton());
  await screen.findByText(SAVED);
});

it("takes a saved change back, also when the record could not be read after the save", async () => {
  const { user } = await openDetails();
  // A function, because the stored record changes during the test and has to be looked up each
  // time.
  const stored = () => service.world.locations.get("boathouse")?.jobCode;
  const before = stored() ?? "";
  let readAgain = () => {};
  service.intercept("PUT /v2/locations", (_request, pass) => {
    // Refused only when the save arrives, so the page can load normally and just the reads after
    // the save fail.
    readAgain = service.refuse("GET /v3/locations");
    return pass();
  });
  await fill(user, "Job Code", "J-77");
  await user.click(saveButton());
  await screen.findByText(SAVED);
  await waitFor(() => expect(saveButton()).toBeDisabled());
  expect(stored()).toBe("J-77");

  readAgain();
  // Types the original value again. Compared with the old record this would be no change, so Save
  // is enabled only if the form has taken "J-77" as its stored value.
  await fill(user, "Job Code", before);
  await user.click(saveButton());
  await waitFor(() => expect(stored()).toBe(before));
});

it("offers a withdrawn tier to the location that is on it, and waits a minute after a change", async () => {
  // The clock has to be under control before the page opens, so that the one-minute timer runs on
  // it.
  controlTime();
  Object.assign(service.world.locations.get("boathouse") ?? {}, { releaseTier: "trial" });
  const { user } = await openDetails();
  expect(field("Keystead")).toHaveDisplayValue("Field Trial");
  await user.selectOptions(field("Keystead"), "Early Access");
  await user.click(saveButton());
  await screen.findByText(SAVED);
  expect(writes()).toEqual([["/v1/locations/releasetier", { locationId: "boathouse", releaseTier: "early" }]]);

  // 45 seconds fall short of the page's 60, and the next 15 complete them.
  await passTime(45_000);
  expect(field("Keystead")).toBeDisabled();
  await passTime(15_000);
  await waitFor(() => expect(field("Keystead")).toBeEnabled());
  // The withdrawn tier was listed only because the location was on it, so it is gone after the
  // change.
  expect(screen.queryByText("Field Trial")).toBeNull();
});

it("gives the reason for a refused tier and leaves it open to another choice", async () => {
  service.refuse("PUT /v1/locations/releasetier", 409, "The controller is busy.");
  const { user } = await openDetails();
  await user.selectOptions(field("Keystead"), "Early Access");
  await user.click(saveButton());
  await screen.findByText("The controller is busy.");
  // After a minute it is free in any case.
  await waitFor(() => expect(field("Keystead")).toBeEnabled(), { timeout: 20_000 });
});

it("scrolls to the linked section once, and shows which stored value stands in the way of a save", async () => {
  const scroll = vi.spyOn(Element.prototype, "scrollIntoView");
  // The stored record breaks the rule for a required name, and the message has to appear although
  // the user has touched nothing.
  Object.assign(service.world.customers.get("harbour") ?? {}, { lastName: "" });
  const { user } = await openDetails("harbour/boathouse", "#edit-customer-info");
  // `mock.contexts` holds the element on which each call was made, which shows what was scrolled
  // into view.
  expect(scroll.mock.contexts).toContain(document.getElementById("edit-customer-info"));
  await screen.findByText("This is a required field");

  // Forgets the first scroll, so the check below sees only calls caused by rendering again while
  // typing.
  scroll.mockClear();
  await fill(user, "Job Code", "J-77");
  expect(scroll).not.toHaveBeenCalled();
});

it("offers no deletion for another company's customer", async () => {
  Object.assign(service.world.customers.get("harbour") ?? {}, { isSharedIn: true });
  await openDetails();
  // `openDetails` has already waited for the form, so the missing button is not just one that has
  // yet to load.
  expect(screen.queryByText(/^Delete (location|customer)$/i)).toBeNull();
});
