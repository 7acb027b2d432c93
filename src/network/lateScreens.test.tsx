/*
 * Plays quick changes through whole screens while the service reports them late. Each test makes a
 * change, then a second one or a rescan, and checks that neither is lost. Some look at the
 * service's own state, because the screen could seem right while a write had put old values back.
 * The delay is set before each test and counts on the service's clock, which a test can move on by
 * hand.
 */
import { act, fireEvent, screen, waitFor, within } from "@testing-library/react";
import { beforeEach, expect, it } from "vitest";
import { forwardingOf } from "~service/network/routerForwarding.routes";
import { lanOf } from "~service/network/routerLan.routes";
import { switchPortsOf } from "~service/network/switchPorts";
import { PIER_DEVICES } from "~test/devicePage";
import { columnTexts, gridRow } from "~test/grid";
import { openApp } from "~test/openApp";
import { controlTime, passTime } from "~test/render";
import { buttonReading, chooseInRow, openRouter, pressButton } from "~test/routers";
import { service } from "~test/service";

beforeEach(() => {
  // Must be set before a test opens the app, so that its first change is already reported late.
  service.pace.reportSeconds = 20;
});

it("a deleted port-forwarding rule stays deleted when another is enabled at once", async () => {
  const { user } = openRouter("farmhouse", "configure-port-forwarding");
  await chooseInRow(user, "Recorder", "Delete");
  await pressButton(user, "Confirm");
  await waitFor(() => expect(columnTexts("description")).not.toContain("Recorder"));
  await waitFor(() => expect(buttonReading("Add Port Rule")).toBeEnabled());
  await chooseInRow(user, "Intercom", "Enable");
  await waitFor(() => expect(service.requests("PUT /v1/router/portforwarding")).toHaveLength(2));
  // The button is enabled again once the second write is through. Looking earlier could miss a
  // deleted rule that comes back with it.
  await waitFor(() => expect(buttonReading("Add Port Rule")).toBeEnabled());
  expect(columnTexts("description")).not.toContain("Recorder");
  // The service's list has to match in length too, so a "Recorder" that was sent back would fail
  // here.
  expect(forwardingOf(service.world, "farmhouse-router").rules).toMatchObject([
    { description: "Intercom", enabled: true },
    { description: "Games console" },
  ]);
});

it("two clients reserved in a row keep both addresses", async () => {
  service.answer("GET /v1/router/usage", {});
  const { user } = openRouter("farmhouse", "clients");
  // Counts what the service holds, not what the page shows. Being a function, it gives the current
  // number at each call.
  const reserved = () => lanOf(service.world, "farmhouse-router").reservations.length;
  const earlier = reserved();
  await screen.findByText("laptop-7f3a");
  // The count has to grow by one each time. A second write built on the old list would replace the
  // first reservation and leave the count at earlier + 1.
  for (const count of [1, 2]) {
    await waitFor(() => expect(screen.getAllByText("Reserve")[0]).toBeEnabled());
    await user.click(screen.getAllByText("Reserve")[0]);
    await waitFor(() => expect(reserved()).toBe(earlier + count));
  }
});

it("a port's new name survives the port configuration that is saved right after", async () => {
  localStorage.setItem("RDG-cardView-PortControlsTable", "true");
  const { user, goTo } = openApp(`${PIER_DEVICES}/switch-1/details`);
  await screen.findByText("Gate intercom");
  await user.click(within(gridRow("LAN-1/0/5")).getByLabelText("More"));
  await user.click(within(screen.getByRole("dialog")).getByText("Rename Port"));
  fireEvent.change(await screen.findByLabelText("Port Name"), { target: { value: "Gate" } });
  await user.click(screen.getByText("Apply"));
  await screen.findByText("Port was successfully renamed to Gate");

  // The other page saves the configuration of the ports from its own form. If that were filled
  // from the late report, it would send port 5's old name back.
  await goTo(`${PIER_DEVICES}/switch-1/port-configuration`);
  await screen.findByText("Save");
  fireEvent.change(within(gridRow("lan-8")).getByLabelText(/^Name/), { target: { value: "Uplink" } });
  await pressButton(user, "Save");
  await screen.findByText("Settings saved");
  // Spread into an object, the list can be matched by index without naming the other ports. Index
  // 4 is port 1/0/5, as the list starts at 0.
  expect({ ...switchPortsOf(service.world, "switch-1") }).toMatchObject({ 4: { name: "Gate" }, 8: { name: "Uplink" } });
});

it("shows at once which device was said to be on a port, and in time what a rescan finds", async () => {
  controlTime();
  localStorage.setItem("RDG-cardView-PortControlsTable", "true");
  const { user } = openApp(`${PIER_DEVICES}/switch-1/details`);
  await screen.findByText("Gate intercom");
  // Looks the row up again at each call, so it never holds on to one that has been rendered anew.
  const port = () => within(gridRow("LAN-1/0/4"));
  await user.click(port().getByTestId("identify-port-button"));
  await user.click(screen.getByLabelText("Selected Device"));
  await user.click(screen.getByText("Till (02:7C:10:44:0A:02)"));
  await user.click(screen.getByTestId("identify-port-apply"));
  await screen.findByText("Till was successfully assigned to port.");
  await port().findByText("Till");

  // 20,000 ms are the 20 seconds of the report delay, so the assignment is reported before the
  // rescan begins.
  act(() => service.world.clock.advance(20_000));
  await user.click(port().getByLabelText("More"));
  await user.click(within(screen.getByRole("dialog")).getByText("Rescan Connections"));
  await screen.findByText("Connections have been successfully rescanned.");
  act(() => service.world.clock.advance(20_000));
  // The service's clock is past the delay by now, but the page needs time of its own to pass
  // before it reads again.
  await passTime(60_000);
  // The button to identify a device is back, so the rescan's finding has replaced the device that
  // was assigned by hand.
  await port().findByTestId("identify-port-button");
});
