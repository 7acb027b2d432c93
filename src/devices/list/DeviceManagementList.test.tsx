/*
 * Opens the device list inside the workspace and checks what it shows, how it follows links and
 * what its rows do. The simulated service supplies the devices; tests that need a special device
 * or a failure arrange it before the list opens. Links from other pages are imitated by `goTo`
 * with a navigation state, which the list has to pick up while it is already on screen.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { openDeviceList, selectedIds } from "~test/deviceList";
import { columnTexts, gridRow } from "~test/grid";
import { currentPath } from "~test/render";
import { changeDevice, service } from "~test/service";
import { openWorkspace } from "~test/workspace";

const BOATHOUSE = "/customers/harbour/boathouse";

it("lists the devices by name, with health and room, and opens one from its row", async () => {
  changeDevice("offline-switch", { roomId: "dock", roomName: "Dock" });
  // Names a room that doesn't exist. It has to read "Unknown", unlike a device without any room,
  // which reads "Unassigned".
  changeDevice("outdated-pdu", { roomId: "torn-down" });
  const { user } = await openDeviceList();

  // The pattern matches any text, so the selector does the choosing: links whose id ends in
  // "_name". Their order is the default sorting by name.
  expect(screen.getAllByText(/./, { selector: "a[id$=_name]" }).map((link) => link.textContent)).toEqual([
    "Boathouse hub",
    "Dock switch",
    "Slipway camera",
    "Unspecified",
    "Winch power",
  ]);
  // Waits, since the room names needn't be there together with the first rows.
  await waitFor(() => expect(columnTexts("roomName")).toEqual(["Unassigned", "Dock", "Unassigned", "Unassigned", "Unknown"]));
  expect(within(gridRow("boathouse-hub")).getByText("Unassigned")).toHaveAttribute("href", `#${BOATHOUSE}/room-management/`);
  expect(within(gridRow("muted-printer")).queryByText("Monitored")).toBeNull();

  const row = within(gridRow("offline-switch"));
  await user.click(row.getByLabelText("Copy MAC address"));
  expect(await navigator.clipboard.readText()).toBe(service.world.devices.get("offline-switch")?.macAddress);
  // Copying happens inside a row that opens the device on a click, so the path must be unchanged
  // here. The click on the health label below does open it.
  expect(currentPath()).toBe(`${BOATHOUSE}/devices`);

  await user.click(row.getByLabelText("Critical"));
  expect(currentPath()).toBe(`${BOATHOUSE}/device/offline-switch/details`);
});

it("groups by room", async () => {
  changeDevice("offline-switch", { roomId: "dock", roomName: "Dock" });
  const { user } = await openDeviceList();
  await user.click(screen.getByLabelText("View By"));
  await user.click(screen.getByRole("radio", { name: "Room" }));
  const groups = [...document.querySelectorAll(".groupRow_header")].map((row) => row.textContent);
  // Sorted because the test is about which groups exist, not about their order.
  expect(groups.sort()).toEqual([expect.stringContaining("Dock"), expect.stringContaining("Unassigned")]);
});

it("tells a failed read from a location without devices", async () => {
  const mend = service.refuse("GET /v1/devices", 400);
  const { user } = openWorkspace("/customers/seven/seven-2/devices");
  await screen.findByText("The devices could not be loaded.");
  // An empty location has its own text, which must not show while it is unknown whether there are
  // devices.
  expect(screen.queryByText("No Devices Yet")).toBeNull();

  mend();
  await user.click(screen.getByText("Reload"));
  await screen.findByText("No Devices Yet");
  expect(screen.getByText("Scan")).toBeDisabled();
});

it("shows the top of a large location while the rest is on its way", async () => {
  // The placeholder gives the variable a callable value from the start. A promise runs its
  // function at once, so the real one is in place before the list opens.
  let sendRest = () => {};
  const rest = new Promise<void>((resolve) => {
    sendRest = resolve;
  });
  // Holds back just the request with the limit of 2000 and lets the others through, which leaves
  // the list with its first part until `sendRest` is called.
  service.intercept("GET /v1/devices", ({ query }, pass) => (query.limit === "2000" ? rest.then(pass) : pass()));
  await openDeviceList("campus/campus-main");
  const rowCount = () => document.querySelector(".rdg")?.getAttribute("aria-rowcount");
  // The header counts as a row: 51 stands for 50 devices, and 2001 below for 2000.
  expect(rowCount()).toBe("51");

  sendRest();
  await waitFor(() => expect(rowCount()).toBe("2001"));
});

it("follows the dashboard's tiles, and drops their filter for the total", async () => {
  const { goTo } = await openDeviceList();
  await goTo(`${BOATHOUSE}/devices`, { sortValue: "notify:desc", monitored: true });
  await waitFor(() => expect(columnTexts("name")).toEqual([expect.stringContaining("Dock switch")]));
  // An empty sort value without `monitored` stands for the total, and all five devices have to
  // come back.
  await goTo(`${BOATHOUSE}/devices`, { sortValue: "" });
  await waitFor(() => expect(columnTexts("name")).toHaveLength(5));
});

it("selects the devices that a link names", async () => {
  const { goTo, select } = await openDeviceList();
  // Selected beforehand to show that the link's choice replaces an earlier one: the hub is gone
  // from the result.
  await select("boathouse-hub");
  await goTo(`${BOATHOUSE}/devices`, { preSelectedDeviceIds: ["outdated-pdu", "offline-switch"] });
  await waitFor(() => expect(selectedIds()).toEqual(["offline-switch", "outdated-pdu"]));
});

it("scrolls to the card that a link names, also one that is not drawn yet", async () => {
  // Put on the prototype so that it catches calls on elements that don't exist yet.
  const scrolled = vi.spyOn(Element.prototype, "scrollIntoView");
  const { goTo } = await openDeviceList("campus/campus-main", { phone: true });
  await goTo("/customers/campus/campus-main/devices", { preSelectedDeviceIds: ["campus-main-1500"] });
  // `contexts` holds the element on which each call was made. The last one has to contain the
  // wanted card, which is drawn only once the list has moved to it.
  await waitFor(() => expect(scrolled.mock.contexts.at(-1)).toContainElement(gridRow("campus-main-1500")));
});

it("starts a scan from the header", async () => {
  const { user } = await openDeviceList();
  // The button isn't enabled from the first moment, and a click before that would start nothing.
  await waitFor(() => expect(screen.getByText("Scan")).toBeEnabled());
  await user.click(screen.getByText("Scan"));
  // Looks inside the button itself, so a progress indicator elsewhere on the page can't satisfy
  // it.
  await waitFor(() => expect(within(screen.getByText("Scan")).getByRole("progressbar")).toBeInTheDocument());
});
