/*
 * Drives the wifi page against a simulated service and checks what a user sees: rows, status
 * texts, buttons and dialogs. A test opens one of the sample sites, acts on rows found by their
 * ids, and then checks the page or what the service has recorded. Where a test needs a different
 * starting state, it changes the service's data or the flags before the page opens.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { DISABLED_ROW_CLASS } from "~/ui/grid/GridColumn";
import { press } from "~test/buttons";
import { send } from "~test/endpoints";
import { setFlags } from "~test/flags";
import { columnTexts, gridRow } from "~test/grid";
import { controlTime, currentPath, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";
import { openWifi, wifiAt, wifiPath } from "~test/wifi";
// Its writes are found by their names.
import "../networkTemplates.slice";

/**
 * `getByRole` throws when nothing matches, so each use also checks that the row has the button,
 * even if disabled.
 */
const action = (rowId: string, name: string) => within(gridRow(rowId)).getByRole("button", { name });
/**
 * A disabled link stays in the document and is marked with `aria-disabled`. Filtering by that
 * leaves the links a user can follow.
 */
const addLinks = () => screen.queryAllByRole("link", { name: /^Add .*Network$/ }).filter((link) => !link.hasAttribute("aria-disabled"));

/**
 * An enabled Edit button shows that the list has loaded and is not locked. The row given must
 * therefore have no addition or deletion pending, or the wait would run out.
 */
async function openNetworks(locationId: string, rowId: string) {
  const page = openWifi(locationId);
  await waitFor(() => expect(action(rowId, "Edit")).toBeEnabled());
  return page;
}

it("lists wireless networks before guest networks, dims those that are off, and leads to the form of each kind", async () => {
  const { user } = await openNetworks("hotel", "hotel-guests");
  // By name alone "Conference 2024" would come before "Seaview Staff". It follows because guest
  // networks go last, and names are compared only within a kind.
  expect(columnTexts("name").slice(-3)).toEqual(["Seaview Staff", "Conference 2024", "Seaview Guests"]);
  expect(columnTexts("status").slice(-3)).toEqual(["Enabled", "Pending deletion", "Pending changes"]);
  expect(gridRow("hotel-sensors")).toHaveClass(DISABLED_ROW_CLASS);
  expect(columnTexts("radios")).toContain("2.4 GHz, 5 GHz, 6 GHz");
  // A pending deletion refuses editing, whereas the guest network with pending changes is edited
  // just below.
  expect(action("hotel-conference", "Edit")).toBeDisabled();

  await user.click(action("hotel-guests", "Edit"));
  expect(currentPath()).toBe(wifiPath("hotel", "configuration/edit-guest/hotel-guests"));
});

it("names security modes as the form does, whatever the family's code for them", async () => {
  const { networks } = wifiAt("hotel");
  const spa = networks.find(({ cloudSsidTemplateId }) => cloudSsidTemplateId === "hotel-la");
  // Changed before the page opens, so that the first read has the new code. If the sample were
  // missing, the assignment would go to a throwaway object and the check of the row's text would
  // fail.
  Object.assign(spa?.current ?? {}, { encryption: "wpa2" });
  await openNetworks("hotel", "hotel-la");
  expect(gridRow("hotel-la")).toHaveTextContent("WPA2-Enterprise");
  expect(gridRow("hotel-lklx")).toHaveTextContent("WPA2-PSK");
});

it("stages the deletion of a site's network", async () => {
  const { user } = await openNetworks("hotel", "hotel-qva");
  await user.click(action("hotel-qva", "Delete"));
  await user.click(within(await screen.findByRole("dialog")).getByRole("button", { name: "Delete" }));
  await screen.findByText("Seaview Office is pending deletion.");
  // The deletion is only staged, so the row stays in the list with a new status.
  await waitFor(() => expect(gridRow("hotel-qva")).toHaveTextContent("Pending deletion"));
});

it("deletes a controller's network at once, but not the primary one", async () => {
  const { user } = await openNetworks("villa", "skylane-network-2");
  // The other row's Edit button is enabled by now, so no general lock is left: the refusal comes
  // from this row being the primary network.
  expect(action("skylane-network-1", "Delete")).toBeDisabled();
  await user.click(action("skylane-network-2", "Delete"));
  await user.click(within(await screen.findByRole("dialog")).getByRole("button", { name: "Delete" }));
  await screen.findByText("Villa Guests deleted.");
  await waitFor(() => expect(columnTexts("name")).toEqual(["Villa"]));
  const mac = wifiAt("villa").orb.entries.map((entry) => entry.mac);
  // The request carries the controller's own id, "2", not the row's "skylane-network-2", and the
  // `mac` of each entry in the group.
  expect(service.bodies("DELETE /v1/orb/networks")).toEqual([{ deviceId: "villa-hall", id: "2", mac }]);
});

it("lists a network that a controller is still adding, which may have the number of a deleted one", async () => {
  controlTime();
  // The pending row has to last through the checks below. The test later moves the clock on by 31
  // seconds, more than the 20 set here.
  service.pace.reportSeconds = 20;
  const { user } = await openNetworks("villa", "skylane-network-2");
  await user.click(action("skylane-network-2", "Delete"));
  await user.click(within(await screen.findByRole("dialog")).getByRole("button", { name: "Delete" }));
  await screen.findByText("Villa Guests deleted.");
  // Copies the settings of an existing network without its id, name and primary mark, so that the
  // new one does not pass for the old.
  const { id, isPrimary, name, ...settings } = wifiAt("villa").orb.networks[0];
  await send("addOrbSsid", { ...settings, deviceId: "villa-hall", ssid: "Lab", usage: "user" });
  await waitFor(() => expect(columnTexts("status")).toEqual(["Pending addition", "Enabled"]));
  expect(columnTexts("name")).toEqual(["Lab", "Villa"]);
  // Until the addition is complete the row goes by the network's name instead of a number.
  await waitFor(() => expect(action("skylane-network-added-Lab", "Edit")).toBeDisabled());

  await passTime(31_000);
  await waitFor(() => expect(columnTexts("status")).toEqual(["Enabled", "Enabled"]));
  // The new network now has the number of the deleted one. Its row must be usable and not be taken
  // for the row that was removed.
  await waitFor(() => expect(action("skylane-network-2", "Edit")).toBeEnabled());
});

it("shares the first network without a question, and asks before another takes its place", async () => {
  const { user } = await openNetworks("villa", "skylane-network-1");
  await user.click(action("skylane-network-1", "Share with Keystead"));
  // Nothing was shared before, so no dialog comes up. The texts follow the rows' order by name:
  // Villa, then Villa Guests.
  await waitFor(() => expect(columnTexts("isKTSharedSSID")).toEqual(["Shared", ""]));

  await user.click(action("skylane-network-2", "Share with Keystead"));
  expect(await screen.findByRole("dialog")).toHaveTextContent(
    "You already have Villa enabled for sharing in Keystead. Enabling Villa Guests will",
  );
  await press(user, "Cancel");
  // Cancelling must leave the service's choice as it was, which the page alone would not prove.
  expect(wifiAt("villa").sharedNetworkId).toBe("1");
  await user.click(action("skylane-network-2", "Share with Keystead"));
  await press(user, "Confirm");
  await waitFor(() => expect(columnTexts("isKTSharedSSID")).toEqual(["", "Shared"]));
});

it("offers an ORB site no import, and guest networks and sharing only with their flags", async () => {
  // The flags take away the guest link and the share buttons. The import button is missing because
  // the site has only ORB devices.
  setFlags({ wifiManagementORBShowGuest: false, wifiManagementKTShared: false });
  await openNetworks("villa", "skylane-network-1");
  expect(addLinks().map(({ textContent }) => textContent)).toEqual(["Add Network"]);
  expect(screen.queryByRole("button", { name: /Import|Share/ })).toBeNull();
});

it("offers a controller in factory state nothing but its set-up", async () => {
  openWifi("lodge");
  expect(await screen.findByRole("link", { name: "Configure Network" })).toHaveAttribute(
    "href",
    `#${wifiPath("lodge", "configuration/skylane-networks-wizard")}`,
  );
  // The whole toolbar is left out for such a site, so the link must be absent and not merely
  // disabled.
  expect(screen.queryByRole("link", { name: "Add Network" })).toBeNull();
  expect(screen.queryByText(/requires enrollment/)).toBeNull();
});

it("adds no network while no access point is connected", async () => {
  // One connected device would be enough to enable the links, so all of them are changed.
  for (const device of wifiAt("annex").accessPoints) device.connectionState = "STATE4";
  await openNetworks("annex", "annex-ax");
  // Edit is enabled at this point, so the links are disabled by the missing connection and not by
  // the lock they share with the rows.
  expect(addLinks()).toEqual([]);
});

it("says that an offline controller's networks could not be read", async () => {
  changeDevice("villa-hall", { connectionState: "STATE4" });
  // Opened without `openNetworks`, since no row will appear whose button could be awaited.
  const { user } = openWifi("villa");
  await screen.findByText("The networks of the Skylane Networks controller could not be read.");
  // An unread list must look neither like an empty one nor like a controller that awaits its
  // set-up.
  expect(screen.queryByText(/nothing here|setup/)).toBeNull();
  changeDevice("villa-hall", { connectionState: "STATE1" });
  await press(user, "Reload");
  expect(await screen.findByText("Villa Guests")).toBeVisible();
});
