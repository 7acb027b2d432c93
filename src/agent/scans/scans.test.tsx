/*
 * Drives the port and VLAN scan pages against a simulated service, and checks both what the screen
 * shows and what the service has stored or was asked. The same list can be edited on a location's
 * page and on an agent's page, so several tests save on one and then open the other, or open a
 * page again while the agent is still catching up. Requests are held, refused or answered by hand
 * before the step that depends on them. The last test runs the polling hook alone, without a page.
 */
import { fireEvent, renderHook, screen, waitFor } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { expect, it } from "vitest";
import { usePolledSources } from "~/services/usePolledSources";
import { portScanOf } from "~service/agent/portScanSettings.routes";
import { vlanSettingsOf } from "~service/agent/vlanSettings.routes";
import { PIER_DEVICES } from "~test/devicePage";
import { setFlags } from "~test/flags";
import { openApp } from "~test/openApp";
import { controlTime, currentPath, passTime } from "~test/render";
import { service } from "~test/service";

const SETTINGS = "/customers/harbour/pier-7/settings";
const HUB = `${PIER_DEVICES}/hub-1`;
const saveButton = () => screen.getByRole("button", { name: "Save" });

/**
 * Changes the last field with each label, which is the newest row once addRow has run, or the last
 * stored row otherwise. The pattern lets non-word characters follow the label, such as the
 * asterisk of a required field, but no further words, so "VLAN ID" can't match a longer label.
 */
function fillLast(values: Record<string, string>) {
  for (const [label, value] of Object.entries(values)) {
    fireEvent.change(screen.getAllByLabelText(new RegExp(`^${label}\\W*$`)).at(-1) as HTMLElement, { target: { value } });
  }
}

/**
 * Row 1 shows that the stored list has arrived. Only then does the added row land behind the
 * stored ones, where fillLast looks for it.
 */
async function addRow(user: UserEvent, button: string) {
  await screen.findByLabelText("Delete row 1");
  await user.click(screen.getByText(button));
}

async function save(user: UserEvent) {
  await waitFor(() => expect(saveButton()).toBeEnabled());
  await user.click(saveButton());
}

it("the location's page takes only a free port, and keeps which ones are defaults", async () => {
  const { user } = openApp(`${SETTINGS}/port-scan-settings`);
  await addRow(user, "Add Port");
  const refusals = [
    ["8.5", "Port must be a valid number."],
    ["65536", "Port must be between 1 and 65535."],
    ["80", "Port must be unique."],
  ];
  // Each round overwrites the same new row, so the form holds a single faulty port at a time. Port
  // 80 is refused only because a stored row already has it.
  for (const [Port, text] of refusals) {
    fillLast({ Description: "Stream", Port });
    await screen.findAllByText(text);
  }
  // Row 3 is the stored row with port 80. Deleting it must also clear the error on the new row,
  // whose own value hasn't changed.
  await user.click(screen.getByLabelText("Delete row 3"));
  await waitFor(() => expect(screen.queryByText("Port must be unique.")).toBeNull());
  await save(user);
  await waitFor(() => expect(currentPath()).not.toContain("port-scan"));
  // Four stored rows plus the new one, less the deleted one, leave four. The slice skips the two
  // untouched rows: 443 is still marked as a default, and the added port 80 carries no such mark
  // although it has the number of a former default.
  expect(portScanOf(service.world, "hub-1").ports.slice(2)).toEqual([
    { desc: "Secure web", port: 443, protocol: "HTTPS", default: true },
    { desc: "Stream", port: 80, protocol: "HTTP" },
  ]);
});

it("the agent's page shows no list until the agent has applied the saved one, however often it is opened", async () => {
  controlTime();
  const { user, goTo } = openApp(`${HUB}/network-ports-scanned`);
  await screen.findByLabelText("Delete row 1");
  fillLast({ Port: "8443" });
  await save(user);
  // The time of the push is kept in session storage, so it outlasts the page. Opening the page
  // again must neither forget the waiting time nor start it afresh.
  await waitFor(() => expect(sessionStorage.getItem("hub-1-portsScanned-lastPush")).not.toBeNull());
  await passTime(5000);
  await screen.findByText("Port Scan Settings have been successfully updated");
  for (const page of ["network-ports-scanned", "configure", "network-ports-scanned"]) await goTo(`${HUB}/${page}`);
  // About 15 seconds after the push, the 60 seconds of waiting are still running. The next 50
  // seconds bring the total to about 65, past the end, and the list has to appear without another
  // visit.
  await passTime(10_000);
  expect(screen.queryByLabelText("Delete row 1")).toBeNull();
  await passTime(50_000);
  await screen.findByDisplayValue("8443");
});

it("the location's page keeps a list that was refused", async () => {
  service.refuse("PUT /v1/locations/pier-7/portscansettings");
  const { user } = openApp(`${SETTINGS}/port-scan-settings`);
  await screen.findByLabelText("Delete row 1");
  fillLast({ Port: "8443" });
  await save(user);
  await screen.findByText("There was an error saving port scan settings");
  // The typed port must survive the refusal, so that the user can try again without entering it
  // anew.
  expect(screen.getByDisplayValue("8443")).toBeInTheDocument();
});

it("a port page that opens during a save to the agent never shows the old list, which the agent still reports", async () => {
  setFlags({ newPortScanSettings: false });
  service.pace.reportSeconds = 20;
  // The write stays unanswered until release is called, so the agent's page is sure to open in the
  // middle of the save.
  const release = service.hold("PUT /v1/hub/portscansettings");
  const { user, goTo } = openApp(`${SETTINGS}/port-scan-settings`);
  await screen.findByLabelText("Delete row 1");
  fillLast({ Port: "8443" });
  await save(user);
  await goTo(`${HUB}/network-ports-scanned`);
  await screen.findByText("Network Ports Scanned");
  expect(screen.queryByLabelText("Delete row 1")).toBeNull();
  release();
  // The new port must show although the agent's own report lags behind. A page that relied on that
  // report alone would show the old list here.
  await screen.findByDisplayValue("8443");
});

it.each([
  { page: `${SETTINGS}/vlan-settings`, twin: "Invalid VLAN ID" },
  { page: `${HUB}/network-vlans-scanned`, twin: "VLAN ID's must be unique" },
])("adds a VLAN of its own number on $page", async ({ page, twin }) => {
  const { user } = openApp(page);
  await addRow(user, "Add VLAN");
  // Three faults at once: 20 is already taken by the stored VLAN, the address has only three
  // parts, and the mask has a one bit after zero bits. The two pages word the duplicate
  // differently, hence the twin text in the table.
  fillLast({ "VLAN ID": "20", "VLAN Static IP": "10.0.30", "Subnet Mask": "255.255.0.1" });
  await screen.findAllByText(twin);
  await screen.findByText("Invalid IP address");
  await screen.findByText("Invalid subnet mask");
  fillLast({ "VLAN ID": "30", "VLAN Static IP": "10.0.30.2", "Subnet Mask": "255.255.0.0" });
  await save(user);
  await waitFor(() => expect(vlanSettingsOf(service.world, "hub-1").vlans.map(({ id }) => id)).toEqual([20, 30]));
});

it.each([
  { page: `${SETTINGS}/port-scan-settings`, read: "GET /v1/locations/pier-7/portscansettings", text: "No ports have been added" },
  { page: `${HUB}/network-ports-scanned`, read: "GET /v1/hub/portscansettings", text: "No ports have been added" },
  { page: `${SETTINGS}/vlan-settings`, read: "GET /v1/hub/vlansettings", text: "No VLANs have been added" },
  { page: `${HUB}/network-vlans-scanned`, read: "GET /v1/hub/vlansettings", text: "No VLANs have been added" },
])("$page is empty where the service leaves out the list", async ({ page, read, text }) => {
  // The answer has no list at all, rather than an empty one. The pages must treat both alike
  // instead of failing on the missing field.
  service.answer(read, { deviceId: "hub-1" });
  openApp(page);
  await screen.findByText(text);
});

it("a VLAN page that opens during a save waits for it", async () => {
  const release = service.hold("PUT /v1/hub/vlansettings");
  const { user, goTo } = openApp(`${SETTINGS}/vlan-settings`);
  await screen.findByLabelText("Delete row 1");
  await save(user);
  const reads = () => service.requests("GET /v1/hub/vlansettings").length;
  // Counted while the write is held, so that a read made by the second page before the release
  // would show up as a difference.
  const earlierReads = reads();
  await goTo(`${HUB}/network-vlans-scanned`);
  await screen.findByText("Network VLANs Scanned");
  expect(reads()).toBe(earlierReads);
  release();
  await waitFor(() => expect(reads()).toBeGreaterThan(earlierReads));
});

it("a VLAN page starts from the list that was saved on its twin, though the agent still reports the old one", async () => {
  // The old list is reported for 40 seconds and the clock moves on by only 21, so the second page
  // opens while the report is still out of date. It has to take 30 from what was saved.
  service.pace.reportSeconds = 40;
  const { user, goTo } = openApp(`${SETTINGS}/vlan-settings`);
  await screen.findByLabelText("Delete row 1");
  fillLast({ "VLAN ID": "30" });
  await save(user);
  await waitFor(() => expect(vlanSettingsOf(service.world, "hub-1").vlans).toMatchObject([{ id: 30 }]));
  // It restarts for this.
  service.world.clock.advance(21_000);
  await goTo(`${HUB}/network-vlans-scanned`);
  await screen.findByDisplayValue("30");
});

it("cannot replace VLANs that it could not read", async () => {
  service.refuse("GET /v1/hub/vlansettings");
  openApp(`${SETTINGS}/vlan-settings`);
  await screen.findByRole("dialog");
  // A list built on a failed read would replace VLANs that the user never saw, so neither adding
  // nor saving may be possible.
  expect(screen.getByText("Add VLAN")).toBeDisabled();
  expect(screen.getByText("Save").closest("button")).toBeDisabled();
});

it("polled sources are read at once, after the delay and at each interval, and not anew for equal parameters", async () => {
  controlTime();
  service.signIn();
  // The callback builds a new array and a new object on each render. Equal contents must count as
  // the same parameters, or the rerender would cause an additional read.
  const { result, rerender } = renderHook(() => usePolledSources(["/v1/hub/vlansettings"], { deviceId: "hub-1" }, 15, 2));
  await waitFor(() => expect(result.current).toMatchObject([{ deviceId: "hub-1" }]));
  rerender();
  await passTime(16_000);
  // The three reads are the one at the start, the one after the delay of 2 seconds and the one at
  // the interval of 15.
  expect(service.requests("GET /v1/hub/vlansettings")).toHaveLength(3);
});
