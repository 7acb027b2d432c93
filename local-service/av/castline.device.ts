/*
 * Sample record of the controller itself; `controlledSystem` accepts only devices of its type,
 * CASTLINE. The details tab draws on the lists of receivers, transmitters and video walls.
 */
import { activitiesAndNotes, configureTab, detailsCard, detailsTab } from "../widgetNodes";
import type { DeviceRecord } from "../world";

/**
 * Shared by the filter and the system panel nested in it, which must name the same source.
 */
const RECEIVERS = "/v1/castline/receivers";
const systemInfo = {
  type: "CASTLINE_INFO",
  title: "System",
  sources: [RECEIVERS, "/v1/castline/transmitters", "/v1/castline/vidwalldetails"],
};

/** The AV-over-IP controller. Below firmware 4.2.0, its amplifier can't be configured. */
export default {
  name: "AV controller",
  brand: "Castline",
  model: "JD-CASTLINE-CTRL",
  type: "CASTLINE",
  class: "VELMORA",
  firmware: "4.1.9",

  widgets: [
    detailsTab(detailsCard(), { type: "FILTER", sources: [RECEIVERS], widgets: [systemInfo] }),
    configureTab({ type: "CONFIGURE_CASTLINE", title: "Controller" }),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
