/*
 * Tests reading, listing and removing groups, and the calls of the older screens, against a test
 * service whose requests can be counted and refused. Some tests drive the opened app as a user
 * would, others call the store or `GroupsActions` directly after signing in. Those that apply to
 * both lists run once for each value of the feature flag.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it } from "vitest";
import { store } from "~/services/store";
import { groupsOf } from "~service/account/groups";
import { setFlags } from "~test/flags";
import { columnTexts, gridRow } from "~test/grid";
import { openApp } from "~test/openApp";
import { currentPath } from "~test/render";
import { service } from "~test/service";
import { ALL_GROUPS, type GroupQuery, groupsApi } from "../groups.slice";
import { GroupsActions } from "../older/GroupsActions";

/**
 * Reads through the store without a subscription, as no component is there to give one up later.
 */
const read = (query: GroupQuery) => store.dispatch(groupsApi.endpoints.getGroupsV1.initiate(query, { subscribe: false }));

/**
 * The dialog has two steps: the field for the typed words is looked up only after the first button
 * was clicked. Enter then submits.
 */
async function confirmRemoval(user: ReturnType<typeof openApp>["user"]) {
  await user.click(await screen.findByText("Yes, Continue"));
  await user.type(screen.getByLabelText(/To delete type/), "REMOVE GROUP{Enter}");
}

it("reads every group once across page borders, and only the first page with a limit", async () => {
  service.signIn("large");
  const { items } = await read(ALL_GROUPS).unwrap();
  // The Set counts distinct ids, so a group skipped at a page border would bring the number below
  // 250.
  expect(new Set(items.map(({ groupId }) => groupId)).size).toBe(250);
  // Counted before the limited read below, which would add a request of its own.
  expect(service.requests("GET /v1/groups")).toHaveLength(3);
  expect((await read({ limit: 30 }).unwrap()).items).toHaveLength(30);
});

it("sends nothing for a group without an id", async () => {
  // An id that was undefined when the filter was built ends up as this text. The query has to
  // answer with an error before anything goes out.
  expect((await read({ filter: "groupId:undefined" })).error).toEqual({ status: "CUSTOM_ERROR", error: "Group ID is required" });
  expect(service.requests()).toEqual([]);
});

it("lists the groups, and lets the owner's only be handed on", async () => {
  const { user } = openApp("/account/groups");
  await screen.findByText("Technicians");
  expect(columnTexts("permissions")).toEqual(["No permissions", "All", "Surveillance, Delete"]);
  expect(columnTexts("customerCount")).toEqual(["2", "All", "3"]);

  await user.click(within(gridRow("brightwire-owner")).getByLabelText("More"));
  // Exactly one item, so neither editing nor deleting is offered on the owner's group.
  expect(screen.getAllByRole("menuitem")).toHaveLength(1);
  await user.click(screen.getByText("Transfer Ownership"));
  expect(currentPath()).toBe("/account/transfer-ownership/brightwire-owner");
});

it("gives others no menu on the owner's group", async () => {
  openApp("/account/groups", { as: "sso" });
  await screen.findByText("Technicians");
  expect(within(gridRow("brightwire-owner")).queryByLabelText("More")).toBeNull();
});

/**
 * Steps are functions because the menu item exists only once the menu is open, and because the
 * second try must look up its elements anew.
 */
const removalSteps = (isNewer: boolean) =>
  isNewer
    ? [() => within(gridRow("technicians")).getByLabelText("More"), () => screen.getByText("Delete Group")]
    : [() => screen.getByLabelText("Remove Technicians")];

// For the same refusal the newer table shows its own text, while the older list shows the message
// of the service.
it.each([
  { isNewer: true, failure: "Failed to delete group" },
  { isNewer: false, failure: "The group is locked." },
])("removes a group at the second try (newer: $isNewer)", async ({ isNewer, failure }) => {
  setFlags({ uiNewAccountSection: isNewer });
  const recover = service.refuse("DELETE /v1/groups", 409, "The group is locked.");
  const { user } = openApp("/account/groups");
  await screen.findByText("Technicians");
  const steps = removalSteps(isNewer);

  for (const step of steps) await user.click(step());
  await confirmRemoval(user);
  await screen.findByText(failure);
  expect(screen.queryByText("Group removed successfully")).toBeNull();

  recover();
  // What is gone is not shown as there, though the list can't be read again.
  service.refuse("GET /v1/groups");
  // The same steps work again only if the failed try has closed its dialog and left the group in
  // the list.
  for (const step of steps) await user.click(step());
  await confirmRemoval(user);
  await screen.findByText("Group removed successfully");
  await waitFor(() => expect(screen.queryByText("Technicians")).toBeNull());
});

it.each([true, false])("says when the groups cannot be read (newer: %s)", async (isNewer) => {
  setFlags({ uiNewAccountSection: isNewer });
  service.refuse("GET /v1/groups", 403);
  openApp("/account/groups");
  expect(await screen.findByText("The groups could not be loaded.")).toBeVisible();
});

it("assigns users or customers alone, and keeps the rest of the group", async () => {
  service.signIn();
  const group = groupsOf(service.world, "brightwire").get("technicians");
  // The copy is taken before the calls, which change the group in the test service.
  // `structuredClone` keeps its Sets as Sets.
  const before = structuredClone(group);
  await GroupsActions.assignUsers({ groupId: "technicians", userIds: ["sso"] });
  await GroupsActions.assignCustomerAccess({ groupId: "technicians", hasAllCustomers: false, customerIds: ["solo"], locationIds: [] });
  // Spreading the earlier state first makes the test fail when a call touches a field that it was
  // not given, such as the name or a permission.
  expect(group).toEqual({ ...before, userIds: new Set(["sso"]), customerIds: new Set(["solo"]), locationIds: new Set() });
});

it("lets only administrators remove a group", async () => {
  // Takes the rights away from the user in the test service, so the refusal with 403 comes from
  // there.
  Object.assign(service.world.users.get("sso") ?? {}, { rights: [] });
  service.signIn("sso");
  await expect(GroupsActions.delete({ ids: ["technicians"] })).rejects.toMatchObject({ status: 403 });
});
