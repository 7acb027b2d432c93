/*
 * Drives registration by invitation link through the whole signed-out shell against a simulated
 * service, on the newer page and, with the flag off, on the older one. The cases turn on one
 * difficulty: a link is refused once it has been used, so a refusal can mean an expired link or a
 * registration that has just worked. Connections are cut, answers lost and requests held to bring
 * about each reading. Flags and disturbances come before `open` where the first read or the choice
 * of page depends on them.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { historyPosition } from "~/ui/routing/visitedPaths";
import { userNamed } from "~service/users/newUsers";
import { fillInAll, findInput } from "~test/accountForms";
import { button, press } from "~test/buttons";
import { setFlags } from "~test/flags";
import { currentPath, renderInApp } from "~test/render";
import { service } from "~test/service";
import { UnauthenticatedShell } from "../UnauthenticatedShell";

const LINK = "/user-register/sample-invitation";
const EMAIL = "invited@velmora.example";
const names = { "First Name": "Ivo", "Last Name": "Reyes" };

const open = () => renderInApp(<UnauthenticatedShell />, { as: null, path: LINK });

it("activates the account, and calls the link expired only at the next visit", async () => {
  const { user, goTo } = open();
  await goTo(LINK);
  // Taken while the link is the current entry. An equal position after the dialog is closed shows
  // that the login page took that entry's place; an added entry would have raised it.
  const linkPosition = historyPosition();
  await screen.findByDisplayValue("Brightwire Integration");
  await fillInAll(user, { ...names, Password: "Quay walk 5" });
  await press(user, "Register");

  await screen.findByText("Registration Complete");
  // One read belongs to the visit, the other follows from the registration, which invalidates the
  // details. The second is refused, and the dialog must still say that the registration is
  // complete.
  await waitFor(() => expect(service.requests("GET /v1/users/activate")).toHaveLength(2));
  expect(await screen.findByRole("dialog")).toHaveAccessibleName("Registration Complete");
  expect(userNamed(service.world, EMAIL)).toMatchObject({ companyId: "brightwire", firstName: "Ivo", password: "Quay walk 5" });
  await press(user, "Ok");
  await screen.findByText("Forgot password?");
  // Back leads past the link, which would now be called expired.
  expect(historyPosition()).toBe(linkPosition);

  // A new visit starts without details, so the same refusal now counts as an expired link.
  await goTo(LINK);
  await screen.findByText("The confirmation period has expired. Please try again.");
  await press(user, "Ok");
  await waitFor(() => expect(currentPath()).toBe("/login"));
});

it("keeps the form through a lost connection", async () => {
  const { user } = open();
  await screen.findByDisplayValue(EMAIL);
  await fillInAll(user, { ...names, Password: "Quay walk 5" });
  // The read is cut as well, so the page cannot refresh its details after the failed attempt and
  // has to keep the form regardless.
  service.disconnect("GET /v1/users/activate");
  const reconnect = service.disconnect("POST /v1/users/activate");
  await press(user, "Register");
  await screen.findByText("Registration Failed");
  await press(user, "Ok");

  expect(screen.queryByRole("dialog")).toBeNull();
  expect(await findInput("First Name")).toHaveValue("Ivo");
  // Only the sending comes back. The read stays cut, and its failure says nothing about the link,
  // so it must not stop the second attempt.
  reconnect();
  await press(user, "Register");
  await screen.findByText("Registration Complete");
});

it.each([true, false])("finds at the next try that a registration without an answer went through (newer: %s)", async (isNewer) => {
  setFlags({ uiUpdateUnauthenticated: isNewer });
  // The service carries the registration out, but the page hears nothing. The second try has to
  // take the refusal of the used link as proof that the first one worked.
  service.loseAnswer("POST /v1/users/activate");
  const { user } = open();
  // The newer page holds the address in a disabled field and the older one prints it as text,
  // hence the two queries.
  await waitFor(() => expect(screen.queryByText(EMAIL) ?? screen.queryByDisplayValue(EMAIL)).toBeVisible());
  await fillInAll(user, { ...names, [isNewer ? "Password" : "Create Password"]: "Quay walk 5" });
  await press(user, "Register");
  await screen.findByText("Registration Failed");
  await press(user, "Ok");
  await press(user, "Register");
  await screen.findByText("Registration Complete");
});

it.each([
  { isNewer: true, interrupt: () => service.disconnect("GET /v1/users/activate") },
  { isNewer: true, interrupt: () => service.refuse("GET /v1/users/activate", 503) },
  { isNewer: false, interrupt: () => service.refuse("GET /v1/users/activate", 503) },
])("calls no link expired that could not be asked about (newer: $isNewer)", async ({ isNewer, interrupt }) => {
  setFlags({ uiUpdateUnauthenticated: isNewer });
  // Neither a cut connection nor a 503 is a refusal of the link, so the page must offer a reload
  // and leave the question of expiry open.
  const reconnect = interrupt();
  const { user } = open();
  await screen.findByText(/^Your account could not be read/);
  expect(screen.queryByText(/confirmation period has expired/)).toBeNull();

  reconnect();
  await press(user, "Reload");
  await waitFor(() => expect(screen.queryByText(EMAIL) ?? screen.queryByDisplayValue(EMAIL)).toBeVisible());
  expect(screen.queryByText(/^Your account could not be read/)).toBeNull();
});

it("offers no form that a late flag would replace with the older one", async () => {
  setFlags({ uiUpdateUnauthenticated: false });
  // Loaded in advance so that the import takes none of the 500 ms below; the form is then absent
  // because of the held flags, not because its code is still on the way.
  await import("./RegisterUserPage");
  const release = service.hold("POST /outside/flags/ofrep/v1/evaluate/flags");
  open();
  // Watches for the whole 500 ms. A single immediate query would pass before anything had been
  // drawn.
  await expect(screen.findByText("Register", {}, { timeout: 500 })).rejects.toThrow();

  release();
  await screen.findByText(EMAIL);
  // A second read would mean that the newer page had been mounted and had asked for the details
  // before the older one took over.
  expect(service.requests("GET /v1/users/activate")).toHaveLength(1);
});

it("takes any six characters on the older page, and the link once", async () => {
  setFlags({ uiUpdateUnauthenticated: false });
  const { user, goTo } = open();
  await screen.findByText(EMAIL);
  // The five characters of `short` keep the button disabled; the six of `simple` further down are
  // accepted.
  await fillInAll(user, { "Create Password": "short", ...names });
  expect(screen.getByText("Password must be longer than 6 characters")).toBeVisible();
  expect(button("Register")).toBeDisabled();

  await fillInAll(user, { "Create Password": "simple" });
  await press(user, "Register");
  await screen.findByText("Registration Complete");
  expect(userNamed(service.world, EMAIL)?.password).toBe("simple");
  await press(user, "Ok");
  await screen.findByText("Forgot password?");

  await goTo(LINK);
  // The older text ends without a full stop, and a string is matched in full, so this also shows
  // that the older dialog is the one on screen.
  await screen.findByText("The confirmation period has expired. Please try again");
});
