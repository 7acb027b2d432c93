/*
 * Checks which chosen devices `roomEligibility` holds back from a move. Each case names the
 * controllers at the site, the chosen devices and the target room by keys of `stock`; `records`
 * turns the keys into rows, and the ids left behind are compared with `left`. The cases cover
 * devices already in the room, a second full controller, zones, the default room, several projects
 * and a site without a project.
 */
import { expect, it } from "vitest";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import type { Room } from "~/services/slices/rooms.slice";
import type { AutomationController } from "../project/controllerRows";
import { roomEligibility } from "./roomEligibility";

/**
 * Shared by all cases. `hasProject` marks a controller that carries a project, and a blank
 * `roomId` one that stands in no room of these cases.
 */
const stock = {
  primary: { type: "ORRIN", projectType: "ORRIN", roomId: "hall", hasProject: true },
  full: { type: "ORRIN", projectType: "ORRIN", roomId: "" },
  other: { type: "ORRIN", projectType: "ORRIN", roomId: "" },
  zone: { type: "ORRIN", projectType: "ORRIN", roomId: "", isZoneConfig: true },
  keystead: { type: "KEYSTEAD", projectType: "KT", roomId: "" },
  secondProject: { type: "KEYSTEAD", projectType: "KT", roomId: "attic", hasProject: true },
  lamp: { type: "LIGHT", roomId: "den" },
};
type Name = keyof typeof stock;
/**
 * The key becomes the device id. The same records serve as selected rows and as controllers, which
 * is how the code under test matches the two.
 */
const records = (names: Name[]) => names.map((deviceId) => ({ deviceId, ...stock[deviceId] }));

// biome-ignore format: one case a line
it.each<{ site: Name[]; chosen: Name[]; room: string; flag?: boolean; left: Name[] }>([
  { site: ["primary", "full"], chosen: ["full", "lamp"], room: "den", left: ["lamp"] },
  { site: ["primary", "full"], chosen: ["full", "lamp"], room: "hall", left: ["full"] },
  { site: ["primary", "zone"], chosen: ["zone"], room: "hall", left: [] },
  { site: ["primary", "full", "other"], chosen: ["full", "other"], room: "den", left: ["full", "other"] },
  { site: ["primary", "full", "other"], chosen: ["full", "other"], room: "default", left: [] },
  { site: ["primary", "secondProject"], chosen: ["primary", "secondProject", "lamp"], room: "default", left: ["primary", "secondProject"] },
  { site: ["keystead"], chosen: ["keystead"], room: "den", flag: true, left: ["keystead"] },
  { site: ["keystead"], chosen: ["keystead"], room: "den", left: [] },
  { site: ["full"], chosen: ["full"], room: "den", left: ["full"] },
])("at $site, moving $chosen into $room (upgrades: $flag) leaves $left", ({ site, chosen, room, flag = false, left }) => {
  // No rooms are given, since they decide only `hasDevicesMovingFromSyncedRoom`, which is not
  // looked at here.
  const { anyKindSelectedDevicesNotToTouch } = roomEligibility({
    selectedRows: records(chosen) as DeviceListItem[],
    selectedRoom: { id: room, isDefault: room === "default" } as Room,
    controllers: records(site) as Partial<AutomationController>[] as AutomationController[],
    rooms: [],
    ktOrrinUpgrades: flag,
    primaryControllerHasMismatch: false,
  });
  // The order counts too: devices already in the room come before controllers held back. With the
  // lamp in `den`, moving `full` and `lamp` there leaves only the lamp; into `hall`, where
  // `primary` stands, `full` is left and the lamp goes.
  expect(anyKindSelectedDevicesNotToTouch.map(({ deviceId }) => deviceId)).toEqual(left);
});
