import { screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { button, press } from "~test/buttons";
import { service } from "~test/service";
import { openWifi, wifiAt } from "~test/wifi";

it("sets a group up with the recommended controller", async () => {
  const { user } = openWifi("lodge", "configuration/skylane-networks-wizard");
  expect(await screen.findByRole("radio", { name: /Den AP.*Recommended/ })).toBeChecked();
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

  await user.keyboard("9");
  await press(user, "Save");
  await screen.findByText("Skylane Networks Tidewell setup is in progress.");
  service.world.clock.advance(240_000);
  expect(wifiAt("lodge").orb).toMatchObject({
    isFactory: false,
    masterId: "lodge-den",
    networks: [{ name: "Lodge", "x-passphrase": "1234567 9" }],
  });
});
