/*
 * Checks who gets where in the staff console: the page a user is led to, the pages drawn for a
 * user, and the requests the service refuses. Most tests sign in as a named user and go through
 * the whole app. One mounts the routes alone with a handmade user record, and the last group calls
 * the API client directly, without any page.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { apiClient } from "~/services/apiClient";
import { type SessionRecord, UserDetailsContext } from "~/services/session/UserDetailsContext";
import { openApp } from "~test/openApp";
import { currentPath } from "~test/render";
import { openScreens } from "~test/screens";
import { service } from "~test/service";
import { OpsConsoleRoutes } from "./OpsConsoleRoutes";

/**
 * Paths below `/ops`, parted by spaces. The same list is expected to be drawn for one user and to
 * stay blank for the other.
 */
const GUARDED =
  "activation merge submit-driver approve-driver subscriptions locations/brightwire transfer-location app-update cloud-server manual-entry revoke-certificate account/users";
/**
 * Tells whether some page is drawn by an id that starts with `layout-`, so the loops need not know
 * any titles.
 */
const pageIn = () => document.querySelector("[id^=layout-]");

it.each([
  { as: "ops", from: "/ops", start: "/ops/search" },
  { as: "trainee", from: "/ops", start: "/ops/firmware-updates" },
  { as: "trainee", from: "/ops/search", start: "/ops/firmware-updates" },
])("leads $as from $from to the first page allowed", async ({ as, from, start }) => {
  openApp(from, { as });
  await waitFor(() => expect(currentPath()).toBe(start));
});

it("draws each guarded page for who has its right, and for nobody else", async () => {
  const { goTo, reload } = openApp("/ops/logs", { as: "ops" });
  for (const page of GUARDED.split(" ")) {
    await goTo(`/ops/${page}`);
    await waitFor(() => expect(pageIn(), page).not.toBeNull());
  }

  // The new user takes effect through the reload. Waiting for the heading matters: before the app
  // has drawn again, the checks for a missing page would pass for the wrong reason.
  service.signIn("trainee");
  await goTo("/ops/logs");
  reload();
  await screen.findByRole("heading", { name: "Download Logs" });
  for (const page of GUARDED.split(" ")) {
    await goTo(`/ops/${page}`);
    expect(pageIn(), page).toBeNull();
  }
});

// The record has a right but no `isOps`, so the redirect can only come from the missing flag.
it("leads who is not of the staff to the customers, whatever the rights", async () => {
  const element = (
    <UserDetailsContext value={{ canSearchDealers: true } as unknown as SessionRecord}>
      <OpsConsoleRoutes />
    </UserDetailsContext>
  );
  openScreens([{ path: "/ops/*", element }], { path: "/ops/merge" });
  await waitFor(() => expect(currentPath()).toBe("/customers"));
});

it.each([
  ["trainee", "get", "/v1/companies/search"],
  ["trainee", "delete", "/v1/ops/companies"],
  ["trainee", "delete", "/v1/ops/devices"],
  ["trainee", "post", "/v1/companies/merge"],
  ["trainee", "get", "/v1/opsusers"],
  ["trainee", "post", "/v1/ops/cloudserver"],
  ["trainee", "put", "/v1/systemsubscriptions"],
  ["trainee", "put", "/v1/repository/drivers"],
  ["dealer", "get", "/v1/systemsubscriptions/locationslist"],
  ["dealer", "post", "/v1/ops/firmware"],
])("the service refuses %s to %s %s", async (as, method, url) => {
  // Only a 403 passes; a request that succeeds or fails in another way breaks the test.
  service.signIn(as);
  await expect(apiClient.request({ method, url })).rejects.toMatchObject({ response: { status: 403 } });
});
