/*
 * Keeps the disks of each recorder and plays the formatting of one. A format request marks the
 * disk at once, and the clock of the world completes the work ten seconds later on the same
 * object.
 */
import type { RecorderDisk } from "~/cameras/disks/disks.slice";
import { ok, Refusal, type Routes } from "../answers";
import { locationActivityOf } from "../locations/locationHeader.routes";
import { stateById, type World } from "../world";
import { askedCamera, toldCamera } from "./cameraState";

const FORMAT_MS = 10_000;
const DAY_MS = 86_400_000;
const DISK_GB = 4096;

export const disksOf = stateById((deviceId, world): RecorderDisk[] => {
  // Only a recorder has disks, so for a camera the format request ends in a 404.
  if (world.devices.get(deviceId)?.type !== "NVR") return [];
  // Cuts the ISO time down to its date, which is in UTC.
  const daysAgo = (days: number) => new Date(world.clock.now() - days * DAY_MS).toISOString().slice(0, 10);
  const disk = (n: number, free: number, firstDay: number, lastDay: number) => ({
    id: `disk-${n}`,
    name: `HDD${n}`,
    status: "Normal",
    capacity: { free, total: DISK_GB },
    record: { start: daysAgo(firstDay), end: daysAgo(lastDay) },
    model: `SV-4000-${n}`,
  });
  // The first disk is nearly full, with 12 of 4096 free, and holds days 21 to 6 ago. The second
  // takes over on day 6 and runs up to today.
  return [disk(1, 12, 21, 6), disk(2, 2650, 6, 0)];
});

export default function diskRoutes(routes: Routes, world: World) {
  routes.get("/v1/oculin/disks", (call) => ok(call, { disks: disksOf(world, askedCamera(call, world).device.deviceId) }));

  routes.put("/v1/oculin/formatdisk", async (call) => {
    const { device, body } = await toldCamera(call, world);
    if (locationActivityOf(world, device.locationId ?? "").surveillance.isHandoffComplete) {
      throw new Refusal(403, "The recorder has been handed to the customer.");
    }
    const disk = disksOf(world, device.deviceId).find(({ id }) => id === body.diskId);
    if (!disk) throw new Refusal(404, "The disk could not be found.");
    // Without this a second request would start another timer on the same disk.
    if (disk.status === "Formatting") throw new Refusal(409, "The disk is being formatted.");

    // The recordings are gone at once, while the free space changes only when the timer ends.
    Object.assign(disk, { status: "Formatting", record: undefined });
    world.clock.after(FORMAT_MS, () => Object.assign(disk, { status: "Normal", capacity: { free: DISK_GB, total: DISK_GB } }));
    return ok(call);
  });
}
