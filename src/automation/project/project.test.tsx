/*
 * Runs the hook and the clearing dialog inside rendered pages against the test service, and checks
 * the text on the screen and the requests sent. Availability boils the hook down to one line of
 * text for the polling and dealer cases, while Page mounts the dialog with the state its caller
 * would hold. The service's record of requests is shared by the helpers, which filter it to count
 * reads or to list writes in order.
 */
import { screen, waitFor } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { type ComponentProps, useState } from "react";
import { describe, expect, it, vi } from "vitest";
import { useLocationIds } from "~/locations/useLocationIds";
import { usePersistedDialogState } from "~/ui/dialogs/usePersistedDialogState";
import { setFlags } from "~test/flags";
import { controlTime, currentPath, passTime } from "~test/render";
import { openScreens } from "~test/screens";
import { changeDevice, service } from "~test/service";
import { openWorkspace } from "~test/workspace";
import { ClearProjectDialog } from "./ClearProjectDialog";
import { AutomationProjectAction } from "./projectActions";
import { useAutomationControllers } from "./useAutomationControllers";

function Availability() {
  const { locationControllers, disableCard, disableCardText, isLoading, isDealerMappingError } = useAutomationControllers(useLocationIds());
  const add = AutomationProjectAction.AddController;
  // Showing nothing while loading keeps findByText from settling on an answer worked out from half
  // the data.
  if (isLoading) return null;
  // The mapping error is asked first, so it hides any reason the card would give. disableCard is
  // also true during a refetch, when disableCardText can still be empty.
  return isDealerMappingError ? "Elsewhere managed" : disableCard(add, locationControllers[0]) ? disableCardText(add) : "Available";
}

const openAvailability = (locationId: string) => openWorkspace(`/customers/ashgrove/${locationId}`, { page: <Availability /> });
const readsOf = (path: string) => service.requests(`GET ${path}`).length;

describe("the project's status", () => {
  it("is polled while the project is locked, and no longer", async () => {
    controlTime();
    changeDevice("manor-main", { director: "parsing" });
    openAvailability("manor");
    await screen.findByText("The project is locked.");
    changeDevice("manor-main", { director: undefined });
    // Fifteen seconds is one LOCK_POLL_MS, so a single poll has to be enough to notice that the
    // director is free.
    await passTime(15_000);
    await screen.findByText("Available");

    const sent = service.requests().length;
    // A minute is four polling intervals; an unchanged count shows that polling ended with the
    // lock.
    await passTime(60_000);
    expect(service.requests()).toHaveLength(sent);
  });

  it("is read again, once, when an update ends, but not when it begins", async () => {
    controlTime();
    changeDevice("manor-main", { hasFirmwareUpdate: true, firmwareUpdateStatus: "WAITING" });
    openAvailability("manor");
    await screen.findByText("Automation controller update is in queue");
    changeDevice("manor-main", { firmwareUpdateStatus: "IN-PROGRESS" });
    await passTime(30_000);
    await screen.findByText("Automation controller update is in progress");
    // One read is the one made on opening: going from WAITING to IN-PROGRESS must not add another.
    expect(readsOf("/v1/automation/controllers")).toBe(1);

    changeDevice("manor-main", { hasFirmwareUpdate: false, firmwareUpdateStatus: "COMPLETE" });
    await passTime(30_000);
    await screen.findByText("Available");
    // The second read of each path belongs to the end of the update. waitFor allows for reads that
    // are still to be sent when the text appears.
    await waitFor(() => expect([readsOf("/v1/automation/controllers"), readsOf("/v2/accounts/automation")]).toEqual([2, 2]));
  });

  it.each([
    ["manor", "Dealer is not Verified."],
    ["studio", "Available"],
    ["loft", "Elsewhere managed"],
  ])("of %s, for a dealer without certification: %s", async (locationId, text) => {
    // The mapping exists but is not certified. "studio" can still be available because the hook
    // waives certification for an Orrin project, and "loft" shows the mapping error because
    // Availability asks for it first.
    service.answer("GET /v1/accounts/dealermappings", { items: [{ username: "new", ktCertified: false }] });
    openAvailability(locationId);
    await screen.findByText(text);
  });
});

type Options = Partial<ComponentProps<typeof ClearProjectDialog>>;

/**
 * The options are spread last, so a case can add props or replace those that Page sets.
 */
function Page(options: Options) {
  const [isOpen, setIsOpen] = useState(true);
  const dialogs = { loadingDialog: usePersistedDialogState(), postClearDialog: usePersistedDialogState<string[]>() };
  // Holds the dialog back until the controllers are known, so a confirmation can't run against an
  // empty list.
  if (useAutomationControllers(useLocationIds()).isLoading) return null;
  return (
    <ClearProjectDialog isClearProjectConfirmationOpen={isOpen} setIsClearProjectConfirmationOpen={setIsOpen} {...dialogs} {...options} />
  );
}

describe("clearing a project", () => {
  function open(locationId: string, options: Options = {}, category = "control-automation") {
    const routes = [{ path: "/customers/:customerId/:locationId/categories/:categoryId/page", element: <Page {...options} /> }];
    return openScreens(routes, { path: `/customers/ashgrove/${locationId}/categories/${category}/page` }).user;
  }

  // Confirming takes two steps: the button, then the word CLEAR sent with Enter.
  async function confirm(user: UserEvent) {
    await user.click(await screen.findByText("Yes, Continue"));
    await user.keyboard("CLEAR{Enter}");
  }

  // Whatever isn't a GET counts as a write. Requests with "flags" in their path are left out, so
  // that they can't upset the exact lists and counts below.
  const writes = () =>
    service.requests().flatMap(({ method, path, body }) => (method === "GET" || path.includes("flags") ? [] : [[path, body]]));

  it.each([
    { answer: "NO", ktOrrinUpgrades: true, page: "" },
    { answer: "YES", ktOrrinUpgrades: true, page: "/configuration/set_up_project/KT" },
    { answer: "YES", ktOrrinUpgrades: false, page: "/automation-project-settings?projectType=KT" },
  ])("unregisters first, and $answer leads to '$page'", async ({ answer, ktOrrinUpgrades, page }) => {
    // The flag picks the page that YES leads to, so YES is tried with it on and off. NO leaves the
    // path as it was.
    setFlags({ ktOrrinUpgrades });
    const user = open("manor");
    await screen.findByText("Are you sure you want to proceed with unregistering and clearing the project?");
    await confirm(user);
    await user.click(await screen.findByText(answer));
    expect(currentPath()).toBe(`/customers/ashgrove/manor/categories/control-automation${page}`);
    const body = { deviceId: "manor-main" };
    // The comparison includes the order: the registration has to be gone before the clear request
    // is sent, and both name the same controller.
    expect(writes()).toEqual([
      ["/v2/accounts/automation/registration", body],
      ["/v1/keystead/clearproject", body],
    ]);
  });

  it("clears the controller that it was opened for, between the caller's steps", async () => {
    const steps: string[] = [];
    // Each step notes how many writes had gone out when it ran. "move 0" thus places the move
    // before the clear request, and "post 1" and "delete 1" place the others after it.
    const step = (name: string) => async () => steps.push(`${name} ${writes().length}`);
    const options = { moveDevicesToUnassignedRoom: step("move"), postAction: step("post"), deleteDevices: step("delete") };
    await confirm(open("duplex", { deviceId: "duplex-second", ...options }));
    await waitFor(() => expect(steps).toEqual(["move 0", "post 1", "delete 1"]));
    // A single write also shows that no unregistration is sent for this controller.
    expect(writes()).toEqual([["/v1/keystead/clearproject", { deviceId: "duplex-second" }]]);
    expect(screen.queryByText("Set Up Controller?")).toBeNull();
  });

  it("sends nothing without a target", async () => {
    // The id is not one of this location's controllers, so the flow must stop before its first
    // request.
    await confirm(open("manor", { deviceId: "manor-second" }));
    await screen.findByText("Device cannot be found in list");
    expect(writes()).toEqual([]);
  });

  // The number counts attempts, the refused one included: a refused unregistration ends at 1,
  // while a refused clear comes after the unregistration and ends at 2.
  it.each([
    ["DELETE /v2/accounts/automation/registration", "Unknown error occurred trying to unregister. Please try again", 1],
    ["POST /v1/keystead/clearproject", "Unknown error occurred trying to clear the project. Please try again", 2],
  ])("ends where %s fails", async (route, text, count) => {
    service.refuse(route);
    const deleteDevices = vi.fn();
    await confirm(open("manor", { deleteDevices }));
    await screen.findByText(text);
    await waitFor(() => expect(screen.queryByRole("dialog")).toBeNull());
    expect(writes()).toHaveLength(count);
    // Deleting after a failure would remove the devices of a project that was not cleared.
    expect(deleteDevices).not.toHaveBeenCalled();
  });
});
