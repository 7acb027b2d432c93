/*
 * Describes the sample automation controller: the fields that the automation code reads from a
 * device and the widgets shown for it.
 */
import { activitiesAndNotes, configureTab, detailsCard, detailsTab, ipSettingsLink } from "../widgetNodes";
import type { DeviceRecord } from "../world";

const controllerDetails = {
  type: "CONTROLLER_DETAILS",
  title: "Controller Details",
  sources: ["/v1/keystead/info"],
  actions: { refresh: { endpoint: "/v1/keystead/refreshnavigators" }, checkin: { endpoint: "/v1/keystead/checkin" } },
};

/**
 * `roomId` with `roomName` makes the site add "Equipment Room" when its rooms are read. The type
 * is not "ORRIN", so the project type comes out as "KT".
 */
export default {
  name: "Automation controller",
  brand: "Keystead",
  model: "KS-5",
  type: "KEYSTEAD",
  class: "VELMORA",
  firmware: "3.4.3",
  roomId: "equipment-room",
  roomName: "Equipment Room",
  updateType: "KT_OS",
  keysteadDetails: { update: {}, backup: {} },
  widgets: [
    detailsTab({ ...detailsCard(), options: [{ firmwareTitle: "Software Version" }] }, controllerDetails),
    configureTab({ type: "DOWNLOAD_LOGS", title: "Download Logs" }, { type: "NETWORK_KEY_LINK", title: "Network Key" }, ipSettingsLink),
    ...activitiesAndNotes,
  ],
} satisfies DeviceRecord;
