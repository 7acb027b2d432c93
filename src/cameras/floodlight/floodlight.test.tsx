/*
 * Drives the wireless network page and the floodlight page against the test service, and checks
 * both what the page shows and which bodies are sent. The tests set up the camera or the service's
 * answers first, then open a page and change its fields. The bare import of the slice registers
 * its endpoints, because two tests call them by name through send before any page is open.
 */
import { fireEvent, screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { networkChangesOf } from "~service/devices/deviceNetwork.routes";
import { expectBodies, findCard, openCamera, setField, storedCamera } from "~test/cameras";
import { send } from "~test/endpoints";
import { controlTime, passTime } from "~test/render";
import { changeDevice, service } from "~test/service";
import { thenLoadAnew } from "~test/tabs";
import "./floodlight.slice";

const deviceId = "wireless-floodlight-camera-1";
const NETWORK_PAGE = `${deviceId}/configure-wireless-ip-settings`;
const NETWORK = "PUT /v2/devices/networksettings";
const WIFI = "PUT /v1/oculin/wificlient";
const LIGHT = "PUT /v1/oculin/floodlight";

it("checks static addresses, and sends the interface with what the form does not show", async () => {
  const { user } = openCamera(NETWORK_PAGE);
  const card = await findCard("IP Settings");
  const apply = await card.findByText("Apply");
  expect(apply).toBeDisabled();
  expect(card.getByLabelText("Gateway")).toHaveAttribute("readonly");

  await user.click(card.getByLabelText("Static IP"));
  // Three of the four parts of an IPv4 address, so Apply must bring the error and no request.
  // toMatchObject compares the lengths of arrays, so the single body expected below also shows
  // that this first click sent nothing.
  setField(card.getByLabelText("DNS Server"), "9.9.9");
  await user.click(apply);
  await card.findByText("Enter a valid DNS Server");
  setField(card.getByLabelText("DNS Server"), "9.9.9.9");
  await user.click(apply);
  await screen.findByText("Settings updated successfully");
  // Of these values the test set only the static mode and the first DNS server. The name, the
  // gateway and the second server have to go along untouched.
  const interfaces = [{ name: "eth0", dhcpEnabled: false, defaultGateway: "192.168.1.1", dnsServers: ["9.9.9.9", "0.0.0.0"] }];
  expect(service.bodies(NETWORK)).toMatchObject([{ deviceId, webPagePort: 80, deviceName: "OC-620-FLOOD-W", interfaces }]);
  await waitFor(() => expect(apply).toBeDisabled());
});

it("lets a camera without gateway and DNS server change to DHCP, and sends no half-typed address along", async () => {
  const { macAddress } = changeDevice(deviceId, {});
  // Neither a gateway nor a DNS server: values that must not hold up the change to DHCP.
  networkChangesOf(service.world, deviceId).interfaces.set(macAddress, { dhcpEnabled: false, defaultGateway: "", dnsServers: [] });
  const { user } = openCamera(NETWORK_PAGE);
  const card = await findCard("IP Settings");
  // The error for this mask shows before Apply is pressed. Choosing DHCP must then make the
  // mistake irrelevant, and the body below has to carry a whole mask instead of "255.".
  setField(await card.findByLabelText("Subnet Mask"), "255.");
  await card.findByText("Enter a valid Subnet Mask");
  await user.click(card.getByLabelText("DHCP"));
  await user.click(card.getByText("Apply"));
  await screen.findByText("Settings updated successfully");
  expect(service.bodies(NETWORK)).toMatchObject([{ interfaces: [{ dhcpEnabled: true, subnetMask: "255.255.248.0", dnsServers: [] }] }]);
});

it("offers the address fields of a camera that tells of no interface", async () => {
  // The answer has no list of interfaces at all, so the mask field must appear empty and not be
  // missing.
  service.answer("GET /v2/devices/networksettings", { webPagePort: 80 });
  openCamera(NETWORK_PAGE);
  expect(await screen.findByLabelText("Subnet Mask")).toHaveValue("");
});

it("takes an empty passphrase but no short one, and keeps what was typed after a failure", async () => {
  const { user } = openCamera(NETWORK_PAGE);
  const card = await findCard("Wi-Fi Settings");
  const passphrase = await card.findByLabelText("Passphrase");
  expect(passphrase).toHaveAttribute("type", "password");
  await user.click(card.getByTestId("visibility-off"));
  expect(passphrase).toHaveAttribute("type", "text");
  // Seven characters, one short of the minimum. The empty passphrase further down is accepted, so
  // the length counts only when something was typed.
  setField(passphrase, "1234567");
  await card.findByText("Eight characters minimum");

  // The request fails from here until the returned function is called.
  const mend = service.refuse(WIFI);
  setField(passphrase, "");
  setField(card.getByLabelText(/SSID Name/), "Jetty");
  await user.click(card.getByText("Apply"));
  await screen.findByText("There was an issue updating, please try again.");
  // Nothing is typed between the two clicks, so the success of the second one shows that the form
  // kept "Jetty" and the empty passphrase.
  mend();
  await user.click(card.getByText("Apply"));
  await screen.findByText("Settings updated successfully");
  expect(storedCamera(deviceId).wifi).toEqual({ ssidName: "Jetty", securityMode: "wpa2-psk", ssidPassword: "" });
  await waitFor(() => expect(card.getByText("Apply")).toBeDisabled());
});

it("starts from the passphrase that was saved before the page was loaded anew", async () => {
  controlTime();
  service.signIn();
  // The service now takes 20 seconds to report a write, so a read made soon after the write
  // doesn't yet tell of it.
  service.pace.reportSeconds = 20;
  const written = { mode: "managed", pairwise: "CCMP+TKIP", ssidName: "Quay", securityMode: "wpa2-psk", ssidPassword: "second-one" };
  await thenLoadAnew(() => send("putOculinWificlientV1", { deviceId, ...written }));
  openCamera(NETWORK_PAGE);
  const card = await findCard("Wi-Fi Settings");
  // More than one read has been made, and still no passphrase is offered, because the answers so
  // far are older than the saved write. Showing the field now would start the form from the old
  // passphrase. The 25 seconds that pass next exceed the delay of 20, after which the field holds
  // "second-one".
  await waitFor(() => expect(service.requests("GET /v1/oculin/wificlient").length).toBeGreaterThan(1));
  expect(card.queryByLabelText("Passphrase")).toBeNull();
  await passTime(25_000);
  expect(await card.findByLabelText("Passphrase")).toHaveValue("second-one");
});

it("says that the Wi-Fi settings could not be read, though an earlier answer is at hand", async () => {
  service.signIn();
  // This read succeeds before the refusal begins, so the page's own read fails while an earlier
  // answer exists. The failure must win over that answer.
  await send("getOculinWificlientV1", { deviceId });
  service.refuse("GET /v1/oculin/wificlient");
  openCamera(NETWORK_PAGE);
  await screen.findByText("The Wi-Fi settings could not be read.");
});

it("asks for the passphrase that a camera keeps to itself, unless the network is open", async () => {
  // ssidPassword is missing from the answer, which differs from an empty one: the form can't send
  // it back and has to ask for it.
  service.answer("GET /v1/oculin/wificlient", { ssidName: "Quay", securityMode: "wpa2-psk" });
  const { user } = openCamera(NETWORK_PAGE);
  const card = await findCard("Wi-Fi Settings");
  setField(await card.findByLabelText(/SSID Name/), "Jetty");
  await user.click(card.getByText("Apply"));
  await card.findByText("Passphrase is required");
  expect(service.bodies(WIFI)).toEqual([]);
  // An open network needs no passphrase, so the error must go with the change of mode, without
  // another click on Apply.
  setField(card.getByLabelText("Security Mode"), "none");
  await waitFor(() => expect(card.queryByText("Passphrase is required")).toBeNull());
});

it("shows a manual light as off, and sends a changed time with the other one as the camera has it now", async () => {
  const camera = storedCamera(deviceId);
  // "manual" is not among the options, so the page falls back to "Off". Brightness and temperature
  // are missing, so the sliders stand at the lower ends of their ranges, 0 and 2700.
  camera.floodlight = { mode: "manual", scheduleStart: "19:00", scheduleEnd: "06:00" };
  const { user } = openCamera(`${deviceId}/floodlight-settings`);
  expect(await screen.findByLabelText("Off")).toBeChecked();
  expect(screen.queryByLabelText("End Time")).toBeNull();
  expect(screen.getAllByRole<HTMLInputElement>("slider").map(({ value }) => value)).toEqual(["0", "2700"]);

  await user.click(screen.getByLabelText("Schedule"));
  await screen.findByText("Successfully updated");
  // Changes the camera's record after the page has read 19:00. The end time typed next must go out
  // with 20:30, since the stale start time would undo this change.
  camera.floodlight.scheduleStart = "20:30";
  setField(screen.getByLabelText("End Time"), "05:00");
  fireEvent.blur(screen.getByLabelText("End Time"));
  setField(screen.getAllByRole("slider")[1], 5000);
  // Each change is a write of its own with only its own fields, except for the times, which go as
  // a pair.
  const changes = [{ mode: "schedule" }, { scheduleStart: "20:30", scheduleEnd: "05:00" }, { temperature: 5000 }];
  await expectBodies(LIGHT, ...changes.map((change) => ({ deviceId, ...change })));
});

it("sends both times that were typed just before the page is closed", async () => {
  openCamera("floodlight-camera-1/floodlight-settings");
  const start = await screen.findByLabelText("Start Time");
  let closeConnection: (() => void) | undefined;
  // From here on a read of the floodlight stays pending until the test rejects it. This catches
  // the page between the typing of a time and the answer it waits for before writing.
  service.intercept(
    "GET /v1/oculin/floodlight",
    () =>
      new Promise((_resolve, reject) => {
        // The kind of error with which fetch rejects when the connection is lost.
        closeConnection = () => reject(new TypeError("Failed to fetch"));
      }),
  );
  setField(start, "19:15");
  fireEvent.focusOut(start);
  // The end time gets no blur, unlike the start time, so it is still being edited when the page
  // goes.
  setField(screen.getByLabelText("End Time"), "05:45");
  // closeConnection is set only when a read begins, so this waits until the write of the start
  // time is held up by that read.
  await waitFor(() => expect(closeConnection).toBeDefined());
  // The page is left first and the read fails afterwards. The two times must still arrive,
  // together in one body.
  fireEvent(window, new Event("pagehide"));
  closeConnection?.();
  await expectBodies(LIGHT, { deviceId: "floodlight-camera-1", scheduleStart: "19:15", scheduleEnd: "05:45" });
});
