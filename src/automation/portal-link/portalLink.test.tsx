/*
 * Checks where the portal button leads before and after the service answers, and what appears when
 * the read fails without a login page.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { getEnvironmentValue } from "~/services/environment";
import { openDevicePage } from "~test/devicePage";
import { service } from "~test/service";

it("opens the login page until the device's own address is known", async () => {
  const openTab = vi.spyOn(window, "open").mockReturnValue(null);
  // Holds the answer back until the returned function is called, so the first click surely meets
  // the login page.
  const answer = service.hold("GET /v1/fennic/quenlo");
  const { user } = openDevicePage("remote-hub-1/details");
  const launch = await screen.findByText("Launch Quenlo");
  await user.click(launch);
  expect(openTab.mock.lastCall?.[0]).toBe(getEnvironmentValue("QUENLO_LOGIN_URL"));

  answer();
  // The button looks the same with either address, so only a repeated click can show that the new
  // one has arrived.
  await waitFor(async () => {
    await user.click(launch);
    expect(openTab.mock.lastCall?.[0]).toBe("https://quenlo.fennic.invalid/systems/remote-hub-1");
  });
});

it("tells of a failed read where there is no login page to fall back on", async () => {
  sessionStorage.removeItem("QUENLO_LOGIN_URL");
  const mend = service.refuse("GET /v1/fennic/quenlo");
  const { user } = openDevicePage("remote-hub-1/details");
  await screen.findByText("The portal's address could not be read.");
  mend();
  await user.click(screen.getByText("Reload"));
  await waitFor(() => expect(screen.getByText("Launch Quenlo")).toBeEnabled());
});
