/*
 * Answers the requests that list, add, change, delete, pause and resume wireless profiles, and
 * lists a customer's network clients with the profile each belongs to. Handlers reach their
 * records through ownCustomer or ownProfile, whose Refusal ends the request. What a page sends for
 * a profile passes through `checked`, which compares it with the profiles stored at that moment.
 * Pausing is left to setPaused, so that it is logged like the pauses of a schedule.
 */
import type { ProfileSettings } from "~/client-services/network-controls/wirelessProfiles";
import { type Call, ok, Refusal, type Routes } from "../answers";
import { list } from "../lists";
import { locationsOf, ownCustomer } from "../records";
import { clientListsAt } from "../wifi/networkClients.routes";
import type { World } from "../world";
import { fullName } from "./householdActivity";
import { customerProfiles, profileOfClient, profilesOf, schedulesOf, setPaused } from "./wirelessProfiles";

const PATH = "/v1/wirelessprofiles";

/**
 * A maker that is not listed here gets an empty system in the client lists.
 */
const SYSTEM_BY_MAKER: Record<string, string> = { Quillon: "QuillOS 14" };

type Write = { customerId: string; items: (ProfileSettings & { wirelessProfileId?: string })[] };

/**
 * Takes whatever a body or query holds: a missing id becomes the text "undefined" and normally
 * ends in the 404. The profile has to be found first, because the ownership check needs the
 * customer id stored in it.
 */
export function ownProfile(call: Call, world: World, wirelessProfileId: unknown) {
  const profile = profilesOf(world).get(String(wirelessProfileId));
  if (!profile) throw new Refusal(404, "The wireless profile could not be found.");
  ownCustomer(call, world, profile.customerId);
  return profile;
}

export default function wirelessProfileRoutes(routes: Routes, world: World) {
  // Returns the name and devices alone, so a status or customer id sent along never reaches the
  // stored profile.
  function checked(customerId: string, { name, devices, wirelessProfileId }: Write["items"][number]): ProfileSettings {
    if (!name?.trim() || name.length > 16) throw new Refusal(400, "A profile needs a name of at most 16 characters.");
    const macs = devices?.map(({ macAddress }) => macAddress);
    // An empty list passes, a missing one does not. Two entries with the same address make a set
    // of 1 against a length of 2 and are refused.
    if (!macs || new Set(macs).size < macs.length) throw new Refusal(400, "A profile lists each of its devices once.");
    // The profile being changed is left out of the search by its id, so it may keep its own
    // devices.
    const owner = macs
      .map((mac) => profileOfClient(world, customerId, mac))
      .find((one) => one && one.wirelessProfileId !== wirelessProfileId);
    if (owner) throw new Refusal(409, `A device belongs to the profile ${owner.name} already.`);
    return { name, devices };
  }

  routes.get(PATH, (call) => list(call, customerProfiles(world, ownCustomer(call, world, call.req.query("customerId")).customerId)));

  routes.post(PATH, async (call) => {
    const body = await call.req.json<Write>();
    const { customerId } = ownCustomer(call, world, body.customerId);
    const ids = body.items.map((item) => {
      const wirelessProfileId = world.newId("profile");
      // Each item is stored before the next is checked, so two new profiles in one request cannot
      // share a device.
      profilesOf(world).set(wirelessProfileId, { ...checked(customerId, item), wirelessProfileId, customerId, status: "RESUMED" });
      return wirelessProfileId;
    });
    return ok(call, { ids });
  });

  routes.put(PATH, async (call) => {
    for (const item of (await call.req.json<Write>()).items) {
      const profile = ownProfile(call, world, item.wirelessProfileId);
      // Changes the stored record in place, which keeps its id, customer and status.
      Object.assign(profile, checked(profile.customerId, item));
    }
    return ok(call);
  });

  routes.delete(PATH, async (call) => {
    const { ids } = await call.req.json<{ ids: string[] }>();
    for (const id of ids) profilesOf(world).delete(ownProfile(call, world, id).wirelessProfileId);
    // The schedules go with their profile. A job still planned for one of them finds its record
    // gone and does nothing.
    for (const [id, { wirelessProfileId }] of schedulesOf(world)) if (ids.includes(wirelessProfileId)) schedulesOf(world).delete(id);
    return ok(call);
  });

  routes.post(`${PATH}/action`, async (call) => {
    const { wirelessProfileId, action } = await call.req.json();
    if (action !== "pause" && action !== "resume") throw new Refusal(400, "A profile can be paused or resumed.");
    setPaused(world, ownProfile(call, world, wirelessProfileId), action === "pause", fullName(call.var.user));
    return ok(call);
  });

  routes.post("/v1/customers/networkclientlists", async (call) => {
    const { customerId } = ownCustomer(call, world, (await call.req.json()).customerId);
    // One set of lists for each location of the customer; they are joined below into one answer.
    const lists = locationsOf(world, customerId).map(({ locationId }) => clientListsAt(world, locationId));
    const wireless = lists
      .flatMap((one) => one.wireless)
      .map((client) => ({
        ...client,
        OS: SYSTEM_BY_MAKER[client.Mfg ?? ""] ?? "",
        WirelessProfileName: profileOfClient(world, customerId, client.Mac)?.name ?? "",
      }));
    // The first client has roamed, and its former lease has not run out.
    const formerLease = wireless.slice(0, 1).map((client) => ({ ...client, Ip: "192.168.5.99" }));
    return ok(call, {
      wireless: [...wireless, ...formerLease],
      wired: lists.flatMap((one) => one.wired),
      networkDevices: lists.flatMap((one) => one.networkDevices),
      dateTime: world.clock.isoNow(),
    });
  });
}
