import { activitiesAndNotes, configureTab, detailsCard, detailsTab, maintenance, portConfigurationLink, tab } from "../widgetNodes";
import { routerNetworkNodes } from "../wifi/device/wirelessNodes";
import type { DeviceRecord } from "../world";

/** A router with the site's agent inside. */
export default {
  name: "Main router",
  brand: "Skylane",
  model: "QV-310-RT",
  type: "ROUTER_HUB",
  class: "VELMORA",
  firmware: "2.1.8",
  appVersions: { VelmoraPro: "7.2.0" },
  hasWebConnectEnabled: true,
  webConnectDetails: [
    { protocol: "HTTPS", port: 443 },
    { protocol: "SSH", port: 22 },
    { protocol: "RDP", port: 3389 },
  ],
  widgets: [
    detailsTab(
      detailsCard("/v1/router/status", "/v1/devices/autorebootschedule"),
      { type: "WAN_PORT_CONTROLS", sources: ["/v1/networking/portconfig"] },
      { type: "LAN_PORT_CONTROLS", sources: ["/v1/networking/portconfig"] },
      { type: "DEVICE_WIRELESS_CLIENTS", title: "Wireless Clients" },
    ),
    tab("Clients", "members", [
      { type: "ROUTER_CLIENT_LIST", title: "Router Client List" },
      { type: "INTERNET_TEST_HISTORY", title: "Internet Test History", sources: ["/v1/router/usage"] },
    ]),
    configureTab(
      ...routerNetworkNodes,
      { type: "WAN_SETTINGS_LINK", title: "WAN Settings" },
      { type: "ADVANCED_WAN_SETTINGS_LINK", title: "Advanced WAN Settings" },
      { type: "LAN_SETTINGS_LINK", title: "Configure LAN Settings" },
      portConfigurationLink,
      { type: "FIREWALL_SETTINGS_LINK", title: "Configure Firewall Settings" },
      { type: "PORT_FORWARDING_LINK", title: "Configure Port Forwarding Rules" },
      { type: "CONTENT_FILTERING", title: "Content Filtering & Network Security" },
      { type: "AUTO_REBOOT_SCHEDULE", title: "Auto-Reboot" },
      maintenance,
    ),
    tab("PRO Tools", "connect-ssh", [
      { type: "TERMINAL_EMULATOR_WIDGET", title: "Terminal Emulator", actions: { ssh: "/v1/relay/ssh", telnet: "/v1/relay/telnet" } },
    ]),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
