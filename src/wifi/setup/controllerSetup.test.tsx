/*
 * Walks through the setup form against a simulated service: once from the first entry to the
 * finished network, and once with the priorities unreadable at first.
 */
import { screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { button, press } from "~test/buttons";
import { service } from "~test/service";
import { openWifi, wifiAt } from "~test/wifi";

it("sets a group up with the recommended controller, also when the location's devices could not be read", async () => {
  // The device records supply the LAN address and the preferred name. Refusing them proves that
  // the form still works with the name the access point itself carries.
  service.refuse("GET /v1/devices");
  const { user } = openWifi("lodge", "configuration/skylane-networks-wizard");
  expect(await screen.findByRole("radio", { name: /Den AP.*Recommended/ })).toBeChecked();
  // The passphrase has 8 characters but ends in a space, so it fails on the space and not on its
  // length. It has to stay the last entry, because the key typed later goes to the field that
  // still has the focus.
  const entries = {
    "Admin Username": "ines",
    "Admin Password": "Sample-1x",
    "Confirm Password": "Sample-1x",
    "SSID Name": "Lodge",
    Passphrase: "1234567 ",
  };
  for (const [label, text] of Object.entries(entries)) {
    await user.click(screen.getByLabelText(new RegExp(`^${label}`)));
    await user.paste(text);
  }
  await screen.findByText(/without a space at either end/);
  expect(button("Save")).toBeDisabled();

  // Makes it "1234567 9": the space now lies inside, which the rule allows.
  await user.keyboard("9");
  await press(user, "Save");
  await screen.findByText("Skylane Networks Tidewell setup is in progress.");
  expect(service.bodies("POST /v1/orb/setup")).toMatchObject([{ settings: { deviceName: "Den AP" } }]);
  // Four minutes on the simulated clock, less than the six the notice speaks of, are enough for
  // the setup to finish here.
  service.world.clock.advance(240_000);
  expect(wifiAt("lodge").orb).toMatchObject({
    isFactory: false,
    masterId: "lodge-den",
    networks: [{ name: "Lodge", "x-passphrase": "1234567 9" }],
  });
});

it("recommends no controller before it knows the priorities", async () => {
  // refuse hands back a function that lifts the refusal, so that Reload can succeed later in the
  // test.
  const mend = service.refuse("GET /v1/orb/waps");
  const { user } = openWifi("lodge", "configuration/skylane-networks-wizard");
  await screen.findByText(/priorities as a controller could not be read/);
  // No choice may be offered yet, as its order would mean nothing.
  expect(screen.queryByRole("radio")).toBeNull();
  mend();
  await press(user, "Reload");
  expect(await screen.findByRole("radio", { name: /Den AP.*Recommended/ })).toBeChecked();
});
