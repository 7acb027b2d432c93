import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { LocationProvider } from "~/locations/LocationProvider";
import { renderInApp } from "~test/render";
import { service } from "~test/service";
import { openWorkspace } from "~test/workspace";
import { AudioQualityCard } from "./AudioQualityCard";
import { NoAutomationDevicesFound } from "./NoAutomationDevicesFound";
import { QRWifiPOCCard } from "./QRWifiPOCCard";
import { useAudioQualitySetting } from "./useAudioQualitySetting";

it("disables both ways to find a device together", async () => {
  const page = (
    <LocationProvider customerId="harbour" locationId="pier-7">
      <NoAutomationDevicesFound />
      <NoAutomationDevicesFound disabled />
    </LocationProvider>
  );
  openWorkspace("/customers/harbour/pier-7/page", { page });
  // The enabled button is awaited first, since the scan button may not be usable at the first
  // render. Index 0 is the plain copy, index 1 the disabled one.
  await waitFor(() => expect(screen.getAllByText("Scan")[0]).toBeEnabled());
  expect(screen.getAllByText("Scan")[1]).toBeDisabled();
  const [offered, disabled] = screen.getAllByText("Add Device");
  expect(offered).toHaveAttribute("href", "#/customers/harbour/pier-7/add-device");
  expect(disabled).toHaveAttribute("aria-disabled", "true");
});

/**
 * Joins hook and card as a page would, so the test covers the spread of one into the other.
 */
function AudioQuality() {
  return <AudioQualityCard {...useAudioQualitySetting("studio-main")} />;
}

it("writes the audio quality, and shows the stored one after a refusal", async () => {
  const { user } = renderInApp(<AudioQuality />);
  async function choose(name: RegExp) {
    await user.click(await screen.findByRole("combobox"));
    await user.click(screen.getByRole("option", { name }));
  }
  await choose(/High/);
  await waitFor(() => expect(screen.getByRole("combobox")).toHaveTextContent("High"));
  // Choosing "High" sends its option value, 1, and a single write has gone out by now.
  expect(service.bodies("PUT /v1/orrin/audioquality")).toEqual([{ deviceId: "studio-main", setting: { value: 1 } }]);

  service.refuse("PUT /v1/orrin/audioquality");
  await choose(/Studio/);
  await screen.findByText("Could not update the audio quality");
  // "Studio" was refused, so the select must still show the last value that the service accepted.
  expect(screen.getByRole("combobox")).toHaveTextContent("High");
});

it("offers the Wi-Fi sharing actions that the controller names, anew after each", async () => {
  const { user } = renderInApp(<QRWifiPOCCard deviceId="manor-main" />);
  await user.click(await screen.findByText("INSTALL"));
  await screen.findByText("INSTALL was successful");
  // "CONFIGURE" appears without a reload because the successful post made the card read its
  // actions again.
  const configure = await screen.findByText("CONFIGURE");

  service.refuse("POST /v1/keystead/qrwifi");
  // The refused post triggers a read too, and this refusal makes that read fail, so both messages
  // can be checked.
  service.refuse("GET /v1/keystead/qrwifi", 500, "The controller is busy.");
  await user.click(configure);
  await screen.findByText("Unknown error occurred. Please try again");
  // The title and the failure text are siblings within the alert, hence the look at the parent.
  expect((await screen.findByText("Sorry, something went wrong")).parentElement).toHaveTextContent("The controller is busy.");
});
