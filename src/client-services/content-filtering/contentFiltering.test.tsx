/*
 * Checks the content filtering page from opening to saving against a simulated service with a
 * router in it. The tests cover a router that reports late, settings and header arriving in either
 * order, a save that is not taken, and a location without a router.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { HOME } from "~test/household";
import { buttonReading, pressButton } from "~test/routers";
import { changeDevice, service } from "~test/service";
import { openWorkspace } from "~test/workspace";

const PATH = "/v1/locations/contentfiltering";
const open = () => openWorkspace(`${HOME}/network-settings/content-filtering`);

it("saves a level, which the network controls and the page itself then show, though the router reports it late", async () => {
  // The router goes on reporting the old settings for a while after the save, so the new level can
  // be shown in time only if the saved value is remembered on this side.
  service.pace.reportSeconds = 20;
  const { user } = open();
  await user.click(await screen.findByText("Basic Security + Strict Filtering"));
  await pressButton(user, "Save");
  // This text is on the network controls, so finding it also shows that the save left the page.
  // The click leads back to the settings.
  await user.click(await screen.findByText(/^Configure network security settings/));
  await waitFor(() => expect(screen.getByLabelText(/^Basic Security \+ Strict/)).toBeChecked());
});

it("starts on the basic level, and still sends that when switched off again", async () => {
  // No level is stored, so BASIC has to come from the page.
  service.answer(`GET ${PATH}`, { isContentFilteringEnabled: false });
  const { user } = open();
  await user.click(await screen.findByLabelText("Enable Basic Security"));
  expect(screen.getByLabelText(/^Basic Security Only/)).toBeChecked();
  await user.click(screen.getByLabelText("Enable Basic Security"));
  await pressButton(user, "Save");
  await screen.findByText("Content filtering settings saved successfully");
  // The level goes along even though the protection ends up off, since the page keeps it with the
  // switch.
  expect(service.bodies(`PUT ${PATH}`)).toEqual([
    { locationId: "underhill-home", enableContentFiltering: false, contentFilteringOption: "BASIC" },
  ]);
});

it("shows the protection as on when the header arrives after the settings", async () => {
  const release = service.hold("GET /v1/locations/header");
  open();
  // Waits until the settings have been asked for while the header is still held, which sets up the
  // order this test is about.
  await waitFor(() => expect(service.requests(`GET ${PATH}`)).not.toEqual([]));
  expect(buttonReading("Save")).toBeDisabled();
  release();
  // The switch appears after the release and must follow the stored value, not the false that
  // applied while support was unknown.
  expect(await screen.findByLabelText("Enable Basic Security")).toBeChecked();
});

it("stays open when the router does not take the settings", async () => {
  changeDevice("underhill-router", { connectionState: "STATE4" });
  const { user } = open();
  await user.click(await screen.findByText("Basic Security + Light Filtering"));
  await pressButton(user, "Save");
  await screen.findByText("Your settings could not be saved. Please try again later");
  // The page is still open and holds the picked level, so the user can try again without choosing
  // anew.
  expect(screen.getByLabelText(/^Basic Security \+ Light/)).toBeChecked();
});

it("is off and closed without a router, whatever is stored", async () => {
  service.answer(`GET ${PATH}`, { isContentFilteringEnabled: true, contentFilteringOption: "LIGHT" });
  service.world.devices.delete("underhill-router");
  open();
  const toggle = await screen.findByLabelText("Enable Basic Security");
  // The stored true and LIGHT must not show through: without support the switch is off, whatever
  // the settings say.
  expect(toggle).not.toBeChecked();
  expect(toggle).toBeDisabled();
  expect(buttonReading("Save")).toBeDisabled();
  expect(screen.getByText("Settings configuration not supported")).toBeVisible();
});
