/*
 * Runs `impersonate` and `stopImpersonating` against the test service and checks whom the session
 * speaks for afterwards. The page's reload is replaced by a spy, since the test has to go on in
 * the same document; a counted call shows that an operation got as far as its last step.
 */
import { expect, it, onTestFinished, vi } from "vitest";
import { watchSessionToken } from "~/services/session/endSession";
import { currentPath } from "~test/render";
import { service } from "~test/service";
import { signedInUserId } from "~test/signIn";
import { impersonate, stopImpersonating } from "./sessionOperations";

it("makes the other tabs start anew, whose token now speaks for another company", async () => {
  service.signIn("ops");
  const reload = vi.spyOn(location, "reload").mockImplementation(() => {});
  // The order matters: the second change ends the impersonation that the first one began.
  for (const change of [() => impersonate("brightwire", "/customers"), stopImpersonating]) {
    const stopWatching = watchSessionToken();
    onTestFinished(stopWatching);
    await change();
    // The change reloads its own page too. That call is cleared, so that the one counted below
    // comes from the event.
    reload.mockClear();
    // A browser sends storage events only to the other tabs, so the test sends one itself to put
    // this page in the place of such a tab.
    window.dispatchEvent(new StorageEvent("storage"));
    expect(reload).toHaveBeenCalledOnce();
    expect(currentPath()).toBe("/");
    stopWatching();
  }
});

it("leaves no dealer's filters to the next one", async () => {
  service.signIn("ops");
  vi.spyOn(location, "reload").mockImplementation(() => {});
  await impersonate("brightwire", "/customers");
  // Written while the impersonation runs, as a list filtered on the dealer's behalf would leave
  // it.
  sessionStorage.setItem("RDG-gridFilter-customerList", "{}");
  await stopImpersonating();
  expect(sessionStorage.getItem("RDG-gridFilter-customerList")).toBeNull();
});

it("goes by what the service has done when its answer was lost, and by its refusal otherwise", async () => {
  service.signIn("ops");
  const reload = vi.spyOn(location, "reload").mockImplementation(() => {});
  const steps = [
    { route: "GET /v1/users/dealerdetails", change: () => impersonate("brightwire", "/customers"), from: "ops", to: "dealer" },
    { route: "GET /v1/users/stopimpersonation", change: stopImpersonating, from: "dealer", to: "ops" },
  ];
  for (const { route, change, from, to } of steps) {
    service.refuse(route, 403, "Not now.");
    await expect(change()).rejects.toMatchObject({ response: { status: 403 } });
    expect([signedInUserId(), reload.mock.calls.length]).toEqual([from, 0]);

    // Lets the request reach the service and then loses the answer. The change has been made, yet
    // the client sees a network error, and only the session's details can tell that it worked.
    service.intercept(route, (_request, pass) => pass().then(() => Response.error()));
    await change();
    expect(signedInUserId()).toBe(to);
    expect(reload).toHaveBeenCalledOnce();
    reload.mockClear();
  }
});

it("takes an impersonation that was already running for no other dealer's", async () => {
  service.signIn("ops");
  const reload = vi.spyOn(location, "reload").mockImplementation(() => {});
  await impersonate("northlight-east", "/customers");
  reload.mockClear();
  service.disconnect("GET /v1/users/dealerdetails");
  // The details do name an impersonator, but the company is "northlight-east" and not
  // "brightwire", so the lost request counts as failed and the page stays.
  await expect(impersonate("brightwire", "/customers")).rejects.toThrow();
  expect(reload).not.toHaveBeenCalled();
});
