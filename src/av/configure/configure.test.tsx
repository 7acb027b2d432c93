/*
 * Runs the controller's configure page against a test service, checking both the bodies sent and
 * the state stored there. Time is controlled, because the form waits after a successful save
 * before it reads again and keeps its save button disabled meanwhile. The final cases render only
 * the form and the device head inside a fake phone shell, to inspect the log file written.
 */
import { gunzipSync } from "node:zlib";
import { fireEvent, screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { barSystem, CONTROLLER, openSportsBar, storedGroup, watchDownloads } from "~test/castline";
import { fakePhoneShell } from "~test/phoneShell";
import { controlTime, passTime, renderInApp } from "~test/render";
import { service } from "~test/service";
import { CastlineConfigureForm } from "./CastlineConfigureForm";
import { CastlineDeviceInfo } from "./CastlineDeviceInfo";

const IP_WRITE = "PUT /v2/devices/networksettings";

/**
 * Replaces the whole value in one event, so it can also empty a field.
 */
const enter = (label: string, value: string) => fireEvent.change(screen.getByLabelText(label), { target: { value } });
const saveButton = () => screen.getByText("save").closest("button") as HTMLElement;

/**
 * The label is the one to wait for before a test goes on. The default belongs to a switch that
 * appears only after the system settings are read; a controller without that switch needs another
 * label.
 */
async function openConfigure(lastLabel = "Enable Legacy API") {
  // Must come before the page opens, so that the page's timers are the controlled ones.
  controlTime();
  const { user } = openSportsBar(`device/${CONTROLLER}/configure`);
  await screen.findByLabelText(lastLabel);
  async function save(message: string) {
    await waitFor(() => expect(saveButton()).toBeEnabled());
    await user.click(saveButton());
    await screen.findByText(message);
    // Covers the form's APPLYING_SECONDS of 2. Without it the save button would stay disabled
    // after a successful save, and the next step would start before the new read.
    await passTime(2000);
    await waitFor(() => expect(saveButton()).toBeEnabled());
  }
  return { user, save };
}

it("sets a static address, sets it back, and sends nothing twice", async () => {
  const { user, save } = await openConfigure();
  const ipAddress = (screen.getByLabelText("IP Address") as HTMLInputElement).value;
  await user.click(screen.getByLabelText("Use DHCP"));
  enter("IP Address", "192.168.1.77");
  await save("IP Settings updated");
  // Nothing was edited since the last save, so this one must send no request.
  await save("No settings have changed");
  enter("IP Address", ipAddress);
  enter("DNS Server 2", "");
  await save("IP Settings updated");

  // Turning DHCP on disables the address fields, so this invalid text must neither block the save
  // nor be sent. The third body below still carries the stored address.
  enter("IP Address", "typed and dropped");
  await user.click(screen.getByLabelText("Use DHCP"));
  await save("IP Settings updated");
  // Arrays must match in length though objects may hold more, so this also proves that exactly
  // three writes were made in four saves.
  expect(service.bodies(IP_WRITE)).toMatchObject([
    { deviceName: "JD-CASTLINE-CTRL", webPagePort: 80, interfaces: [{ name: "eth0", dhcpEnabled: false, ipAddress: "192.168.1.77" }] },
    { interfaces: [{ ipAddress, dnsServers: ["192.168.1.1", ""] }] },
    { interfaces: [{ ipAddress, dhcpEnabled: true, dnsServers: ["192.168.1.1", ""] }] },
  ]);
});

// The gateway may not be emptied, because the controller started on DHCP. The second DNS server
// may be empty, so its case uses a malformed value instead.
it.each([
  { label: "IP Address", value: "192.168.4", complaint: "Must be a valid IPv4 address" },
  { label: "Device Gateway", value: "", complaint: "Required" },
  { label: "DNS Server 2", value: "none", complaint: "Must be a valid IPv4 address" },
])("does not cut the site off with the $label '$value'", async ({ label, value, complaint }) => {
  const { user } = await openConfigure();
  await user.click(screen.getByLabelText("Use DHCP"));
  enter(label, value);
  await screen.findByText(complaint);
  expect(saveButton()).toBeDisabled();
});

it("keeps an address that the controller does not report yet", async () => {
  // The service now reports new values 20 seconds late, far beyond the form's wait of 2, so the
  // read after the save still returns the old address.
  service.pace.reportSeconds = 20;
  const { user, save } = await openConfigure();
  await user.click(screen.getByLabelText("Use DHCP"));
  enter("IP Address", "192.168.1.77");
  await save("IP Settings updated");
  // Leaving the tab and coming back builds the form afresh, so the address cannot come from what
  // was typed.
  await user.click(screen.getByText("Notes"));
  await user.click(screen.getByText("Configure"));
  expect(await screen.findByLabelText("IP Address")).toHaveValue("192.168.1.77");
  enter("DNS Server 2", "9.9.9.9");
  await save("IP Settings updated");
  // The second save edits only a DNS server. It must repeat the new address, or it would put the
  // old one back.
  expect(service.bodies(IP_WRITE).at(-1)).toMatchObject({ interfaces: [{ dhcpEnabled: false, ipAddress: "192.168.1.77" }] });
});

it("keeps what a colleague has saved since the page was opened", async () => {
  const { user, save } = await openConfigure();
  // Set directly in the service after the page has read false, as a save from another page would
  // do.
  barSystem().config.system.legacy_api = true;
  await user.click(screen.getByLabelText("Use DHCP"));
  await save("API Settings updated");
  expect(barSystem().config.system.legacy_api).toBe(true);
  // The page has read true by now, so one click turns the switch off. Had it kept the old false,
  // the click would have turned it on and the last check would fail.
  await user.click(screen.getByLabelText("Enable Legacy API"));
  await save("API Settings updated");
  expect(barSystem().config.system.legacy_api).toBe(false);
});

it("sends no address and no state that was neither read nor typed", async () => {
  const stored = { name: "eth0", defaultGateway: "192.168.1.1", subnetMask: "255.255.255.0" };
  // This answer lacks dhcpEnabled and dnsServers, so the page knows neither.
  service.answer("GET /v2/devices/networksettings", { interfaces: [{ ...stored, ipAddress: "192.168.1.5" }] });
  service.answer(IP_WRITE, {});
  const { save } = await openConfigure();
  enter("IP Address", "192.168.1.77");
  await save("IP Settings updated");
  expect(service.bodies(IP_WRITE)).toMatchObject([{ interfaces: [{ ...stored, ipAddress: "192.168.1.77" }] }]);
  // A partial match ignores additional keys, so their absence is checked in the serialized text.
  expect(JSON.stringify(service.bodies(IP_WRITE))).not.toMatch(/dhcpEnabled|dnsServers/);
});

it("changes a login only as a whole, and once, though the IP settings fail", async () => {
  const { user, save } = await openConfigure();
  enter("User Name", "installer");
  // A user name without a password is not a login, so there is nothing to save yet.
  await save("No settings have changed");
  enter("New Password", "long-enough");
  await screen.findByText("Passwords do not match");
  expect(saveButton()).toBeDisabled();
  enter("Confirm New Password", "long-enough");

  // Only the IP write is refused, so the login and the API switch in the same save must still get
  // through.
  service.refuse(IP_WRITE);
  await user.click(screen.getByLabelText("Use DHCP"));
  await user.click(screen.getByLabelText("Enable Legacy API"));
  await save("IP Settings update failed");
  expect(barSystem()).toMatchObject({
    credentials: { username: "installer", password: "long-enough" },
    config: { system: { legacy_api: true } },
  });

  // The login fields are emptied although the save reported a failure. That is why the next save
  // repeats the IP write but not the login, leaving one credentials request in total.
  for (const label of ["User Name", "New Password", "Confirm New Password"]) expect(screen.getByLabelText(label)).toHaveValue("");
  await save("IP Settings update failed");
  expect(service.requests("PUT /v1/base/auth/credentials")).toHaveLength(1);

  // The refused edit is still in the form as a draft; reset drops it and shows the stored DHCP
  // setting again.
  expect(screen.getByLabelText("Use DHCP")).not.toBeChecked();
  await user.click(screen.getByText("reset"));
  expect(screen.getByLabelText("Use DHCP")).toBeChecked();
});

it("leaves out the legacy API of a controller that has none", async () => {
  // Removed before the page opens, so the first read already lacks the setting.
  delete barSystem().config.system.legacy_api;
  const { user, save } = await openConfigure("Use DHCP");
  await user.click(screen.getByLabelText("Use DHCP"));
  await save("IP Settings updated");
  expect(screen.queryByText("API Settings")).toBeNull();
  expect(service.requests("PUT /v1/castline/system")).toEqual([]);
});

it("brings names and settings back from a backup after a factory default", async () => {
  // Both values are changed before the backup, so finding them at the end shows that the restore
  // brought them back.
  storedGroup("Booth TV").settings.name = "Corner TV";
  barSystem().config.system.legacy_api = true;
  const files = watchDownloads();
  const { user } = await openConfigure();
  await user.click(screen.getByText("backup"));
  await waitFor(() => expect(files).toMatchObject([{ name: "backup.txt" }]));

  await user.click(screen.getByText("factory default"));
  await user.click(await screen.findByText("Reset"));
  await screen.findByText("Resetting to Factory Default");
  await waitFor(() => expect(screen.getByLabelText("Enable Legacy API")).not.toBeChecked());

  async function restore(text: string) {
    // This sets the file without a click on the field. The click, which clears the earlier choice,
    // is thus tested on its own below.
    fireEvent.change(screen.getByLabelText("File"), { target: { files: [new File([text], "backup.txt")] } });
    await waitFor(() => expect(screen.getByText("restore")).toBeEnabled());
    await user.click(screen.getByText("restore"));
  }
  // The service refuses this text, so the failure message must appear and the page must allow
  // another try.
  await restore("a shopping list");
  await screen.findByText("Error uploading config");
  // A file that was corrected meanwhile keeps its name, and the browser would report no change.
  await user.click(screen.getByLabelText("File"));
  expect(screen.getByText("restore")).toBeDisabled();
  await restore(await files[0].content.text());
  await waitFor(() => expect(screen.getByLabelText("Enable Legacy API")).toBeChecked());
  expect(storedGroup("Corner TV")).toBeDefined();
});

it("shows what a reset has left once the controller reports it", async () => {
  barSystem().config.system.legacy_api = true;
  const { user } = await openConfigure();
  // Slowed only after the page has loaded, so the delay affects what is reported after the reset.
  service.pace.reportSeconds = 20;
  await user.click(screen.getByText("factory default"));
  await user.click(await screen.findByText("Reset"));
  await screen.findByText("Resetting to Factory Default");
  // The reset was accepted, but the old value is still being reported and therefore still shown.
  expect(screen.getByLabelText("Enable Legacy API")).toBeChecked();
  // The service's clock and the page's timers are moved separately; both have to pass the 20
  // seconds before the new value can arrive.
  service.world.clock.advance(20_000);
  await passTime(20_000);
  await waitFor(() => expect(screen.getByLabelText("Enable Legacy API")).not.toBeChecked());
});

it("downloads and clears the controller's own logs", async () => {
  const files = watchDownloads();
  const { user } = await openConfigure();
  await user.click(screen.getByText("error"));
  // The twelve hexadecimal digits are the controller's MAC address with its colons removed.
  await waitFor(() => expect(files[0].name).toMatch(/^castline-controller-[0-9A-F]{12}-log$/));
  expect(await files[0].content.text()).toContain("time server not reached");
  await user.click(screen.getByText("clear debug"));
  await screen.findByText("Logs cleared");
  expect([...barSystem().clearedLogs]).toEqual(["debug"]);

  // An answer without any log in it must count as a failed download.
  service.answer("GET /v1/base/log/debug", {});
  await user.click(screen.getByText("debug"));
  await screen.findByText("Unable to download logs");
});

// A model name containing "512" gets the compressed log, the other a plain one. Unpacking the
// content shows that it fits its ending.
it.each([
  { model: "JD-512-RX", ending: "gz", unpack: gunzipSync },
  { model: "JD-4K-RX", ending: "txt", unpack: (bytes: Buffer) => bytes },
])("writes the log of a $model to the phone as a .$ending file that opens", async ({ model, ending, unpack }) => {
  const { call } = fakePhoneShell("android");
  const { user } = renderInApp(
    <CastlineConfigureForm onSubmit={async () => false}>
      <CastlineDeviceInfo actionsLabel="Logs" deviceId={CONTROLLER} unitId={1} details={{ model, rxName: "../TV" }} />
    </CastlineConfigureForm>,
  );
  await user.click(await screen.findByText("download"));
  // Until the file is written there is no such call, so reading the path throws and waitFor tries
  // again.
  const written = () => call.mock.calls.find(([name]) => name === "Filesystem.writeFile")?.[1] as { path: string; data: string };
  // The name "../TV" comes out as "_TV", so the file lands directly in the Download folder.
  await waitFor(() => expect(written().path).toBe(`Download/_TV-log.${ending}`));
  expect(unpack(Buffer.from(written().data, "base64")).toString()).toContain("Cable box started");

  await user.click(screen.getByText("clear"));
  await screen.findByText("Logs cleared");
  const [{ query, body }] = service.requests("DELETE /v1/castline/unit/log");
  // The unit is named in the body only, while the controller's id stands in both the query and the
  // body.
  expect([query, body]).toEqual([{ deviceId: CONTROLLER }, { deviceId: CONTROLLER, unitId: 1 }]);
});
