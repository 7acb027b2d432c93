/*
 * Checks what the signed-out shell does around its screens: which return path it leaves in local
 * storage, how it copes with flags that come late, and when its message and status bar show. Flags
 * and storage are set before `open`, because the shell acts on them as soon as it mounts. `open`
 * renders with nobody signed in, and the tests then read the page, the current path and the
 * storage directly.
 */
import { screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { setFlags } from "~test/flags";
import { currentPath, renderInApp } from "~test/render";
import { service } from "~test/service";
import { logIn } from "~test/signIn";
import { UnauthenticatedShell } from "./UnauthenticatedShell";

const open = (path: string) => renderInApp(<UnauthenticatedShell status={<span>All systems go</span>} />, { as: null, path });
const returnPath = () => localStorage.getItem("loginRedirectPath");

it.each([
  { flag: false, developer: "false", path: "/customers/harbour", stored: "/customers/harbour" },
  { flag: false, developer: "true", path: "/customers/harbour", stored: null },
  { flag: true, developer: "false", path: "/customers/harbour", stored: null },
  { flag: false, developer: "false", path: "/login", stored: null },
])("$path with flag $flag and developer setting $developer returns to $stored", async ({ flag, developer, path, stored }) => {
  setFlags({ uiUpdateUnauthenticated: flag });
  localStorage.setItem("devMenu_newUnauthenticated", developer);
  // The leftover value makes a `null` in the table mean that the path was removed, and not merely
  // that it was never written.
  localStorage.setItem("loginRedirectPath", "/stale");
  open(path);

  await screen.findByText("Log In");
  expect(currentPath()).toBe("/login");
  await waitFor(() => expect(returnPath()).toBe(stored));
});

it("forgets the return path on the way to another sign-in screen", async () => {
  setFlags({ uiUpdateUnauthenticated: false });
  const { user } = open("/map");
  await user.click(await screen.findByText("Forgot password?"));

  expect(currentPath()).toBe("/forgot-password");
  expect(returnPath()).toBeNull();
});

it("starts signing in before the flags arrive, and carries on when they choose the older screens", async () => {
  setFlags({ uiUpdateUnauthenticated: false });
  // Until `release` is called the flags have no answer, so the first dialog below is opened while
  // the choice of screens is still unknown.
  const release = service.hold("POST /outside/flags/ofrep/v1/evaluate/flags");
  const { user } = open("/");
  await logIn(user, "terms");
  await user.click(await screen.findByText("Velmora Terms of Use."));
  expect(await screen.findByRole("dialog")).toHaveAttribute("aria-labelledby", "reaccept-tos-dialog-title");

  release();
  await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
  // The user does not log in a second time: the pending terms step has to survive the change of
  // screens. Only the title id tells the two dialogs apart.
  await user.click(await screen.findByRole("button", { name: "Velmora Terms of Use." }));
  expect(await screen.findByRole("dialog")).toHaveAttribute("aria-labelledby", "dialog-title");
});

it("shows the message of the last session once", async () => {
  localStorage.setItem("unauthorizedResponse", "Your account was disabled.");
  const { reload } = open("/login");
  expect(await screen.findByText("Your account was disabled.")).toBeVisible();

  reload();
  // Waits until the page is drawn again, since the absence of the message would prove nothing on
  // an empty page.
  await screen.findByText("Log In");
  expect(screen.queryByText("Your account was disabled.")).toBeNull();
});

it("hides the status bar during a single sign-on", async () => {
  const { goTo } = open("/login");
  expect(await screen.findByText("All systems go")).toBeVisible();
  await goTo("/login?ssoid=abc");
  expect(screen.queryByText("All systems go")).toBeNull();
});
