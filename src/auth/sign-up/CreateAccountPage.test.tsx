/*
 * Tests signing up, from the filled form to the first login, against a simulated service. Cases
 * that concern routing or frames open the UnauthenticatedShell at /create-account, while the
 * others render CreateAccountPage alone and choose its generation by prop. Both ways share
 * fillInForm, which leaves a form ready to be saved unless a bot check is enforced. Requests are
 * then refused, held or left unanswered to see what the page says and what it keeps.
 */
import { fireEvent, screen, waitFor } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { expect, it } from "vitest";
import { apiClient } from "~/services/apiClient";
import { historyPosition } from "~/ui/routing/visitedPaths";
import { fillInAll, findInput, mailedLink } from "~test/accountForms";
import { button, press } from "~test/buttons";
import { setFlags, withFlags } from "~test/flags";
import { currentPath, renderInApp } from "~test/render";
import { service } from "~test/service";
import { logIn, signedInUserId } from "~test/signIn";
import { UnauthenticatedShell } from "../UnauthenticatedShell";
import { CreateAccountPage } from "./CreateAccountPage";

const SIGN_UP = "POST /v1/companies/signup";
const EMAIL = "nia@harbour.example";
const PASSWORD = "Quay walk 5";

const openPage = (isLegacy = false) => renderInApp(withFlags(<CreateAccountPage isLegacy={isLegacy} />), { as: null });

/**
 * Expects a form whose boxes are still unticked: the clicks toggle, so a second call would take
 * the consents back.
 */
async function fillInForm(user: UserEvent, email = EMAIL) {
  const names = { "First Name": "Nia", "Last Name": "Holt", "Company Name": "Holt AV" };
  await fillInAll(user, { ...names, Email: email, "Confirm Email": email, Password: PASSWORD });
  for (const consent of screen.getAllByLabelText(/^I agree to the/)) await user.click(consent);
}

it.each([true, false])("gives a newcomer an empty company, once the link is followed (newer: %s)", async (isNewer) => {
  setFlags({ uiUpdateUnauthenticated: isNewer });
  const { user, goTo } = renderInApp(<UnauthenticatedShell />, { as: null, path: "/create-account" });
  await findInput("First Name");
  // Only the older frame has this class, so its absence has to equal isNewer.
  await waitFor(() => expect(document.querySelector(".FormPage__form") === null).toBe(isNewer));
  await fillInForm(user);
  await press(user, "Save");
  await screen.findByText("Activation Needed");
  // Pins the exact body for both generations, which obtain the document ids in different ways. The
  // repeated address and the two ticks stay out of it, and an empty postal code is sent as an
  // empty string.
  expect(service.bodies(SIGN_UP)).toEqual([
    {
      firstName: "Nia",
      lastName: "Holt",
      companyName: "Holt AV",
      zipCode: "",
      email: EMAIL,
      password: PASSWORD,
      termsOfServiceId: "terms-2",
      privacyPolicyId: "privacy-2",
    },
  ]);

  // The account exists by now but can't be used before its link has been followed.
  await press(user, "Log In");
  await logIn(user, EMAIL, PASSWORD);
  await screen.findByText("Invalid username or password");

  await goTo(mailedLink());
  // Taken right after the link was opened. An equal position at /login means that the entry of the
  // link was replaced, not followed by another.
  const linkPosition = historyPosition();
  await screen.findByText("Your Velmora signup is complete, and you may now log in.");
  await waitFor(() => expect(currentPath()).toBe("/login"));
  // Back leads past the link, which would now be refused.
  expect(historyPosition()).toBe(linkPosition);
  await logIn(user, EMAIL, PASSWORD);
  await waitFor(() => expect(signedInUserId()).toBeDefined());
  expect((await apiClient.get("/v2/customers")).data.items).toEqual([]);
  expect((await apiClient.get("/v1/users/mydetails")).data).toMatchObject({ username: EMAIL, canAddCustomer: true });
  expect((await apiClient.get("/v1/companies")).data.items).toMatchObject([{ name: "Holt AV" }]);
});

it("keeps what was typed when a late flag chooses the older frame", async () => {
  setFlags({ uiUpdateUnauthenticated: false });
  // Holds the flags back, so the form is first drawn and typed into without their answer.
  const release = service.hold("POST /outside/flags/ofrep/v1/evaluate/flags");
  const { user } = renderInApp(<UnauthenticatedShell />, { as: null, path: "/create-account" });
  await fillInAll(user, { "First Name": "Nia" });
  release();

  await waitFor(() => expect(document.querySelector(".FormPage__form")).not.toBeNull());
  // The frame around the fields has changed, but the value typed before must survive it.
  expect(await findInput("First Name")).toHaveValue("Nia");
});

// The second address belongs to an existing user, so its sign-up is refused.
it.each([
  { says: "To verify your email address, we have sent you an email", email: EMAIL },
  { says: "Error registering a user!", email: "dealer@velmora.example" },
])("says '$says' also to somebody who has gone back meanwhile", async ({ says, email }) => {
  const { user, goTo } = renderInApp(<UnauthenticatedShell />, { as: null, path: "/create-account" });
  await findInput("First Name");
  await fillInForm(user, email);
  // Set before Save is pressed, so the answer can't arrive until the user has reached the login.
  const release = service.hold(SIGN_UP);
  await press(user, "Save");
  await goTo("/login");
  release();
  expect(await screen.findByText(says, { exact: false })).toBeVisible();
  expect(currentPath()).toBe("/login");
});

it("holds Save back for a changed address, a long postal code or a missing consent", async () => {
  const { user } = openPage();
  await fillInForm(user);
  // Only the first address changes, so the message on the repeated one proves that a change of
  // email has it checked again.
  await fillInAll(user, { Email: "other@harbour.example" });
  expect(await screen.findByText("Email fields must match")).toBeVisible();
  expect(button("Save")).toBeDisabled();

  // Putting the address back settles the mismatch, and the nine-digit code takes over as the one
  // reason to hold Save back.
  await fillInAll(user, { Email: EMAIL, "ZIP/Postal Code (Optional)": "28202-1234" });
  expect(await screen.findByText("Please enter a valid US ZIP / Canadian Postal Code")).toBeVisible();
  await waitFor(() => expect(screen.queryByText("Email fields must match")).toBeNull());

  await fillInAll(user, { "ZIP/Postal Code (Optional)": "K1A 0B1" });
  await waitFor(() => expect(button("Save")).toBeEnabled());
  // The box was ticked by fillInForm, so this click withdraws the consent.
  await user.click(screen.getByLabelText(/Privacy Policy/));
  await waitFor(() => expect(button("Save")).toBeDisabled());
});

it.each([true, false])("says after a lost answer that the account may be there (newer: %s)", async (isNewer) => {
  // The service's answer gets lost, so the page can't know whether the account was created and
  // adds that to its message.
  service.loseAnswer(SIGN_UP);
  const { user } = openPage(!isNewer);
  await fillInForm(user);
  await press(user, "Save");
  expect(await screen.findByText(/^Error registering a user! There was no answer/)).toBeVisible();
});

it("needs a fresh bot check for each attempt, and keeps the form when the address is taken", async () => {
  setFlags({ turnstileEnforceSignup: true });
  const { user } = openPage();
  await fillInForm(user, "Dealer@velmora.example");
  expect(button("Save")).toBeDisabled();
  // Submits the form directly, past the disabled button, to reach the check inside the submit
  // handler.
  fireEvent.submit(document.forms[0]);
  await screen.findByText("Verification Required");
  await press(user, "Close");

  // Usable for a second attempt as well, because it waits for the checkbox to be offered again.
  async function passCheckAndSave() {
    await user.click(await screen.findByLabelText("I am a person"));
    await press(user, "Save");
  }

  await passCheckAndSave();
  await screen.findByText("Error registering a user!");
  await press(user, "Close");
  // The failed attempt has used up its check, so Save waits for a new one although the fields are
  // still filled.
  expect(button("Save")).toBeDisabled();

  // Only the addresses are replaced. Names, password and consents have to be left from the first
  // attempt for the next one to pass.
  await fillInAll(user, { Email: EMAIL, "Confirm Email": EMAIL });
  await passCheckAndSave();
  await screen.findByText("Activation Needed");
  // Two attempts reached the service, so the submit without a check sent nothing.
  expect(service.requests(SIGN_UP)).toHaveLength(2);
});

// The older page reads the documents while saving, so a failed read ends the attempt. The newer
// one sends the sign-up without the id it couldn't get.
it.each([
  { isLegacy: false, title: "Activation Needed" },
  { isLegacy: true, title: "Error" },
])("ends in $title when the terms can't be read (older: $isLegacy)", async ({ isLegacy, title }) => {
  service.refuse("GET /v1/termsofservice");
  const { user } = openPage(isLegacy);
  await fillInForm(user);
  await press(user, "Save");
  expect(await screen.findByRole("dialog")).toHaveAccessibleName(title);
});

it("shows a document on the older page without ticking its box, and says when it can't", async () => {
  service.refuse("GET /v1/termsofservice");
  const { user } = openPage(true);
  await user.click(await screen.findByText("Velmora Terms of Use"));
  expect(await screen.findByText("Error loading Terms of Use")).toBeVisible();

  const box = screen.getByLabelText(/Privacy Policy/);
  await user.click(screen.getByText("Velmora Privacy Policy"));
  await screen.findByText(/^Your name and contact details/);
  expect(screen.getByRole("dialog")).toHaveAccessibleName("Velmora Privacy Policy");
  // The document's name stands in the label of the box, yet pressing it must only open the text.
  expect(box).not.toBeChecked();
});
