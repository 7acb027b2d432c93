/*
 * Data record for a streamer laid over `foreignDevice`, with two buttons and a group of three apps
 * under `IP`. The buttons differ in the case of `component` and in whether `action` is a number or
 * a string.
 */
import { cardGroup, foreignDevice } from "../agent/protocolData";
import type { DeviceRecord } from "../world";

export default {
  ...foreignDevice,
  name: "Lounge streamer",
  brand: "Brightbox",
  model: "BB-4",
  type: "STREAMER",
  protocols: {
    IP: [
      { component: "BUTTON", props: { title: "Standby", action: 0 } },
      { component: "Button", props: { title: "Restart", action: "restart", iconClass: "reset" } },
      cardGroup("App", "Installed Apps", [
        { title: "Films", action: "launch:films", isActive: true },
        { title: "Radio", action: "launch:radio" },
        { title: "Coastal Weather Channel", action: "launch:weather" },
      ]),
    ],
  },
  persistData: [{ protocol: "IP", property: "Port", value: "8060" }],
} satisfies DeviceRecord;
