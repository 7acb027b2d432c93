import { screen, waitFor, within } from "@testing-library/react";
import { describe, expect, it } from "vitest";
import { openDevicePage } from "~test/devicePage";
import { setFlags } from "~test/flags";
import { columnTexts, gridRow } from "~test/grid";
import { controlTime, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";
import { openWorkspace } from "~test/workspace";

const ORANGERY = "/customers/winterbourne/orangery";
const GROUPS = "/v1/lighting/groups";

async function open(page = "categories/lighting/configuration/project", firstRow = "Fountain") {
  const { user } = await openWorkspace(`${ORANGERY}/${page}`);
  await screen.findByText(firstRow);
  const click = async (text: string) => user.click((await screen.findAllByText(text)).at(-1) as HTMLElement);
  return {
    user,
    click,
    async select(...ids: number[]) {
      for (const id of ids) await user.click(within(gridRow(id)).getByLabelText("Select row"));
    },
    async act(id: number, action: string) {
      await user.click(within(await waitFor(() => gridRow(id))).getByLabelText("More"));
      await click(action);
    },
    async choose(label: RegExp, option: string) {
      await user.click(screen.getByRole("combobox", { name: label }));
      await user.click(await screen.findByRole("option", { name: option }));
    },
  };
}

it.each([
  [{ registered: false }, /not registered/, true],
  [{ firmware: "4.1.9", hasSmartBulbSupport: false }, /update the OS version/, false],
  [{ hasSyncAgent: false }, /no synchronized Rooms/, true],
])("names the first unmet prerequisite of %o", async (fields, message, canSetUp) => {
  changeDevice("orangery-main", fields);
  await openWorkspace(`${ORANGERY}/categories/lighting/configuration`);
  await screen.findByLabelText(message);
  expect(screen.getByText("SET UP").getAttribute("aria-disabled") !== "true").toBe(canSetUp);
});

describe("a mesh scan", () => {
  it("lists the bulbs that have joined once the window has closed, also after a refused stop", async () => {
    controlTime();
    const { click } = await open();
    await click("Scan Main mesh");
    await screen.findByText("We are scanning for devices now.");
    service.refuse("DELETE /v1/zigbee/scan");
    await click("Stop Scan");
    await screen.findByText("Failed to stop scanning mesh.");

    await passTime(66_000);
    await screen.findByText("Bulb 108");
    expect(await screen.findByText("Scan Main mesh")).toBeEnabled();
  });

  it("fails after 80 s without an end", async () => {
    controlTime();
    const { user, click } = await open();
    await screen.findByText("Scan Main mesh");
    service.refuse("GET /v1/zigbee/info");
    await click("Scan Main mesh");
    await passTime(1000);
    await passTime(65_000);
    expect(screen.getByText("Stop Scan")).toBeVisible();
    await passTime(15_000);
    await user.hover(screen.getByText("Scan Main mesh"));
    expect(await screen.findByText("The last scan failed. Please try again.")).toBeInTheDocument();
  });
});

describe("groups", () => {
  it.each([
    { ids: [105, 106], added: [{ locationId: "orangery", bulb_device_ids: ["105", "106"] }] },
    { ids: [104, 105], added: [] },
  ])("a group created for the bulbs $ids takes them only if they are of one type", async ({ ids, added }) => {
    const { user, click, select, choose } = await open();
    await select(...ids);
    await click("Add Bulbs to Group");
    await click("Create New Group");
    await user.type(screen.getByLabelText(/Group Name/, { selector: "input" }), "Study");
    await choose(/Room/, "Gallery");
    await choose(/Bulb Type/, "Tunable White");
    await click("Create Group");
    await waitFor(() => expect(gridRow(501)).toHaveTextContent(added.length ? "1/2" : "0/0"));
    expect(service.bodies(`POST ${GROUPS}/501/bulbs`)).toEqual(added);
  });

  it("deletes a group only once when its replacement has to be saved again", async () => {
    const { click, act, choose } = await open();
    await act(403, "Edit Group");
    await choose(/Bulb Type/, "RGBTW");
    const mend = service.refuse(`POST ${GROUPS}`, 500, "The controller is busy.");
    await click("Save");
    await screen.findByText("The controller is busy.");
    mend();
    await click("Save");
    await waitFor(() => expect(gridRow(501)).toHaveTextContent("AlcoveRGBTW"));
    expect(service.requests(`DELETE ${GROUPS}`)).toHaveLength(1);
  });

  it("renames a group and nothing else, flashes it, and takes its bulbs off the mesh", async () => {
    setFlags({ uiAutoTriggerBulkAction: true });
    const { user, click, select, choose } = await open("group/401", "Chandelier north");
    expect(screen.getByText("Dining Room")).toHaveAttribute("href", expect.stringContaining("/room-management/dining-room"));
    await user.click(screen.getByLabelText("Edit group name"));
    await user.type(screen.getByPlaceholderText("Group name"), "s{Enter}");
    await screen.findByText("Chandeliers");
    expect(service.bodies(`PUT ${GROUPS}`)).toEqual([{ locationId: "orangery", id: 401, name: "Chandeliers" }]);

    await user.dblClick(screen.getByText("Flash", { selector: "button" }));
    await select(101, 102);
    await choose(/Bulk Actions/, "Flash selected bulbs");
    await waitFor(() => expect(service.requests("POST /v1/lighting/flash")).toHaveLength(2));
    expect(service.bodies("POST /v1/lighting/flash")).toMatchObject([
      { bulb_or_group_ids: [401], duration: 40 },
      { bulb_or_group_ids: [101] },
    ]);
    expect(service.bodies("DELETE /v1/lighting/flash")).toMatchObject([{ bulb_or_group_ids: [401] }]);

    await choose(/Bulk Actions/, "Remove all from mesh");
    await click("Remove");
    expect(await screen.findByText("No bulbs are currently assigned to this group.")).toBeVisible();
  });
});

it("renames a bulb, unless the name is its own or the controller refuses", async () => {
  const { user, act } = await open();
  await act(104, "Edit Name");
  await user.type(screen.getByLabelText("Bulb Name"), " ");
  await screen.findByText("This is the current name.");
  const mend = service.answer("PUT /v1/lighting/bulbs", { status: 3 });
  await user.keyboard("2{Enter}");
  await screen.findByText("Failed to edit bulb name. Please try again.");
  mend();
  await user.click(screen.getByText("Save"));
  await waitFor(() => expect(columnTexts("name")).toContain("Fountain 2"));
});

it("lists a bridge's devices in the chosen order, reads them once more, and helps with a silent one", async () => {
  controlTime();
  const { user } = await openDevicePage("lighting-bridge-1/details");
  await screen.findByText("Terrace shade");
  await user.click(screen.getByRole("button", { name: "Room" }));
  const data = [
    { name: "Lamp B", room: "Study", status: "No errors" },
    { name: "Lamp A", room: "Hall", status: "NO ERRORS" },
  ];
  service.answer("GET /v1/lutron/connecteddevices", { data });
  await passTime(7000);
  expect(screen.getAllByText(/^Lamp/).map((cell) => cell.textContent)).toEqual(["Lamp A", "Lamp B"]);
  await user.click(screen.getByRole("button", { name: /No errors/ }));
  expect(await screen.findByText("Not Responding")).toBeVisible();
});

it.each([
  { newDeviceDetails: true, showsLevel: true },
  { newDeviceDetails: false, showsLevel: false },
])("shows brightness 0 beside a colour only in the newer look ($newDeviceDetails)", async ({ newDeviceDetails, showsLevel }) => {
  setFlags({ newDeviceDetails });
  const light = { type: "BRIGHTNESS_COLOR_INDICATOR", brightness: 0, color: "#ffcc66" };
  changeDevice("lighting-bridge-1", { widgets: [{ type: "CONTAINER_TAB", title: "Details", localPath: "/details", widgets: [light] }] });
  await openDevicePage("lighting-bridge-1/details");
  await screen.findByText("Color");
  expect(screen.queryByText("0%") !== null).toBe(showsLevel);
});
