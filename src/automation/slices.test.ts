/*
 * Runs the automation endpoints by name against the test service and checks what they answer and
 * what they leave in the cache. The bare slice imports matter for their side effect: they inject
 * the endpoints that the names refer to. One table covers changes that must show in a cached read,
 * the next covers plain reads, and two longer tests follow a read through a change.
 */
import { waitFor } from "@testing-library/react";
import { beforeEach, expect, it } from "vitest";
import { addDevice } from "~service/deviceKinds";
import { type CachedChange, cached, send, showsInCachedRead } from "~test/endpoints";
import { service } from "~test/service";
import "./account-mapping/accountMapping.slice";
import "./keystead-accounts/keysteadAccounts.slice";
import "./project-options/qrWifi.slice";
import "./registration/registration.slice";
import "./required-actions/requiredActions.slice";
import "./subscriptions/subscriptions.slice";
import "./subscriptions/upgradeInvites.slice";

const pier = { locationId: "pier-7" };
const boathouse = { locationId: "boathouse" };
const hub = { deviceId: "hub-1" };

beforeEach(() => service.signIn());

// biome-ignore format: one case a line
it.each<CachedChange>([
  ["postLocationsLocationIdAccountRequiredActionV1", { ...boathouse, requiredActionType: "DEALER_OF_RECORD_CHANGE" }, "getLocationsLocationIdAccountRequiredActionV1", boathouse, expect.not.objectContaining({ requiredAction: expect.anything() })],
  ["postKeysteadCustomersExternalAccountIdRequiredActionV1", { externalAccountId: "5002", projectType: "KT", resolutionType: "DEALER_OF_RECORD_CHANGE" }, "getKeysteadCustomersV1", { includeRequiredAction: true }, { customers: expect.not.arrayContaining([expect.objectContaining({ externalAccountId: "5002", requiredAction: expect.anything() })]) }],
  ["postKeysteadQrwifiV1", { ...hub, action: "install" }, "getKeysteadQrwifiV1", hub, { actions: ["configure", "uninstall"] }],
])("%s shows in the cached read", showsInCachedRead);

// biome-ignore format: one case a line
it.each<[name: string, argument: object | undefined, answer: object]>([
  ["getAccountsV1", { dCode: "D10442" }, { data: expect.arrayContaining([{ csAccountId: 5003, csAccountName: "tate-residence", commonName: "" }]) }],
  ["getAccountsCertificatesCommonNameConnectStatusV1", { commonName: "ks5-boathouse" }, { connectTierState: "UNSET" }],
  ["getSubscriptionsV1", { dCode: "D10442" }, { subscriptions: [{ sku: "KT-CONNECT" }, {}, {}] }],
  ["getSystemsubscriptionsV1", pier, { systemSubscriptions: [{ subscriptionType: { name: "Keystead Connect" } }] }],
  ["getLocationsLocationIdLegacySubscriptionsV1", boathouse, { licenses: [{ name: "Farview" }] }],
])("%s is answered", async (name, argument, answer) => expect(await send(name, argument)).toMatchObject(answer));

// The count of status requests is taken between the two mutations, because the later one is meant
// to add another.
it("reads an upgrade invitation again after resending it, but not after the first sending", async () => {
  const status = "getAccountsAutomationLegacyUpgradesLocationIdV1";
  await send(status, boathouse);
  await send("postAccountsAutomationLegacyUpgradesV1", boathouse);
  // The POST invalidates a tag that the status read does not provide, so the one request is still
  // the read made above.
  expect(service.requests("GET /v1/accounts/automation/legacy-upgrades/boathouse")).toHaveLength(1);
  await send("patchAccountsAutomationLegacyUpgradesLocationIdV1", { ...boathouse, resendInvite: true });
  // The PATCH invalidates the status tag. Its refetch runs after the mutation has answered, hence
  // the wait.
  await waitFor(() => expect(cached(status, boathouse)).toMatchObject({ status: "PENDING" }));
});

it("links a location to the account of its registered controller", async () => {
  // Without `as const` the array would widen, and both names would get the union of a string and
  // an object.
  const [read, home] = ["getLocationsLocationIdAccountMappingsStateV1", { locationId: "solo-home" }] as const;
  const controller = { type: "KEYSTEAD", registered: true, accountName: "tate-residence" };
  // The hub has to be in the world before the first read, which expects the location to be
  // eligible already.
  addDevice(service.world, "hub", { deviceId: "kt", companyId: "brightwire", ...home, ...controller });
  expect(await send(read, home)).toMatchObject({ state: "ELIGIBLE" });
  await send("postLocationsVelmoraLocationIdAccountMappingsV1", { velmoraLocationId: "solo-home", ...home });
  // The read is not sent again here, so the new state can reach the cache only through a refetch
  // that the POST set off.
  await waitFor(() => expect(cached(read, home)).toMatchObject({ state: "LOCATION_MAPPED" }));
});
