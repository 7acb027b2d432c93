/*
 * Keeps a list of links, images and documents for each location, and serves routes to read, add,
 * replace, delete and download them. A route finds its list through the caller's own location and
 * changes that array in place. Whatever a client sends for a new or changed entry first passes one
 * check, which also stamps it with the user's name and the time.
 */
import type { LinkedResource } from "~/locations/linked-resources/linkedResources.slice";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { offerDownload } from "../outside/downloads";
import { ownLocation } from "../records";
import { stateById, type World } from "../world";

const MAX_RESOURCES = 25;
const PATH = "/v1/locations/linkedresources";

const PIER_RESOURCES = [
  { name: "Rack photo", type: "image", url: "https://files.example.com/pier-7/rack.jpg", isFavorite: true },
  { name: "Wiring plan", type: "document", url: "https://files.example.com/pier-7/wiring.pdf", isFavorite: false },
  { name: "Provider portal", type: "link", url: "https://portal.example.net", isFavorite: false },
];

/**
 * The routes push to and splice the array they get from here, so they need the same one at each
 * call. The first sample gets "resource-1" and January, the second "resource-2" and February.
 */
export const linkedResourcesOf = stateById((locationId): LinkedResource[] =>
  (locationId === "pier-7" ? PIER_RESOURCES : []).map((resource, place) => ({
    ...resource,
    linkedResourceId: `resource-${place + 1}`,
    locationId,
    dateModified: `2024-0${place + 1}-05T12:00:00Z`,
    lastUserModified: "Priya Oster",
  })),
);

export default function linkedResourceRoutes(routes: Routes, world: World) {
  const resourcesAt = (call: Call, locationId: unknown) => linkedResourcesOf(world, ownLocation(call, world, locationId).locationId);

  // Throwing matters to the callers: a place of -1 would make `splice` remove the last entry, and
  // would make the replacement miss the list.
  function placeOf(resources: LinkedResource[], id: string) {
    const place = resources.findIndex(({ linkedResourceId }) => linkedResourceId === id);
    if (place < 0) throw new Refusal(404, "The linked resource could not be found.");
    return place;
  }

  async function sentResource(call: Call): Promise<LinkedResource> {
    const { linkedResourceId, locationId, name, type, url, isFavorite } = await call.req.json();
    // `isFavorite` is tested by type because false is a valid value. A name of blanks is refused,
    // but an accepted name is stored untrimmed.
    if (!name?.trim() || !type || !url || typeof isFavorite !== "boolean") throw new Refusal(400, "The linked resource is incomplete.");
    const lastUserModified = `${call.var.user.firstName} ${call.var.user.lastName}`;
    return { linkedResourceId, locationId, name, type, url, isFavorite, lastUserModified, dateModified: world.clock.isoNow() };
  }

  routes.get(PATH, (call) => ok(call, { items: resourcesAt(call, call.req.query("locationId")) }));

  routes.post(PATH, async (call) => {
    const resource = await sentResource(call);
    const resources = resourcesAt(call, resource.locationId);
    // No await comes between this check and the push, so two requests at once cannot both take the
    // last place.
    if (resources.length >= MAX_RESOURCES) throw new Refusal(400, `A location holds at most ${MAX_RESOURCES} linked resources.`);
    const id = world.newId("resource");
    // The new id comes after the spread, so it wins over any id that the client sent.
    resources.push({ ...resource, linkedResourceId: id });
    return ok(call, { id });
  });

  routes.put(PATH, async (call) => {
    const resource = await sentResource(call);
    const resources = resourcesAt(call, resource.locationId);
    // The entry is replaced whole but keeps its place in the list.
    resources[placeOf(resources, resource.linkedResourceId)] = resource;
    return ok(call);
  });

  routes.delete(PATH, async (call) => {
    const { id, locationId } = await call.req.json();
    const resources = resourcesAt(call, locationId);
    resources.splice(placeOf(resources, id), 1);
    return ok(call);
  });

  routes.get(`${PATH}/download`, (call) => {
    const rows = resourcesAt(call, call.req.query("locationId")).map(({ type, name, url }) => [type, name, url]);
    // Quotes inside a cell are doubled as CSV demands: 6" rack becomes "6"" rack".
    const lines = [["Type", "Name", "Address"], ...rows].map((cells) => cells.map((cell) => `"${cell.replaceAll('"', '""')}"`).join(","));
    return ok(call, { url: offerDownload(call, world, { name: "linked-resources.csv", type: "text/csv", content: lines.join("\r\n") }) });
  });
}
