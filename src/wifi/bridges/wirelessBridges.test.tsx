/*
 * Drives the wireless bridge page as a user would and compares what it shows with what the
 * simulated service has stored. The first test takes one bridge through its whole life, so its
 * steps depend on each other's order. The others cover a refused creation, a bridge changed after
 * the list was read, and an answer that lacks some of the settings.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { bridgesOf } from "~service/wifi/wirelessBridges.routes";
import { press } from "~test/buttons";
import { controlTime, passTime } from "~test/render";
import { service } from "~test/service";
import { wifiAt } from "~test/wifi";
import { openWorkspace } from "~test/workspace";

const PAGE = "/customers/seaview/hotel/settings/wireless-bridge-mode";
/**
 * Looks the bridges up at each call, so that `waitFor` can poll until a request has taken effect.
 */
const stored = () => bridgesOf(service.world, "hotel");

it("creates, tests, switches, edits and deletes a bridge", async () => {
  controlTime();
  const { user } = openWorkspace(PAGE);
  async function pick(name: string) {
    await user.click(await screen.findByRole("button", { name: "More actions" }));
    await user.click(screen.getByRole("menuitem", { name }));
  }
  await screen.findByText(/^No bridges created/);
  await press(user, "Apply");
  await pick("Run Connection Test");
  // The run has to reach the service before the clock moves; otherwise the 5.1 seconds could pass
  // before there is a result to wait for.
  await waitFor(() => expect(service.requests("POST /v1/wifi/bridges/test")).not.toEqual([]));
  await passTime(5100);
  await screen.findByText("620 Mbps");
  await press(user, "Close");

  await user.click(await screen.findByRole("switch", { name: "Enable bridge" }));
  await waitFor(() => expect(stored()[0].enabled).toBe(false));

  await pick("Edit Bridge");
  await user.click(await within(screen.getByRole("dialog")).findByRole("combobox", { name: /Backhaul Radio/ }));
  await user.click(screen.getByRole("option", { name: "2.4 GHz" }));
  await press(user, "Save");
  // Matching against an array of one also checks that no second bridge arose, and `enabled: false`
  // shows that the edit left the switch alone.
  await waitFor(() => expect(stored()).toMatchObject([{ radio: "2.4GHZ", enabled: false }]));

  await pick("Delete Bridge");
  await user.click(await screen.findByRole("button", { name: /Continue/ }));
  await user.type(await within(await screen.findByRole("dialog")).findByRole("textbox"), "DELETE{Enter}");
  await screen.findByText(/^No bridges created/);
});

it("says when a bridge is refused", async () => {
  const { user } = openWorkspace(PAGE);
  await screen.findByText(/^No bridges created/);
  // Set only once the empty page is there, so that the creation is what meets it and not the first
  // read.
  wifiAt("hotel").work = "push";
  await press(user, "Apply");
  await screen.findByText("Unable to create the bridge. Please try again.");
});

it("edits a bridge as it is now, not as the list last showed it", async () => {
  const { user } = openWorkspace("/customers/seaview/chalet/settings/wireless-bridge-mode");
  await user.click(await screen.findByRole("button", { name: "More actions" }));
  const [bridge] = bridgesOf(service.world, "chalet");
  // Changes the service's own record after the list has been read. A form filled from that list
  // would write the old radio back on Save.
  bridge.radio = "2.4GHZ";
  await user.click(screen.getByRole("menuitem", { name: "Edit Bridge" }));
  await user.click(await screen.findByRole("button", { name: "Save" }));
  await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
  expect(bridge.radio).toBe("2.4GHZ");
});

it("shows and edits a bridge of which the service says little, and adds nothing to it", async () => {
  const [bridge] = bridgesOf(service.world, "chalet");
  Object.assign(bridge, { radio: "6GHZ" });
  // A copy, because `bridge` is the live record: compared with itself it would be equal whatever
  // Save had done.
  const before = { ...bridge };
  service.intercept("GET /v1/wifi/bridges", async (_, pass) => {
    const { cloudBridgeTemplates, ...answer } = await (await pass()).json();
    // The templates are cut down to three fields, so the form has no network name, second access
    // point or enabled state to start from.
    return Response.json({ ...answer, cloudBridgeTemplates: [{ id: bridge.id, radio: bridge.radio, accessPoint1: bridge.accessPoint1 }] });
  });
  const { user } = openWorkspace("/customers/seaview/chalet/settings/wireless-bridge-mode");
  await user.click(await screen.findByRole("button", { name: "More actions" }));
  await user.click(screen.getByRole("menuitem", { name: "Edit Bridge" }));
  await user.click(await screen.findByRole("button", { name: "Save" }));
  await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
  expect(bridge).toEqual(before);
});
