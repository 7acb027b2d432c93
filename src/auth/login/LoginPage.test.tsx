/*
 * Tests the ways into the app from the login page: by password, by a single sign-on link and by
 * the link that confirms a sign-up. The page runs against the test service, which is told
 * beforehand to refuse, to drop the connection or to give a set reply. The tests then compare what
 * the user sees with the requests sent and the token stored. Links that work once get special
 * care: their requests are counted, since a second one would fail for the user.
 */
import { Capacitor } from "@capacitor/core";
import { screen, waitFor, within } from "@testing-library/react";
import { describe, expect, it, vi } from "vitest";
import { issueSsoLink } from "~service/users/signIn.routes";
import type { User } from "~service/world";
import { setFlags } from "~test/flags";
import { openApp } from "~test/openApp";
import { currentPath, renderInApp } from "~test/render";
import { service } from "~test/service";
import { fillIn, logIn, signedInUserId } from "~test/signIn";
import { UnauthenticatedShell } from "../UnauthenticatedShell";

const LOGIN = "POST /v1/users/login";
const open = (path = "/login") => renderInApp(<UnauthenticatedShell />, { as: null, path });
/**
 * Has the test service issue a link for one of its users. The cast hides a missing user, so the id
 * must be one that the service's world holds.
 */
const ssoLink = (userId: string) => issueSsoLink(service.world, service.world.users.get(userId) as User);

describe("with a password", () => {
  it("keeps the form through a refusal and a lost connection, then opens the session", async () => {
    // The whole app is opened, not just the shell, because the test goes on into the session,
    // where the user's details are requested.
    const { user } = openApp("/login", { as: null });
    await logIn(user, "dealer", "wrong");
    expect(await screen.findByText("Invalid username or password")).toBeVisible();
    expect(screen.getByLabelText("Password")).toHaveValue("wrong");

    // Cuts off this one route until the returned function is called.
    const reconnect = service.disconnect(LOGIN);
    await logIn(user, "dealer");
    expect(await screen.findByText(/^Unable to reach the Velmora servers/)).toBeVisible();
    expect(location.reload).not.toHaveBeenCalled();

    reconnect();
    // Nothing is typed again: the click succeeds only if the form kept both values through the
    // lost connection.
    await user.click(screen.getByText("Log In"));
    await waitFor(() => expect(service.requests("GET /v1/users/mydetails")).not.toEqual([]));
    expect(signedInUserId()).toBe("dealer");
    expect(sessionStorage.getItem("cannyToken")).toBeTruthy();
  });

  // The passwords stand at the edges of the allowed length: 64 passes, while 65 and 1 do not. The
  // last row has a good password, so its address alone is to blame.
  it.each([
    { email: "dana@host", password: "x".repeat(64), isValid: true },
    { email: "dana@host", password: "x".repeat(65), isValid: false },
    { email: "dana@host", password: "x", isValid: false },
    { email: "dana@host.", password: "secret", isValid: false },
  ])("$email with $password.length characters can be sent: $isValid", async ({ email, password, isValid }) => {
    const { user } = open();
    await fillIn(user, "Email", email);
    await fillIn(user, "Password", password);
    expect(screen.getByText("Log In")).toHaveProperty("disabled", !isValid);
  });

  // A reply with nothing but the access token leaves none in storage, while the fuller one leaves
  // "a". The page reloads after both.
  it.each([
    { reply: { accessToken: "a" }, stored: null },
    { reply: { accessToken: "a", cannyToken: "c", nextActionType: "mfa", nextActionId: "" }, stored: "a" },
  ])("reloads after $reply with the token $stored", async ({ reply, stored }) => {
    service.answer(LOGIN, reply);
    await logIn(open().user, "dealer");
    await waitFor(() => expect(location.reload).toHaveBeenCalledOnce());
    expect(localStorage.getItem("accessToken")).toBe(stored);
  });

  it("offers no sign-up in the phone shell", async () => {
    vi.spyOn(Capacitor, "isNativePlatform").mockReturnValue(true);
    open();
    await screen.findByText("Forgot password?");
    expect(screen.queryByText("Create an Account")).toBeNull();
  });
});

describe("with a single sign-on", () => {
  it.each([false, true])("uses the id once and reloads (phone shell: %s)", async (isNative) => {
    vi.spyOn(Capacitor, "isNativePlatform").mockReturnValue(isNative);
    open(ssoLink("sso"));
    // The reload does nothing here, so the view stays as it was at that moment and can be checked
    // for the form, which must not show up.
    vi.mocked(location.reload).mockImplementation(() => {});
    await waitFor(() => expect(location.reload).toHaveBeenCalledOnce());
    expect(signedInUserId()).toBe("sso");
    expect(service.requests("POST /v1/users/login-sso")).toHaveLength(1);
    expect(screen.queryByText("Log In")).toBeNull();
  });

  it("leads from a failure to the form", async () => {
    // The service never issued this id, so it refuses the sign-on.
    const { user } = open("/login?ssoid=used");
    expect(await screen.findByText("Sorry, unable to sign in. Please try again later.")).toBeVisible();
    await user.click(await screen.findByText("Return to login"));
    expect(await screen.findByText("Log In")).toBeVisible();
  });

  it("does not send the used id again when a step is cancelled", async () => {
    // This user's sign-on is answered with a further step. Cancelling it must lead to the form,
    // not back to the sign-on view, which would send the spent id again.
    const { user } = open(ssoLink("phone"));
    await user.click(await screen.findByRole("button", { name: "Cancel" }));
    expect(await screen.findByText("Log In")).toBeVisible();
    expect(service.requests("POST /v1/users/login-sso")).toHaveLength(1);
  });
});

// The refusal below carries a title and a text of its own. The older screens show both, while the
// newer ones put their fixed words in their place.
describe.each([
  { isNewer: true, failure: ["There was an error", "Unable to complete sign up!"] },
  { isNewer: false, failure: ["Too late", "The link has expired."] },
])("confirming a sign-up (newer screens: $isNewer)", ({ isNewer, failure }) => {
  const CONFIRM = "POST /v1/companies/signupconfirm";

  it("sends the id once and goes on to the form", async () => {
    setFlags({ uiUpdateUnauthenticated: isNewer });
    service.answer(CONFIRM, {});
    open("/confirm/abc");

    expect(await screen.findByText("Your Velmora signup is complete, and you may now log in.")).toBeVisible();
    await screen.findByText("Log In");
    expect(currentPath()).toBe("/login");
    // Comparing the whole list also proves that there was just one request.
    expect(service.bodies(CONFIRM)).toEqual([{ signUpConfirmId: "abc" }]);
  });

  it("tells of a failure", async () => {
    setFlags({ uiUpdateUnauthenticated: isNewer });
    service.refuse(CONFIRM, 410, "The link has expired.", { title: "Too late" });
    const { user } = open("/confirm/abc");

    const dialog = await screen.findByRole("dialog", { name: failure[0], description: failure[1] });
    await user.click(within(dialog).getByText("OK"));
    await waitFor(() => expect(currentPath()).toBe("/login"));
    // Still one after the dialog is closed: going on to the login page must not confirm again.
    expect(service.requests(CONFIRM)).toHaveLength(1);
  });

  // Without an answer nobody can tell whether the id was used up, so the message has to say that
  // none came.
  it("sends nobody back to a used link after a lost answer", async () => {
    setFlags({ uiUpdateUnauthenticated: isNewer });
    service.disconnect(CONFIRM);
    open("/confirm/abc");
    expect(await screen.findByText(/^Unable to complete sign up! There was no answer/)).toBeVisible();
  });
});

it("does not blame the password for a hotel's page", async () => {
  // The reply has the status 200 but holds a page in place of the expected data, as a network's
  // own welcome page would. It must count as an unreachable service, not as a wrong password.
  service.intercept(LOGIN, () => new Response("<html>Welcome</html>"));
  await logIn(open().user, "dealer");
  expect(await screen.findByText(/^Unable to reach the Velmora servers/)).toBeVisible();
});
