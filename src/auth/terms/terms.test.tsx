/*
 * Tests the terms step through the login screen, from signing in to the reload, and then
 * `useConsents` on its own. The step's tests start with `reachStep`, after setting up the flags,
 * answers or refusals they need. The last test draws its own small component, since it counts
 * requests and needs a dialog that reads through the cache.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { describe, expect, it } from "vitest";
import { DialogHost } from "~/ui/dialogs/registry/DialogHost";
import { button } from "~test/buttons";
import { setFlags } from "~test/flags";
import { renderInApp } from "~test/render";
import { service } from "~test/service";
import { logIn, signedInUserId } from "~test/signIn";
import { UnauthenticatedShell } from "../UnauthenticatedShell";
import { useConsents } from "./useConsents";

const ACCEPT = "POST /v1/users/accepttermsofservice";

/**
 * Logs in as the user "terms" and waits for the notice, so that a test can act on the checkboxes
 * at once.
 */
async function reachStep() {
  const { user } = renderInApp(<UnauthenticatedShell />, { as: null, path: "/login" });
  await logIn(user, "terms");
  await screen.findByText("Updated Terms of Use and Privacy Policy");
  return user;
}

describe("the terms step", () => {
  // The same texts, button names and results are expected with the flag on and off.
  it.each([true, false])("needs both boxes, survives a failure and signs in (newer screens: %s)", async (isNewer) => {
    setFlags({ uiUpdateUnauthenticated: isNewer });
    const recover = service.refuse(ACCEPT);
    const user = await reachStep();
    const [tos, privacy] = screen.getAllByRole("checkbox");
    // One ticked box is not enough: Save stays disabled until the second is ticked too.
    await user.click(tos);
    expect(button("Save")).toBeDisabled();
    await user.click(privacy);
    await user.click(button("Save"));

    expect(await screen.findByText("There was an error accepting Terms of Service. Try again later!")).toBeVisible();
    // The login answer's token may be stored only once the acceptance has succeeded.
    expect(sessionStorage.getItem("cannyToken")).toBeNull();
    await user.click(button("OK"));

    // The boxes are still ticked after the failure, so Save works again without another click on
    // them.
    recover();
    await user.click(button("Save"));
    // One call in all also proves that the refused attempt did not reload the page.
    await waitFor(() => expect(location.reload).toHaveBeenCalledOnce());
    expect(signedInUserId()).toBe("terms");
    expect(sessionStorage.getItem("cannyToken")).toBeTruthy();
  });

  it("shows a document without its scripts, and leaves the box unticked", async () => {
    // The item has no id, which is enough here because showing a document uses only its `html`.
    service.answer("GET /v1/termsofservice", { items: [{ html: '<p onclick="steal()">Be kind.</p><script>steal()</script>' }] });
    const user = await reachStep();
    await user.click(screen.getByText("Velmora Terms of Use."));

    const dialog = await screen.findByRole("dialog", { name: "Velmora Terms of Use and Privacy Policy" });
    expect(within(dialog).getByText("Be kind.")).toBeVisible();
    expect(dialog.innerHTML).not.toContain("steal");
    await user.click(button("Close"));
    // The button lies inside the checkbox's label, so without `preventDefault` the click would
    // have ticked the box as well.
    expect(screen.getAllByRole("checkbox")[0]).not.toBeChecked();
  });

  it("takes the focus, and opens a document by keyboard", async () => {
    const user = await reachStep();
    // The focus is set by an effect after the step is drawn, hence the wait.
    await waitFor(() => expect(screen.getByRole("heading")).toHaveFocus());
    await user.click(screen.getAllByRole("checkbox")[0]);
    // The click above left the focus on the first checkbox; Tab moves on to the document button in
    // its label. That button is a span, so Enter works only because ButtonBase handles the key.
    await user.keyboard("{Tab}{Enter}");
    expect(await screen.findByRole("dialog")).toHaveAccessibleName("Velmora Terms of Use and Privacy Policy");
  });

  it.each([
    { link: "Velmora Terms of Use.", route: "GET /v1/termsofservice", text: "There was an error getting Terms of Service" },
    { link: "Velmora Privacy Policy.", route: "GET /v1/privacypolicy", text: "Error loading Privacy Policy" },
  ])("tells when $link can't be read", async ({ link, route, text }) => {
    // The document is not requested until its link is clicked, so the refusal does not disturb
    // reaching the step. The first text is the dialog's title, the second its body under the title
    // "Error".
    service.refuse(route);
    await (await reachStep()).click(screen.getByText(link));
    expect(await screen.findByText(text)).toBeVisible();
  });

  it("links to the support", async () => {
    // The telephone link keeps the plus sign and the digits but drops spaces, brackets and
    // hyphens.
    sessionStorage.setItem("SUPPORT_PHONE", "+1 (704) 555-0100");
    sessionStorage.setItem("SUPPORT_EMAIL", "help@example.com");
    await reachStep();
    expect(
      within(screen.getByText(/call us at/))
        .getAllByRole("link")
        .map((link) => link.getAttribute("href")),
    ).toEqual(["tel:+17045550100", "mailto:help@example.com"]);
  });
});

/**
 * Wires the hook to a `DialogHost` the way its own comment asks of a caller.
 */
function LegalLinks() {
  const { dialog, isLoading, contentDialog, onCloseDialog, onClickTermsOfService, onClickPrivacyPolicy } = useConsents();
  return (
    <>
      <input type="button" value="Terms" onClick={onClickTermsOfService} />
      <input type="button" value="Privacy" onClick={onClickPrivacyPolicy} />
      <DialogHost dialog={dialog} closeDialog={onCloseDialog} isLoading={isLoading} {...contentDialog} />
    </>
  );
}

it("useConsents reads each document when first asked for, and again only after a failure", async () => {
  const recover = service.refuse("GET /v1/privacypolicy");
  const { user } = renderInApp(<LegalLinks />);

  // Opens a document, notes the close button's id and the text shown, and closes the dialog again
  // for the next call.
  async function view(name: string) {
    await user.click(button(name));
    const close = await screen.findByRole("button", { name: "Close" });
    // The anchored names match the document's text but not the dialog's title, which has more
    // words around them.
    const shown = [close.id, within(screen.getByRole("dialog")).getByText(/^(Terms of Use|Privacy Policy)$|could not be read/).textContent];
    await user.click(close);
    return shown;
  }

  expect(await view("Terms")).toEqual(["activationScreen_tosButton", "Terms of Use"]);
  expect(await view("Privacy")).toEqual(["activationScreen_ppButton", expect.stringContaining("could not be read")]);
  recover();
  expect(await view("Privacy")).toEqual(["activationScreen_ppButton", "Privacy Policy"]);
  expect(await view("Terms")).toEqual(["activationScreen_tosButton", "Terms of Use"]);
  // Four views make three requests: the second view of the terms comes from the cache, while the
  // refused privacy policy is requested again.
  expect(service.requests().map(({ path }) => path)).toEqual(["/v1/termsofservice", "/v1/privacypolicy", "/v1/privacypolicy"]);
});
