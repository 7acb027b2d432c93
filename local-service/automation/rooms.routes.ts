import type { Room } from "~/services/slices/locationsRoomsV1.slice";
import { ok, type Routes } from "../answers";
import { devicesAt, ownLocation } from "../records";
import type { World } from "../world";

export default function roomRoutes(routes: Routes, world: World) {
  // A site's rooms are its default room and those that its devices name with `roomId` and `roomName`.
  routes.get("/v1/locations/rooms", (call) => {
    const { locationId } = ownLocation(call, world, call.req.query("locationId"));
    const names = new Map([["unassigned", "Unassigned"]]);
    for (const { roomId, roomName } of devicesAt(world, locationId)) if (roomId && roomName) names.set(String(roomId), String(roomName));
    const items = [...names].map(
      ([id, name], n): Room => ({
        id,
        name,
        nameInProject: name,
        order: n + 1,
        isDefault: n === 0,
        hideFromNavigator: false,
        syncToProject: false,
      }),
    );
    return ok(call, { items });
  });
}
