/*
 * Holds the model lists and derives from them both the abilities of a camera and the settings
 * widget that the application shows. The service asks kindOf, while the widget carries the lists
 * themselves, so one edit to modelLists reaches both sides. sampleCamera builds device records
 * around that widget.
 */
import { CameraTimeZones } from "~/cameras/clock/CameraTimeZones";
import type { WidgetDescriptor } from "~/services/devices/WidgetDescriptor";
import { activitiesAndNotes, configureTab, detailsCard, detailsTab, maintenance, tab } from "../widgetNodes";
import type { DeviceRecord } from "../world";

/**
 * A model may stand in several lists: OC-620-FLOOD-W is both a floodlight and wireless. The keys
 * are spread into the widget as they are, so renaming one changes the descriptor too.
 */
const modelLists = {
  ptzDevices: ["OC-820-PTZ"],
  activeDeterrenceDevices: ["OC-820-PTZ", "OC-820-TURRET"],
  floodlightDevices: ["OC-620-FLOOD", "OC-620-FLOOD-W"],
  fisheyeDevices: ["OC-820-FISHEYE"],
  floodlightWirelessDevices: ["OC-620-FLOOD-W"],
};

/** What a model can do follows from the lists that the application reads too. */
export function kindOf({ model }: { model: string }) {
  // Names are matched whole, and an unknown model is no error: every flag is then false.
  return {
    isPtz: modelLists.ptzDevices.includes(model),
    hasDeterrence: modelLists.activeDeterrenceDevices.includes(model),
    isFloodlight: modelLists.floodlightDevices.includes(model),
    isFisheye: modelLists.fisheyeDevices.includes(model),
    isWireless: modelLists.floodlightWirelessDevices.includes(model),
  };
}

/** Stands first, and directly in the Configure tab: the video settings look for it there. */
export const cameraSettings: WidgetDescriptor = {
  type: "CAMERA_SETTINGS",
  title: "Camera Settings",
  ...modelLists,
  timeZones: CameraTimeZones.map(({ name, notes }) => ({ name, notes })),
};

export function sampleCamera(name: string, model: string): DeviceRecord {
  return {
    name,
    brand: "Oculin",
    model,
    type: "CAMERA",
    class: "VELMORA",
    firmware: "5.1.2",
    platform: "R70",
    hasActivationUsers: true,
    widgets: [
      detailsTab(detailsCard("/v1/oculin/status"), { type: "OCULIN_ZONES", title: "Zones" }),
      configureTab(cameraSettings, maintenance),
      tab("Cameras", "surv-ip-camera", [
        { type: "CAMERA_SNAPSHOT", title: "Snapshot" },
        { type: "CAMERA_LIST", title: "Camera List" },
      ]),
      ...activitiesAndNotes,
    ],
  };
}
