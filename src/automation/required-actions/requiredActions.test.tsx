/*
 * Runs the required-action dialogs through a small page built on the real card hook, against a
 * simulated service whose state the tests can change and inspect. Most cases open a sample
 * location, press the resolve button and then act in the dialog or read its text. The service's
 * answers are set up before the page opens, because the card reads the action on mount. The later
 * cases check where the buttons lead and what the card hook returns without drawing it.
 */
import { screen, waitFor, within } from "@testing-library/react";
import { describe, expect, it } from "vitest";
import { useLocationIds } from "~/locations/useLocationIds";
import { DialogHost } from "~/ui/dialogs/registry/DialogHost";
import type { DialogKey } from "~/ui/dialogs/registry/DialogKey";
import { automationSiteOf } from "~service/automation/automationSites";
import { button } from "~test/buttons";
import { currentPath, renderInApp } from "~test/render";
import { service } from "~test/service";
import { watchHook } from "~test/watchHook";
import { openWorkspace } from "~test/workspace";
import type { AutomationController } from "../project/controllerRows";
import type { RequiredAction } from "./requiredActions.slice";
import { useKeysteadProjectSettingsCard } from "./useKeysteadProjectSettingsCard";

const RESOLVE = "Resolve Account Issues";
const actionPath = (locationId: string) => `/v1/locations/${locationId}/account/required-action`;
const siteOf = (locationId: string) => automationSiteOf(service.world, locationId);
/**
 * The cast lets a test name just the controller fields it is about; the hook finds the others
 * undefined.
 */
const cardOf = (controller: Partial<AutomationController>) => ({ controller: controller as AutomationController, projectType: "KT" });

/**
 * The button and the dialog host share one hook, as on the real card, so the dialog is chosen by
 * the action's type and not by the test. The device id comes from the route: wren-update gives
 * wren-update-main.
 */
function Card() {
  const card = useKeysteadProjectSettingsCard(cardOf({ deviceId: `${useLocationIds().locationId}-main` }));
  return (
    <>
      {card.shouldShowResolveButton && (
        <button type="button" onClick={card.handleResolveClick}>
          {RESOLVE}
        </button>
      )}
      <DialogHost dialog={card.dialog} closeDialog={card.closeDialog} selectedResolutionAction={card.selectedLocationAccount} />
    </>
  );
}

/** With `requiredAction` in place of the sample's own. */
async function openDialog(locationId: string, requiredAction?: RequiredAction) {
  // This must come before the page opens, or the card's first read would get the sample's own
  // action.
  if (requiredAction) service.answer(`GET ${actionPath(locationId)}`, { requiredAction });
  const { user } = openWorkspace(`/customers/wren/${locationId}`, { page: <Card /> });
  await user.click(await screen.findByText(RESOLVE));
  // Callers click or read the content straight away, so finding the dialog itself is not enough;
  // this waits until it holds a button.
  await within(await screen.findByRole("dialog")).findAllByRole("button");
  return user;
}

/**
 * textContent joins neighbouring elements without a blank, which is why expected texts below read
 * like "InformationNo additional". No-break spaces become plain ones so that the patterns can be
 * typed normally.
 */
const dialogText = () => screen.getByRole("dialog").textContent?.replaceAll("\u00a0", " ");
/**
 * Both are compared in one array, so the wait ends when dialog and button are gone together. The
 * button goes later than the post: its success invalidates the action's tag, and the card must
 * read again to learn that nothing is left to resolve.
 */
const expectResolved = () => waitFor(() => expect([screen.queryByRole("dialog"), screen.queryByText(RESOLVE)]).toEqual([null, null]));

describe("a resolution", () => {
  // Each row's account is the part of the service's state that the resolution must have changed,
  // compared after the dialog has gone.
  it.each([
    {
      locationId: "wren-update",
      name: "Update OS",
      failure: "Unable to update OS. Please try again.",
      success: "OS updated successfully",
      account: { registeredController: { osVersion: "3.4.3" } },
    },
    {
      locationId: "wren-link",
      name: "MAP TO LOCATION",
      failure: "Failed to map the controller to this location. Please try again.",
      success: "Map the controller to the location successfully",
      account: { accountName: "wren-link", customerId: "wren" },
    },
    {
      locationId: "wren-dealer",
      name: "Resolve",
      failure: "Resolution action failed. Please try again.",
      success: "Resolution action completed successfully",
      account: { requiredAction: undefined },
    },
  ])("by $name stays open when it fails, and ends the action when it succeeds", async ({ locationId, name, failure, success, account }) => {
    const route = `POST ${actionPath(locationId)}`;
    // The first attempt is refused, which must leave the dialog open with a usable button, since
    // the second attempt clicks the same one.
    service.refuse(route);
    const user = await openDialog(locationId);
    await user.click(button(name));
    await screen.findByText(failure);

    // Holding the answer back keeps the request pending long enough to see the disabled button.
    const release = service.hold(route);
    await user.click(button(name));
    expect(button(name)).toBeDisabled();
    release();
    await screen.findByText(success);
    await expectResolved();
    // A message and a closed dialog don't prove that anything changed, so the service's own record
    // is checked as well.
    expect(siteOf(locationId).account).toMatchObject(account);
  });

  it("transfers on the typed word in any case, but not with a blank behind it", async () => {
    const user = await openDialog("wren-transfer");
    expect(screen.getByRole("group", { name: /^Previous/ })).toHaveTextContent("CUSTOMER: Wren CourtLOCATION: Store");
    expect(screen.getByRole("group", { name: /^New/ })).toHaveTextContent("LOCATION: Penthouse");
    // With the blank, the upper-cased input is "TRANSFER ", which differs from "TRANSFER";
    // removing that one character makes them equal and enables the button.
    await user.type(screen.getByPlaceholderText("Type 'TRANSFER'"), "transfer ");
    expect(button("Transfer Devices")).toBeDisabled();
    await user.keyboard("{Backspace}");
    await user.click(button("Transfer Devices"));
    await screen.findByText("Transfer the controller to the location successfully");
    await expectResolved();
    expect(siteOf("wren-transfer").controllers).toHaveLength(1);
  });

  // The first request is still pending while its dialog is cancelled and another is opened. Its
  // answer must still bring the success message but leave the second dialog alone.
  it("that is answered late closes no later dialog", async () => {
    const release = service.hold(`POST ${actionPath("wren-update")}`);
    const user = await openDialog("wren-update");
    await user.click(button("Update OS"));
    await user.click(button("Cancel"));
    await user.click(screen.getByText(RESOLVE));
    // The second dialog must be on screen before the answer is released, otherwise the test would
    // not cover the overlap.
    await screen.findByText("OS Update Required");
    release();
    await screen.findByText("OS updated successfully");
    expect(screen.getByRole("dialog")).toBeVisible();
  });
});

describe("without an account or a location", () => {
  // Draws the host directly, with no account id in its props and no location in the route, so
  // useResolution has nothing to send for.
  function show(key: DialogKey) {
    const action = { type: "CONTROLLER_UPGRADE_THROUGH_VELMORA" };
    return renderInApp(<DialogHost dialog={[true, key]} closeDialog={() => {}} selectedResolutionAction={action} />).user;
  }

  it("nothing is sent and no success is claimed", async () => {
    await show("osUpdateDialog").click(await screen.findByText("Update OS"));
    // The request log is checked too, because a missing success message alone could also mean that
    // a request was sent and failed.
    expect(service.requests().filter(({ path }) => path.endsWith("required-action"))).toEqual([]);
    expect(screen.queryByText(/successfully/)).toBeNull();
  });

  it("a takeover says that it can't begin", async () => {
    await show("onsiteTakeoverDialog").click(await screen.findByText("Begin On-Site Takeover"));
    expect(await screen.findByText("Unable to navigate: missing customer or location information")).toBeVisible();
  });
});

// Pairs an action with the text its dialog must show. "constructor" is a property every plain
// object inherits, so it proves that the type lookup looks at own keys only. Empty strings test
// the fallbacks: the OS dialog replaces an empty title, while the transfer dialog keeps it and so
// starts with its description. For an existing location, absent names are drawn as Unknown, but an
// empty customer name drops the whole place box and the two sentences meet.
it.each<[RequiredAction, RegExp]>([
  [{ type: "constructor" }, /^InformationNo additional information available.Close$/],
  [{ type: "CONTROLLER_OFFLINE", title: "<b>Down</b>", description: "Why", info: "Hint" }, /^<b>Down<\/b>WhyHintClose$/],
  [{ type: "CONTROLLER_UPGRADE_THROUGH_LOOMWRIGHT", title: "" }, /^OS Update RequiredAn OS update is required .*controller.Close$/],
  [{ type: "TRANSFER_CONTROLLER_TO_LOCATION", title: "", data: {} }, /^This device needs(.*: Unknown){4}/],
  [{ type: "LINK_LOCATION_TO_ACCOUNT" }, /^CancelResolve$/],
  [{ type: "REDUCE_NUMBER_OF_DIRECTORS" }, /Device\(s\)0 devicesCANCEL/],
  [{ type: "REDUCE_NUMBER_OF_DIRECTORS", data: { offendingControllers: [{ macAddress: "AA" }] } }, /1 deviceDevice 1AACANCEL/],
  [{ type: "CLAIM_CONTROLLER_TO_LOCATION_EXISTING" }, /CUSTOMER: UnknownLOCATION: Unknown.*Go to Location$/],
  [{ type: "CLAIM_CONTROLLER_TO_LOCATION_EXISTING", data: { customerName: "" } }, /is unclaimed.To resolve this issue, claim/],
  [{ type: "CLAIM_CONTROLLER_TO_LOCATION_NEW" }, /or location.To resolve this issue, create.*Go to Customer List$/],
  [{ type: "TAKEOVER_OR_DEALER_OF_RECORD_CHANGE" }, /'Hearthmate' on portal.keystead.invalid.Cancel/],
])("draws %j", async (action, text) => {
  await openDialog("wren-update", action);
  expect(dialogText()).toMatch(text);
});

// Rows without an action use the sample's own. The second row sends no customer or location id, so
// the same button that leads to the dashboard in the first row falls back to the customer list.
it.each<{ at: string; action?: RequiredAction; name: string; path: string }>([
  { at: "wren-claim", name: "Go to Location", path: "/customers/wren/wren-claim/dashboard" },
  { at: "wren-claim", action: { type: "CLAIM_CONTROLLER_TO_LOCATION_EXISTING" }, name: "Go to Location", path: "/customers" },
  { at: "wren-new", name: "Go to Customer List", path: "/customers" },
  {
    at: "wren-takeover",
    name: "Begin On-Site Takeover",
    path: "/customers/wren/wren-takeover/categories/remote-management/pro-tools?scrollTo=takeover",
  },
])("$name at $at leads to $path", async ({ at, action, name, path }) => {
  const user = await openDialog(at, action);
  await user.click(button(name));
  await waitFor(() => expect(currentPath()).toBe(path));
});

it("says that a takeover needs a Pro device, where there is no tools page to lead to", async () => {
  // The device is removed before the page opens, so the dialog never sees it.
  service.world.devices.delete("wren-takeover-hub");
  const user = await openDialog("wren-takeover");
  // Taken before the click, to show afterwards that the user was not led away.
  const before = currentPath();
  await user.click(button("Begin On-Site Takeover"));
  await screen.findByText(/^An on-site takeover needs a Pro device/);
  expect(button("Cancel")).toBeEnabled();
  expect(currentPath()).toBe(before);
});

it("hands the device list those controllers of a location with several projects that have an id", async () => {
  // The middle entry has no id and can't be preselected, so just "first" and "third" may arrive.
  const offendingControllers = [{ id: "first" }, { name: "Nameless" }, { id: "third" }];
  const data = { customerId: "wren", locationId: "wren-twins", offendingControllers };
  const user = await openDialog("wren-twins", { type: "REDUCE_NUMBER_OF_DIRECTORS", data });
  await user.click(screen.getByText("TAKE ME TO DEVICE(S)"));
  expect(currentPath()).toBe("/customers/wren/wren-twins/devices");
  // React Router keeps the state passed to a navigation under usr in the browser's history entry.
  expect(history.state.usr).toEqual({ preSelectedDeviceIds: ["first", "third"] });
});

describe("the card", () => {
  const place = "/customers/wren/wren-update";
  // The watched path names no category, so control-automation comes from the project type KT that
  // cardOf supplies.
  const manage = `${place}/categories/control-automation/automation_management`;
  const watchCard = (controller: Partial<AutomationController>) =>
    watchHook(place, () => useKeysteadProjectSettingsCard(cardOf(controller)));

  it("knows its controller's account and links", async () => {
    await watchCard({ deviceId: "wren-update-main", roomId: "den", controllerValidationState: "ValidState" }).until({
      accountName: "wren-update",
      osVersion: expect.stringMatching(/^3\.3\.1/),
      deviceDetailsLink: `${place}/device/wren-update-main/details`,
      roomLink: `${place}/room-management/den`,
      manageRedirectionPath: `${manage}/wren-update-main`,
      isDisabledManage: false,
      shouldShowResolveButton: true,
    });
  });

  // An empty device id drops out of the manage path, which then ends at automation_management with
  // no trailing slash. The failed read hides the resolve button without leaving the card loading.
  it("offers no resolution after a failed read, and manages a controller without an id on the bare page", async () => {
    service.refuse(`GET ${actionPath("wren-update")}`);
    await watchCard({ deviceId: "" }).until({
      isLoadingData: false,
      shouldShowResolveButton: false,
      manageRedirectionPath: manage,
      roomLink: "",
      disableManageDescription: "Project is in invalid state.",
    });
  });
});
