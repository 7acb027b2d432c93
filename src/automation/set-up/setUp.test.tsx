/*
 * Runs the two set-up pages against a simulated service and checks both what the user sees and
 * which requests were sent. The tests open a page, choose a room and register through shared
 * helpers, then compare the service's resulting site with what is expected. Requests can be held,
 * refused or answered differently, which fixes the order of events that a test is about. Time is
 * controlled as well, so the waits in a set-up pass when a test says so.
 */
import { screen, waitFor } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { beforeEach, describe, expect, it } from "vitest";
import { setFlags } from "~test/flags";
import { categoryPath, clickWhenOpen, confirmClearing, openCategory } from "~test/projects";
import { controlTime, currentPath, passTime } from "~test/render";
import { siteOf } from "~test/rooms";
import { openScreens } from "~test/screens";
import { changeDevice, service } from "~test/service";
import { AutomationProjectSetupPage } from "./older/AutomationProjectSetupPage";

/**
 * Method and path together name a route, both for changing the service's behaviour and for looking
 * up the requests it received.
 */
const FIX = "POST /v1/accounts/automation/fixproject";
const BOOTSTRAP = "POST /v2/keystead/bootstrapcontroller";
const MOVE = "POST /v1/locations/rooms/devices";
const DIALOG = "Setup Project and Register Controller";

// Both controllers start out connected; a test that needs another state changes it afterwards.
beforeEach(() => {
  controlTime();
  for (const deviceId of ["new-build-main", "new-build-second"]) changeDevice(deviceId, { director: "connected" });
});

/**
 * This needs a site with a room called "Living Room", so the test at the manor picks its room by
 * itself.
 */
async function chooseRoom(user: UserEvent) {
  await user.click(await screen.findByLabelText("Room"));
  await user.click(await screen.findByText("Living Room"));
}

async function registerAsNew(user: UserEvent) {
  await user.click(await screen.findByText("A new project"));
  await clickWhenOpen(user, "Register");
}

/**
 * Time moves on once the bootstrap request is out, so that the page's wait after it is what
 * passes. Exactly one request is expected, so a test that sends two cannot use this helper.
 */
async function finishBootstrap() {
  await waitFor(() => expect(service.requests(BOOTSTRAP)).toHaveLength(1));
  await passTime(3000);
}

describe("the set-up page", () => {
  // The type is put into the path as it is, so "KT/new-build-second" also names a controller.
  // "ORRIN" opens under entertainment, the others under control-automation.
  const open = (type = "KT", site = "new-build") =>
    openCategory(site, `${type.startsWith("ORRIN") ? "entertainment" : "control-automation"}/configuration/set_up_project/${type}`);

  // It returns while the set-up is still running, so that each test can step in or finish it. For
  // ORRIN nothing is asked about the registration, so that step is left out.
  async function start(type = "KT") {
    const page = open(type);
    await chooseRoom(page.user);
    await clickWhenOpen(page.user, "SET UP");
    if (type !== "ORRIN") await registerAsNew(page.user);
    return page;
  }

  // Each row gives the number of repair requests and of closing messages: KT with the flag on
  // expects one of each, KEYSTEAD with it off no repair, and ORRIN a repair but no message.
  it.each([
    { type: "KT", ktOrrinUpgrades: true, fixes: 1, texts: 1, deviceId: "new-build-main" },
    { type: "KEYSTEAD", ktOrrinUpgrades: false, fixes: 0, texts: 1, deviceId: "new-build-main" },
    { type: "ORRIN", ktOrrinUpgrades: false, fixes: 1, texts: 0, deviceId: "new-build-second" },
  ])("sets up $type with the flag $ktOrrinUpgrades", async ({ type, ktOrrinUpgrades, fixes, texts, deviceId }) => {
    setFlags({ ktOrrinUpgrades });
    await start(type);
    // This message is awaited before the bootstrap is finished, which shows that the move into the
    // room comes first.
    await screen.findByText("Device added to room...");
    await finishBootstrap();
    await waitFor(() => expect(currentPath()).toContain(`/automation_management/${deviceId}`));
    expect(siteOf("new-build").primary).toMatchObject({ deviceId, registered: true, roomId: "living-room" });
    expect(service.requests(FIX)).toHaveLength(fixes);
    // queryAllByText gives an empty list where getByText would throw, so the same line can check
    // for zero.
    expect(screen.queryAllByText("Project is setup!")).toHaveLength(texts);
  });

  it("waits for a controller that has just been cleared, although it goes on reporting that it is connected", async () => {
    const { user } = openCategory("manor", "control-automation/automation_management/manor-main/configuration_troubleshooting");
    await clickWhenOpen(user, "CLEAR PROJECT");
    await confirmClearing(user);
    await user.click(await screen.findByText("YES"));
    await user.click(await screen.findByLabelText("Room"));
    await user.click(await screen.findByText("Library"));
    await clickWhenOpen(user, "SET UP");
    // The project was cleared rather than newly begun, so this test gives the dialog's other
    // answer.
    await user.click(await screen.findByText("Current project"));
    await clickWhenOpen(user, "Register");
    await waitFor(() => expect(service.requests(FIX)).toHaveLength(1));
    // In the other tests finishBootstrap alone is enough. Here more time has to pass between the
    // repair and the bootstrap, because the controller has just been cleared.
    await passTime(10_000);
    await finishBootstrap();
    await waitFor(() => expect(currentPath()).toContain("/automation_management/manor-main"));
    expect(siteOf("manor").primary).toMatchObject({ registered: true, roomId: "library" });
    expect(service.requests("POST /v1/keystead/clearproject")).toHaveLength(1);
  });

  it("waits for the room that is being created", async () => {
    const { user } = open();
    // While this request is held, the new room does not exist at the service yet.
    const release = service.hold("POST /v1/locations/rooms");
    await user.type(await screen.findByLabelText("Room"), "Cinema{Enter}");
    await clickWhenOpen(user, "SET UP");
    // SET UP has been clicked, but the dialog must not open before the room has been created.
    expect(screen.queryByText(DIALOG)).toBeNull();
    release();
    await registerAsNew(user);
    await finishBootstrap();
    await waitFor(() => expect(currentPath()).toContain("/automation_management/"));
    const { primary, rooms } = siteOf("new-build");
    // The service assigns the id during the test, so the expected room is looked up by its name.
    expect(primary?.roomId).toBe(rooms.find(({ name }) => name === "Cinema")?.id);
  });

  it("takes the controller out of its room after a failure, and keeps the choices", async () => {
    service.refuse(BOOTSTRAP);
    await start();
    await screen.findByText("Error while trying to setup the project.");
    await waitFor(() => expect(screen.getByText("SET UP")).toBeEnabled());
    // The arrays must match in length too: one move into the room, one back out of it, and no
    // third.
    expect(service.bodies(MOVE)).toMatchObject([{ roomId: "living-room" }, { roomId: "unassigned", ids: ["new-build-main"] }]);
    // The room is still filled in, so the user can try again without choosing anew.
    expect(screen.getByLabelText("Room")).toHaveValue("Living Room");
  });

  it("goes on with a project that was created although the answer was lost", async () => {
    // Unlike a refusal, a lost answer leaves the work done at the service, so the page has to find
    // out that the project exists.
    service.loseAnswer(BOOTSTRAP);
    await start();
    await finishBootstrap();
    await waitFor(() => expect(currentPath()).toContain("/automation_management/new-build-main"));
    expect(siteOf("new-build").primary).toMatchObject({ registered: true, roomId: "living-room" });
  });

  it("leaves the controller in its room when only the last step fails", async () => {
    // The bootstrap has succeeded by the time this request is refused. The project therefore
    // exists, and moving the controller back out, as after a failed bootstrap, would be wrong.
    service.refuse("POST /v1/keystead/patch");
    await start();
    await finishBootstrap();
    await screen.findByText("Error while trying to setup the project.");
    await screen.findByText("Project already exists");
    expect(siteOf("new-build").primary).toMatchObject({ registered: true, roomId: "living-room" });
  });

  // Either the project appears or the controllers can no longer be read, each after the page has
  // loaded its first answer.
  it.each([
    { meanwhile: () => changeDevice("new-build-main", { hasProject: true }), text: "Project already exists" },
    { meanwhile: () => service.refuse("GET /v1/automation/controllers"), text: "Error loading controllers" },
  ])("looks again before it touches the controller: $text", async ({ meanwhile, text }) => {
    const { user } = open();
    await chooseRoom(user);
    await clickWhenOpen(user, "SET UP");
    // The change comes after SET UP and before Register, so the answer from the page's opening
    // would miss it.
    meanwhile();
    await registerAsNew(user);
    await screen.findByText(text);
    await waitFor(() => expect(screen.queryByText(DIALOG)).toBeNull());
    // The requests of all three routes go into one list, so a single comparison shows that none
    // was sent.
    expect([FIX, MOVE, BOOTSTRAP].flatMap((route) => service.requests(route))).toEqual([]);
  });

  it("sets nothing up when the repair fails", async () => {
    service.refuse(FIX);
    await start("ORRIN");
    await screen.findByText("Error while trying to fix project.");
    await waitFor(() => expect(screen.queryByText(DIALOG)).toBeNull());
    // The repair comes before the move, so its failure must leave the controller where it was.
    expect(service.requests(MOVE)).toEqual([]);
  });

  it("leads to the activities after warnings, and leaves the user there", async () => {
    service.answer(BOOTSTRAP, { executionStatus: "PARTIAL", directorDeviceId: 12 });
    // Holding the last step keeps the set-up running while the user leaves for the device.
    const release = service.hold("POST /v1/keystead/patch");
    const { user } = await start();
    await screen.findByText("Error occurred during setup.");
    await user.keyboard("{Escape}");
    await clickWhenOpen(user, "GO TO DEVICE");
    await waitFor(() => expect(screen.queryByText(DIALOG)).toBeNull());
    // The set-up finishes after the user has left. Its success is still announced, but it must not
    // navigate, which the exact path below checks.
    release();
    await screen.findByText("Project is setup!");
    expect(currentPath()).toBe("/customers/ashgrove/new-build/device/new-build-main/activities");
  });

  it("begins a second set-up without the first one's warnings", async () => {
    service.answer(BOOTSTRAP, { executionStatus: "PARTIAL", directorDeviceId: 12 });
    service.refuse("POST /v1/keystead/patch");
    const { user } = await start();
    await screen.findByText("Error while trying to setup the project.");
    // The held repair stops the second set-up near its beginning, so a warning on the screen could
    // only be left over from the first.
    service.hold(FIX);
    await clickWhenOpen(user, "SET UP");
    await registerAsNew(user);
    await screen.findByText(/^This process could take up to 3 minutes/);
    expect(screen.queryByText("Error occurred during setup.")).toBeNull();
  });

  it("offers a controller that the location's device list lacks", async () => {
    // The device list is empty while the controllers' own read still answers, so the choice has to
    // come from the latter.
    service.answer("GET /v1/devices", { items: [] });
    open();
    expect(await screen.findByLabelText("New Build controller")).toBeChecked();
  });

  it("takes the controller and the room that it was sent with", async () => {
    const { goTo } = openCategory("new-build");
    // The controller comes in the path and the room in the navigation state. Nothing is clicked
    // afterwards, so an enabled SET UP shows that both were taken over.
    await goTo(`${categoryPath("new-build")}/configuration/set_up_project/KT/new-build-main`, { preselectedRoomId: "living-room" });
    await screen.findByText("Primary Controller");
    await waitFor(() => expect(screen.getByText("SET UP")).toBeEnabled());
  });

  it("never sets up a preselected controller of the other brand", async () => {
    await chooseRoom(open("KT/new-build-second").user);
    // Time passes before the check, so that a selection made with some delay would be noticed.
    await passTime(1000);
    expect(screen.getByText("SET UP")).toBeDisabled();
  });

  it.each([
    { site: "manor", prepare: () => {}, text: "Project already exists" },
    { site: "new-build", prepare: () => service.world.devices.delete("new-build-main"), text: "No Devices Found" },
    { site: "new-build", prepare: () => service.refuse("GET /v1/automation/controllers"), text: "Error loading controllers" },
  ])("shows no form but: $text", async ({ site, prepare, text }) => {
    // The state is prepared before the page opens, so its first read already meets it.
    prepare();
    open("KT", site);
    await screen.findByText(text);
    expect(screen.queryByText("SET UP")).toBeNull();
  });

  it("asks once for the address of a location without coordinates", async () => {
    // Zero for both coordinates stands for a location without any.
    Object.assign(service.world.locations.get("new-build") ?? {}, { geometry: { lat: 0, lng: 0 } });
    const { user } = open();
    await screen.findByText("Missing a verified address");
    await user.keyboard("{Escape}");
    await chooseRoom(user);
    // Choosing a room must not bring the dismissed question back, yet the missing address still
    // keeps SET UP disabled.
    expect(screen.queryByText("Missing a verified address")).toBeNull();
    expect(screen.getByText("SET UP")).toBeDisabled();
  });
});

describe("the older set-up page", () => {
  // The type goes into the query string here, and "keystead" in lower case is accepted as well.
  async function start(type: string, controller: string) {
    const { user } = openCategory("new-build", `control-automation/automation-project-settings?projectType=${type}`);
    await user.click(await screen.findByLabelText(controller));
    // A controller alone is not enough; the button waits for the room chosen in the next step.
    expect(screen.getByText("Set Up And Register")).toBeDisabled();
    await chooseRoom(user);
    await clickWhenOpen(user, "Set Up And Register");
    return user;
  }

  it("sets up the chosen controller and shows its details and credentials", async () => {
    await registerAsNew(await start("keystead", "New Build controller"));
    // The account is held from here on, so the page can be seen after the set-up but before the
    // new account has arrived.
    const readAgain = service.hold("GET /v2/accounts/automation");
    await finishBootstrap();
    await screen.findByText("Primary controller details");
    // The details are already shown, but unregistering has to wait until the account has been read
    // again.
    expect(screen.getByText("Unregister")).toBeDisabled();
    readAgain();
    expect(await screen.findByLabelText("Setup Username")).toHaveValue("new-build@setup.keystead.example");
    expect(screen.queryByText("Set Up And Register")).toBeNull();
    expect(siteOf("new-build").primary).toMatchObject({ registered: true, roomId: "living-room" });
    // The filter travels as a JSON string, so it is compared as text and its exact spelling
    // matters.
    expect(service.requests("GET /v1/keystead/items")[0].query).toMatchObject({ query: '{"type":{"$eq":2}}', fields: "id" });
  });

  it("tells of no error in a registration that is just being made", async () => {
    const user = await start("KT", "New Build controller");
    // Both holds together create the moment in question: the account can be read again while the
    // last step of the registration is unanswered.
    const readAccount = service.hold("GET /v2/accounts/automation");
    service.hold("POST /v1/keystead/patch");
    await registerAsNew(user);
    await finishBootstrap();
    await waitFor(() => expect(service.requests("POST /v1/keystead/patch")).toHaveLength(1));
    readAccount();
    // The pattern finds whichever message appears first, and the second check then demands the
    // right one. Waiting for the right one alone would overlook an error shown briefly before it.
    expect(await screen.findByText(/^This project is in setup mode|^There is an error/)).toHaveTextContent(/^This project/);
  });

  it("needs another room once the chosen one has been taken out of its field", async () => {
    const { user } = openCategory("new-build", "control-automation/automation-project-settings?projectType=KT");
    await user.click(await screen.findByLabelText("New Build controller"));
    await chooseRoom(user);
    await waitFor(() => expect(screen.getByText("Set Up And Register")).toBeEnabled());
    // Emptying the field must also drop the room held by the page, or the button would stay
    // enabled with the old one.
    await user.clear(screen.getByLabelText("Room"));
    expect(screen.getByText("Set Up And Register")).toBeDisabled();
  });

  it("goes on from the remains of a project only when they have been cleared", async () => {
    // refuse returns a function that lifts the refusal, which lets the second try succeed.
    const stopRefusing = service.refuse("POST /v1/keystead/clearproject");
    const user = await start("ORRIN", "Orrin amplifier");
    await confirmClearing(user);
    await screen.findByText("Unknown error occurred trying to clear the project. Please try again");
    expect(screen.queryByText(DIALOG)).toBeNull();
    stopRefusing();
    // The failed clearing has ended the attempt, so the user starts over and has to confirm again.
    await clickWhenOpen(user, "Set Up And Register");
    await confirmClearing(user);
    await screen.findByText(DIALOG);
  });

  it("sets nothing up that could not be moved into its room", async () => {
    service.refuse(MOVE);
    await registerAsNew(await start("KT", "New Build controller"));
    await screen.findByText("Error while trying to move devices to Living Room.");
    // The button becomes usable again once the failed attempt has ended.
    await waitFor(() => expect(screen.getByText("Set Up And Register")).toBeEnabled());
    expect(service.requests(BOOTSTRAP)).toEqual([]);
  });

  it("is cancelled to its category where it was opened by its address", async () => {
    const { user } = openCategory("new-build", "control-automation/automation-project-settings?projectType=KT");
    // The page was opened directly, so Cancel has to know its destination without an earlier page
    // to return to.
    await user.click(await screen.findByText("Cancel"));
    expect(currentPath()).toBe(categoryPath("new-build"));
  });

  it("does not take a failed read for a location without controllers", async () => {
    service.refuse("GET /v1/automation/controllers");
    openCategory("new-build", "control-automation/automation-project-settings?projectType=KT");
    await screen.findByText("Unable to retrieve automation controller information");
    // A failed read also yields an empty list of controllers, so the page has to tell the two
    // cases apart.
    expect(screen.queryByText("No Devices Found")).toBeNull();
  });

  it("starts on the device that the route names, without credentials once the customer is invited", async () => {
    const path = "/customers/ashgrove/cottage/cottage-main";
    // The page is mounted on a route of its own with a deviceId and no projectType, so the device
    // must come from the path.
    openScreens([{ path: "/customers/:customerId/:locationId/:deviceId", element: <AutomationProjectSetupPage /> }], { path });
    await screen.findByLabelText("To unregister, you must first cancel the pending handoff.");
    await screen.findByText("Cottage controller");
    expect(screen.queryByText(/^Temporary Project Credentials|^Set Up And Register/)).toBeNull();
  });
});
