/*
 * Runs the search page in the whole app against a simulated service, as a member of the ops staff.
 * Most cases go through one helper that opens the page and sends a search, and then act on the
 * rows. Requests can be held or refused to look at the moments between, and the service's world
 * shows what was really deleted.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { openApp } from "~test/openApp";
import { currentPath } from "~test/render";
import { service } from "~test/service";

const macOf = (deviceId: string) => service.world.devices.get(deviceId)?.macAddress ?? "";

/**
 * The field is chosen before the text is typed, because changing it empties the text. Rights and
 * refusals that matter from the start must be set before this call, which opens the app.
 */
async function search(by: string, text: string, path = "/ops/search") {
  const { user } = openApp(path, { as: "ops" });
  await user.click(await screen.findByRole("combobox", { name: /Search By/ }));
  await user.click(screen.getByRole("option", { name: by }));
  await user.type(screen.getByLabelText(/Search Value/), `${text}{Enter}`);
  return user;
}

// The code is sent without its blank and in capitals: "d10 442" becomes "D10442". Of a company
// name only the part before the comma reaches the filter, so "Oakes, Marsh" asks for "Oakes".
it.each([
  { by: "D-Code", text: "d10 442", filter: "accountNum:D10442", found: "Brightwire Integration" },
  { by: "Owner Name", text: "edda", filter: "contactName:edda", found: "D20918" },
  { by: "Company Name", text: "Oakes, Marsh", filter: "companyName:Oakes", found: "D40118" },
])("finds a dealer by $by", async ({ by, text, filter, found }) => {
  await search(by, text);
  expect(await screen.findByText(found)).toBeVisible();
  expect(service.requests("GET /v1/companies/search")[0].query).toEqual({ filter, limit: "100" });
});

it("keeps only the dealers whose name holds the whole text", async () => {
  await search("Company Name", "Oakes, Inc.");
  // "No Results" also stands on the page before any search. Waiting for the request and then for
  // the button keeps the last check from passing too early.
  await waitFor(() => expect(service.requests("GET /v1/companies/search")).toHaveLength(1));
  await waitFor(() => expect(screen.getByText("Search")).toBeEnabled());
  expect(screen.getByText("No Results")).toBeVisible();
});

// "025a" is too short for a MAC address, which brings up the message that the change of field must
// remove.
it("starts over when the search field changes", async () => {
  const user = await search("MAC Address", "025a");
  await screen.findByText("Invalid MAC address");
  await user.click(screen.getByRole("combobox", { name: /Search By/ }));
  await user.click(screen.getByRole("option", { name: "D-Code" }));
  expect(screen.getByLabelText(/Search Value/)).toHaveValue("");
  await waitFor(() => expect(screen.queryByText("Invalid MAC address")).toBeNull());
});

it("says nothing of results while it searches", async () => {
  const user = await search("D-Code", "D10442");
  await screen.findByText("Brightwire Integration");
  // Held only after the first search is answered, so the second one stays pending during the
  // check.
  const release = service.hold("GET /v1/companies/search");
  await user.type(screen.getByLabelText(/Search Value/), "{Enter}");
  expect(screen.queryByText("No Results")).toBeNull();
  release();
  await screen.findByText("Brightwire Integration");
});

it("deletes a company, which stays findable", async () => {
  const user = await search("D-Code", "D20918");
  await user.click(await screen.findByLabelText("Delete Northlight Systems"));
  // The dialog's two lines, name and code, follow each other without a blank in the text content.
  expect(screen.getByRole("dialog")).toHaveTextContent("Northlight SystemsD20918");
  await user.click(screen.getByRole("button", { name: "Yes" }));
  await screen.findByText("Company deleted");
  expect(service.world.companies.has("northlight-east")).toBe(false);
  // The repeated search still brings the company, now marked as deleted, which disables its
  // button.
  await waitFor(() => expect(screen.getByLabelText("Delete Northlight Systems")).toBeDisabled());
});

it("unregisters a controller", async () => {
  const user = await search("MAC Address", macOf("controller-1"));
  await waitFor(() => expect(screen.getByText("Unregister")).toBeEnabled());
  await user.click(screen.getByText("Unregister"));
  await screen.findByText("Controller successfully unregistered");
  // This status appears only after the location's data has been read again, so it gets more than
  // the usual second.
  await waitFor(() => expect(screen.getByText("Controller unregistered")).toBeVisible(), { timeout: 3000 });
});

it("keeps the results after a failed deletion", async () => {
  service.refuse("DELETE /v1/ops/devices");
  const user = await search("MAC Address", macOf("offline-switch"));
  await waitFor(() => expect(screen.getByLabelText("Delete device")).toBeEnabled());
  // Refused only once the device is listed. If the page searched again despite the failed
  // deletion, it would fall back to the rows without this device, and the last check would fail.
  service.refuse("GET /v1/ops/devices");
  await user.click(screen.getByLabelText("Delete device"));
  await user.click(screen.getByRole("button", { name: "Yes" }));
  await screen.findByText("Error deleting device");
  // The option "hidden" also finds the list while a dialog hides the page behind it from roles.
  expect(within(screen.getByRole("list", { name: "Results", hidden: true })).getByText("Dock switch")).toBeVisible();
});

it("unregisters a controller before deleting it", async () => {
  const user = await search("MAC Address", macOf("controller-1"));
  // This status shows that the account has been read, so the row knows that there is a
  // registration to end first.
  await screen.findByText("Controller registered, handoff completed");
  await waitFor(() => expect(screen.getByLabelText("Delete device")).toBeEnabled());
  await user.click(screen.getByLabelText("Delete device"));
  await user.click(screen.getByRole("button", { name: "Yes" }));
  await screen.findByText("Device deleted");
  expect(service.world.devices.has("controller-1")).toBe(false);
});

it("acts as a device's dealer on its page", async () => {
  const user = await search("MAC Address", macOf("offline-switch"));
  // The text is the row's offline time; a click on it counts as a click on the row.
  await user.click(await screen.findByText("3 hours"));
  await screen.findByText("Stop Impersonating");
  expect(currentPath()).toBe("/customers/harbour/boathouse/device/offline-switch/details");
});

it("takes no second click while it is becoming the dealer", async () => {
  const user = await search("D-Code", "D10442");
  // Keeps the change to the dealer pending, so that the row can be looked at halfway.
  const release = service.hold("GET /v1/users/dealerdetails");
  const row = await screen.findByRole("button", { name: /^Company Name/ });
  await user.click(row);
  expect(row).toHaveAttribute("aria-disabled", "true");
  release();
  await screen.findByText("Stop Impersonating");
});

it("only shows a device to staff who lack the other rights", async () => {
  // Replaces all rights with the one for searching, before the app reads the user.
  Object.assign(service.world.users.get("ops") ?? {}, { rights: ["canSearchDealers"] });
  await search("MAC Address", macOf("offline-switch"));
  expect((await screen.findByText("Dock switch")).closest("[role=button]")).toBeNull();
  expect(screen.getByLabelText("Delete device")).toBeDisabled();
});

it("leads to a dealer's locations below subscriptions", async () => {
  const user = await search("Company Name", "bright", "/ops/subscriptions");
  const dealer = await screen.findByText("Brightwire Integration");
  // Here the button is missing altogether, not just disabled.
  expect(screen.queryByLabelText(/^Delete/)).toBeNull();
  await user.click(dealer);
  expect(currentPath()).toBe("/ops/locations/brightwire");
});
