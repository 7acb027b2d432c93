/*
 * Drives the settings pages as a user would and checks what appears on screen, which address is
 * reached and what was sent to the fake service. The first group opens a whole category with its
 * cards, the second the page of a single controller. Tests change devices before opening a page,
 * so that the first read already sees the change, and set refusals or held answers just before the
 * click they are meant for.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { beforeEach, describe, expect, it } from "vitest";
import { setFlags } from "~test/flags";
import { categoryPath, clickWhenOpen, confirmClearing, openCategory } from "~test/projects";
import { currentPath } from "~test/render";
import { siteOf } from "~test/rooms";
import { changeDevice, service } from "~test/service";
import { openWorkspace } from "~test/workspace";

// Flags are set again before each test, so that the outcome doesn't depend on what ran earlier.
// With ktOrrinUpgrades off, the set-up address has the form expected in the first test.
beforeEach(() => setFlags({ ktOrrinUpgrades: false, ktInternationalAccounts: false }));

describe("the category's page", () => {
  it("clears the project whose button was pressed, and asks about a new one even after a reload", async () => {
    const { user, reload } = openCategory("duplex");
    await clickWhenOpen(user, "Clear Project", 1);
    expect(await screen.findByRole("dialog")).toHaveTextContent("Upstairs controller");
    await confirmClearing(user);
    await screen.findByText("Set Up Controller?");
    // Exactly one request, for the second controller: the one named in the dialog, and not the
    // location's first.
    expect(service.bodies("POST /v1/keystead/clearproject")).toEqual([{ deviceId: "duplex-second" }]);
    // The question has to survive the reload with its list of remaining projects. The first
    // controller still has one, and without that list the question would count it as new and stay
    // closed.
    reload();
    await clickWhenOpen(user, "YES");
    // The category is not entertainment, so YES leads to a KT project.
    expect(currentPath()).toBe(`${categoryPath("duplex")}/automation-project-settings?projectType=KT`);
  });

  it("closes Manage too for a disconnected controller", async () => {
    changeDevice("manor-main", { connectionState: "DISCONNECTED", connected: false });
    openCategory("manor");
    await waitFor(() => expect(screen.getAllByLabelText("Controller is not connected.")).toHaveLength(5));
    // Being disconnected is a known state and not a failed read, so no reload is offered.
    expect(screen.queryByText("Reload")).toBeNull();
  });

  it("lets a controller that is registered elsewhere be maintained, but not managed or cleared", async () => {
    changeDevice("duplex-second", { registered: true });
    openCategory("duplex");
    await screen.findByLabelText(/^This project should be managed via/);
    expect(screen.getByLabelText(/^The controller is registered via Loomwright/)).toBeInTheDocument();
    // Index 1 is the backups card of the second controller, the one that was changed above.
    const backups = within(screen.getAllByTestId("projectBackups_card")[1]).getByText("Manage");
    // MUI marks a disabled button with this class even when it is rendered as a link, which has no
    // disabled attribute to check.
    await waitFor(() => expect(backups).not.toHaveClass("Mui-disabled"));
  });

  it("closes the snapshot question at once, and tells the outcome after the page was left", async () => {
    // A placeholder until the request is made, when the intercept below puts the real rejection in
    // its place. Calling it earlier would do nothing.
    let refuse = () => {};
    service.intercept("GET /v1/keystead/snapshot", () => new Promise((_answer, reject) => (refuse = () => reject(new TypeError("Lost")))));
    const { user, goTo } = openCategory("manor");
    await clickWhenOpen(user, "Download Logs Snapshot");
    await user.click(screen.getByText("Confirm"));
    // The request is still unanswered here, so the dialog must have closed without waiting for the
    // outcome.
    await waitFor(() => expect(screen.queryByText("Confirm")).toBeNull());
    await goTo(categoryPath("manor", "overview"));
    // Rejects after the page is gone. The message below therefore can't depend on a component of
    // that page still being mounted.
    refuse();
    await screen.findByText(/^Logs Snapshot can not be downloaded. Please try again./);
  });

  it("shows what is stored of the Assist purchases, also after a failure", async () => {
    const { user } = openCategory("manor");
    const allow = await screen.findByLabelText("Allow Assist Purchases");
    await user.click(allow);
    await screen.findByText("Allow Assist setting successfully updated");
    // The switch went from on to off, which is stored as an exclusion.
    expect(siteOf("manor").account?.excludeAssist).toBe(true);
    // Set after the first change has gone through, so that just the second one fails.
    service.refuse("PATCH /v1/accounts/automation/manor");
    await user.click(allow);
    await screen.findByText("Allow Assist setting could not be updated");
    // While the second request is under way the switch shows on, as asked. After the refusal it
    // has to fall back to off, the value stored by the first click, hence the wait.
    await waitFor(() => expect(allow).not.toBeChecked());
  });

  it("offers no Assist purchases without an account to store them in", async () => {
    // Takes the location from the account, so that it is no longer found as that of manor.
    Object.assign(siteOf("manor").account ?? {}, { locationId: undefined });
    openCategory("manor");
    // Waits for the card first. Checking for the missing switch before that would pass on an empty
    // page too.
    await screen.findByText("Keystead Project Settings");
    expect(screen.queryByLabelText("Allow Assist Purchases")).toBeNull();
  });

  it("keeps its cards and what was saved when the account can't be read again", async () => {
    const { user } = openCategory("manor");
    const allow = await screen.findByLabelText("Allow Assist Purchases");
    // Refused after the page has loaded, so the patch still succeeds and it is the read following
    // it that fails.
    service.refuse("GET /v2/accounts/automation");
    await user.click(allow);
    await screen.findByText(/^The change was saved, but/);
    // Looks the switch up again instead of reusing the element, which also shows that the card is
    // still there. It stays off because that value was saved.
    expect(screen.getByLabelText("Allow Assist Purchases")).not.toBeChecked();
  });
});

describe("one controller's page", () => {
  // The first argument is usually enough: open("manor") goes to manor-main under
  // control-automation.
  const open = (site: string, deviceId = `${site}-main`, category = "control-automation") =>
    openCategory(site, `${category}/automation-project-settings/${deviceId}`).user;

  it("hands out the credentials until the controller is unregistered, and registers it again", async () => {
    const user = open("manor");
    await user.click(await screen.findByLabelText("Copy Password"));
    await screen.findByText("Password was copied");
    expect(await navigator.clipboard.readText()).toBe(siteOf("manor").account?.temporaryLogin?.password);
    // Copying must not reveal the password; the field stays masked.
    expect(screen.getByLabelText("Password")).toHaveAttribute("type", "password");

    await clickWhenOpen(user, "Unregister");
    await clickWhenOpen(user, "UNREGISTER");
    await screen.findByText("Register the controller to get its temporary credentials.");
    await clickWhenOpen(user, "Register");
    await user.click(await screen.findByText("Current project"));
    // Holds the answer back so that the progress dialog stays up long enough to be tested.
    const release = service.hold("POST /v2/accounts/automation/registration");
    // The page's own button has the same text, so index 1 picks the one in the dialog.
    await clickWhenOpen(user, "Register", 1);
    const progress = await screen.findByText(/^This should take about 30 seconds/);
    // Escape must not dismiss the progress dialog while the registration is running.
    await user.keyboard("{Escape}");
    expect(progress).toBeInTheDocument();
    release();
    await screen.findByLabelText("Setup Username");
  });

  it("registers an Orrin controller without a question", async () => {
    const user = open("studio", "studio-main", "entertainment");
    await screen.findByText("Primary Orrin Controller");
    await screen.findByText(/^Sets audio streaming resolution/);
    await clickWhenOpen(user, "Register");
    await screen.findByText("Controller successfully registered");
    expect(service.bodies("POST /v2/accounts/automation/registration")).toEqual([{ deviceId: "studio-main", projectType: "ORRIN" }]);
  });

  it("leaves when the unregistered project was only the account's", async () => {
    // The controller itself no longer knows of a project while the account still does, which is
    // the case in which unregistering leaves nothing to show.
    changeDevice("manor-main", { hasProject: false, registered: false });
    const user = open("manor");
    await screen.findByText("Primary Keystead Controller");
    // Found by id because the text occurs more than once. The click has to wait until loading no
    // longer keeps the button disabled.
    await waitFor(() => expect(document.getElementById("automation-project-registration-actions-unregister-button")).toBeEnabled());
    await user.click(screen.getAllByText("Unregister").at(-1) as HTMLElement);
    await clickWhenOpen(user, "UNREGISTER");
    await waitFor(() => expect(currentPath()).toBe(categoryPath("manor")));
  });

  it("registers nothing for a device without a project", async () => {
    // The switch is no row among the controllers, so the register flow has no deviceId and answers
    // with an error message.
    await clickWhenOpen(open("manor", "manor-switch"), "Register");
    await screen.findByText("Device cannot be found in list");
  });

  it.each([
    { place: "ashgrove/cottage", reason: "To unregister, you must first cancel the pending handoff." },
    { place: "lakeside/lakeside-home", reason: "Unable to unregister controller in a shared location." },
  ])("neither unregisters nor shows credentials at $place", async ({ place, reason }) => {
    // The main controller is named after the second part of the place: "ashgrove/cottage" gives
    // "cottage-main".
    openWorkspace(`/customers/${place}/categories/control-automation/automation-project-settings/${place.split("/")[1]}-main`);
    await screen.findByLabelText(reason);
    // Once this button is enabled the page has finished loading, so the disabled Unregister below
    // is due to the reason and not to a pending read.
    await waitFor(() => expect(screen.getByText("Download Logs Snapshot")).toBeEnabled());
    expect(screen.getByText("Unregister")).toBeDisabled();
    expect(screen.queryByText(/^Temporary Project Credentials/)).toBeNull();
  });
});
