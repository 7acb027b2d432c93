/** The on-site agent runs in a hub of its own or inside a router. */
export const agentDeviceTypes = ["HUB", "ROUTER_HUB"];
