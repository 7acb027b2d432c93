/*
 * Drives the LAN page as a user would, against a simulated service whose state the tests can read
 * and change. A test opens the page, fills in dialogs by their labels, and then compares the table
 * with what the service has stored. The two are checked separately because the table may show a
 * patched cache before the router reports the change. Further cases cover refused requests,
 * changes made by others during an edit, and the busy time kept in session storage.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { describe, expect, it } from "vitest";
import { lanOf } from "~service/network/routerLan.routes";
import { columnTexts, headerTexts } from "~test/grid";
import { controlTime, passTime } from "~test/render";
import { buttonReading, choose, chooseInRow, field, fill, openRouter, pressButton } from "~test/routers";
import { service } from "~test/service";

/**
 * Looks up the router's state on each call, so that an assertion sees the latest writes.
 */
const lan = () => lanOf(service.world, "farmhouse-router");
/** Rounded up to the half minute in which it was started. */
const busySeconds = () => Math.ceil((Number(sessionStorage.getItem("farmhouse-router-busyTimeEnd")) - Date.now()) / 30_000) * 30;
const openLan = () => openRouter("farmhouse", "configure-lan");
const dialogClosed = () => waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());

describe("DHCP servers", () => {
  it("adds one for a free VLAN, and finds it by its gateway when it is edited twice", async () => {
    const { user } = openLan();
    await pressButton(user, "Add DHCP Server");
    // VLAN 20 already has a server, so the field must turn invalid; 30 is a VLAN without one.
    fill({ "VLAN ID": "20", Description: "Lenses", "Gateway IP": "192.168.30.1", "Subnet Mask": "255.255.255.0" });
    await waitFor(() => expect(field("VLAN ID", screen.getByRole("dialog"))).toBeInvalid());
    fill({ "VLAN ID": "30" });
    await pressButton(user, "Apply");
    await screen.findByText("DHCP Server Setting has been added");
    // Part of the wait has passed by now: with 29.6 seconds left, 29.6 / 30 rounds up to 1, and
    // times 30 gives 30.
    expect(busySeconds()).toBe(30);

    // The second round succeeds only if the first left the new gateway in the list, since the
    // router finds the server by its old one.
    for (const gateway of ["192.168.30.2", "192.168.30.3"]) {
      await dialogClosed();
      await chooseInRow(user, "Lenses", "Edit");
      fill({ "Gateway IP": gateway });
      await pressButton(user, "Apply");
    }
    await dialogClosed();
    // The table has the changed server first, as the cache patch puts it there, while the service
    // keeps it last. Three entries in both show that no old gateway was left behind.
    expect(columnTexts("gatewayIP")).toEqual(["192.168.30.3", "192.168.1.1", "192.168.20.1"]);
    expect(lan().subnets).toMatchObject([{}, {}, { vlanID: 30, gatewayIP: "192.168.30.3" }]);
  });

  it("takes no address range that ends before it starts, and sends nothing for what was left open", async () => {
    const { user } = openLan();
    await pressButton(user, "Add DHCP Server");
    await choose(user, "DHCP Mode", "Server");
    const range = { "IP Range From": "192.168.30.90", "IP Range To": "192.168.30.100" };
    // 4095 lies just above the highest permitted ID.
    fill({ "VLAN ID": "4095", Description: "Lenses", "Gateway IP": "192.168.30.1", "Subnet Mask": "255.255.255.0", ...range });
    await screen.findByText("Must be between 1 and 4094");
    // Only the start changes, yet the message belongs to the end field, which proves that one
    // triggers the check of the other.
    fill({ "VLAN ID": "30", "IP Range From": "192.168.30.101" });
    await screen.findByText("Must not lie before the start of the range");
    fill({ "IP Range From": "192.168.30.90" });
    // The service now reports changes 20 seconds late, so the 11 in the table must come from the
    // cached patch.
    service.pace.reportSeconds = 20;
    await pressButton(user, "Apply");
    await screen.findByText("DHCP Server Setting has been added");
    await dialogClosed();
    expect(columnTexts("totalIPs")).toEqual(["11", "100", "100"]);
    expect(lan().subnets.at(-1)).toMatchObject({ vlanID: 30, totalIPs: 11 });
    // Fields the user never touched must be absent from the request, not sent as empty values.
    expect(lan().subnets.at(-1)).not.toHaveProperty("leaseTime");
    expect(lan().subnets.at(-1)).not.toHaveProperty("dnsServerMode");
  });

  it("says that the options are stored when their dialog is closed before the router has applied them", async () => {
    const { user } = openLan();
    await pressButton(user, "DHCP Options");
    await screen.findByRole("group", { name: "DHCP option 2" });
    await pressButton(user, "Apply");
    // Cancelling before the request has arrived would test something else, so the test waits for
    // it first.
    await waitFor(() => expect(service.requests("PUT /v1/router/landhcpoptions")).toHaveLength(1));
    await pressButton(user, "Cancel");
    await screen.findByText("DHCP Option were saved.");
  });

  it("keeps what was typed when the router refuses", async () => {
    const { user } = openLan();
    await chooseInRow(user, "Guests", "Edit");
    // The DNS mode can be chosen only while the DHCP mode is Server. Its two address fields stay
    // after the change to Relay, because they depend on the DNS mode alone.
    await choose(user, "DNS Server Mode", "Static");
    await choose(user, "DHCP Mode", "Relay");
    fill({ "Gateway IP": "192.168.1.1", "Relay Server": "10.0.0.1", "DNS 1": "1.1.1.1", "DNS 2": "9.9.9.9" });
    await pressButton(user, "Apply");
    await screen.findByText("Gateway 192.168.1.1 is already in use.");
    expect(field("Relay Server")).toHaveValue("10.0.0.1");
  });

  it("offers no options to overwrite after a failed read", async () => {
    // The returned function lifts the refusal, so the same page can later reload with success.
    const mend = service.refuse("GET /v1/router/landhcpoptions");
    const { user } = openLan();
    await pressButton(user, "DHCP Options");
    await screen.findByText("The DHCP options could not be read.");
    expect(screen.queryByText("Apply")).toBeNull();

    mend();
    await pressButton(user, "Reload");
    expect(field("Code", await screen.findByRole("group", { name: "DHCP option 2" }))).toBeEnabled();
    await pressButton(user, "Apply");
    await waitFor(() =>
      expect(service.bodies("PUT /v1/router/landhcpoptions")).toMatchObject([
        { dhcpOptions: [{ interface: "LAN", options: [{ code: 42 }, { code: 150 }] }] },
      ]),
    );
  });
});

describe("VLANs", () => {
  it("adds one with a number of its own and no untagged port, beside a colleague's", async () => {
    const { user } = openLan();
    await pressButton(user, "Add VLAN");
    // This router has two LAN ports, so two of the four prepared columns remain.
    expect(headerTexts().filter((text) => text.startsWith("LAN"))).toEqual(["LAN 1", "LAN 2"]);
    // Another VLAN already has the untagged ports, so this one cannot choose.
    expect(field("LAN1")).toBeDisabled();
    fill({ Description: "Tills" });
    await waitFor(() => expect(buttonReading("Apply")).toBeDisabled());
    fill({ "VLAN ID": "20" });
    await screen.findByText("Duplicate ID");
    fill({ "VLAN ID": "0" });
    await screen.findByText("Must be between 1 and 4094");
    fill({ "VLAN ID": "40" });
    // Stands for a colleague's change made while the dialog is open; the page has not read VLAN
    // 99.
    lan().vlanConfig.push({ ...lan().vlanConfig[1], vlanID: 99 });
    await pressButton(user, "Apply");

    await screen.findByText("Success");
    const port = ["LAN1", "LAN2"].map((name) => ({ interface: name, tagState: "Excluded" }));
    expect(lan().vlanConfig[0]).toEqual({ vlanID: 40, description: "Tills", interVLANRouting: false, deviceManagement: false, port });
    // The new VLAN comes first and 99 is still there, so the write was built on the stored list.
    expect(lan().vlanConfig.map(({ vlanID }) => vlanID)).toEqual([40, 1, 20, 30, 99]);
  });

  it("keeps the server of a VLAN that could not be deleted", async () => {
    service.refuse("PUT /v1/router/vlans");
    const { user } = openLan();
    await chooseInRow(user, "Guest network", "Delete");
    within(await screen.findByRole("dialog")).getByText("Guest network");
    await pressButton(user, "yes, continue");
    await screen.findByText("Please try again");
    // The wait is 60 seconds because a server was found, although the deletion was refused.
    await waitFor(() => expect(busySeconds()).toBe(60));
    expect(service.requests("DELETE /v1/router/dhcpservers")).toEqual([]);
  });

  it("deletes one with its server, and stays busy for a minute through a shorter wait and a reload", async () => {
    controlTime();
    const { user, reload } = openLan();
    await chooseInRow(user, "Guest network", "Delete");
    await pressButton(user, "yes, continue");
    await screen.findByText("DHCP Server Setting has been deleted.");
    // VLAN 20 is gone from both lists, and the servers and VLANs of the others are untouched.
    expect(lan()).toMatchObject({ subnets: [{ vlanID: 1 }], vlanConfig: [{ vlanID: 1 }, { vlanID: 30 }] });
    await dialogClosed();
    // House has no server, so the plain question appears, and its wait of 30 seconds must not
    // shorten the 60 already running.
    await chooseInRow(user, "House", "Delete");
    await pressButton(user, "Confirm");
    await waitFor(() => expect(screen.queryByText("House")).toBeNull());

    reload();
    await screen.findByText("Default");
    // 31 seconds outlast the shorter wait but not the longer one, so all three sections still show
    // as loading. Another 30 make 61 and end it.
    await passTime(31_000);
    expect(screen.getAllByLabelText("Loading")).toHaveLength(3);
    await passTime(30_000);
    expect(screen.queryByLabelText("Loading")).toBeNull();
  });
});

describe("reservations", () => {
  it("holds an edited one once, trimmed, and drops those without a MAC address", async () => {
    // An empty slot as the router may report it; the first write from the page must leave it out.
    lan().reservations.push({ description: "Empty slot", enabled: false, ip: "", mac: "" });
    const { user } = openLan();
    await chooseInRow(user, "Label printer", "Edit");
    fill({ "MAC Address": "02:C1:00:00:00:01" });
    await screen.findByText("Duplicate MAC address");
    // Spaces around the description are trimmed, and the address is stored in capitals with
    // colons: 02-c1-00-00-00-40 becomes 02:C1:00:00:00:40.
    fill({ Description: "  Labels ", "MAC Address": "02-c1-00-00-00-40" });
    await pressButton(user, "Apply");
    await dialogClosed();
    // Edits the same entry again after its MAC address has changed, which would leave a double if
    // the old address were still used to find it.
    await chooseInRow(user, "Labels", "Edit");
    await user.click(field("DHCP Reservation Enable/Disable"));
    fill({ "Static IP Address": "192.168.1.31" });
    await pressButton(user, "Apply");
    await dialogClosed();
    // The array must match in length too, so this also rules out a double and the empty slot.
    expect(lan().reservations).toMatchObject([
      { description: "Labels", enabled: true, mac: "02:C1:00:00:00:40" },
      { description: "Kitchen tablet" },
    ]);
    // Saving reservations starts no wait, so no end time was ever stored.
    expect(sessionStorage.getItem("farmhouse-router-busyTimeEnd")).toBeNull();
  });

  it("takes an answer without its list for a failure", async () => {
    // An answer lacking the reservations key must count as a failed read; taken as an empty list,
    // it could lead to a write that wipes the real entries.
    service.answer("GET /v1/router/dhcpreservations", {});
    openLan();
    await screen.findByText("The reservations could not be read.");
    expect(buttonReading("Add Reservation")).toBeDisabled();
  });
});
