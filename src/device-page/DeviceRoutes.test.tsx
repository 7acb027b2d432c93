import { screen, waitFor } from "@testing-library/react";
import type { ComponentType } from "react";
import { useRoutes } from "react-router";
import { describe, expect, it, vi } from "vitest";
import type { WidgetDescriptor } from "~/services/devices/WidgetDescriptor";
import { DialogProvider } from "~/ui/dialogs/DialogProvider";
import { dealerMappingsOf } from "~service/automation/partnerAccounts";
import { configureTab, detailsTab, section, tab } from "~service/widgetNodes";
import { PIER_DEVICES as PIER } from "~test/devicePage";
import { setFlags, withFlags } from "~test/flags";
import { openApp } from "~test/openApp";
import { controlTime, currentPath, passTime, renderInApp } from "~test/render";
import { changeDevice, service } from "~test/service";
import { useDevice } from "./DeviceContext";
import { DeviceRoutes } from "./DeviceRoutes";
import { DEVICE_POLL_MS } from "./record/deviceQueryOptions";
import ContainerSection from "./tree/WIDGET_CONTAINER_SECTION";
import { createWidgetRegistry, WidgetRegistryContext } from "./tree/widgetModuleRegistry";
import type { WidgetProps } from "./WidgetProps";

const Title = ({ widgetData, children }: WidgetProps) => (
  <div>
    <p>{widgetData.title}</p>
    {children}
  </div>
);
const Draft = ({ deviceDetails }: WidgetProps) => <input aria-label={`Draft for ${deviceDetails.name}`} />;
const Scan = () => <input type="button" value="Scan" onClick={useDevice().performHubScan} />;
const Protocol = ({ parser, widgetData: { data = [], protocol } }: WidgetProps) =>
  parser(
    data.map(({ component, props }) => ({ type: component, protocol, ...props })),
    true,
  );
const Properties = ({ widgetData }: WidgetProps) => <p>Properties of {widgetData.protocol}</p>;

const file = (Widget: ComponentType<WidgetProps>) => async () => ({ default: Widget });
const files = {
  WIDGET_CONTAINER_SECTION: file(ContainerSection),
  WIDGET_TITLE: file(Title),
  WIDGET_TERMINAL_EMULATOR_WIDGET: file(Title),
  WIDGET_DRAFT: file(Draft),
  WIDGET_SCAN: file(Scan),
  WIDGET_3PP: file(Protocol),
  WIDGET_PROTOCOL_PROPERTIES: file(Properties),
  "3PP_Text": file(Title),
};

function Workspace() {
  return useRoutes([{ path: "/customers/:customerId/:locationId/device/:deviceId/*", element: <DeviceRoutes /> }]);
}

function openDevice(path: string, moreFiles = {}) {
  const page = (
    <WidgetRegistryContext value={createWidgetRegistry({ ...files, ...moreFiles })}>
      <DialogProvider>
        <Workspace />
      </DialogProvider>
    </WidgetRegistryContext>
  );
  return renderInApp(withFlags(page), { path: `${PIER}/${path}` });
}

const title = (text: string, fields: WidgetDescriptor = {}) => ({ type: "TITLE", title: text, ...fields });

async function expectTabs(...titles: string[]) {
  const shown = () => screen.getAllByRole("link").filter((link) => link.closest("nav"));
  await waitFor(() => expect(shown().map((link) => link.textContent)).toEqual(titles));
}

it("opens a device below its location, with the widgets found by their file names", async () => {
  openApp(`${PIER}/receiver-1`);
  expect(await screen.findByText("Now Playing")).toBeVisible();
  expect(currentPath()).toBe(`${PIER}/receiver-1/details`);
});

it("opens an inventory device with the reduced set of tabs", async () => {
  openApp("/inventory/device/spare-switch");
  await waitFor(() => expect(currentPath()).toBe("/inventory/device/spare-switch/details"));
  expect(screen.getByLabelText("Activities")).toHaveAttribute("href", "#/inventory/device/spare-switch/activities");
  expect(screen.queryByLabelText("Configure")).toBeNull();
});

it("loads a widget with its tab, beside unknown and failed ones, and tries a failed one again", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  const loadLate = vi.fn(file(Title)).mockRejectedValue(new Error("Failed to fetch"));
  const late = { type: "LATE", title: "Late" };
  changeDevice("switch-1", {
    widgets: [detailsTab(title("Ports")), configureTab({ type: "UNKNOWN" }, late, section("Maintenance", title("Reset")))],
  });
  const { user } = openDevice("switch-1/details", { WIDGET_LATE: loadLate });
  await screen.findByText("Ports");
  expect(loadLate).not.toHaveBeenCalled();

  const pushState = vi.spyOn(history, "pushState");
  await user.click(screen.getByText("Configure"));
  expect((await screen.findByText("Reset")).closest("section")).toHaveTextContent("Maintenance");
  await screen.findByText('"Late" could not be shown.');
  expect(screen.queryByText("Ports")).toBeNull();
  expect(pushState).not.toHaveBeenCalled();

  loadLate.mockImplementation(file(Title));
  await user.click(screen.getByText("Details"));
  await user.click(screen.getByText("Configure"));
  expect(await screen.findByText("Late")).toBeVisible();
});

it("lets a widget that throws fail alone, and draws it again when asked", async () => {
  vi.spyOn(console, "error").mockImplementation(() => {});
  const Faulty = vi.fn(Title).mockImplementation(() => {
    throw new TypeError("ports is not iterable");
  });
  changeDevice("switch-1", { widgets: [detailsTab(section("Ports", { type: "FAULTY", title: "Uplinks" }, { type: "DRAFT" }))] });
  const { user } = openDevice("switch-1/details", { WIDGET_FAULTY: file(Faulty) });
  await screen.findByText('"Uplinks" could not be shown.');
  await user.type(await screen.findByLabelText("Draft for Rack switch"), "typed");

  Faulty.mockImplementation(Title);
  await user.click(screen.getByText("Reload"));
  expect(await screen.findByText("Uplinks")).toBeVisible();
  expect(screen.getByLabelText("Draft for Rack switch")).toHaveValue("typed");
});

describe.each([true, false])("with uiDetailsParsingV2 %s", (uiDetailsParsingV2) => {
  it("keeps typing through a new record and a lost poll, and draws nothing anew for the same record", async () => {
    controlTime();
    setFlags({ uiDetailsParsingV2 });
    const Counted = vi.fn(Draft);
    changeDevice("core-switch-1", { widgets: [detailsTab({ type: "DRAFT" })] });
    const { user } = openDevice("core-switch-1/details", { WIDGET_DRAFT: file(Counted) });
    await user.type(await screen.findByLabelText("Draft for Core switch"), "half a wo");

    Counted.mockClear();
    await passTime(2 * DEVICE_POLL_MS + 1000);
    expect(service.requests("GET /v1/devices/details").length).toBeGreaterThan(1);
    const mend = service.disconnect("GET /v1/devices/details");
    await passTime(DEVICE_POLL_MS + 1000);
    expect(Counted).not.toHaveBeenCalled();

    mend();
    changeDevice("core-switch-1", { name: "Attic", widgets: [configureTab(), detailsTab(title("New"), { type: "DRAFT" })] });
    await passTime(DEVICE_POLL_MS + 1000);
    expect(await screen.findByLabelText("Draft for Attic")).toHaveValue("half a wo");
    await expectTabs("Configure", "Details");
  });
});

it("shows the next device's header at once, and nothing of the last device while its tabs load", async () => {
  for (const deviceId of ["switch-1", "pdu-1"]) changeDevice(deviceId, { widgets: [detailsTab({ type: "DRAFT" })] });
  const { user, goTo } = openDevice("switch-1/details");
  await user.type(await screen.findByLabelText("Draft for Rack switch"), "mine");

  const release = service.hold("GET /v2/devices/networksettings");
  await goTo(`${PIER}/pdu-1/details`);
  await screen.findByText("Rack power");
  expect(screen.queryByLabelText(/Draft/)).toBeNull();
  release();
  expect(await screen.findByLabelText("Draft for Rack power")).toHaveValue("");
});

it("says so when a tab has no widget that can be drawn", async () => {
  changeDevice("switch-1", { widgets: [detailsTab({ type: "UNKNOWN" }, { type: "VIDEO_MASK" })] });
  openDevice("switch-1/details");
  expect(await screen.findByText("There is nothing to show here.")).toBeVisible();
});

it("reaches the tools tab by its address alone", async () => {
  openDevice("hub-1/pro-tools?host=10.0.0.2");
  await screen.findByText("Terminal Emulator");
  await expectTabs("Details", "Configure", "Activities", "Notes");
  expect(currentPath()).toBe(`${PIER}/hub-1/pro-tools?host=10.0.0.2`);
});

it("leads from Details to the first protocol, whose data can't mount a widget", async () => {
  const intruder = title("Intruder");
  const components = [
    { component: "TITLE", props: intruder },
    { component: "Text", props: { title: "Toner low", widgets: [intruder, detailsTab(intruder)] } },
  ];
  changeDevice("discovered-1", { protocols: { "Print Status": components } });
  openDevice("discovered-1/details?from=list");
  await screen.findByText("Toner low");
  await screen.findByText("Properties of Print Status");
  expect(currentPath()).toBe(`${PIER}/discovered-1/Print%20Status?from=list`);
  await expectTabs("Print Status", "HTTP", "SNMP", "Activities", "Notes");
  expect(screen.queryByText("Intruder")).toBeNull();
});

it.each<[what: string, deviceId: string, prepare: () => unknown]>([
  ["a camera with old firmware", "older-camera-1", () => {}],
  ["an amplifier with an outdated controller", "amplifier-1", () => {}],
  ["a display without its key", "display-1", () => setFlags({ solvaneV4: false })],
  ["a controller of an unverified dealer", "controller-1", () => dealerMappingsOf(service.world, "brightwire").clear()],
])("takes Configure from %s", async (_what, deviceId, prepare) => {
  prepare();
  openDevice(`${deviceId}/configure`);
  await expectTabs("Details", "Activities", "Notes");
  await waitFor(() => expect(currentPath()).toBe(`${PIER}/${deviceId}/details`));
});

it("asks for a camera's activation users with the tab list, not with every change of its record", async () => {
  controlTime();
  service.refuse("POST /v1/oculin/activationusers");
  changeDevice("camera-1", { widgets: [detailsTab({ type: "DRAFT" })] });
  openDevice("camera-1/details");
  await screen.findByLabelText("Draft for Front door camera");
  await passTime(100);
  const sent = service.requests("POST /v1/oculin/activationusers");
  expect(sent[0].body).toEqual({ deviceId: "camera-1", locationId: "pier-7" });

  changeDevice("camera-1", { name: "Gate" });
  await passTime(DEVICE_POLL_MS + 1000);
  await screen.findByLabelText("Draft for Gate");
  expect(service.requests("POST /v1/oculin/activationusers")).toHaveLength(sent.length);
});

it("shows the refresh banner during every scan, and reports a failed one", async () => {
  const banner = "Device Information Refresh in Progress";
  changeDevice("discovered-phone-1", { widgets: [tab("Details", "", [{ type: "SCAN" }])] });
  const { user } = openDevice("discovered-phone-1/details");

  async function scan() {
    const release = service.hold("POST /v1/hub/scandevice");
    await user.dblClick(await screen.findByDisplayValue("Scan"));
    await screen.findByText(banner);
    release();
    await waitFor(() => expect(screen.queryByText(banner)).toBeNull());
  }

  await scan();
  expect(service.requests("POST /v1/hub/pinghost")).toMatchObject([
    { body: { hubDeviceId: "hub-1", targetDeviceIds: ["discovered-phone-1"] } },
  ]);
  service.refuse("POST /v1/hub/pinghost");
  await scan();
  expect(await screen.findByText(/error occurred while attempting to scan the device/)).toBeVisible();
});

it("keeps a device through a lost poll, but not once the service says that it is gone", async () => {
  controlTime();
  openApp(`${PIER}/camera-1/details`);
  await screen.findByRole("heading", { name: "Front door camera" });

  const reconnect = service.disconnect("GET /v1/devices/details");
  await passTime(DEVICE_POLL_MS);
  expect(screen.getByRole("heading", { name: "Front door camera" })).toBeVisible();

  reconnect();
  service.world.devices.delete("camera-1");
  await passTime(DEVICE_POLL_MS);
  expect(await screen.findByText("Device unavailable")).toBeVisible();
});

it("names the device only in its header, on whichever of its tabs", async () => {
  openApp(`${PIER}/projector-1/automation`);
  const name = "Lounge projector";
  await screen.findByRole("heading", { name });
  await screen.findByText("Control this device through a driver");
  expect(screen.queryByRole("link", { name })).toBeNull();
});
