import { screen, waitFor } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { expect, it } from "vitest";
import { forwardingOf } from "~service/network/routerForwarding.routes";
import { lanOf } from "~service/network/routerLan.routes";
import { wanPortsOf } from "~service/network/routerWans";
import { setFlags } from "~test/flags";

import { chooseInRow, fill, openRouter, pressButton } from "~test/routers";
import { service } from "~test/service";

const lan = () => lanOf(service.world, "farmhouse-router");

async function rename(user: UserEvent, label: string, saveText = "Apply") {
  await chooseInRow(user, "Studio", "Edit");
  fill({ [label]: "Staff" });
  await pressButton(user, saveText);
}

async function editWan(user: UserEvent, label: string, ...saveTexts: string[]) {
  await screen.findByLabelText(new RegExp(`^${label}`));
  fill({ [label]: "Staff" });
  for (const text of saveTexts) await pressButton(user, text);
}

type Case = {
  what: string;
  page: string;
  /** The router's own list; `told` takes its place, and stays but for what is edited. */
  stored(): object[];
  told: object[];
  edit(user: UserEvent): Promise<unknown>;
  edited: object;
  flags?: Parameters<typeof setFlags>[0];
};

const wans = () => wanPortsOf(service.world, "farmhouse-router");
const dns = { dns1: "9.9.9.9", dns2: "1.1.1.1", dnsMode: "DHCP" };
const rule = { internalIP: "10.0.0.9", internalPortRangeStart: 80, externalPortRangeStart: 80, protocol: "SCTP", source: "User" };

it.each<Case>([
  {
    what: "a VLAN with an unknown tag, beside one without ports",
    page: "configure-lan",
    stored: () => lan().vlanConfig,
    told: [
      { vlanID: 20, description: "Studio", port: [{ interface: "LAN1", tagState: "Tagged", pvid: 20 }, { interface: "LAN2" }] },
      { vlanID: 30, port: [] },
    ],
    edit: (user) => rename(user, "Description"),
    edited: { description: "Staff" },
  },
  {
    what: "a reservation that doesn't say whether it is on, beside one with only its MAC address",
    page: "configure-lan",
    stored: () => lan().reservations,
    told: [{ description: "Studio", ip: "10.0.0.9", mac: "02:C1:00:00:00:01", vlan: 20 }, { mac: "02:C1:00:00:00:02" }],
    edit: (user) => rename(user, "Description"),
    edited: { description: "Staff" },
  },
  {
    what: "a forwarding rule that doesn't say whether it is on, beside one without ports",
    page: "configure-port-forwarding",
    stored: () => forwardingOf(service.world, "farmhouse-router").rules,
    told: [
      { description: "Studio", ...rule, internalPortRangeEnd: 80, externalPortRangeEnd: 80, wanPort: 0 },
      { description: "Gate", source: "User" },
    ],
    edit: (user) => rename(user, "Name", "Save & Close"),
    edited: { description: "Staff" },
  },
  {
    what: "a WAN that doesn't say whether it is tagged, nor whether its MTU is automatic",
    page: "wan-settings",
    stored: wans,
    told: [{ interface: "WAN1", name: "Studio", connection: "DHCP", vlanID: 20, ...dns }],
    edit: (user) => editWan(user, "Name", "Apply Settings", "Yes, Continue"),
    edited: { name: "Staff" },
  },
  {
    what: "a WAN that is not kept alive (older page)",
    page: "wan-settings",
    stored: wans,
    told: [{ interface: "WAN1", connection: "PPPoE", username: "Studio", password: "p", keepAlive: false, redialPeriod: 30, ...dns }],
    edit: (user) => editWan(user, "Username", "Save"),
    edited: { username: "Staff" },
    flags: { wanSettingsV2: false },
  },
])("an edit changes nothing else of $what", async ({ page, stored, told, edit, edited, flags = {} }) => {
  setFlags(flags);
  stored().splice(0, Number.POSITIVE_INFINITY, ...structuredClone(told));
  const { user } = openRouter("farmhouse", page);
  await edit(user);
  await waitFor(() => expect(stored()[0]).toMatchObject(edited));
  expect(stored()).toEqual([{ ...told[0], ...edited }, ...told.slice(1)]);
});
