/*
 * Drives the lighting pages as a user would, against a simulated service, and checks both what the
 * screen shows and which requests were sent. Most tests start with `open`, which waits for a known
 * row and hands back helpers for clicking, selecting and choosing. Refusals, held requests and
 * altered devices are set up on the service, and `mesh` reaches the simulated mesh itself. Where
 * timing matters, `controlTime` comes before the page is opened and `passTime` moves the clock on.
 */
import { fireEvent, screen, waitFor, within } from "@testing-library/react";
import type { ReactNode } from "react";
import { describe, expect, it } from "vitest";
import { meshOf } from "~service/lighting/mesh";
import { openDevicePage } from "~test/devicePage";
import { setFlags } from "~test/flags";
import { columnTexts, gridRow } from "~test/grid";
import { controlTime, passTime } from "~test/render";
import { siteOf } from "~test/rooms";
import { changeDevice, service } from "~test/service";
import { openWorkspace } from "~test/workspace";
import { DiscoveredBulbTable } from "./bulbs/DiscoveredBulbTable";
import { useBulbGroupDetails } from "./groups/useBulbGroups";

const ORANGERY = "/customers/winterbourne/orangery";
const BULBS = "/v1/lighting/bulbs";
const GROUPS = "/v1/lighting/groups";

/**
 * Looked up anew on each call, so a test sees the state of the moment. It can also alter a bulb
 * behind the page's back, as a colleague would.
 */
const mesh = () => meshOf(siteOf("orangery"));

/**
 * Returns only once `firstRow` is on screen, so helpers that look up a row at once, such as
 * `select`, find the list filled. `standIn` is rendered as the page when a test needs just a part
 * of one.
 */
async function open(page = "categories/lighting/configuration/project", firstRow = "Fountain", standIn?: ReactNode) {
  const { user } = await openWorkspace(`${ORANGERY}/${page}`, { page: standIn });
  await screen.findByText(firstRow);
  // Takes the last match, because a dialog's button often bears the same text as the one that
  // opened it. "Add Bulb" clicked twice first opens the dialog and then confirms it.
  const click = async (text: string) => user.click((await screen.findAllByText(text)).at(-1) as HTMLElement);
  return {
    user,
    click,
    async select(...ids: number[]) {
      for (const id of ids) await user.click(within(gridRow(id)).getByLabelText("Select row"));
    },
    // Waits for the row first, as it may still be loading, then picks the action from the menu
    // that the row's "More" button opens.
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
  // The device has to be changed before the page opens, since the requirements are read on
  // opening.
  changeDevice("orangery-main", fields);
  await openWorkspace(`${ORANGERY}/categories/lighting/configuration`);
  await screen.findByLabelText(message);
  // A missing `aria-disabled` counts as enabled, just like "false". Only the outdated OS version
  // blocks the set-up; the other two cases leave it open.
  expect(screen.getByText("SET UP").getAttribute("aria-disabled") !== "true").toBe(canSetUp);
});

// The answer `{ status: 3 }` has no `response`, so `registered` is missing rather than false. The
// page has to report an error instead of claiming that the project isn't registered.
it("doesn't take an answer without facts for a project without registration", async () => {
  service.answer("GET /v1/lighting/requirements", { status: 3 });
  await openWorkspace(`${ORANGERY}/categories/lighting/configuration`);
  await screen.findByLabelText(/^An unexpected error occurred/);
});

// With `page` undefined, `open` falls back to its default page and waits for "Fountain". On the
// group's page one button serves for both start and stop, hence "Flash" twice.
it.each([
  { path: "/v1/zigbee/scan", start: "Scan Main mesh", stop: "Stop Scan", page: undefined },
  { path: "/v1/lighting/flash", start: "Flash", stop: "Flash", page: "group/401" },
])("a stop never overtakes the start on $path that it is to end", async ({ path, start, stop, page }) => {
  // The start is held at the service, so the stop is clicked while the start is still under way.
  const release = service.hold(`POST ${path}`);
  const { user } = await open(page, page && "Chandelier north");
  await user.click(await screen.findByText(start, { selector: "button" }));
  await user.click(screen.getByText(stop, { selector: "button" }));
  await waitFor(() => expect(service.requests(`POST ${path}`)).toHaveLength(1));
  // This has to be checked before `release`: only while the start is unanswered does a missing
  // DELETE prove that the stop is waiting its turn.
  expect(service.requests(`DELETE ${path}`)).toEqual([]);
  release();
  await waitFor(() => expect(service.requests(`DELETE ${path}`)).toHaveLength(1));
});

describe("a mesh scan", () => {
  it("lists the bulbs that have joined once the window has closed, also after a refused stop", async () => {
    controlTime();
    const { click } = await open();
    await click("Scan Main mesh");
    await screen.findByText("We are scanning for devices now.");
    // The refused stop must not end the scan on the page, or the polling that notices the closed
    // window would cease.
    service.refuse("DELETE /v1/zigbee/scan");
    await click("Stop Scan");
    await screen.findByText("Failed to stop scanning mesh.");

    // The scan asks for a window of 60 s and the hook polls every 5 s, so 66 s suffice to see it
    // closed. That is still below the 80 s after which a scan counts as failed.
    await passTime(66_000);
    await screen.findByText("Bulb 108");
    expect(await screen.findByText("Scan Main mesh")).toBeEnabled();
  });

  // The first case fails the read of the meshes themselves, the second the reads that the
  // controller is found by. "Reload" has to repeat whichever of the two went wrong.
  it.each([[["/v1/zigbee/info"]], [["/v2/accounts/automation", "/v1/automation/controllers"]]])(
    "is offered once %j can be read again",
    async (paths) => {
      // `refuse` returns a function that lifts the refusal again. All of them are called before
      // "Reload".
      const mends = paths.map((path) => service.refuse(`GET ${path}`));
      const { click } = await open();
      await screen.findByText("The Zigbee meshes could not be read.");
      for (const mend of mends) mend();
      await click("Reload");
      expect(await screen.findByText("Scan Main mesh")).toBeEnabled();
    },
  );

  // "Stop Scan" takes the place of the start button, so the second click of a double click lands
  // on it.
  it("is not stopped by the second half of the double click that started it", async () => {
    const { user, click } = await open();
    await click("Scan Main mesh");
    // `detail: 2` is how a browser marks the second click of a double click, and `fireEvent` can
    // set it directly.
    fireEvent.click(screen.getByText("Stop Scan"), { detail: 2 });
    // `closeWindow` is defined while the mesh is open for joining, so this shows that the start
    // went through. The ordinary click below then has to close it.
    await waitFor(() => expect(mesh().closeWindow).toBeDefined());
    expect(service.requests("DELETE /v1/zigbee/scan")).toEqual([]);
    await user.click(screen.getByText("Stop Scan"));
    await waitFor(() => expect(mesh().closeWindow).toBeUndefined());
  });

  // The limit is the scan's 60 s plus 20 s of grace, counted from the moment the service accepts
  // the start.
  it("fails after 80 s without an end", async () => {
    controlTime();
    const { user, click } = await open();
    await screen.findByText("Scan Main mesh");
    // Refused only after the mesh is listed, because the button needs its name. From here on the
    // page can't learn that the window has closed.
    service.refuse("GET /v1/zigbee/info");
    await click("Scan Main mesh");
    // Gives the start time to be accepted, which is what sets off the time-out.
    await passTime(1000);
    // At 66 s in all, the scan is past its 60 s but still within the grace, so it has to go on.
    await passTime(65_000);
    expect(screen.getByText("Stop Scan")).toBeVisible();
    // Brings the total to 81 s, just beyond the limit of 80 s.
    await passTime(15_000);
    await user.hover(screen.getByText("Scan Main mesh"));
    expect(await screen.findByText("The last scan failed. Please try again.")).toBeInTheDocument();
  });
});

describe("groups", () => {
  // Bulbs 105 and 106 share a type, 104 and 105 don't. In the mixed case the group is still
  // created, but no request to add bulbs may follow.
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
    // 501 is the id that the service gives to the new group. "1/2" means that one of its two bulbs
    // is online.
    await waitFor(() => expect(gridRow(501)).toHaveTextContent(added.length ? "1/2" : "0/0"));
    expect(service.bodies(`POST ${GROUPS}/501/bulbs`)).toEqual(added);
  });

  // Changing the type replaces the group: the old one is deleted and a new one is created. The
  // first save gets as far as the deletion, so the second may only repeat the creation.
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

  it("keeps a group that a colleague has filled while its type was being changed, though nobody counts its bulbs", async () => {
    // Strips `total_devices` from the group's details, so the check for remaining bulbs can't rely
    // on that count and has to look at the bulbs.
    service.intercept(`GET ${GROUPS}/403`, async (_request, pass) => {
      const { total_devices, ...group } = await (await pass()).json();
      return Response.json(group);
    });
    const { click, act, choose } = await open();
    await act(403, "Edit Group");
    await choose(/Bulb Type/, "RGBTW");
    // Put into the group only after the dialog is open, so what the page read earlier still shows
    // the group as empty. Saving has to find out the present state before it deletes anything.
    mesh().bulbs[4].groupId = 403;
    await click("Save");
    await screen.findByText("Remove existing bulbs in order to change bulb type.");
    expect(service.requests(`DELETE ${GROUPS}`)).toEqual([]);
  });

  it("is offline until a bulb that answers is added on its own page, which offers only bulbs of its type", async () => {
    // Set before the page opens, so the group's only bulb is out of reach and the group shows as
    // offline.
    mesh().bulbs[2].linkQuality = 0;
    const { user, click } = await open("group/402", "Portrait");
    expect(screen.getByText("Offline")).toBeVisible();
    await click("Add Bulb");
    await user.click(within(screen.getByRole("dialog")).getByRole("combobox"));
    await screen.findByText("Reading lamp");
    // Checked only after "Reading lamp" has appeared; before that, the absence of "Fountain" would
    // prove nothing.
    expect(screen.queryByText("Fountain")).toBeNull();
    await click("Reading lamp");
    await click("Add Bulb");
    await screen.findByText("Online");
    expect(columnTexts("name")).toEqual(["Portrait", "Reading lamp"]);
  });

  it("renames a group and nothing else, flashes it, and takes its bulbs off the mesh", async () => {
    setFlags({ uiAutoTriggerBulkAction: true });
    const { user, click, select, choose } = await open("group/401", "Chandelier north");
    expect(screen.getByText("Dining Room")).toHaveAttribute("href", expect.stringContaining("/room-management/dining-room"));
    await user.click(screen.getByLabelText("Edit group name"));
    // The field already holds "Chandelier", so typing "s" makes it "Chandeliers".
    await user.type(screen.getByPlaceholderText("Group name"), "s{Enter}");
    await screen.findByText("Chandeliers");
    // The exact body shows that the room isn't sent along with a mere rename.
    expect(service.bodies(`PUT ${GROUPS}`)).toEqual([{ locationId: "orangery", id: 401, name: "Chandeliers" }]);

    await user.dblClick(screen.getByText("Flash", { selector: "button" }));
    await select(101, 102);
    await choose(/Bulk Actions/, "Flash selected bulbs");
    await waitFor(() => expect(service.requests("POST /v1/lighting/flash")).toHaveLength(2));
    // The double click may start the group's flash only once, for the 40 s of `FLASH_SECONDS`.
    // `toMatchObject` ignores fields that aren't listed, such as `locationId`, but does insist on
    // the number of requests.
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

function ChandelierBulbs() {
  const { groupDetails } = useBulbGroupDetails("orangery", 401);
  return <DiscoveredBulbTable id="chandelier" tableType="grouped" bulbs={groupDetails?.bulbs} bulbGroup={groupDetails} />;
}

describe("the bulbs of a group", () => {
  it("stay on the mesh when they are ungrouped together", async () => {
    setFlags({ uiAutoTriggerBulkAction: true });
    const { click, select, choose } = await open("", "Chandelier north", <ChandelierBulbs />);
    await select(101, 102);
    await choose(/Bulk Actions/, "Ungroup Bulbs");
    expect(screen.getByRole("dialog")).toHaveTextContent("Chandelier north and Chandelier south");
    await click("Ungroup");
    await waitFor(() => expect(columnTexts("name")).toEqual([]));
    // Both bulbs go in a single request rather than one each.
    expect(service.bodies(`DELETE ${GROUPS}/401/bulbs`)).toEqual([{ locationId: "orangery", bulb_device_ids: [101, 102] }]);
    // A DELETE on the bulbs' own path would take them off the mesh, whereas ungrouping must only
    // end their membership.
    expect(service.requests(`DELETE ${BULBS}`)).toEqual([]);
  });

  it.each([
    { action: "Ungroup", path: `${GROUPS}/401/bulbs`, failure: "Failed to ungroup bulb.", success: "Bulb successfully ungrouped." },
    { action: "Delete", path: BULBS, failure: "Failed to delete bulb.", success: "Bulb deleted successfully." },
  ])("$action takes one out, and can be repeated after a refusal", async ({ action, path, failure, success }) => {
    const { click, act } = await open("group/401", "Chandelier north");
    await act(102, action);
    await screen.findByText(`${action} Bulb`);
    // The service answers with status 3 instead of an HTTP error, so the failure message depends
    // on the endpoint's check of the verdict.
    const mend = service.answer(`DELETE ${path}`, { status: 3 });
    await click(action);
    await screen.findByText(failure);
    mend();
    await click(action);
    await screen.findByText(success);
    await waitFor(() => expect(columnTexts("name")).toEqual(["Chandelier north"]));
    // The refused attempt was recorded too, so the last body is the one that belongs to the
    // repeated click.
    expect(service.bodies(`DELETE ${path}`).at(-1)).toEqual({ locationId: "orangery", bulb_device_ids: [102] });
  });

  it("move only to a group of their type", async () => {
    const { user, click, act } = await open("group/402", "Portrait");
    await act(103, "Move to New Group");
    const field = within(await screen.findByRole("dialog")).getByRole("combobox");
    // The field is disabled at first, and a click at that moment would open no options.
    await waitFor(() => expect(field).not.toHaveAttribute("aria-disabled", "true"));
    await user.click(field);
    // Chandelier is of another type than Portrait, so it is listed but can't be chosen. Alcove
    // can.
    expect(await screen.findByRole("option", { name: "Chandelier" })).toHaveAttribute("aria-disabled", "true");
    await click("Alcove");
    await click("Assign");
    await screen.findByText("No bulbs are currently assigned to this group.");
    expect(service.bodies(`POST ${GROUPS}/403/bulbs`)).toEqual([{ locationId: "orangery", bulb_device_ids: [103] }]);
  });

  it("join a new group on its own page, which the controller doesn't know yet", async () => {
    controlTime();
    // The service reports changes 30 s late and the test never passes that time, so the new
    // group's page has to work from what the creation itself has stored.
    service.pace.reportSeconds = 30;
    const { user, click, choose } = await open();
    await click("Create New Group");
    await user.type(await screen.findByLabelText(/^Group Name/), "Night");
    await choose(/^Room/, "Gallery");
    await choose(/^Bulb Type/, "Tunable White");
    await click("Create Group");
    await user.click(await screen.findByRole("link", { name: "Night" }));
    await click("Add Bulb");
    await choose(/^Bulb/, "Cellar");
    await click("Add Bulb");
    await waitFor(() => expect(columnTexts("name")).toEqual(["Cellar"]));
  });

  it("join the ungrouped once their group is deleted", async () => {
    const { click, act } = await open();
    await act(402, "Delete Group");
    expect(await screen.findByRole("dialog")).toHaveTextContent("Picture lights");
    // Here the verdict is nested in `response`, the other place where `isDone` looks for it.
    const mend = service.answer(`DELETE ${GROUPS}`, { response: { status: 3 } });
    await click("Delete");
    await screen.findByText("Failed to ungroup group.");
    mend();
    await click("Delete");
    await screen.findByText("Group ungrouped.");
    // Ungrouped bulbs come first, then the groups that are left. Portrait was in the deleted group
    // and now leads the list.
    await waitFor(() => expect(columnTexts("name")).toEqual(["Portrait", "Fountain", "Reading lamp", "Cellar", "Chandelier", "Alcove"]));
  });
});

it("reboots a bulb that can be reached, and tells of a refusal", async () => {
  const { user } = await open();
  // Cellar can't be reached, so its button is disabled while Fountain's works.
  expect(screen.getByLabelText("Reboot Cellar")).toBeDisabled();
  await user.click(screen.getByLabelText("Reboot Fountain"));
  await screen.findByText("Fountain is rebooting.");
  expect(service.bodies(`POST ${BULBS}/reboot`)).toEqual([{ locationId: "orangery", id: "104" }]);
  service.answer(`POST ${BULBS}/reboot`, { status: 3 });
  await user.click(screen.getByLabelText("Reboot Reading lamp"));
  expect(await screen.findByText("Unable to reboot bulb")).toBeVisible();
});

it("renames a bulb, unless the name is its own or the controller refuses", async () => {
  const { user, act } = await open();
  await act(104, "Edit Name");
  // Turns the name into "Fountain " with a trailing space, which has to count as unchanged.
  await user.type(screen.getByLabelText("Bulb Name"), " ");
  await screen.findByText("This is the current name.");
  const mend = service.answer("PUT /v1/lighting/bulbs", { status: 3 });
  // Completes the name to "Fountain 2", so the earlier space now matters. The refused attempt must
  // leave the text in place for "Save" to send again.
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
  // Replaced after the first list is shown, so the lamps can only come from a later read.
  service.answer("GET /v1/lutron/connecteddevices", { data });
  await passTime(7000);
  // The answer puts Lamp B first, but by room Hall comes before Study. The chosen order has to
  // survive the new read.
  expect(screen.getAllByText(/^Lamp/).map((cell) => cell.textContent)).toEqual(["Lamp A", "Lamp B"]);
  await user.click(screen.getByRole("button", { name: /No errors/ }));
  expect(await screen.findByText("Not Responding")).toBeVisible();
});

// Brightness 0 is a real value but falsy, so a plain truth check would hide "0%" in the newer look
// as well.
it.each([
  { newDeviceDetails: true, showsLevel: true },
  { newDeviceDetails: false, showsLevel: false },
])("shows brightness 0 beside a colour only in the newer look ($newDeviceDetails)", async ({ newDeviceDetails, showsLevel }) => {
  setFlags({ newDeviceDetails });
  const light = { type: "BRIGHTNESS_COLOR_INDICATOR", brightness: 0, color: "#ffcc66" };
  changeDevice("lighting-bridge-1", { widgets: [{ type: "CONTAINER_TAB", title: "Details", localPath: "/details", widgets: [light] }] });
  await openDevicePage("lighting-bridge-1/details");
  // Waits for the widget to be drawn; otherwise "0%" would also be missing simply because nothing
  // is there yet.
  await screen.findByText("Color");
  expect(screen.queryByText("0%") !== null).toBe(showsLevel);
});
