/*
 * Runs the project screens against a simulated service, from an empty site through set-up, failed
 * reads, maintenance and clearing. Most tests prepare the service or the flags first, open a
 * category page, and then check what the dealer sees or which requests went out. The order
 * matters, since a page reads the service once it is open.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { beforeEach, describe, expect, it } from "vitest";
import { dealerMappingsOf } from "~service/automation/partnerAccounts";
import { createProject } from "~service/automation/projectLifecycle";
import { DEALER_COMPANY } from "~service/seed/people";
import { setFlags } from "~test/flags";
import { categoryPath, clickWhenOpen, confirmClearing, openCategory } from "~test/projects";
import { controlTime, currentPath, passTime } from "~test/render";
import { siteOf } from "~test/rooms";
import { changeDevice, service } from "~test/service";
import { openWorkspace } from "~test/workspace";

/**
 * Method and path together name a request when the service is told to refuse, hold or list it.
 */
const CONTROLLERS = "GET /v1/automation/controllers";
const PARTNER_ACCOUNTS = "GET /v1/accounts/dealermappings";
const SNAPSHOT = "GET /v1/keystead/snapshot";
/**
 * Waits for the card and limits later queries to it, so that equal labels on a neighbouring card
 * don't count.
 */
const findCard = async (testId: string) => within(await screen.findByTestId(testId));

it.each([
  { page: "control-automation", type: "KT" },
  { page: "entertainment/configuration", type: "ORRIN" },
])("leads from $page to the set-up", async ({ page, type }) => {
  const { user } = openCategory("new-build", page);
  await screen.findByText(`${type} System`);
  await clickWhenOpen(user, "SET UP");
  // Just the first segment of the page is kept: "entertainment/configuration" becomes
  // "entertainment", so the expected address holds "configuration" once.
  expect(currentPath()).toBe(categoryPath("new-build", `${page.split("/")[0]}/configuration/set_up_project/${type}`));
});

it.each([
  { site: "studio", page: "control-automation", text: "ORRIN system already exists" },
  { site: "manor", page: "entertainment/configuration", text: "Control Automation system already exists" },
])("says that the other brand is in the way at $site", async ({ site, page, text }) => {
  openCategory(site, page);
  await screen.findByText(text);
  expect(screen.queryByText("SET UP")).toBeNull();
});

it("asks a dealer without a partner account to link one", async () => {
  // Cleared before the page opens, so that its first read already finds no mapping.
  dealerMappingsOf(service.world, DEALER_COMPANY).clear();
  openCategory("new-build");
  await screen.findByText("Link Your Account");
  expect(screen.queryByText("SET UP")).toBeNull();
});

it.each([CONTROLLERS, PARTNER_ACCOUNTS])("offers no set-up after a refused %s, but another try", async (read) => {
  // The returned function ends the refusal, so that Reload can succeed later in the test.
  const stopRefusing = service.refuse(read);
  const { user } = openCategory("new-build");
  await screen.findByText("The automation controllers could not be loaded.");
  // A disabled SET UP may be on the page; what must not exist is one that can be clicked.
  expect(screen.queryByText("SET UP", { selector: ":enabled" })).toBeNull();
  stopRefusing();
  await user.click(screen.getByText("Reload"));
  await waitFor(() => expect(screen.getByText("SET UP")).toBeEnabled());
});

it.each([CONTROLLERS, PARTNER_ACCOUNTS])("keeps a known project through a refused refresh of %s", async (read) => {
  controlTime();
  const { goTo } = openCategory("manor");
  await screen.findByTestId("keysteadProjectSettings_card");
  await goTo(categoryPath("manor", "overview"));
  // Time passes while another page is open, and the refusal begins after the first load. The
  // return visit thus has a known project to keep and a failing refresh to survive.
  await passTime(11_000);
  service.refuse(read);
  await goTo(categoryPath("manor"));
  await screen.findByText("The automation controllers could not be loaded.");
  expect(screen.getByTestId("keysteadProjectSettings_card")).toBeVisible();
});

describe("a card for each project", () => {
  // With this flag on, the grid gets no projects and CombinedProjectView stands in for the
  // separate cards.
  beforeEach(() => setFlags({ ktInternationalAccounts: false }));

  it("shows the account only on its own controller's card", async () => {
    openCategory("duplex");
    const [first, second] = [await findCard("automationProject1_card"), await findCard("automationProject2_card")];
    // Waits for the account on the first card before checking that the second lacks it; checked
    // earlier, the absence could just mean that nothing had loaded.
    await first.findByText("keystead-duplex-main");
    expect(second.queryByText("keystead-duplex-main")).toBeNull();
    expect(second.getByText("Manage")).toHaveAttribute("href", `#${categoryPath("duplex")}/automation_management/duplex-second`);
  });

  it("is compact without the upgrade flag", async () => {
    setFlags({ showLegacyUpgrade: false });
    openCategory("studio", "entertainment/configuration");
    const card = await findCard("automationProject1_card");
    // The compact card joins name and room into one value. The "Account" label belongs to the full
    // layout, so its absence shows which one was drawn.
    expect(card.getByText("Orrin amplifier (Live Room)")).toBeVisible();
    expect(card.queryByText("Account")).toBeNull();
  });

  // The flag switches between the card list and the older settings page, and both must meet the
  // same expectations. Turning `showLegacyUpgrade` off also shows that a mapping error overrides
  // the compact layout.
  it.each([true, false])("closes another dealer's project, newer: %s", async (ktOrrinUpgrades) => {
    setFlags({ ktOrrinUpgrades, showLegacyUpgrade: false });
    openCategory("loft");
    await screen.findByText(/^This system is being managed by another Professional Integrator/);
    // Manage is a link, which has no disabled state of its own, so the class is checked instead.
    expect(screen.getByText("Manage")).toHaveClass("Mui-disabled");
    expect(screen.queryByText(/Clear Project|could not be loaded|Keystead Subscription/)).toBeNull();
  });
});

describe("the combined view", () => {
  it("doesn't say of another dealer's project that it was registered elsewhere", async () => {
    openCategory("loft");
    // A plain string must match the whole text, so a status with anything added about another
    // registration would fail.
    await screen.findByText("Controller registered");
  });

  it("closes all maintenance of a disconnected controller", async () => {
    changeDevice("manor-main", { connectionState: "DISCONNECTED", connected: false });
    openCategory("manor");
    // The exact count guards the controls together: if one stops giving the reason, or a new one
    // starts to, the number changes.
    expect(await screen.findAllByLabelText("Controller is not connected.")).toHaveLength(5);
  });

  it("keeps the snapshot question until the service has answered", async () => {
    // Holds the answer back, so that the waiting state can be checked before `release` lets it
    // through.
    const release = service.hold(SNAPSHOT);
    const { user } = openCategory("manor");
    await clickWhenOpen(user, "LOGS SNAPSHOT");
    // Two quick clicks must lead to one request; the count is checked here and again after the
    // answer.
    await user.dblClick(screen.getByText("Confirm"));
    await waitFor(() => expect(service.requests(SNAPSHOT)).toHaveLength(1));
    expect(screen.getByText("Download Logs Snapshot?")).toBeVisible();
    expect(within(screen.getByText("Confirm")).getByRole("progressbar")).toBeVisible();
    release();
    await screen.findByText(/^Logs snapshot started/);
    await waitFor(() => expect(screen.queryByText("Download Logs Snapshot?")).toBeNull());
    expect(service.requests(SNAPSHOT).map(({ query }) => query)).toEqual([{ deviceId: "manor-main", async: "true" }]);
  });

  it("clears the project and offers a new one", async () => {
    const { user } = openCategory("manor");
    await clickWhenOpen(user, "CLEAR PROJECT");
    await confirmClearing(user);
    // The bare "KT" comes from the set-up card, which puts the raw type in its title, while a
    // project card goes through projectTypeName.
    await screen.findByText("KT System");
    expect(service.bodies("POST /v1/keystead/clearproject")).toEqual([{ deviceId: "manor-main" }]);
  });

  // The first site's patterns are tied to the start of the text, where the version stands; the
  // second's are tied to the end of the status.
  it.each([
    { site: "wren-update", resolve: "Update OS", before: /^3\.3\.1/, after: /^3\.4\.3/ },
    { site: "wren-link", resolve: "MAP TO LOCATION", before: /not via Velmora$/, after: /handoff not completed$/ },
  ])("shows what $resolve has changed", async ({ site, resolve, before, after }) => {
    const { user } = openWorkspace(`/customers/wren/${site}/categories/control-automation`);
    // Confirms the state before the repair, so that the later text is known to be a change.
    await screen.findByText(before);
    await clickWhenOpen(user, "Resolve Account Issues");
    await clickWhenOpen(user, resolve);
    await screen.findByText(after);
    await waitFor(() => expect(screen.queryByText("Resolve Account Issues")).toBeNull());
  });
});

describe("the management page of a project that has been cleared", () => {
  const page = "control-automation/automation_management/manor-main/configuration_troubleshooting";

  // Leaves both tests at the same point, with the project cleared and the question open, and hands
  // back the app for its `user` or `reload`.
  async function clear() {
    const app = openCategory("manor", page);
    await clickWhenOpen(app.user, "CLEAR PROJECT");
    await confirmClearing(app.user);
    await screen.findByText("Set Up Controller?");
    return app;
  }

  it("leads on to a new one", async () => {
    const { user } = await clear();
    await screen.findByLabelText("The controller has no project.");
    // Clearing must be closed on a controller without a project before the test goes on to the
    // set-up.
    await waitFor(() => expect(screen.getByText("CLEAR PROJECT")).toBeDisabled());
    await clickWhenOpen(user, "YES");
    expect(currentPath()).toBe(`${categoryPath("manor")}/configuration/set_up_project/KT`);
  });

  it("asks no more once there is a new one", async () => {
    const { reload } = await clear();
    // Created directly in the service, behind the page's back, so the page learns of it through
    // the reload.
    createProject(siteOf("manor"), siteOf("manor").controllers[0]);
    reload();
    // An enabled button proves that the new project has been read. Without this wait the question
    // might be missing merely because the page was still loading.
    await waitFor(() => expect(screen.getByText("CLEAR PROJECT")).toBeEnabled());
    expect(screen.queryByText("Set Up Controller?")).toBeNull();
  });
});
