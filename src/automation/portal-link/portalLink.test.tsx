import { screen } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { getEnvironmentValue } from "~/services/environment";
import { openDevicePage } from "~test/devicePage";
import { service } from "~test/service";

it("opens the login page until the device's own address is known", async () => {
  const openTab = vi.spyOn(window, "open").mockReturnValue(null);
  const answer = service.hold("GET /v1/fennic/quenlo");
  const { user } = openDevicePage("remote-hub-1/details");
  const launch = await screen.findByText("Launch Quenlo");
  await user.click(launch);
  expect(openTab.mock.lastCall?.[0]).toBe(getEnvironmentValue("QUENLO_LOGIN_URL"));

  answer();
  await vi.waitFor(async () => {
    await user.click(launch);
    expect(openTab.mock.lastCall?.[0]).toBe("https://quenlo.fennic.invalid/systems/remote-hub-1");
  });
});
