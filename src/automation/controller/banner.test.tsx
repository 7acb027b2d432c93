/*
 * Runs the banner inside routed screens against a simulated service, whose world each test changes
 * before it opens a page. The table checks which notice wins for a given state and place; the
 * tests after it click through handoff, unregistering and registering, and look at the requests
 * sent and the state left in the world. openBanner is the common way in: it builds the routes,
 * opens the address and waits until the project status has been read.
 */
import { act, screen, waitFor } from "@testing-library/react";
import type { ComponentProps } from "react";
import { describe, expect, it } from "vitest";
import { LocationContext } from "~/locations/LocationContext";
import { UserContext, type UserDetails } from "~/services/session/UserContext";
import type { Customer } from "~/services/slices/Customer";
import { devicesApi } from "~/services/slices/devices.slice";
import { store } from "~/services/store";
import { automationSiteOf } from "~service/automation/automationSites";
import { clearProject, inviteCustomer, unregister } from "~service/automation/projectLifecycle";
import { openScreens } from "~test/screens";
import { changeDevice, service } from "~test/service";
import { useAutomationProjectStatus } from "../project/useAutomationProjectStatus";
import { AutomationControllerBanner } from "./AutomationControllerBanner";

const REGISTER = "POST /v2/accounts/automation/registration";
/**
 * Looks the site up anew at each call, so a step works on what the steps before it have left in
 * the world.
 */
const siteOf = (locationId: string) => automationSiteOf(service.world, locationId);

type BannerProps = ComponentProps<typeof AutomationControllerBanner>;

/**
 * Puts the banner between the contexts it reads and adds the word "Read" once the status is
 * complete. Cases that expect no banner need this mark, as an empty page would otherwise pass
 * before any answer had come.
 */
function Page({ locationId, ...props }: BannerProps & { locationId: string }) {
  const status = useAutomationProjectStatus({ locationId });
  // With a controller, both its details and its director status must have arrived. Without one,
  // the invitation that lacks a project is the sign that reading is over.
  const isRead = status.deviceId ? status.deviceDetails && !status.deviceKTStatusIsLoading : status.invitationExistsNoProject;
  return (
    <UserContext value={{ user: { dCode: "D10442" } as UserDetails }}>
      <LocationContext value={{ customerData: { isSharedIn: siteOf(locationId).customer?.isSharedIn } as Customer }}>
        <AutomationControllerBanner {...props} />
        {isRead && <p>Read</p>}
      </LocationContext>
    </UserContext>
  );
}

async function openBanner(locationId: string, page = "dashboard", props: BannerProps = {}) {
  const element = <Page locationId={locationId} {...props} />;
  // React Router ranks the specific paths above "*", so a device page yields `deviceId`, a
  // category page `categoryId`, and "dashboard" neither. The banner's choice depends on these
  // parameters.
  const routes = ["device/:deviceId/:tab", "categories/:categoryId/*", "*"].map((path) => ({
    path: `/customers/:customerId/:locationId/${path}`,
    element,
  }));
  const { user } = openScreens(routes, { path: `/customers/${siteOf(locationId).customer?.customerId}/${locationId}/${page}` });
  await screen.findByText("Read");
  return user;
}

/**
 * Returns a function instead of changing the device at once: the table is built before any test
 * runs, and the change belongs to its own case.
 */
const change = (deviceId: string, fields: object) => () => changeDevice(deviceId, fields);
const outdated = change("manor-main", { hasFirmwareUpdate: true });
const unregisterCottage = () => unregister(siteOf("cottage"), siteOf("cottage").controllers[0]);

/**
 * Leaves the cottage with its invitation but with neither registration nor project, which leads to
 * "invitedWithoutProject".
 */
function clearCottage() {
  unregisterCottage();
  clearProject(siteOf("cottage"), siteOf("cottage").controllers[0]);
}

// biome-ignore format: one case a line
it.each<[name: string, locationId: string, page: string, prepare: (() => unknown) | null, text: RegExp, props?: BannerProps]>([
  ["two projects, the first offline", "duplex", "dashboard", change("duplex-main", { connectionState: "STATE4" }), /^More than one automation system/],
  ["offline", "manor", "dashboard", change("manor-main", { connectionState: "STATE4" }), /^$/],
  ["offline with an update queued", "manor", "dashboard", change("manor-main", { connectionState: "STATE4", firmwareUpdateStatus: "WAITING" }), /^Controller Update Queued/],
  ["starting during an update", "manor", "dashboard", change("manor-main", { director: "initializing", firmwareUpdateStatus: "IN-PROGRESS" }), /^The project is locked/],
  ["a mismatch before an update", "manor", "dashboard", change("manor-main", { registered: false, hasFirmwareUpdate: true }), /^There is an error with the controller's registration/],
  ["an Orrin update", "studio", "dashboard", change("studio-main", { hasFirmwareUpdate: true }), /^Orrin UpdateA Orrin update is available.*UPDATE DEVICE$/],
  ["an update, on another device's page", "manor", "device/manor-switch/details", outdated, /^Keystead UpdateA Keystead system update is available/],
  ["an update, on a secondary's page", "manor", "device/manor-second/notes", outdated, /^$/],
  ["an update that is not asked for", "manor", "dashboard", outdated, /^$/, { showKTUpdateAlert: false }],
  ["the same from version 4", "manor", "dashboard", change("manor-main", { hasFirmwareUpdate: true, firmware: "10.1" }), /^Keystead Update/, { showKTUpdateAlert: false }],
  ["invited without a project", "cottage", "dashboard", clearCottage, /create a project now\.CREATE A PROJECT$/],
  ["the same in its category", "cottage", "categories/control-automation", clearCottage, /create a project now\.$/],
  ["invited without registration", "cottage", "categories/control-automation", unregisterCottage, /register the controller now\.REGISTER$/],
  ["the same in the settings", "cottage", "categories/control-automation/automation-project-settings", unregisterCottage, /register the controller now\.$/],
  ["the same in the other brand's category", "cottage", "categories/entertainment", unregisterCottage, /^$/],
  ["ready for the handoff", "manor", "dashboard", null, /^This project is in setup mode.*START CUSTOMER HANDOFF$/],
  ["the same where it is started", "manor", "project-settings/manage-access", null, /^$/],
  ["shared in, on the primary's page", "lakeside-home", "device/lakeside-home-main/details", null, /adding users in a shared location is disabled\.$/],
  ["shared in, elsewhere", "lakeside-home", "dashboard", null, /^$/],
])("%s", async (_name, locationId, page, prepare, text, props) => {
  // The change comes before the page opens, so the first answers already carry it and no refresh
  // is involved.
  prepare?.();
  await openBanner(locationId, page, props);
  // A missing alert reads as "", which is what /^$/ expects. Text content joins title, body and
  // button without spaces, hence patterns such as "Orrin UpdateA Orrin update". The wait is needed
  // because some alerts load lazily.
  await waitFor(() => expect(document.querySelector("[role=alert], [role=note]")?.textContent ?? "").toMatch(text));
});

it("tells the access page which handoff to start", async () => {
  const user = await openBanner("manor");
  await user.click(await screen.findByText("START CUSTOMER HANDOFF"));
  // The app's router keeps its path in the hash, so the address is checked there.
  expect(location.hash).toBe("#/customers/ashgrove/manor/project-settings/manage-access");
  // React Router stores the state of a link under `usr` in the history entry.
  expect(history.state.usr).toEqual({ kthandoff: true, orrinhandoff: false });
});

it("mends a mismatch: unregister with the word, since an invitation is out, then register", async () => {
  // Only the controller's side changes; the cloud account still counts it as registered, and this
  // disagreement is the mismatch.
  changeDevice("cottage-main", { registered: false });
  const user = await openBanner("cottage");
  await screen.findByLabelText("To unregister, you must first cancel the pending handoff.");
  await user.click(screen.getByText("Unregister"));
  await user.click(screen.getByText("Yes, Continue"));
  // The keys go to whatever has the focus, so this also proves that the dialog focuses its field
  // by itself.
  await user.keyboard("UNREGISTER{Enter}");

  await user.click(await screen.findByText("REGISTER"));
  await user.click(await screen.findByText("Current project"));
  await user.click(screen.getByText("Register"));
  await screen.findByText("Controller successfully registered");
  // The whole list is compared, so a second registration request would fail the test too.
  expect(service.bodies(REGISTER)).toEqual([{ deviceId: "cottage-main", projectType: "KT" }]);
  await waitFor(() => expect(screen.queryByText("REGISTER")).toBeNull());
});

it("keeps its question open while the controller's record is read again", async () => {
  changeDevice("manor-main", { registered: false });
  const user = await openBanner("manor");
  await user.click(await screen.findByText("Unregister"));
  // The next answer for the details is held back, which keeps the refresh running while the dialog
  // is used.
  service.hold("GET /v1/devices/details");
  // Invalidating the tag makes RTK Query fetch the mounted details again, as a poll would.
  act(() => void store.dispatch(devicesApi.util.invalidateTags(["devicesDetailsV1"])));
  // The first request is the page's own load; the second shows that the refresh is under way.
  // Clicking earlier would not test the steady notice.
  await waitFor(() => expect(service.requests("GET /v1/devices/details")).toHaveLength(2));
  await user.click(screen.getByText("UNREGISTER"));
  await screen.findByText("Controller successfully unregistered");
});

describe("registering", () => {
  // Changes the location's geometry in place. With a latitude of 0 the address no longer counts as
  // verified.
  const loseCoordinates = (locationId: string) => Object.assign(service.world.locations.get(locationId)?.geometry ?? {}, { lat: 0 });

  it("links only to an account that is bound to no controller", async () => {
    unregisterCottage();
    const user = await openBanner("cottage");
    await user.click(await screen.findByText("REGISTER"));
    await user.click(await screen.findByText("Relink this controller to an existing Keystead project"));
    await user.click(screen.getByText("Continue"));
    await user.click(await screen.findByLabelText("Select Account *"));
    // An account that belongs to another controller is listed but cannot be picked.
    expect(await screen.findByText("harbour-pier (ks5-pier)")).toHaveAttribute("aria-disabled", "true");
    // Nothing is chosen yet, so the form must not be sendable.
    expect(screen.getByText("Register")).toBeDisabled();

    await user.click(screen.getByText("tate-residence"));
    await user.click(screen.getByText("Register"));
    await screen.findByText("Controller successfully registered");
    // Checked in the service's world and not on the screen: the chosen account now names this
    // controller.
    expect(siteOf("cottage").account).toMatchObject({ accountName: "tate-residence", controllerId: "cottage-main" });
  });

  it("refuses an unverified address in the form", async () => {
    unregisterCottage();
    loseCoordinates("cottage");
    const user = await openBanner("cottage");
    await user.click(await screen.findByText("REGISTER"));
    await user.click(await screen.findByText("Current project"));
    await user.click(screen.getByText("Register"));
    await screen.findByText("Cannot register controller due to invalid customer or unverified address.");
    // The refusal comes from the form itself, before any registration request leaves.
    expect(service.requests(REGISTER)).toEqual([]);
  });

  it("waits for the address of an Orrin project, and says what is wrong with it", async () => {
    // The notice that offers registration needs an open invitation, so one is sent for the studio
    // first.
    inviteCustomer(siteOf("studio"), "owner@customers.example");
    loseCoordinates("studio");
    // While the location's answer is held, the dialog has to show that it is working; after the
    // release it can judge the address.
    const release = service.hold("GET /v3/locations");
    const user = await openBanner("studio");
    await user.click(await screen.findByText("REGISTER"));
    await screen.findByText("Registering Controller");
    release();
    await screen.findByText("Before continue process, please check Location Address and Customer Name");
    expect(service.requests(REGISTER)).toEqual([]);
  });
});
