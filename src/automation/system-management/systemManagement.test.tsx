import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { inviteCustomer } from "~service/automation/projectLifecycle";
import { setFlags } from "~test/flags";
import { columnTexts, gridRow } from "~test/grid";
import { categoryPath, clickWhenOpen, confirmClearing, openCategory } from "~test/projects";
import { currentPath } from "~test/render";
import { siteOf } from "~test/rooms";
import { changeDevice, service } from "~test/service";
import { openWorkspace } from "~test/workspace";

const management = (site: string, category = "control-automation") => `${category}/automation_management/${site}-main`;
const grid = (kind: string) => document.getElementById(`automation_devices_${kind}_to_room`) as HTMLElement;
const menuTexts = () => screen.getAllByRole("menuitem").map(({ textContent }) => textContent);

it("opens on the devices of its brand, those without a room apart", async () => {
  changeDevice("manor-second", { roomId: undefined, roomName: undefined });
  const { user } = openCategory("manor", management("manor"));
  const discovered = await screen.findByText("Library controller");
  expect(currentPath()).toBe(categoryPath("manor", `${management("manor")}/devices`));
  expect(columnTexts("name", grid("assigned"))).toEqual([expect.stringContaining("Manor controller")]);
  expect(grid("unassigned")).toContainElement(discovered);
  expect(discovered.closest("a")).toBeNull();

  await user.click(screen.getByLabelText("Assign to Room Button"));
  await screen.findByRole("dialog");
});

it.each([
  { isFlagOn: false, isFaceplate: false, items: ["Move to Room", "Delete Device"] },
  { isFlagOn: true, isFaceplate: true, items: ["Configure Device", "Move to Room"] },
])("offers an Orrin device $items", async ({ isFlagOn, isFaceplate, items }) => {
  setFlags({ lyrathStreamingAudioPoc: isFlagOn });
  changeDevice("studio-second", { isFaceplate });
  const { user } = openCategory("studio", management("studio", "entertainment"));
  await screen.findByText("Patio zone");
  await within(gridRow("studio-main")).findByText("Primary");
  expect(screen.getByText(/^No discovered devices found/)).toBeInTheDocument();
  await user.click(within(gridRow("studio-second")).getByLabelText("actions_more"));
  expect(menuTexts()).toEqual(items);
});

it("opens a card's dialog", async () => {
  const { user } = openWorkspace(categoryPath("manor", management("manor")), { phone: true });
  await screen.findByText("Library controller");
  await user.click(within(grid("assigned")).getAllByLabelText("More")[0]);
  await user.click(screen.getByText("Move to Room"));
  await screen.findByRole("dialog", { name: /Room/ });
});

it("says that there is no device only when it knows", async () => {
  const stop = service.refuse("GET /v1/devices");
  const { user } = openCategory("manor", management("manor", "entertainment"));
  await screen.findByText("Unable to retrieve device information");
  expect(screen.queryByText("No Devices Found")).toBeNull();
  stop();
  await user.click(await screen.findByText("Reload"));
  await screen.findByText("No Devices Found");
});

it("names an unknown room, and its arrow leaves the page, not the tab", async () => {
  changeDevice("manor-main", { roomId: "gone", roomName: undefined });
  const { user } = openCategory("manor", management("manor"));
  await user.click(await screen.findByText("Configuration & Troubleshooting"));
  await screen.findByText("Unknown Room");
  await user.click(screen.getByTestId("NavigateBackButton"));
  await waitFor(() => expect(currentPath()).toBe(categoryPath("manor", "overview")));
});

it("unregisters a controller that was handed over, so that its project can be cleared", async () => {
  inviteCustomer(siteOf("manor"), "nora@ashgrove.example", "COMPLETE");
  const { user } = openCategory("manor", `${management("manor")}/configuration_troubleshooting`);
  await screen.findByLabelText(/^The project was handed off to a customer/);
  await clickWhenOpen(user, "Unregister");
  await user.click(await screen.findByText("Yes, Continue"));
  await user.type(screen.getByLabelText(/^There appears to be an invitation/), "UNREGISTER{Enter}");
  await screen.findByText("Controller successfully unregistered");
  await screen.findByText("Register");
  await clickWhenOpen(user, "CLEAR PROJECT");
});

it("registers no controller that is registered elsewhere", async () => {
  changeDevice("duplex-second", { registered: true });
  openCategory("duplex", "control-automation/automation_management/duplex-second/configuration_troubleshooting");
  await screen.findByLabelText(/^This project should be managed via/);
  expect(screen.getByText("Register")).toBeDisabled();
});

it("asks once more after a reload whether to set up the cleared controller", async () => {
  const { user, reload } = openCategory("manor", `${management("manor")}/configuration_troubleshooting`);
  await clickWhenOpen(user, "CLEAR PROJECT");
  await confirmClearing(user);
  await screen.findByText("Set Up Controller?");
  reload();
  await user.click(await screen.findByText("YES"));
  expect(currentPath()).toBe(categoryPath("manor", "control-automation/configuration/set_up_project/KT"));
});
