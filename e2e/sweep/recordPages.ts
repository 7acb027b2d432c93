import { matchPath } from "react-router";

const PIER = "/customers/harbour/pier-7";
const MANOR = "/customers/ashgrove/manor/categories/control-automation";
const HOUSEHOLD = "/customers/underhill/underhill-home/client-services";

/** The pages whose address holds a record's id, and to which no link at Pier 7 leads: one sample of each, by who opens it. */
export const recordPages = {
  dealer: [
    "/account/edit-group/technicians",
    "/account/edit-user/phone",
    `${MANOR}/automation-project-settings`,
    `${MANOR}/automation-project-settings/manor-main`,
    `${MANOR}/automation-project-settings/manor-main/backup_schedule`,
    `${MANOR}/automation-project-settings/manor-main/service_logs`,
    `${MANOR}/automation-project-settings/manor-main/terminal`,
    `${MANOR}/automation_management/manor-main`,
    "/customers/ashgrove/new-build/categories/control-automation/configuration/set_up_project/KT",
    `${HOUSEHOLD}/commands/fix-wifi/edit`,
    `${HOUSEHOLD}/network-controls/mia/add-schedule`,
    `${HOUSEHOLD}/network-controls/mia/edit-profile`,
    `${HOUSEHOLD}/network-controls/mia/edit-schedule/mia-bedtime`,
    `${PIER}/device/recorder-1/camera-1/areas-of-interest/1`,
    `${PIER}/device/recorder-1/areas-of-interest/1`,
    `${PIER}/device/pdu-1/edit-schedule/0`,
    `${PIER}/device/dsp-amplifier-1/source/0/settings`,
    "/customers/larkfield/larkfield-hall/device/hall-amp/amp-zone/106",
    "/customers/winterbourne/orangery/group/401",
    "/customers/stadium/sports-bar/settings/castline/video-walls/158",
    "/customers/seaview/hotel/settings/wifi-management/configuration/edit-guest/hotel-guests",
    "/customers/seaview/villa/settings/wifi-management/configuration/edit/skylane-network-1",
  ],
  ops: ["/ops/account/edit-user/trainee"],
  nobody: ["/user-register/sample-invitation"],
};

/** Their ids come by mail and are good once. */
const FROM_LETTERS = ["/confirm/:id", "/change-password/:id"];

/** Whether a row of a route table has a sample above, at whichever location and device. */
export function hasRecordPage(row: string) {
  const pattern = row.replace(PIER, "/customers/:customerId/:locationId").replace("spare-switch", ":deviceId");
  const samples = Object.values(recordPages).flat();
  return FROM_LETTERS.includes(row) || samples.some((address) => matchPath(pattern, address));
}
