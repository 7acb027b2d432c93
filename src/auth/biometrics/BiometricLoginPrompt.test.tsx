/*
 * Plays biometric login on a simulated phone, from opening the login page to the reload that ends
 * a sign-in. The fakes stand for the phone's credential store, its identity check and the system's
 * own offer to save a password. Each test prepares them before the page opens or the user logs in,
 * then compares what was asked, sent and kept. The common rule behind the cases is that a right
 * password leads on, whatever the biometric part does.
 */
import { Capacitor } from "@capacitor/core";
import { act, screen, waitFor } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { BiometricCredentialServer } from "~/services/phone/biometrics";
import { fakeBiometrics } from "~/services/phone/biometrics.fake";
import { fakeSavedPasswordPrompt } from "~/services/phone/savedPasswords.fake";
import { SAMPLE_PASSWORD } from "~service/seed/people";
import { setFlags } from "~test/flags";
import { renderInApp } from "~test/render";
import { service } from "~test/service";
import { logIn, signedInUserId } from "~test/signIn";
import { UnauthenticatedShell } from "../UnauthenticatedShell";

const { LOGIN } = BiometricCredentialServer;
const dealer = { username: "dealer@velmora.example", password: SAMPLE_PASSWORD };
const OFFER = "Enable Biometric Login?";

function openOn(platform: "android" | "ios") {
  vi.spyOn(Capacitor, "isNativePlatform").mockReturnValue(true);
  vi.spyOn(Capacitor, "getPlatform").mockReturnValue(platform);
  const page = renderInApp(<UnauthenticatedShell />, { as: null, path: "/login" });
  // The reload does nothing here, so the page stays in place after a sign-in and the call can be
  // counted.
  vi.mocked(location.reload).mockImplementation(() => {});
  return page;
}

const signInCompletes = () => waitFor(() => expect(location.reload).toHaveBeenCalledOnce());

it("signs in with the kept credentials after one identity check, and offers nothing", async () => {
  const { kept, plugin } = fakeBiometrics();
  const savePrompt = fakeSavedPasswordPrompt();
  // Has to be in the store before the page opens, because the first check runs on mounting.
  kept.set(LOGIN, dealer);
  openOn("ios");

  await signInCompletes();
  expect(signedInUserId()).toBe("dealer");
  expect(service.bodies("POST /v1/users/login")).toEqual([dealer]);
  expect(plugin.verifyIdentity).toHaveBeenCalledOnce();
  expect(savePrompt).not.toHaveBeenCalled();
});

it("leaves the form to a user who fails the identity check, and lets their password through", async () => {
  const { kept, plugin } = fakeBiometrics();
  const savePrompt = fakeSavedPasswordPrompt();
  kept.set(LOGIN, dealer);
  plugin.verifyIdentity.mockRejectedValue(new Error("Cancelled"));
  const { user } = openOn("android");
  // Lets the opening check fail first, so that the one caused by the password is clearly the
  // second.
  await waitFor(() => expect(plugin.verifyIdentity).toHaveBeenCalledOnce());

  await logIn(user, "dealer");
  await signInCompletes();
  // The typed pair equals the kept one, so no offer opens and the identity is asked for again.
  // That check fails as well, and the failure completes the waiting sign-in without a second login
  // request.
  expect(plugin.verifyIdentity).toHaveBeenCalledTimes(2);
  expect(service.requests("POST /v1/users/login")).toHaveLength(1);
  expect(savePrompt).not.toHaveBeenCalled();
});

it("replaces an outdated password, after the system's own offer, and keeps it nowhere else", async () => {
  const { kept } = fakeBiometrics();
  const prompt = { fail: () => {} };
  // The promise stays open until `prompt.fail()` rejects it, which leaves time to look at the page
  // while the system's offer is still unanswered.
  const savePrompt = fakeSavedPasswordPrompt().mockReturnValue(new Promise((_resolve, fail) => Object.assign(prompt, { fail })));
  kept.set(LOGIN, { ...dealer, password: "outdated" });
  const { user } = openOn("ios");
  // The identity check passes on opening, so the outdated password is sent and turned down. The
  // user types only after that.
  await screen.findByText("Invalid username or password");

  await logIn(user, "dealer");
  await waitFor(() => expect(savePrompt).toHaveBeenCalledExactlyOnceWith(dealer));
  expect(screen.queryByText(OFFER)).toBeNull();
  // Even a failed system offer has to be followed by the page's own.
  act(() => prompt.fail());
  await screen.findByText(OFFER);
  // The sign-in waits for the answer to the offer; a reload at this point would take the dialog
  // away.
  expect(location.reload).not.toHaveBeenCalled();

  await user.click(screen.getByText("Enable"));
  expect(await screen.findByText("Biometric credentials saved successfully.")).toBeVisible();
  await signInCompletes();
  // Comparing the whole store shows that the outdated pair was replaced and nothing was added
  // beside it.
  expect([...kept]).toEqual([[LOGIN, dealer]]);
  // Joins the values of both storages into one text, so the password would be found inside a
  // longer value too.
  expect([localStorage, sessionStorage].flatMap(Object.values).join()).not.toContain(SAMPLE_PASSWORD);
});

it("goes on to the next step when the offer is declined", async () => {
  // With the flag off, the developer setting alone must be enough to bring up the offer.
  setFlags({ uiBiometricLogin: false });
  localStorage.setItem("devMenu_enableBiometric", "true");
  const { kept, plugin } = fakeBiometrics();
  const { user } = openOn("android");
  await logIn(user, "terms");
  await screen.findByText(OFFER);
  await user.click(screen.getByText("Cancel"));

  // This user still has terms to accept, so completing the sign-in leads to that step and not to a
  // reload.
  expect(await screen.findByText("Velmora Terms of Use.")).toBeVisible();
  expect(kept.size).toBe(0);
  expect(plugin.verifyIdentity).not.toHaveBeenCalled();
});

it("completes the sign-in when the store refuses the credentials", async () => {
  // The offer is accepted but the saving fails, which may cost the user the convenience and not
  // the sign-in.
  fakeBiometrics().plugin.setCredentials.mockRejectedValue(new Error("Locked"));
  const { user } = openOn("android");
  await logIn(user, "dealer");
  await user.click(await screen.findByText("Enable"));

  expect(await screen.findByText("Failed to save biometric credentials.")).toBeVisible();
  await signInCompletes();
});

it.each([
  { when: "the flag is off", isFlagOn: false, fake: () => fakeBiometrics() },
  { when: "the phone has no biometrics", fake: () => fakeBiometrics({ isAvailable: false }) },
  { when: "their availability comes with an error", fake: () => fakeBiometrics({ errorCode: 2 }) },
  { when: "the plugin fails", fake: () => fakeBiometrics().plugin.isCredentialsSaved.mockRejectedValue(new Error("Broken")) },
])("completes the sign-in without an offer when $when", async ({ isFlagOn = true, fake }) => {
  // Only the first case turns the flag off; the others default to on, so that the phone itself is
  // the reason for the absent offer.
  setFlags({ uiBiometricLogin: isFlagOn });
  fake();
  await logIn(openOn("android").user, "dealer");

  await signInCompletes();
  // Looked at only after completion, when an offer would have had its chance to appear.
  expect(screen.queryByText(OFFER)).toBeNull();
});
