/*
 * Tests the support and feedback pages through the whole app, with settings taken from session
 * storage. A helper empties some of the settings before the page under test is opened, and the
 * tests then check what disappears and what stays.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { setFlags } from "~test/flags";
import { openApp } from "~test/openApp";

/** Opens a page with these settings emptied. */
async function openWithout(path: string, ...settings: string[]) {
  // Another page is opened first and its text awaited, so that the settings are already empty when
  // the page under test renders for the first time.
  const app = openApp("/account/add-user");
  await screen.findByText("Add User(s)");
  for (const name of settings) sessionStorage.setItem(name, "");
  await app.goTo(path);
  return app;
}

it("links the contacts that are set, and leaves out the others", async () => {
  await openWithout("/customer-support", "CONTACT_UK_PHONE", "CONTACT_AUSTRALIA_EMAIL", "COMMUNITY_SOFTWARE_LINK");
  const cards = await screen.findAllByTestId("customer-support-card");
  // A card's heading is a direct child of the card, so its parent element bounds the search for
  // links.
  const linksOf = (title: string) =>
    within(screen.getByRole("heading", { name: title }).parentElement as HTMLElement)
      .getAllByRole("link")
      .map((link) => link.getAttribute("href"));

  // Five of the six countries, three brands and the community card make nine. Only the phone of
  // the United Kingdom was emptied, so the test relies on its email being unset as well.
  expect(cards).toHaveLength(9);
  expect(screen.queryByText("United Kingdom")).toBeNull();
  expect(linksOf("Canada")).toEqual(["tel:+14165550120", "mailto:service@halvern.example"]);
  expect(linksOf("Australia")).toEqual(["tel:+61255500150"]);
  expect(linksOf("Browse the Community")).toHaveLength(7);
});

// The stub is in place before the app opens, so loadWidget returns it without loading a script.
// Comparing the full list of calls also catches a repeated command or a changed order.
it("gives the board and the changelog their commands once a visit", async () => {
  const widget = vi.fn();
  vi.stubGlobal("FeedbackWidget", widget);
  sessionStorage.setItem("cannyToken", "sign-on");
  openApp("/feedback");
  await waitFor(() => expect(widget).toHaveBeenCalled());
  expect(widget.mock.calls).toEqual([
    ["render", { boardToken: sessionStorage.getItem("FEEDBACK_BOARD_TOKEN"), basePath: "/#/feedback", ssoToken: "sign-on" }],
    ["initChangelog", { appID: sessionStorage.getItem("FEEDBACK_CHANGELOG_APP_ID"), position: "bottom", align: "left" }],
  ]);
  expect(screen.getByTestId("canny")).toHaveAttribute("data-feedback-board");
  expect(screen.queryByText("Contact Support")).toBeNull();
});

// The widths lie on either side of the panel's limit, "wider than 600".
it.each([
  { width: 600, expanded: false },
  { width: 601, expanded: true },
])("keeps title and contacts without the board's settings; open at $width px: $expanded", async ({ width, expanded }) => {
  // The flag and the width are set before the page opens, since the panel reads the width only
  // when it mounts.
  setFlags({ leftNavigationChanges: false });
  window.happyDOM.setViewport({ width, height: 800 });
  const { user } = await openWithout("/feedback", "FEEDBACK_SCRIPT_URL");
  await user.click(await screen.findByRole("button", { name: "Contact Support", expanded }));
  expect(screen.getByRole("button", { name: "Contact Support", expanded: !expanded })).toBeVisible();
  // The panel shows phones as plain text, unlike the cards of the support page, which link them.
  expect(screen.getByText("+1 704 555 0100").closest("a")).toBeNull();
  expect(screen.getByRole("heading", { name: "Feature Requests" })).toBeVisible();
  expect(screen.queryByTestId("canny")).toBeNull();
});
