/*
 * Runs the two-factor step inside the whole unauthenticated shell against a simulated service,
 * from login to the stored session. The helper reachStep signs in and waits until a code is in the
 * service's outbox, which lets the tests read the real code with lastCode. They then check what
 * the user sees, which requests were sent and who ends up signed in. A few tests change the
 * simulated users, flags or replies before signing in, because the step takes its data from the
 * login reply.
 */
import { screen, waitFor } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { expect, it } from "vitest";
import { knownDevicesOf } from "~service/users/knownDevices";
import type { User } from "~service/world";
import { button, press } from "~test/buttons";
import { setFlags } from "~test/flags";
import { renderInApp } from "~test/render";
import { service } from "~test/service";
import { fillIn, logIn, signedInUserId } from "~test/signIn";
import { UnauthenticatedShell } from "../UnauthenticatedShell";

const SEND = "POST /v1/users/mfasendtoken";
const VERIFY = "POST /v1/users/mfaverifytoken";
const nextActionId = expect.any(String);
/**
 * Gives an empty string while nothing has been sent, which is what reachStep waits to see change.
 */
const lastCode = () => service.world.outbox.at(-1)?.code ?? "";

async function reachStep(userId = "phone") {
  const { user } = renderInApp(<UnauthenticatedShell />, { as: null, path: "/login" });
  await logIn(user, userId);
  // The code is requested when the step appears, after the login reply. Without this wait a test
  // could type an empty code.
  await waitFor(() => expect(lastCode()).not.toBe(""));
  return user;
}

async function verify(user: UserEvent, code: string) {
  await fillIn(user, "Verification Code", code);
  await user.click(button("Verify"));
}

it("holds a refused code until it is edited, then signs in", async () => {
  const user = await reachStep();
  const field = screen.getByLabelText("Verification Code");
  expect(screen.getByText("••••••0142")).toBeVisible();
  // The wrong code must never match the real one by chance: "000000" is used unless the code sent
  // is "000-000", in which case "111111" is.
  await verify(user, lastCode() === "000-000" ? "111111" : "000000");

  await waitFor(() => expect(field).toHaveAccessibleDescription(/The verification code is incorrect\./));
  expect(field).toHaveFocus();
  // Changing the checkbox is not an edit of the code, so the refusal has to survive it.
  await user.click(screen.getByLabelText("Remember me"));
  expect(button("Verify")).toBeDisabled();

  // The blanks imitate a pasted code; the request body below must carry it without them.
  await verify(user, ` ${lastCode()} `);
  await waitFor(() => expect(location.reload).toHaveBeenCalledOnce());
  expect(signedInUserId()).toBe("phone");
  expect(service.requests(VERIFY).at(-1)?.body).toEqual({ nextActionId, mfaCode: lastCode(), rememberDevice: true });
});

it("blames no code that could not be checked, and sends it again", async () => {
  const user = await reachStep();
  const reconnect = service.disconnect(VERIFY);
  await verify(user, lastCode());
  await screen.findByText(/^Unable to reach the Velmora servers/);
  // An unreachable service must not be reported as a verdict on the code.
  expect(screen.queryByText("Verification failed")).toBeNull();

  // The code is not typed again: the field must still hold it, and Verify must still be enabled.
  reconnect();
  await press(user, "Verify");
  await waitFor(() => expect(signedInUserId()).toBe("phone"));
});

it("remembers no device that was not asked to be", async () => {
  await verify(await reachStep(), lastCode());
  await waitFor(() => expect(signedInUserId()).toBe("phone"));
  expect(service.bodies(VERIFY)).toMatchObject([{ rememberDevice: false }]);
});

it("accepts six digits and nothing else", async () => {
  const user = await reachStep();
  // Digit-only keys are enumerated first and in ascending order, so "12345" runs before "123456".
  // That does no harm, since each round fills the field anew.
  const cases = { "123456": true, "123-456": true, "12345": false, "1234567": false, "1A1-232": false, "12-3456": false };
  for (const [code, isValid] of Object.entries(cases)) {
    await fillIn(user, "Verification Code", code);
    // The code is passed as the message, so a failure names the case that broke.
    expect(button("Verify"), code).toHaveProperty("disabled", !isValid);
  }
});

it("asks a remembered device for no code until it is forgotten", async () => {
  const user = await reachStep();
  await user.click(screen.getByLabelText("Remember me"));
  await verify(user, lastCode());
  await screen.findByText("Log In");

  await logIn(user, "phone");
  // The first reload followed the verified code. The second follows the password alone, and the
  // single request to send a code shows that the step was skipped.
  await waitFor(() => expect(location.reload).toHaveBeenCalledTimes(2));
  expect(service.requests(SEND)).toHaveLength(1);

  // Forgetting the device on the service's side is enough to bring the step back.
  knownDevicesOf(service.world, "phone").clear();
  await logIn(user, "phone");
  expect(await screen.findByText("Two-Factor Authentication")).toBeVisible();
});

it("stores no text for a token that the reply lacks", async () => {
  service.answer(VERIFY, { nextActionType: "termsOfServiceUpdate", nextActionId: "next" });
  await verify(await reachStep(), "123456");
  await screen.findByText("Updated Terms of Use and Privacy Policy");
  // Local storage turns an undefined value into the text "undefined", so a missing token must not
  // be written at all; null means that the key is absent.
  expect([localStorage.getItem("accessToken"), localStorage.getItem("deviceToken")]).toEqual([null, null]);
});

it("sends one code on opening and another on request, then goes on to the terms", async () => {
  const user = await reachStep("both");
  await user.click(screen.getByTestId("resend-code-link"));
  await user.click(screen.getByLabelText("Email me a verification code."));
  await user.click(button("Send another code"));

  expect(await screen.findByText("Your verification code is successfully sent.")).toBeVisible();
  // The opening request names no method and goes to the phone, as the outbox shows; only the one
  // asked for by hand names "EMAIL".
  expect(service.bodies(SEND)).toEqual([{ nextActionId }, { nextActionId, method: "EMAIL" }]);
  expect(service.world.outbox.map(({ to }) => to)).toEqual(["+17045550142", "both@velmora.example"]);

  await verify(user, lastCode());
  await screen.findByText("Updated Terms of Use and Privacy Policy");
  // Verifying the code is not yet a sign-in while the terms are pending; the session appears only
  // after they are saved.
  expect(signedInUserId()).toBeUndefined();
  for (const box of screen.getAllByRole("checkbox")) await user.click(box);
  await user.click(button("Save"));
  await waitFor(() => expect(signedInUserId()).toBe("both"));
});

// The first case has a phone number but counts as operations staff, whatever the capitals, so no
// phone entry is shown. The second is an ordinary user without a number, whose entry consists of
// the dots alone.
it.each([
  { change: { username: "olive@VelmoraOps.example" }, sentTo: /your email address\.$/, phone: [] },
  { change: { phoneNumber: "" }, sentTo: /the phone number or email specified for this account\.$/, phone: ["••••••"] },
])("offers only e-mail to a user with $change", async ({ change, sentTo, phone }) => {
  // Has to happen before reachStep, since the login reply already carries the username and masked
  // number that the step works from.
  Object.assign(service.world.users.get("phone") as User, change);
  const user = await reachStep();
  expect(screen.getByText(sentTo)).toBeVisible();
  expect(screen.queryAllByText(/^••••••/).map((entry) => entry.textContent)).toEqual(phone);

  await user.click(screen.getByTestId("resend-code-link"));
  expect(screen.getByRole("radio")).toHaveAccessibleName("Email me a verification code.");
  expect(screen.getByRole("radio")).toBeChecked();
});

it("needs a fresh bot-check token for each attempt to resend", async () => {
  setFlags({ turnstileMfaSendToken: true });
  const user = await reachStep();
  await user.click(screen.getByTestId("resend-code-link"));

  // Called twice on the same view. The second call passes only if the failed attempt has brought
  // back an unticked box and a disabled button.
  async function passCheckAndSend() {
    const box = await screen.findByLabelText("I am a person");
    expect(button("Send another code")).toBeDisabled();
    await user.click(box);
    await waitFor(() => expect(button("Send another code")).toBeEnabled());
    await user.click(button("Send another code"));
  }

  // The request is passed on first and only its answer is swapped for a 502, so the attempt fails
  // after the token has been sent.
  const recover = service.intercept(SEND, (_request, pass) => pass().then(() => new Response(null, { status: 502 })));
  await passCheckAndSend();
  expect(await screen.findByText("Code not resent!")).toBeVisible();

  recover();
  await passCheckAndSend();
  expect(await screen.findByText("Your verification code is successfully sent.")).toBeVisible();
});
