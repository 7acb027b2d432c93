/*
 * Drives the two-factor settings through the whole application against a simulated service, and
 * checks both what the user sees and which requests were sent. The first group runs once per page
 * generation, chosen by a flag before each test, with the wording that differs held in the table.
 * The helpers find fields, press buttons once they are enabled and give the password, so that a
 * test reads as the user's path: switch, password, delivery, code. Two further tests cover
 * changing the delivery and signing in on a remembered device.
 */
import { screen, waitFor } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { beforeEach, describe, expect, it } from "vitest";
import { SAMPLE_PASSWORD } from "~service/seed/people";
import { setFlags } from "~test/flags";
import { openApp } from "~test/openApp";
import { currentPath } from "~test/render";
import { service } from "~test/service";
import { logIn } from "~test/signIn";

const UPDATE = "POST /v1/users/mfaupdatesettings";
/**
 * Request bodies in the order they were sent, so a test can assert both their content and that
 * there were no others.
 */
const updates = () => service.bodies(UPDATE);
/**
 * The newest code in the service's outbox, or an empty string while nothing has been sent.
 */
const lastCode = () => service.world.outbox.at(-1)?.code ?? "";
const twoFactorSwitch = () => screen.findByLabelText(/Two-Factor Authentication/);
/**
 * The sign-in page is searched by the same placeholder, so the last test can use this too.
 */
const codeField = () => screen.findByPlaceholderText("ex: 1A1-232");
const phoneField = () => screen.findByLabelText(/^Phone Number/);
const passwordField = () => screen.findByPlaceholderText("Enter Password");

/**
 * Clearing also puts the focus on the field, which the paste needs because it goes to whichever
 * element is focused.
 */
async function fill(user: UserEvent, field: Promise<HTMLElement>, text: string) {
  await user.clear(await field);
  await user.paste(text);
}

/**
 * Waits until the button is enabled, since form checks and running requests can hold it back. The
 * selector skips headings and labels with the same text, and the second query takes the element
 * that is current at the click.
 */
async function press(user: UserEvent, text: string | RegExp) {
  await waitFor(() => expect(screen.getByText(text, { selector: "button" })).toBeEnabled());
  await user.click(screen.getByText(text, { selector: "button" }));
}

async function givePassword(user: UserEvent, password = SAMPLE_PASSWORD) {
  await fill(user, passwordField(), password);
  await press(user, /^Verify/);
}

/**
 * Leaves the password step open and returns the app, whose user the test needs to carry on.
 */
async function toggleTwoFactor(as: string) {
  const app = openApp("/user-settings", { as });
  await app.user.click(await twoFactorSwitch());
  return app;
}

/**
 * Waits for the tick as well as clicking, because a request made before the check is complete
 * would go out without its token.
 */
async function passBotCheck(user: UserEvent) {
  await user.click(await screen.findByLabelText("I am a person"));
  await waitFor(() => expect(screen.getByLabelText("I am a person")).toBeChecked());
}

describe.each([
  { generation: "newer", isNewer: true, save: "Save & Continue", wrongPassword: "Invalid password", wrongCode: "Invalid code" },
  { generation: "older", isNewer: false, save: "Save & Send Test Code", wrongPassword: "Invalid Password", wrongCode: "Invalid Code" },
])("$generation steps", ({ isNewer, save, wrongPassword, wrongCode }) => {
  // The flag must be set before the application opens, as it decides which generation of the page
  // is drawn.
  beforeEach(() => setFlags({ UINewUserSettings: isNewer }));

  it("turn it on for a newly typed phone, with the longest password", async () => {
    // Four characters times 16 make 64, which is exactly MAX_PASSWORD_LENGTH. A field that cut off
    // even one character would fail the password check.
    const password = "Aa1!".repeat(16);
    Object.assign(service.world.users.get("dealer") ?? {}, { password });
    const { user } = await toggleTwoFactor("dealer");
    await user.type(await passwordField(), password);
    await press(user, /^Verify/);
    await fill(user, phoneField(), "303 555 0188");
    await press(user, save);
    // Asking for another code returns to the settings step with the same delivery, so saving again
    // sends a second, identical update. That is why two equal bodies are expected below.
    await user.click(await screen.findByText("Send Another Code"));
    await press(user, save);

    await fill(user, codeField(), lastCode());
    await press(user, "Verify");
    expect(await screen.findByText("Success! Your test code was successfully verified.")).toBeVisible();
    expect(updates()).toEqual(Array(2).fill({ enabled: true, method: "TEXT", phoneNumber: "+13035550188" }));
    // The code goes out with its hyphen, as three digits, a hyphen and three digits.
    expect(service.requests("POST /v1/users/mfaconfirmsettings")[0].body).toEqual({ mfaCode: expect.stringMatching(/^\d{3}-\d{3}$/) });
    expect(await twoFactorSwitch()).toBeChecked();
    expect(screen.getByText("+13035550188")).toBeVisible();
  });

  // Both stored forms lack the plus sign, and one also lacks the dial code. The settings step
  // starts from the completed number, so saving without touching the field sends +17045550142 for
  // either.
  it.each(["(704) 555-0142", "17045550142"])("send the whole number of a phone that is stored as %s", async (phoneNumber) => {
    Object.assign(service.world.users.get("dealer") ?? {}, { phoneNumber });
    const { user } = await toggleTwoFactor("dealer");
    await givePassword(user);
    await press(user, save);
    // The code step opens only after the service has accepted the update, so the request is sure
    // to be recorded by now.
    await codeField();
    expect(updates()).toEqual([{ enabled: true, method: "TEXT", phoneNumber: "+17045550142" }]);
  });

  it("need no phone for e-mail, and leave it off without the right code", async () => {
    const { user } = await toggleTwoFactor("dealer");
    await givePassword(user);
    // An unusable number blocks saving only while texts are wanted. Choosing e-mail lifts the
    // block, and the number is then left out of the request altogether.
    await fill(user, phoneField(), "letters");
    await waitFor(() => expect(screen.getByText(save)).toBeDisabled());
    await user.click(screen.getByLabelText("Email me a verification code"));
    await press(user, save);
    await codeField();
    expect(updates()).toEqual([{ enabled: true, method: "EMAIL" }]);

    // The first entry has seven digits, one too many. The second has the right length but contains
    // a letter, so it gets the other message.
    for (const [typed, message] of [
      ["123-4567", "Must have exactly 6 digits"],
      ["1A1-232", "Invalid format"],
    ]) {
      await fill(user, codeField(), typed);
      await user.tab();
      expect(await screen.findByText(message)).toBeInTheDocument();
    }
    // The code must be well formed yet wrong. Six zeros serve unless the service happened to send
    // 000-000, in which case six ones are typed.
    await fill(user, codeField(), lastCode() === "000-000" ? "111111" : "000000");
    await press(user, "Verify");
    await screen.findAllByText(wrongCode);
    expect(service.world.users.get("dealer")?.mfaEnabled).toBe(false);
  });

  it("blame neither password nor code when the service is out of reach, and take both at the next try", async () => {
    const { user } = await toggleTwoFactor("dealer");
    // The returned function restores the connection, so that the same password can be tried again.
    const reconnect = service.disconnect("POST /v1/users/validatepassword");
    await givePassword(user);
    await screen.findByText(/^Unable to reach the Velmora servers/);
    reconnect();
    await givePassword(user);
    await user.click(await screen.findByLabelText("Email me a verification code"));
    await press(user, save);

    // A 503 says nothing about the code itself, so it has to count as unchecked and leave the code
    // usable.
    const recover = service.refuse("POST /v1/users/mfaconfirmsettings", 503);
    await fill(user, codeField(), lastCode());
    await press(user, "Verify");
    // Without this wait, the service could recover before the first request arrives, and the
    // failure would never be exercised.
    await waitFor(() => expect(service.requests("POST /v1/users/mfaconfirmsettings")).toHaveLength(1));
    recover();
    await press(user, "Verify");
    await screen.findByText("Success! Your test code was successfully verified.");
    expect([screen.queryByText(wrongPassword), screen.queryByText(wrongCode)]).toEqual([null, null]);
  });

  // The first attempt carries an empty token and is refused, which leaves the switch on. The
  // dialog has closed by then, so the second attempt starts from the switch again and passes the
  // bot check before the password is given.
  it("turn it off only with the bot check's token", async () => {
    setFlags({ turnstileMfaUpdateSettings: true });
    const { user } = await toggleTwoFactor("email");
    expect(await screen.findByText("Please verify your Velmora account password to disable this setting.")).toBeVisible();
    await givePassword(user);
    expect(await screen.findByText("Your Settings could not be updated, please try again")).toBeVisible();
    expect(await twoFactorSwitch()).toBeChecked();

    await user.click(await twoFactorSwitch());
    await passBotCheck(user);
    await givePassword(user);
    expect(await screen.findByText("Your Settings have been updated")).toBeVisible();
    expect(await twoFactorSwitch()).not.toBeChecked();
    expect(updates()).toEqual([
      { enabled: false, method: "EMAIL", "cf-turnstile-response": "" },
      { enabled: false, method: "EMAIL", "cf-turnstile-response": expect.stringMatching(/./) },
    ]);
  });

  it("stay at the password while it is wrong", async () => {
    setFlags({ turnstileMfaUpdateSettings: true });
    const { user } = await toggleTwoFactor("email");
    await passBotCheck(user);
    await givePassword(user, "wrong");
    await screen.findAllByText(wrongPassword);
    await waitFor(() => expect(screen.getByText(/^Verify/, { selector: "button" })).toBeDisabled());
    // The generations differ after a refusal. The newer one keeps the typed password and resets
    // the bot check, while the older one empties the field and keeps the check.
    expect(await passwordField()).toHaveValue(isNewer ? "wrong" : "");
    expect(screen.getByLabelText<HTMLInputElement>("I am a person").checked).toBe(!isNewer);
    expect(updates()).toEqual([]);
  });

  it("drop a password check that was cancelled while it ran", async () => {
    const { user } = await toggleTwoFactor("email");
    // Holds back the answer so that the cancellation is certain to come first.
    const release = service.hold("POST /v1/users/validatepassword");
    await givePassword(user);
    await user.click(screen.getAllByText("Cancel").at(-1) as HTMLElement);
    release();
    // A later round trip, behind which the answer has arrived.
    await user.click(screen.getByText(/^save$/i));
    await screen.findByText("Your settings have been updated");
    // Had the late answer still counted, it would have led straight to a request that turns
    // two-factor off.
    expect(updates()).toEqual([]);
  });

  it("explain each refusal of the settings, and ask for a new bot check", async () => {
    setFlags({ turnstileMfaUpdateSettings: true });
    const { user } = await toggleTwoFactor("dealer");
    await givePassword(user);
    // The first two refusals are recognised by their details and get specific advice. With empty
    // details the newer page shows the service's own message and the older one a general text.
    for (const [details, shown] of [
      [{ internalError: "Email address is not verified" }, /^Your email address is not verified/],
      [{ developerDetails: "Phone number +1 is not valid format" }, /^Your phone number is not valid/],
      [{}, isNewer ? "Texts are down" : /^Your MFA settings weren't updated/],
    ] as const) {
      service.refuse(UPDATE, 400, "Texts are down", details);
      // At the start of each round saving is blocked. From the second round on, this proves that
      // the refusal before it discarded the completed bot check.
      expect(await screen.findByText(save)).toBeDisabled();
      await passBotCheck(user);
      await press(user, save);
      expect(await screen.findByText(shown)).toBeInTheDocument();
    }
  });
});

// This entry leads to the settings step whatever the switch says, so verifying the password sends
// no update by itself.
it("changes the delivery without turning two-factor off", async () => {
  const { user } = openApp("/user-settings", { as: "phone" });
  await user.click(await screen.findByText("Verification Code Settings"));
  await givePassword(user);
  expect(await screen.findByLabelText("Text me a verification code")).toBeChecked();
  expect(updates()).toEqual([]);
});

it.each([
  { generation: "newer", isNewer: true },
  { generation: "older", isNewer: false },
])("asks for a code at sign-in, except on a device that the $generation page still lists", async ({ isNewer }) => {
  setFlags({ UINewUserSettings: isNewer });
  const { user, reload, goTo } = openApp("/login", { as: null });
  // Removing the token and reloading ends the session but keeps whatever else marks the device as
  // known.
  async function signInAgain() {
    localStorage.removeItem("accessToken");
    reload();
    await logIn(user, "email");
  }

  await logIn(user, "email");
  await codeField();
  // The code field can appear before the code is in the outbox, and typing too early would enter
  // an empty string.
  await waitFor(() => expect(lastCode()).not.toBe(""));
  await fill(user, codeField(), lastCode());
  await user.click(screen.getByLabelText("Remember me"));
  await user.click(screen.getByRole("button", { name: "Verify" }));
  await waitFor(() => expect(currentPath()).toBe("/customers"));

  await signInAgain();
  // Reaching the customers page without entering a code shows that the device was remembered.
  await waitFor(() => expect(currentPath()).toBe("/customers"));
  await goTo("/user-settings");
  await user.click(await screen.findByText("Known Devices"));
  // The newer page keeps deletion in a menu, which takes two clicks, while the older one has a
  // button for it.
  await user.click(await screen.findByLabelText(isNewer ? "More" : /^Delete /));
  if (isNewer) await user.click(screen.getByText("Delete Device"));
  await screen.findByText("Device successfully deleted");

  await signInAgain();
  expect(await codeField()).toBeVisible();
});
