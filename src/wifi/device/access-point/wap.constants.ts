/** The paths of an access point that is configured on its own. */
export const wapPaths = {
  guestNetworkConfig: "/v1/wap/guestnetworkconfig",
  networkConfig: "/v1/wap/networkconfig",
  networkStatus: "/v1/wap/networkstatus",
  status: "/v1/wap/status",
  systemConfig: "/v1/wap/systemconfig",
} as const;

/** Networks are created and deleted here. */
export const WAP_NETWORK_PATH = "/v1/wap/network";

/** An access point applies a change late, and lists the old state until then. */
export const WAP_APPLY_MS = 60_000;

/** Its list may follow even later than the settings themselves. A new network has no index yet; a guest network is known by its radio. */
export const WAP_REPORT = {
  seconds: 120,
  itemKey: ["networkIndex", "ssid interface", "interface"],
};

export const SKYLANE_PLATFORM = "SkylaneNetworksWAP";
