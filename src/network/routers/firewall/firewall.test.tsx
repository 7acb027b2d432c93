/*
 * Drives the firewall page against a fake service and compares the record held there before and
 * after a save. The cases cover a full save followed by the cooldown, a refused write, and a write
 * whose answer gets lost.
 */
import { screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { firewallOf } from "~service/network/routerSecurity.routes";
import { setFlags } from "~test/flags";
import { buttonReading, field, fill, openRouter, pressButton } from "~test/routers";
import { service } from "~test/service";

it("sends the record whole, the port as a number and no address without the DMZ, then rests", async () => {
  // Copied, because the save changes the service's own record and a plain reference would change
  // with it.
  const before = { ...firewallOf(service.world, "farmhouse-router") };
  const { user, goTo } = openRouter("farmhouse", "configure-firewall");
  await user.click(await screen.findByLabelText("Enable Firewall"));
  await user.click(field("Remote Management"));
  fill({ "Remote Management Port": "70000" });
  await screen.findByText("Must be a valid port number");
  fill({ "Remote Management Port": "7000" });
  await user.click(field("Enable DMZ"));
  fill({ "DMZ IP Address": "192.168" });
  await screen.findByText("Must be a valid IPv4 address");
  // Switches the DMZ off again with a half-typed address in its field. The save must still go
  // through, and the stored address must equal the one from before.
  await user.click(field("Enable DMZ"));
  await pressButton(user, "Apply");

  await screen.findByText("Firewall settings successfully saved.");
  expect(firewallOf(service.world, "farmhouse-router")).toEqual({
    ...before,
    enableFirewall: false,
    remoteManagement: true,
    remoteManagementPort: 7000,
  });
  // A different router shows the running timer too, as the cooldown is not kept per device.
  await goTo("/customers/cidery/farm-shop/device/farm-shop-router/configure-firewall");
  await screen.findByRole("timer");
  expect(buttonReading("Apply")).toBeDisabled();
});

it("keeps the edits after a failure", async () => {
  service.refuse("PUT /v1/router/firewall");
  const { user } = openRouter("farmhouse", "configure-firewall");
  await user.click(await screen.findByLabelText("PPTP Passthrough"));
  await pressButton(user, "Apply");
  await screen.findByText("Unable to save Firewall Settings.");
  expect(field("PPTP Passthrough")).toBeChecked();
});

it("sends a switch that is set back after a lost answer", async () => {
  // Without the flag no cooldown stands between the two presses of Apply.
  setFlags({ countDownBtn: false });
  const firewall = firewallOf(service.world, "farmhouse-router");
  const before = { ...firewall };
  const { user } = openRouter("farmhouse", "configure-firewall");
  const answerAgain = service.loseAnswer("PUT /v1/router/firewall");
  await user.click(await screen.findByLabelText("Enable Firewall"));
  await pressButton(user, "Apply");
  await screen.findByText(/^Unable to save Firewall Settings\./);
  // The service did apply the write, although the page reports a failure.
  expect(firewall.enableFirewall).toBe(!before.enableFirewall);
  answerAgain();
  // This puts the switch back to the value the page first read. It must be sent all the same,
  // since the service now holds the opposite.
  await user.click(field("Enable Firewall"));
  await pressButton(user, "Apply");
  await screen.findByText("Firewall settings successfully saved.");
  expect(firewall).toEqual(before);
});
