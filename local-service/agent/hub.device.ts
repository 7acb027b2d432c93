/*
 * Describes the sample site hub as plain data: its identity, its firmware and the tabs of widgets
 * that make up its page. Shared helpers build the common tabs and cards, while widgets with
 * `sources` or `actions` name the service routes they work with.
 */
import { activitiesAndNotes, configureTab, detailsCard, detailsTab, ipSettingsLink, tab } from "../widgetNodes";
import type { DeviceRecord } from "../world";

/**
 * `satisfies` checks the record against `DeviceRecord` without widening its type.
 * `activitiesAndNotes` is spread because it is itself a list of entries.
 */
export default {
  name: "Site hub",
  brand: "Velmora",
  model: "VP-100",
  type: "HUB",
  class: "VELMORA",
  firmware: "3.4.1",
  appVersions: { VelmoraPro: "7.2.0" },
  widgets: [
    detailsTab(
      detailsCard("/v1/hub/status"),
      { type: "HUB_PORTS_SCANNED", title: "Ports Scanned" },
      { type: "NETWORK_VLAN_INFO", title: "VLANs", sources: ["/v1/hub/vlansettings"] },
    ),
    configureTab(
      ipSettingsLink,
      { type: "NETWORK_PORTS_SCANNED", title: "Network Ports Scanned" },
      { type: "NETWORK_VLANS_SCANNED", title: "Network VLANs Scanned" },
      { type: "NETWORK_SCAN_FREQUENCY", title: "Network Scan Frequency" },
      { type: "NETWORK_TEST_FREQUENCY", title: "Network Test Frequency" },
      { type: "DEVICE_STATUS_CHECK_FREQUENCY", title: "Status Check Frequency" },
    ),
    tab("PRO Tools", "connect-ssh", [
      { type: "DIAGNOSTIC_TOOLS", title: "Diagnostic Tools" },
      { type: "TERMINAL_EMULATOR_WIDGET", title: "Terminal Emulator", actions: { ssh: "/v1/relay/ssh", telnet: "/v1/relay/telnet" } },
      { type: "SYSTEM_TAKEOVER", title: "System Takeover" },
    ]),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
