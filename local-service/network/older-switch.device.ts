/*
 * Describes a PoE switch as a plain record, whose widgets lay out its tabs and name the routes
 * they read. Its PoE budget leaves 130 - 31 = 99 free.
 */
import {
  activitiesAndNotes,
  configureTab,
  detailsCard,
  detailsTab,
  ipSettingsLink,
  maintenance,
  portConfigurationLink,
} from "../widgetNodes";
import type { DeviceRecord } from "../world";

/**
 * The closing `satisfies` checks the record against DeviceRecord but keeps its own narrower type.
 */
export default {
  name: "Workshop switch",
  brand: "Skylane",
  model: "SN-210-SW-8-POE",
  type: "SWITCH",
  class: "VELMORA",
  firmware: "1.1.6",
  isR70Switch: false,
  portIdEnabled: false,
  poeBudget: { total: 130, used: 31 },
  widgets: [
    detailsTab(detailsCard("/v1/switch/status"), {
      type: "SWITCH_PORT_CARDS",
      title: "Port Controls",
      sources: ["/v1/networking/portconfig"],
    }),
    configureTab(ipSettingsLink, portConfigurationLink, maintenance),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
