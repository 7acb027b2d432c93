/*
 * Tests resetting a forgotten password and changing a known one, against a simulated service whose
 * users, mails and clock are read and altered directly through service.world. Cases that exist in
 * two generations run once per flag value. Failures are staged by refusing, holding, cutting off
 * or rewriting a request, and the tests then compare what the page says with what the service has
 * stored. Those two can differ, as when a change succeeds but its answer is lost.
 */
import { screen, waitFor } from "@testing-library/react";
import { describe, expect, it } from "vitest";
import { apiClient } from "~/services/apiClient";
import { SAMPLE_PASSWORD } from "~service/seed/people";
import { RESET_LINK_LIFETIME_MS } from "~service/users/passwords.routes";
import type { User } from "~service/world";
import { fillInAll, findInput, mailedLink } from "~test/accountForms";
import { button, press } from "~test/buttons";
import { setFlags } from "~test/flags";
import { openApp } from "~test/openApp";
import { currentPath, renderInApp } from "~test/render";
import { service } from "~test/service";
import { signedInUserId } from "~test/signIn";
import { UnauthenticatedShell } from "../UnauthenticatedShell";

const NEW_PASSWORD = "Quay walk 5";
/**
 * Looks the user up at each call, so a check made after a request sees the password stored by
 * then.
 */
const dealer = () => service.world.users.get("dealer") as User;
const openSignedOut = (path: string) => renderInApp(<UnauthenticatedShell />, { as: null, path });

describe("a forgotten password", () => {
  it.each([true, false])("is reset through a link that is good once (newer: %s)", async (isNewer) => {
    setFlags({ uiUpdateUnauthenticated: isNewer });
    const { user, goTo } = openSignedOut("/forgot-password");
    // The input's type tells the generations apart, so this also proves that the flag took effect
    // before anything is typed.
    await waitFor(async () => expect(await findInput("Email")).toHaveAttribute("type", isNewer ? "email" : "text"));
    // The address ends in a dot with nothing after it, which fails the format check and keeps
    // Continue disabled.
    await fillInAll(user, { Email: "dealer@velmora." });
    expect(await screen.findByText("Email must be in valid format.")).toBeVisible();
    expect(button("Continue")).toBeDisabled();

    // The first attempt is cut off and the second goes through. Nothing is typed in between, so
    // the address has to survive the failure and the closed dialog.
    const reconnect = service.disconnect("POST /v1/users/forgotpassword");
    await fillInAll(user, { Email: dealer().username });
    await press(user, "Continue");
    await screen.findByText("Something went wrong. Email not sent!");
    await press(user, "Close");
    reconnect();
    await press(user, "Continue");
    await screen.findByText("Email Sent");
    await press(user, "Log In");
    await waitFor(() => expect(currentPath()).toBe("/login"));

    await goTo(mailedLink());
    await fillInAll(user, { "New Password": NEW_PASSWORD });
    await press(user, "Update Password");
    await screen.findByText("Your password has successfully been updated. Please log in to continue.");
    expect(currentPath()).toBe("/login");

    // Only one mail was sent, so this is the link that has just been used.
    await goTo(mailedLink());
    await fillInAll(user, { "New Password": "Another-1" });
    await press(user, "Update Password");
    await screen.findByText("Unable to update password. Please try again later.");
    expect(await findInput("New Password")).toHaveValue("Another-1");
    // The refused second attempt has not overwritten the password set by the first.
    expect(dealer().password).toBe(NEW_PASSWORD);
  });

  it.each([true, false])("is given up for the login, also on a page that was opened by its address (newer: %s)", async (isNewer) => {
    setFlags({ uiUpdateUnauthenticated: isNewer });
    const { user } = openSignedOut("/forgot-password");
    await findInput("Email");
    await press(user, "Cancel");
    await waitFor(() => expect(currentPath()).toBe("/login"));
  });

  it.each([
    { says: "Please check your email to complete your password reset.", status: 200 },
    { says: "Something went wrong. Email not sent!", status: 500 },
  ])("says '$says' also to a user who has gone back meanwhile", async ({ says, status }) => {
    // A Promise runs its executor at once, so answer already holds the real resolve function when
    // the intercept below is set up. The empty function only gives the variable a value until
    // then.
    let answer = () => {};
    const answered = new Promise<void>((resolve) => {
      answer = resolve;
    });
    // The response waits for answered, so the user can leave the page while the request is under
    // way.
    service.intercept("POST /v1/users/forgotpassword", () => answered.then(() => Response.json({}, { status })));
    const { user, goTo } = openSignedOut("/forgot-password");
    await fillInAll(user, { Email: dealer().username });
    await press(user, "Continue");
    // The order matters: leaving first and answering second makes the result arrive when the page
    // that asked is gone.
    await goTo("/login");
    answer();
    expect(await screen.findByText(says)).toBeVisible();
  });

  it("may have been replaced when a gateway gave up waiting", async () => {
    // Asks for the mail directly, without the page, since only the link matters to this case.
    await apiClient.post("/v1/users/forgotpassword", { username: dealer().username });
    const { user } = openSignedOut(mailedLink());
    await fillInAll(user, { "New Password": NEW_PASSWORD });
    // Calling pass first lets the service store the new password, and only then is its answer
    // replaced by a 504. The page therefore reports a failure with an unknown result, while the
    // stored password has changed.
    service.intercept("POST /v1/users/forgotpasswordcomplete", (_request, pass) =>
      pass().then(() => new Response("Gateway Timeout", { status: 504 })),
    );
    await press(user, "Update Password");
    expect(await screen.findByText(/^Unable to update password.*There was no answer/)).toBeVisible();
    expect(dealer().password).toBe(NEW_PASSWORD);
  });

  it("leaves a user alone who has gone on while the new password was stored", async () => {
    await apiClient.post("/v1/users/forgotpassword", { username: dealer().username });
    const { user, goTo } = openSignedOut(mailedLink());
    await fillInAll(user, { "New Password": NEW_PASSWORD });
    // Holds the answer back until release is called, by which time the user is on another page.
    const release = service.hold("POST /v1/users/forgotpasswordcomplete");
    await press(user, "Update Password");
    await goTo("/create-account");
    release();
    await screen.findByText("Your password has successfully been updated. Please log in to continue.");
    // The message still appears, but the usual move to the login must not pull the user off the
    // page chosen meanwhile.
    expect(currentPath()).toBe("/create-account");
  });

  it("mails known names only, and its link expires", async () => {
    await apiClient.post("/v1/users/forgotpassword", { username: "nobody@velmora.example" });
    await apiClient.post("/v1/users/forgotpassword", { username: dealer().username });
    // Both requests resolve, or the awaits above would have thrown, yet only the known name leads
    // to a mail. The answer thus doesn't reveal whether a name exists.
    expect(service.world.outbox).toHaveLength(1);

    // Moves the clock by exactly the lifetime, so a link of that age already counts as expired.
    service.world.clock.advance(RESET_LINK_LIFETIME_MS);
    // The id is the last segment of the link's path.
    const completion = { forgotPasswordId: mailedLink().split("/").at(-1), newPassword: NEW_PASSWORD };
    await expect(apiClient.post("/v1/users/forgotpasswordcomplete", completion)).rejects.toMatchObject({ response: { status: 404 } });
  });
});

describe("changing the password", () => {
  it.each([
    { isNewer: true, complaint: "The password must meet the minimum requirements below." },
    { isNewer: false, complaint: "Password requirements are not matched." },
  ])("replaces one that is older than the rules (newer: $isNewer)", async ({ isNewer, complaint }) => {
    setFlags({ UINewUserSettings: isNewer });
    // Written straight into the service's data, because the page's own rules for a new password
    // would refuse "simple".
    dealer().password = "simple";
    const { user } = openApp("/user-settings/change-password");
    // "wrong" is long enough for a current password, so the complaint comes from "NoSpecial1"
    // alone, which has both cases and a digit but no special character.
    await fillInAll(user, { "Current Password": "wrong", "New Password": "NoSpecial1" });
    expect(await screen.findByText(complaint)).toBeVisible();
    // This element is checked again after the form has been cleared. That works because clearing
    // mounts only the inputs anew and leaves the button in place.
    const save = screen.getByText("Save").closest("button") as HTMLElement;
    expect(save).toBeDisabled();

    await fillInAll(user, { "New Password": NEW_PASSWORD });
    await press(user, "Save");
    expect(await screen.findByText("The current password is incorrect.")).toBeVisible();
    // A refused change empties both inputs, which is why both are typed again below.
    expect(await findInput("Current Password")).toHaveValue("");
    expect(await findInput("New Password")).toHaveValue("");
    await waitFor(() => expect(save).toBeDisabled());
    // A wrong current password is an ordinary failure here and must not end the session.
    expect(signedInUserId()).toBe("dealer");

    await fillInAll(user, { "Current Password": "simple", "New Password": "NoSpecial1" });
    expect(await screen.findByText(complaint)).toBeVisible();
    await fillInAll(user, { "New Password": NEW_PASSWORD });
    await press(user, "Save");
    expect(await screen.findByText("Password Updated")).toBeVisible();
    expect(dealer().password).toBe(NEW_PASSWORD);
  });

  it("is offered on the older page though the company can't be read", async () => {
    setFlags({ UINewUserSettings: false });
    // Without a company the older page would stay empty; the failed read is what lets it appear.
    service.refuse("GET /v1/companies");
    openApp("/user-settings/change-password");
    expect(await findInput("New Password")).toBeVisible();
  });

  it("clears the form in place on Cancel, and says what is known of a failure", async () => {
    const recover = service.refuse("POST /v1/users/changepassword", 500);
    const { user } = openApp("/user-settings/change-password");
    const typed = { "Current Password": SAMPLE_PASSWORD, "New Password": NEW_PASSWORD };
    await fillInAll(user, typed);
    await user.click(screen.getByText("Cancel"));
    expect(await findInput("New Password")).toHaveValue("");
    // An empty form is invalid, so Save goes back to disabled.
    await waitFor(() => expect(screen.getByText("Save")).toBeDisabled());

    await fillInAll(user, typed);
    await press(user, "Save");
    expect(await screen.findByText("Failed to update password. Please try again.")).toBeVisible();

    // The refusal is lifted before the connection is cut, so the next attempt gets no answer
    // instead of a 500. Only the unanswered one adds the sentence about a missing answer.
    recover();
    service.disconnect("POST /v1/users/changepassword");
    // The inputs are filled anew because the failed save has cleared them.
    await fillInAll(user, typed);
    await press(user, "Save");
    expect(await screen.findByText(/^Failed to update password.*There was no answer/)).toBeVisible();
  });
});
