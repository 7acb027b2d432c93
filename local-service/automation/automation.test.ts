/*
 * Drives the automation endpoints through the app's own `apiClient`, then checks either the answer
 * or the site's state in `service.world`. Each test signs in first and works on the sample
 * location "manor". Within a test, later calls build on what the earlier ones stored.
 */
import { expect, it } from "vitest";
import { apiClient } from "~/services/apiClient";
import { service } from "~test/service";
import { automationSiteOf } from "./automationSites";
import { routinesOf } from "./routines.routes";

const locationId = "manor";
const manor = () => automationSiteOf(service.world, locationId);
const account = async () => (await apiClient.get("/v2/accounts/automation", { params: { locationId } })).data.account;

// Places count from 1 and "Unassigned" holds the first, so a Kitchen written to 2 comes right
// after it.
it.each([
  { writes: { Kitchen: 2 }, order: "Kitchen, Equipment Room, Library" },
  { writes: { "Equipment Room": 4, Kitchen: 2 }, order: "Kitchen, Library, Equipment Room" },
  { writes: { Kitchen: 3, "Equipment Room": 4, Library: 2 }, order: "Library, Kitchen, Equipment Room" },
])("arranges the rooms by $writes", async ({ writes, order }) => {
  service.signIn();
  for (const [name, place] of Object.entries(writes)) {
    await apiClient.put("/v1/locations/rooms", { locationId, room: { ...manor().rooms.find((room) => room.name === name), order: place } });
  }
  expect(
    manor()
      .rooms.map(({ name }) => name)
      .join(", "),
  ).toBe(`Unassigned, ${order}`);
});

it("counts the deletion of a synchronised room until the project is synced, and keeps its devices", async () => {
  service.signIn();
  await apiClient.delete("/v1/locations/rooms", { data: { locationId, roomId: "library" } });
  // The count stands on the primary, listed first; the second controller shows that a device
  // outlives its room and falls back to the default one.
  expect(manor().controllers).toMatchObject([{ automationChangeCounter: 2 }, { roomId: "unassigned" }]);
  await apiClient.post("/v1/keystead/syncproject", { deviceId: "manor-main" });
  expect(manor().primary?.automationChangeCounter).toBe(0);
});

it("keeps an invitation until it is withdrawn", async () => {
  service.signIn();
  await apiClient.post("/v1/accounts/automation/invitations", { locationId, email: "nora@customers.example" });
  expect(await account()).toMatchObject({ inviteStatus: "PENDING", inviteInfo: { invitedEmail: "nora@customers.example" } });
  await apiClient.delete("/v1/accounts/automation/invitations", { data: { locationId } });
  expect(await account()).toMatchObject({ inviteStatus: "NOT_SENT" });
});

it("clears only an unregistered project, and all that it held", async () => {
  service.signIn();
  const controller = { deviceId: "manor-main" };
  // The refused call comes first, while the controller is registered; the same request succeeds
  // once the registration is deleted.
  await expect(apiClient.post("/v1/keystead/clearproject", controller)).rejects.toMatchObject({ status: 409 });
  await apiClient.delete("/v2/accounts/automation/registration", { data: controller });
  await apiClient.post("/v1/keystead/clearproject", controller);
  // An undefined `controllerId` is dropped from the JSON answer, so the key itself is missing.
  expect(await account()).not.toHaveProperty("controllerId");
  expect(routinesOf(manor()).routines.size).toBe(0);
});
