/*
 * Tests the AV profile dialog against the simulated service, and the port and VLAN rules on their
 * own. openDialog sets the flag, renders the button and opens the dialog, then hands back helpers
 * to press and pick. The tests check what is shown, and then either the bodies that the service
 * received or the settings it holds. With supportsAVProfiles the dialog leads over a summary to
 * the profile write, unless the device offers just Castline; without it, the Castline set is
 * saved.
 */
import { fireEvent, screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { switchPortsOf } from "~service/network/switchPorts";
import { avSettingsOf } from "~service/network/switchProfiles.routes";
import { setFlags } from "~test/flags";
import { controlTime, passTime, renderInApp } from "~test/render";
import { changeDevice, service } from "~test/service";
import { AvProfileConfigButton } from "./AvProfileConfigButton";
import { accessOption, newVlanFault, trunkOption } from "./avProfile";

const PROFILES = "PUT /v1/switch/avprofiles";
const CASTLINE = "PUT /v1/switch/castlineports";

async function openDialog(deviceId: string, supportsAVProfiles: boolean) {
  setFlags({ switchR70AVProfile: supportsAVProfiles });
  const { user } = renderInApp(<AvProfileConfigButton deviceId={deviceId} supportsAVProfiles={supportsAVProfiles} />);
  async function press(text: string | RegExp) {
    // The text may show before the dialog is ready, and a click on a disabled button would do
    // nothing, so this waits for it to be enabled.
    await waitFor(() => expect(screen.getByText(text)).toBeEnabled());
    await user.click(screen.getByText(text));
  }
  async function pick(list: RegExp, option: string) {
    await user.click(screen.getByLabelText(list));
    await user.click(await screen.findByText(option));
    // Escape closes the list of options, which stays open after a pick so that more can be chosen.
    await user.keyboard("{Escape}");
  }
  await press(/^Configure/);
  return { user, press, pick };
}

// "0123" passes the range as 123 and is refused by the pattern alone. "4094" is the upper end and
// still allowed.
it.each([
  ["", "VLAN ID is required"],
  ["1", "VLAN ID must be between 2-4094"],
  ["4095", "VLAN ID must be between 2-4094"],
  ["0123", "VLAN ID must be an integer between 2-4094"],
  ["20", "VLAN ID 20 already exists"],
  ["4094", undefined],
])("a new VLAN '%s': %s", (text, fault) => expect(newVlanFault(text, [{ vlanID: 20 }])).toBe(fault));

/**
 * Port 7 is handed in as already chosen in the other list, which closes it in the last case on
 * both sides.
 */
const chosen = [{ id: 7, label: "7" }];
// The two trunk cases differ in the VLAN alone: on VLAN 1 the port can be an access port, on VLAN
// 20 it can't.
it.each([
  { port: { portId: 1, name: "Lag 1" }, vlanID: 1, access: true, trunk: true, remark: "LAG" },
  { port: { portId: 1, isNetworkDevice: true }, vlanID: 1, access: true, trunk: false, remark: "Network Device" },
  { port: { portId: 1, type: "trunk" as const }, vlanID: 1, access: false, trunk: false, remark: "Trunk Port" },
  { port: { portId: 1, type: "trunk" as const }, vlanID: 20, access: true, trunk: false, remark: "Trunk Port" },
  { port: { portId: 7, vlanID: 30 }, vlanID: 20, access: true, trunk: true, remark: "Access Port on VLAN 30" },
])("$port on VLAN $vlanID is closed as access: $access, as trunk: $trunk", ({ port, vlanID, access, trunk, remark }) => {
  expect(accessOption(port, { vlanID, trunkPorts: chosen })).toMatchObject({ disabled: access, secondaryText: remark });
  expect(trunkOption(port, chosen).disabled).toBe(trunk);
});

it("changes an existing profile's querier, and keeps its ports and its VLAN's name", async () => {
  const settings = avSettingsOf(service.world, "core-switch-1");
  // The VLAN gets a name other than the profile's, "Stage" against "Dante", so that a save which
  // put the profile's name in its place would be noticed.
  settings.profiles = [{ ...settings.profiles[0], vlanName: "Stage" }];
  const release = service.hold("GET /v1/switch/avprofiles");
  const { user, press } = await openDialog("core-switch-1", true);
  // While the read is held the querier is "", so neither answer may look chosen.
  for (const answer of ["Yes", "No"]) expect(screen.getByLabelText(answer)).not.toBeChecked();
  release();
  await screen.findByText("Delete AV Profiles");
  expect(screen.getByLabelText("Yes")).toBeChecked();
  await user.click(screen.getByLabelText("No"));
  await press("Next");
  // The summary doesn't list all of the ports and counts the rest. The body below must still hold
  // each of them.
  await screen.findByText("... +1 more");
  await press("Apply");
  await screen.findByText("AV Profile has saved successfully");
  const profile = { avProfile: "Dante", avProfileName: "Dante", vlanName: "Stage", vlanID: 20, isIgmpQuerier: false };
  expect(service.bodies(PROFILES)).toEqual([
    { deviceId: "core-switch-1", avProfiles: [{ ...profile, accessPorts: [9, 10, 11, 12], trunkPorts: [25] }] },
  ]);
});

// The second half depends on the first: with its profile deleted, the switch gives an empty list,
// and the dialog starts a new profile.
it("deletes the profile, and creates one on VLAN 1 without its trunks", async () => {
  const { user, press, pick } = await openDialog("core-switch-1", true);
  await press("Delete AV Profiles");
  await screen.findByText("AV Profile has been deleted");

  await press("Configure AV Profile");
  await waitFor(() => expect(screen.getByText("Cancel")).toBeEnabled());
  await user.click(screen.getByText("Create VLAN"));
  fireEvent.change(screen.getByLabelText(/VLAN ID/), { target: { value: "40" } });
  await pick(/Select Ports/, "6. -");
  // On a VLAN of its own the profile needs a trunk, so the access port alone isn't enough to go
  // on.
  expect(screen.getByText("Next")).toBeDisabled();
  await pick(/Select Trunk Ports/, "7. -");
  // Going back from the new VLAN 40 leaves the profile on VLAN 1. Trunk port 7 was picked before
  // that, and toAvProfileChange has to leave it out.
  await user.click(screen.getByText("Select VLAN"));
  await press("Next");
  await press("Apply");
  await screen.findByText("AV Profile has saved successfully");
  expect(avSettingsOf(service.world, "core-switch-1").profiles).toMatchObject([{ vlanID: 1, accessPorts: [6], trunkPorts: [] }]);
});

// A refusal in words is shown as it came, while a bare code such as "E17" gives way to a general
// sentence.
it.each([
  { refusal: "Port 4 has networking device(s) attached.", shown: "Port 4 has networking device(s) attached." },
  { refusal: "E17", shown: "Unable to save the AV Profile. Please try again." },
])("words the refusal '$refusal', and stays open", async ({ refusal, shown }) => {
  service.refuse(PROFILES, 400, refusal);
  const { press } = await openDialog("core-switch-1", true);
  await press("Next");
  await press("Apply");
  await screen.findByText(shown);
  await press("Back");
  expect(screen.getByText("Next")).toBeInTheDocument();
});

it("holds Apply until it knows an older switch's Castline ports, and keeps them", async () => {
  controlTime();
  // This switch tells of its Castline ports through the ACLs. readCastlineSetup waits for all its
  // reads together, so holding this one holds the whole setup.
  const release = service.hold("GET /v1/switch/acl");
  const { user, press } = await openDialog("castline-switch", false);
  expect(screen.getByText("Apply")).toBeDisabled();
  release();
  // The first press is meant to fail: the querier confirmation isn't ticked yet, and nothing may
  // be sent without it.
  await press("Apply");
  await screen.findByText("This field is required");
  await user.click(screen.getByLabelText(/no other IGMP queriers/));
  await press("Apply");
  await passTime(1500);
  await screen.findByText("Castline configuration saved");
  // No port was picked in the dialog, so these two are the set as it was read, sent back
  // unchanged.
  const interfaces = ["1/0/13", "1/0/14"].map((address) => ({ interface: address, VLAN: "1" }));
  expect(service.bodies(CASTLINE)).toEqual([{ deviceId: "castline-switch", igmpQuerier: false, interfaces }]);

  await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
  // The saved igmpQuerier false has been turned into igmp true in the cache, so the reopened
  // dialog starts with the box ticked.
  await press(/^Configure/);
  await waitFor(() => expect(screen.getByLabelText(/no other IGMP queriers/)).toBeChecked());
});

it("keeps what the switch doesn't list in its Castline set", async () => {
  // "lag1" is in the ACL but not among the listed ports. readCastlineSetup makes an option of the
  // bare name, without which saving would drop it from the set.
  service.answer("GET /v1/switch/acl", { items: [{ ACLName: "Shaping-100Mbps", interfaces: "1/0/13, lag1" }] });
  const { user, press } = await openDialog("castline-switch", false);
  await screen.findByText("Port 13");
  await user.click(screen.getByLabelText(/no other IGMP queriers/));
  await press("Apply");
  await waitFor(() => expect(service.bodies(CASTLINE)).toMatchObject([{ interfaces: [{ interface: "1/0/13" }, { interface: "lag1" }] }]));
});

it("saves the numbers of built-in ports for the profile of a switch without Dante, and stays open after a failure", async () => {
  // Dante isn't offered, so startingValues falls back to the first profile that is, here
  // castlinev3.
  changeDevice("core-switch-1", { avProfiles: [{ requestValue: "castlinev3", displayName: "Castline" }] });
  // The ports of modules are put into the profile too. They share their numbers with built-in
  // ports, so readCastlineSetup leaves them out, and just 13 and 14 may be sent.
  for (const port of switchPortsOf(service.world, "core-switch-1")) if (port.isModule) port.avProfile = { name: "castlinev3" };
  service.refuse("PUT /v1/switch/avprofileports");
  const { user, press } = await openDialog("core-switch-1", true);
  await screen.findByText("Port 13");
  await user.click(screen.getByLabelText(/no other IGMP queriers/));
  await press("Apply");
  await screen.findByText("Unable to save AV profiles configuration. Please try again.");
  expect(service.bodies("PUT /v1/switch/avprofileports")).toEqual([{ deviceId: "core-switch-1", profile: "castlinev3", ports: [13, 14] }]);
  // The ports that were chosen are still there after the refusal, ready for another try.
  expect(screen.getByText("Port 14")).toBeInTheDocument();
});

// The same switch has Dante ports as well. Since no profiles are offered, startingValues takes
// castlinev3 even though Dante is in use.
it("saves a switch's Castline ports as its Castline set, not its Dante ports", async () => {
  const { user, press } = await openDialog("core-switch-1", false);
  await screen.findByText("Port 13");
  await user.click(screen.getByLabelText(/no other IGMP queriers/));
  await press("Apply");
  await waitFor(() => expect(service.bodies(CASTLINE)).toMatchObject([{ interfaces: [{ interface: "1/0/13" }, { interface: "1/0/14" }] }]));
});

it("closes at a click beside it, but not at the end of a double click", async () => {
  const { press } = await openDialog("core-switch-1", true);
  await press("Next");
  // A click's detail is its count within a series: 2 marks the second click of a double click,
  // which may have begun on the button that opened the dialog.
  function clickBeside(detail: number) {
    // The parent of the dialog element is the area around it, so press and click both land outside
    // the dialog.
    const beside = screen.getByRole("dialog").parentElement as HTMLElement;
    fireEvent.mouseDown(beside);
    fireEvent.click(beside, { detail });
  }
  clickBeside(2);
  await screen.findByText("Configure Summary");
  clickBeside(1);
  expect(screen.queryByRole("dialog")).toBeNull();
});
