/*
 * Checks that agent settings are changed one job at a time, without losing what was stored by an
 * earlier click, a colleague or the service itself. Most tests open the configuration page, act on
 * a switch or field and compare the screen with the record in the simulated service. The hooks of
 * the older tools and the frequency card are rendered on their own, since they aren't reached
 * through that page.
 */
import { act, fireEvent, screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { apiClient } from "~/services/apiClient";
import { jobFrequenciesOf, proSettingsOf } from "~service/agent/proSettings.routes";
import { setFlags } from "~test/flags";
import { openApp } from "~test/openApp";
import { renderInApp } from "~test/render";
import { service } from "~test/service";
import { FrequencySetting } from "./FrequencySetting";
import { useDeviceListDataAll } from "./useDeviceListDataAll";
import { useProSettings } from "./useProSettings";

const PAGE = "/customers/harbour/pier-7/categories/remote-management/configuration";
const LAN = "Local Area Network (LAN) Latency";
/**
 * Reads the record anew at each call, so it can be polled inside waitFor.
 */
const stored = () => proSettingsOf(service.world, "pier-7");

/**
 * The switches are disabled while settings load, a save runs or a scan is on. Waiting here
 * therefore also waits for the save that an earlier click began.
 */
async function enabledSwitch(name: string) {
  await waitFor(() => expect(screen.getByRole("switch", { name })).toBeEnabled());
  return screen.getByRole("switch", { name });
}

it("saves one job after another without putting the first back", async () => {
  const { user } = openApp(PAGE);
  await user.click(await enabledSwitch(LAN));
  await user.click(await enabledSwitch("Internet Speed Tests"));
  // The LAN test starts switched off and gets the hourly default, 3600 seconds. The speed test
  // starts switched on and goes to 0. Both must hold at once, which fails if the second save sends
  // an old copy of the first job.
  await waitFor(() => expect(stored()).toMatchObject({ lanPingTest: { frequency: 3600 }, speedTest: { frequency: 0 } }));
  await waitFor(() => expect(screen.queryByText("VIEW HISTORY")).toBeNull());
});

it("a LAN test that was never set measures the device that is shown", async () => {
  const { user } = openApp(PAGE);
  await user.click(await enabledSwitch(LAN));
  const host = await screen.findByLabelText<HTMLSelectElement>("Host");
  expect(stored().lanPingTest).toEqual({ deviceId: host.value, frequency: 3600, hosts: [host.value] });
  // Without this, an empty select and an empty stored host would agree and the test would pass.
  expect(host.value).not.toBe("");
});

it("holds the switches while the scan runs that a new frequency starts", async () => {
  openApp(PAGE);
  await enabledSwitch(LAN);
  const frequency = within(screen.getByRole("region", { name: "Scan Frequency" })).getByLabelText("Frequency");
  fireEvent.change(frequency, { target: { value: "1800" } });
  await screen.findByText("Changes saved successfully");
  // It is the running scan that holds the switch now, since the success message shows that the
  // save itself is over.
  expect(screen.getByRole("switch", { name: LAN })).toBeDisabled();
});

it("reports a stored change as stored when the location was left meanwhile", async () => {
  setFlags({ singleDeviceTakeover: true });
  const release = service.hold("PUT /v1/locations/autoclaim");
  const { user, goTo } = openApp(PAGE);
  await user.click(await enabledSwitch("Auto-claim discovered devices"));
  await goTo("/notifications");
  // The switch must be gone before the answer is released, so that the result arrives with its
  // component already unmounted.
  await waitFor(() => expect(screen.queryByText("Auto-claim discovered devices")).toBeNull());
  release();
  await screen.findByText("Auto claim setting updated successfully");
});

it("takes a refused change back", async () => {
  service.refuse("PUT /v1/locations/prosettings");
  const { user } = openApp(PAGE);
  await user.click(await enabledSwitch(LAN));
  await screen.findByText("Failed to update settings");
  // The switch shows the stored frequency and not the click, so after a refusal it is off again.
  expect(await enabledSwitch(LAN)).not.toBeChecked();
});

it("keeps a typed address through a refused save", async () => {
  let refuse = () => {};
  // The answer is a promise that the test settles itself. The executor runs at once, so refuse is
  // already replaced when the line after it is reached.
  const refusal = new Promise<Response>((resolve) => {
    refuse = () => resolve(Response.json({}, { status: 500 }));
  });
  service.intercept("PUT /v1/locations/prosettings", () => refusal);
  openApp(PAGE);
  const address = await screen.findByLabelText("IP Address or URL");
  fireEvent.change(address, { target: { value: "1.1.1.1" } });
  fireEvent.click(screen.getByText("UPDATE"));
  await waitFor(() => expect(service.requests("PUT /v1/locations/prosettings")).toHaveLength(1));
  // Lets a frame pass with the save still pending, so the page has rendered its busy state before
  // the refusal comes.
  await act(async () => new Promise(requestAnimationFrame));
  refuse();
  await screen.findByText("Failed to update settings");
  await waitFor(() => expect(address).toBeEnabled());
  // The element found at the start is checked again, so the field must have kept both its place in
  // the page and its text.
  expect(address).toHaveValue("1.1.1.1");
});

it("a switch leaves the host that a colleague has chosen meanwhile", async () => {
  const { user } = openApp(PAGE);
  const lan = await enabledSwitch(LAN);
  const lanPingTest = { deviceId: "pdu-1", frequency: 0, hosts: ["pdu-1"] };
  // Written past the page, which still holds the settings it read earlier. The click must then add
  // only the frequency to the colleague's device and host.
  await apiClient.put("/v1/locations/prosettings", { ...stored(), locationId: "pier-7", lanPingTest });
  await user.click(lan);
  await waitFor(() => expect(stored().lanPingTest).toEqual({ ...lanPingTest, frequency: 3600 }));
});

it("offers no switch while the settings are unknown", async () => {
  service.refuse("GET /v1/locations/prosettings");
  openApp(PAGE);
  await screen.findByText("The scan settings could not be read.");
  expect(screen.getByRole("switch", { name: LAN })).toBeDisabled();
});

function OlderTool() {
  const { data, mutateAsync } = useProSettings("pier-7");
  const devices = useDeviceListDataAll({ locationId: "pier-7", searchText: "Site, hub", sortVal: "deviceName:asc", filter: "type:*HUB" });
  const [hub] = devices.data?.items ?? [];
  if (!data || !hub) return null;
  return (
    <button type="button" onClick={() => mutateAsync({ type: "speedTest", deviceId: hub.deviceId, frequency: 0 })}>
      {hub.name}
    </button>
  );
}

it("the older tools pick a device, whatever is typed, and change one job", async () => {
  const { user } = renderInApp(<OlderTool />);
  await user.click(await screen.findByText("Site hub"));
  await screen.findByText("Changes saved");
  // Only the speed test may change; the scan frequency keeps its 21,600 seconds, which is six
  // hours.
  expect(stored()).toMatchObject({ speedTest: { deviceId: "hub-1", frequency: 0 }, deviceDiscovery: { frequency: 21_600 } });
});

it("the frequency card writes its job into the record as it is now", async () => {
  const widgetData = { title: "Status Check", sources: ["/v1/hub/jobfrequency"] };
  renderInApp(
    <FrequencySetting
      deviceId="hub-1"
      deviceDetails={{}}
      widgetData={widgetData}
      frequencyType="healthMonitor"
      hourOptions={["0.25", "1", "24"]}
    />,
  );
  const select = await screen.findByLabelText<HTMLSelectElement>("Status Check");
  expect([...select.options].map(({ text }) => text)).toEqual(["Disabled", "15 Minutes", "1 Hour", "24 Hours"]);
  // Changed behind the card's back after it has read the settings. Writing its own copy would
  // switch the speed test off again.
  jobFrequenciesOf(service.world, "hub-1").speedTest.isEnabled = true;
  fireEvent.change(select, { target: { value: "DISABLED" } });
  await screen.findByText("Status Check updated.");
  // Disabling keeps the 900 seconds next to isEnabled false.
  expect(jobFrequenciesOf(service.world, "hub-1")).toMatchObject({
    healthMonitor: { isEnabled: false, frequency: 900 },
    speedTest: { isEnabled: true },
  });
});
