/*
 * Lists, creates, replaces and deletes the networks that an ORB controller holds. Every route
 * first gets its site from `controlledSite`, and the two that store a network share `readNetwork`
 * for checking and converting the body. Changes apply at once to the group's list, while the mark
 * of the shared network is kept on the site and has to be updated along with it.
 */
import type { OrbSsid } from "~/wifi/networks/SsidTemplate";
import { type Call, ok, Refusal, type Routes } from "../answers";
import type { World } from "../world";
import { controlledSite } from "./orbController.routes";
import type { WifiSite } from "./wifiSites";

/** A write names the network `ssid` and its kind `usage`. */
type NetworkWrite = Omit<OrbSsid, "id" | "name" | "isGuest"> & { deviceId: string; id?: string; ssid?: string; usage?: "guest" | "user" };

function storedNetwork(site: WifiSite, id: unknown) {
  const network = site.orb.networks.find((one) => one.id === id);
  if (!network) throw new Refusal(404, "The network could not be found.");
  return network;
}

/** What is sent replaces all that was stored. */
async function readNetwork(call: Call, site: WifiSite, id: string, isPrimary = false): Promise<OrbSsid> {
  // `deviceId` just addresses the controller and is taken out here so that it isn't stored with
  // the network. The shared flag is taken out too, as the list route derives it from the site.
  const { deviceId: _, ssid, usage, isKTSharedSSID, ...fields } = await call.req.json<NetworkWrite>();
  const hasBand = fields.wlanBind24G || fields.wlanBind5G || fields.wlanBind6G;
  if (!ssid || !fields.encryption || !fields.mac?.length || !hasBand) {
    throw new Refusal(400, "A network needs a name, a security mode, a band and an access point.");
  }
  // Comes after the check, so a refused write doesn't move the mark. An absent flag counts as
  // false and clears the mark if this network had it.
  if (isKTSharedSSID) site.sharedNetworkId = id;
  else if (site.sharedNetworkId === id) site.sharedNetworkId = undefined;
  // The named fields follow the spread, so an `id` or `isPrimary` in the body can't override the
  // values given by the caller.
  return { ...fields, id, name: ssid, isGuest: usage === "guest", isPrimary };
}

export default function orbNetworkRoutes(routes: Routes, world: World) {
  routes.get("/v1/orb/networks", async (call) => {
    const { orb, sharedNetworkId } = await controlledSite(call, world);
    return ok(call, {
      items: orb.networks.map((network) => ({ ...network, deviceFamily: "ORB", isKTSharedSSID: network.id === sharedNetworkId })),
    });
  });

  routes.post("/v1/orb/networks", async (call) => {
    const site = await controlledSite(call, world);
    // One above the highest id in use: 1 and 3 give 4, and the 0 makes an empty list start at 1.
    const id = String(Math.max(0, ...site.orb.networks.map((network) => Number(network.id))) + 1);
    site.orb.networks.push(await readNetwork(call, site, id));
    return ok(call);
  });

  routes.put("/v1/orb/networks", async (call) => {
    const site = await controlledSite(call, world);
    const stored = storedNetwork(site, (await call.req.json()).id);
    // `isPrimary` is carried over from the stored network, since the write can't set it and the
    // default would turn a primary network into an ordinary one.
    const changed = await readNetwork(call, site, String(stored.id), stored.isPrimary);
    // Replaces the network in place, which keeps the order of the list.
    site.orb.networks = site.orb.networks.map((network) => (network === stored ? changed : network));
    return ok(call);
  });

  routes.delete("/v1/orb/networks", async (call) => {
    const site = await controlledSite(call, world);
    const { id, mac } = await call.req.json();
    const stored = storedNetwork(site, id);
    if (!Array.isArray(mac)) throw new Refusal(400, "The access points are required.");
    if (stored.isPrimary) throw new Refusal(400, "The primary network can't be deleted.");
    site.orb.networks = site.orb.networks.filter((network) => network !== stored);
    // Clears the mark with the network, so the site doesn't point to one that is gone. As ids can
    // be given again after the highest is deleted, a later network could otherwise inherit it.
    if (site.sharedNetworkId === id) site.sharedNetworkId = undefined;
    return ok(call);
  });
}
