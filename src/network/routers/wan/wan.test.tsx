/*
 * Drives the WAN pages as a user would and checks them against a simulated service. A test seeds
 * the service's world or sets flags first, then opens a router's page, fills in fields and looks
 * at the request bodies, the stored WANs and the messages. Changes to the world or flags have to
 * come before `openRouter`, so that the page's first read sees them. Tests that wait for the
 * router's late report control the clock and move it on themselves.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { describe, expect, it } from "vitest";
import { dhcpOptionsOf } from "~service/network/routerDhcpOptions.routes";
import { wanPortsOf } from "~service/network/routerWans";
import { setFlags } from "~test/flags";
import { controlTime, currentPath, passTime } from "~test/render";
import { buttonReading, choose, field, fill, openRouter, pressButton } from "~test/routers";
import { service } from "~test/service";

const PUT = "PUT /v2/router/wansettings";
/**
 * The body of the latest request on the route, so earlier saves do not count.
 */
const sentWans = (route = PUT) => (service.bodies(route).at(-1) as { wanPorts: object[] }).wanPorts;

describe("WAN Settings", () => {
  // Applying takes two presses, the button and the dialog's confirmation. It returns once a PUT
  // has been made, so the body can be read straight away.
  async function apply(user: ReturnType<typeof openRouter>["user"]) {
    await pressButton(user, "Apply Settings");
    await pressButton(user, "Yes, Continue");
    await waitFor(() => expect(service.requests(PUT)).not.toEqual([]));
  }

  // Covers a whole save: edits on WAN 1, a second WAN added by the switch, and the message that
  // comes only after the wait.
  it("renames the WAN, adds a second one, and reports only after the router's time away", async () => {
    controlTime();
    const { user } = openRouter("farmhouse", "wan-settings");
    await screen.findByText("Multi-WAN");
    fill({ Name: "Fibre" });
    await choose(user, "Connection Type", "Static");
    fill({ "IP Address": "203.0.113.99" });
    await user.click(field("VLAN Tagging"));
    fill({ "VLAN ID": "20" });
    // Tagging is switched off again after 20 was typed, so the request must carry 0 and not the
    // leftover ID.
    await user.click(field("VLAN Tagging"));
    await user.click(field("Multi-WAN"));
    // The added WAN opens its panel by itself, but its DHCP options cannot be edited yet.
    expect(screen.getByText("WAN 2").closest("button")).toHaveAttribute("aria-expanded", "true");
    expect(screen.getAllByText("DHCP Options")[1]).toBeDisabled();
    await apply(user);

    // Only the IP was typed; mask and gateway are the ones the router already had. The new WAN is
    // sent with the same static addresses, although it runs on DHCP.
    const staticConnection = { ip: "203.0.113.99", mask: "255.255.255.0", gateway: "203.0.113.1" };
    expect(sentWans()).toMatchObject([
      { name: "Fibre", speed: "AUTO", dnsMode: "STATIC", staticConnection, vlanID: 0 },
      { name: "WAN 2", interface: "WAN2", dnsMode: "DHCP", staticConnection, dns1: "203.0.113.53" },
    ]);
    // The request names the connection in `dnsMode`, so the form's own field must not leak into
    // it.
    expect(sentWans()[0]).not.toHaveProperty("connection");
    // At 50 seconds the message must still be absent; at 80.5 seconds in all it is due.
    await passTime(50_000);
    expect(screen.queryByText("WAN Settings were saved.")).toBeNull();
    await passTime(30_500);
    await screen.findByText("WAN Settings were saved.");
    await waitFor(() => expect(currentPath()).toMatch(/configure$/));
  });

  it("changes nothing when saved untouched, and moves nobody who has left the page", async () => {
    controlTime();
    // Copied, because `wanPortsOf` hands out the service's own objects, which a save could change,
    // and the comparison would then hold by itself.
    const before = structuredClone(wanPortsOf(service.world, "press-house-router"));
    const { user, goTo } = openRouter("press-house", "wan-settings");
    await apply(user);
    await passTime(500);
    // Leaves between the save and the late report. The message must still appear, but without
    // taking the user to the configure page.
    await goTo("/elsewhere");
    await passTime(81_000);
    expect(wanPortsOf(service.world, "press-house-router")).toEqual(before);
    await screen.findByText("WAN Settings were saved.");
    expect(currentPath()).toBe("/elsewhere");
  });

  // Both refusals carry the same internal error. Code 2600 shows that text to the user, while 500
  // gets the general message.
  it.each([
    { code: 2600, text: "The gateway is unreachable." },
    { code: 500, text: "WAN Settings couldn't be saved, please try again." },
  ])("sends one WAN without Multi-WAN, and tells of a refusal with code $code", async ({ code, text }) => {
    service.refuse(PUT, 400, "No", { code, internalError: "The gateway is unreachable." });
    const { user } = openRouter("press-house", "wan-settings");
    await user.click(await screen.findByText("Multi-WAN"));
    // Enter in a text field must not send anything before the confirmation.
    await user.type(field("Name"), "!{Enter}");
    expect(service.requests(PUT)).toEqual([]);
    await apply(user);
    await screen.findByText(text);
    // This router starts with two WANs, so a list of one shows that switching Multi-WAN off drops
    // the second. The typed name outlives the refusal.
    expect(sentWans()).toHaveLength(1);
    expect(field("Name")).toHaveValue("WAN 1!");
  });

  it("says why it cannot be applied, also on a closed panel", async () => {
    const { user } = openRouter("farmhouse", "wan-settings");
    // Switching tagging on without giving an ID makes WAN 1 invalid.
    await user.click(await screen.findByText("VLAN Tagging"));
    await screen.findByText("Must be between 1 and 4094");
    await user.click(field("Multi-WAN"));
    // The complaint has to show in the header of WAN 1, since its fields are out of sight once the
    // panel is closed.
    expect((await screen.findByTitle("Has an invalid field")).closest("button")).toHaveTextContent("WAN 1");
    expect(buttonReading("Apply Settings")).toBeDisabled();
  });

  it("sends 0 for an emptied period and for an MTU that is automatic again, and asks for an emptied one", async () => {
    // Turns the stored WAN into a PPPoE one before the page reads it, as the redial period belongs
    // to that type.
    Object.assign(wanPortsOf(service.world, "farmhouse-router")[0], { connection: "PPPoE", username: "u", password: "p", keepAlive: true });
    const { user } = openRouter("farmhouse", "wan-settings");
    await user.click(await screen.findByText("Auto MTU"));
    await screen.findByLabelText(/^MTU/);
    fill({ MTU: "", "Redial Period in seconds": "" });
    // Only one of the two emptied fields may complain: the MTU is required, the period is not.
    await screen.findByText("This field is required");
    // Back on automatic, the empty MTU field no longer stands in the way, and both values go out
    // as 0.
    await user.click(field("Auto MTU"));
    await apply(user);
    await waitFor(() => expect(sentWans()).toMatchObject([{ mtu: 0, redialPeriod: 0 }]));
  });

  it("takes an option's own code only between 1 and 254", async () => {
    const { user } = openRouter("farmhouse", "wan-settings");
    await pressButton(user, "DHCP Options");
    const row = await screen.findByRole("group", { name: "DHCP option 1" });
    // A custom option starts without a code, which is already out of range.
    await choose(user, "Option", "Custom", row);
    await screen.findByText("Must be between 1 and 254");
    // 255 is one past the upper limit and 254 is the limit itself, so the pair pins the boundary.
    fill({ Code: "255" }, row);
    expect(buttonReading("Apply")).toBeDisabled();
    fill({ Code: "254" }, row);
    await waitFor(() => expect(screen.queryByText("Must be between 1 and 254")).toBeNull());
  });

  it("adds DHCP options, their codes as text, without submitting the page", async () => {
    controlTime();
    const { user } = openRouter("farmhouse", "wan-settings");
    await pressButton(user, "DHCP Options");
    await pressButton(user, "Add DHCP Option");
    await pressButton(user, "Add DHCP Option");
    // The router already has one option, so the second added one is number 3. The row is kept as
    // an element, which later steps still use after the option before it is deleted.
    const row = screen.getByRole("group", { name: "DHCP option 3" });
    fill({ Name: "Resolver", Value: "9.9.9.9" }, row);
    await choose(user, "Option", "DNS Server", row);
    // A known option brings its own code, 6 for DNS, so the field is locked.
    expect(field("Code", row)).toBeDisabled();
    // Index 1 is the first added option, still blank. The remaining row lacks a type, which keeps
    // Apply disabled until "IP" is chosen.
    await user.click(screen.getAllByLabelText("Delete option")[1]);
    await waitFor(() => expect(buttonReading("Apply")).toBeDisabled());
    await choose(user, "Type", "IP", row);
    await pressButton(user, "Apply");

    await waitFor(() => expect(dhcpOptionsOf(service.world, "farmhouse-router").WAN1).toHaveLength(2));
    const options = [
      { name: "Provider", code: "60", optionType: "Text", optionValue: "fibre-cpe" },
      { name: "Resolver", code: "6", optionType: "IP", optionValue: "9.9.9.9" },
    ];
    expect(service.bodies("PUT /v1/router/wandhcpoptions")).toEqual([
      { deviceId: "farmhouse-router", dhcpOptions: [{ interface: "WAN1", options }] },
    ]);
    await passTime(21_000);
    await screen.findByText("DHCP Option were saved.");
    expect(screen.queryByRole("dialog")).toBeNull();
    // The dialog's buttons must not submit the WAN form behind it.
    expect(service.requests(PUT)).toEqual([]);
  });
});

describe("the multi-gig form", () => {
  it("saves a static and a PPPoE WAN, each with its own fields", async () => {
    setFlags({ wanSettingsV2: false });
    const { user } = openRouter("press-house", "wan-settings");
    // Both WANs have fields with the same labels, so lookups are limited to the section around
    // this heading.
    const first = (await screen.findByText("WAN 1 Settings")).parentElement as HTMLElement;
    await user.click(field("Auto MTU", first));
    fill({ MTU: "1480", "DNS Server 1": "9.9.9.9" }, first);
    // Needs no section, as only the PPPoE WAN has these two fields. The space makes the password
    // invalid.
    fill({ Password: "two words", "Redial Period in seconds": "45" });
    await screen.findByText(/Must be 1 to 63/);
    expect(field("Password")).toHaveAttribute("type", "password");
    fill({ Password: "one_word!" });
    await pressButton(user, "Save");

    await screen.findByText("Changes saved");
    // The static WAN reports static DNS without a switch for it, and the typed "1480" and "45"
    // arrive as numbers.
    expect(sentWans()).toMatchObject([
      { dnsMode: "STATIC", dns1: "9.9.9.9", autoMtu: false, mtu: 1480, useStaticDNS: true, name: "WAN 1" },
      { dnsMode: "PPPOE", keepAlive: true, redialPeriod: 45, password: "one_word!", useStaticIP: false },
    ]);
  });

  // The refusal must leave the form usable: Save is enabled again and the new name is still there.
  it("keeps what was typed after a failure", async () => {
    setFlags({ wanSettingsV2: false });
    service.refuse(PUT);
    const { user } = openRouter("farmhouse", "wan-settings");
    await screen.findByText("WAN 1 Settings");
    fill({ Name: "Fibre" });
    await pressButton(user, "Save");
    await screen.findByText("Your changes couldn't be saved, please try again.");
    await waitFor(() => expect(buttonReading("Save")).toBeEnabled());
    expect(field("Name")).toHaveValue("Fibre");
  });

  it.each([true, false])("keeps a new speed only for the typed word (newer dialog: %s)", async (newDialogs) => {
    setFlags({ wanSettingsV2: false, newDialogs });
    const { user } = openRouter("farmhouse", "wan-settings");
    await screen.findByText("WAN 1 Settings");
    // A DHCP WAN with its static DNS switch off keeps the servers locked.
    expect(field("DNS Server 1")).toBeDisabled();
    await choose(user, "Speed", "1 Gbps");
    await pressButton(user, "Yes, Continue");
    // The typed word is case-sensitive: lower case leaves the button disabled, and cancelling
    // brings Auto back.
    await user.keyboard("change speed");
    expect(document.getElementById("ChangeSpeed_Confirm")).toBeDisabled();
    await user.click(document.getElementById("ChangeSpeed_Cancel") as HTMLElement);
    expect(field("Speed")).toHaveTextContent("Auto");

    await choose(user, "Speed", "1 Gbps");
    await pressButton(user, "Yes, Continue");
    await user.keyboard("CHANGE SPEED{Enter}");
    await waitFor(() => expect(screen.queryByText("Change Speed?")).toBeNull());
    expect(field("Speed")).toHaveTextContent("1 Gbps");
    // Confirming the speed changes the form alone; sending waits for Save.
    expect(service.requests(PUT)).toEqual([]);
  });
});

it("the port form sends names and addresses apart, and addresses only for a static port", async () => {
  setFlags({ routerR70ShowContentFiltering: false });
  const [first, second] = wanPortsOf(service.world, "press-house-router");
  // An address that was empty from the start may stay empty, so the save below goes through and
  // sends "" as the gateway.
  first.gateway = "";
  second.connection = "DHCP";
  const { user } = openRouter("press-house", "advanced-wan-settings");
  const row = await screen.findByRole("group", { name: "WAN 1" });
  expect(within(row).getByText("Security").parentElement).toHaveTextContent("Disabled");
  // The leading zero in the last part makes this address invalid.
  fill({ "Port Name": "Fibre", "IP Address": "203.0.113.01" }, row);
  await screen.findByText("Must be valid IPv4 address");
  fill({ "IP Address": "203.0.113.77" }, row);
  await pressButton(user, "Save");

  await screen.findByText("Your WAN settings have been saved successfully.");
  // The second port is on DHCP and so has no `staticConnection`. The new name is absent from this
  // body, yet the check after it finds it stored.
  expect(sentWans("PUT /v1/router/wansettings")).toEqual([
    {
      dnsMode: "STATIC",
      dns1: "203.0.113.53",
      dns2: "0.0.0.0",
      staticConnection: { ip: "203.0.113.77", mask: "255.255.255.0", gateway: "" },
    },
    { dnsMode: "DHCP", dns1: "198.51.100.53", dns2: "0.0.0.0" },
  ]);
  expect(wanPortsOf(service.world, "press-house-router")[0]).toMatchObject({ name: "Fibre", ip: "203.0.113.77" });
});

// Refuses the read that each page depends on, since a form without stored values must not be
// offered for saving.
it.each([
  { page: "wan-settings", read: "GET /v2/router/wansettings", save: "Apply Settings" },
  { page: "advanced-wan-settings", read: "GET /v1/networking/portconfig", save: "Save" },
])("$page has no $save after a failed read", async ({ page, read, save }) => {
  service.refuse(read);
  openRouter("farmhouse", page);
  await screen.findByText("The WAN settings could not be read.");
  expect(screen.queryByText(save)).toBeNull();
});
