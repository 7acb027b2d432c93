import { useState } from "react";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { automationControllersApi } from "~/services/slices/automationControllers.slice";
import { storedRecord } from "~/services/storedRecord";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { firstWithProject } from "../project/projectStatus";
import { useProjectAddresses } from "../project-cards/useProjectAddresses";
import { isOrrin } from "../projectTypes";
import { useControllerRegistration } from "../registration/useControllerRegistration";
import { useLocationRooms } from "../rooms/useLocationRooms";
import { usePostAccountsAutomationFixprojectV1Mutation } from "./setUp.slice";

type Choice = { controllerId: string; roomId: string; csAccountId?: string };

/** The page explains "notBegun" from the same read: a project exists by now, or the controllers could not be read. */
type Outcome = "done" | "failed" | "unrepaired" | "notBegun";

/** Repairs the location's project state, sets the controller up and opens the new system's management. */
export function useProjectSetUp(projectType: string) {
  const { locationId, managementOf } = useProjectAddresses();
  const { leaveTo } = useLeaveScreen();
  const [ktOrrinUpgrades] = useSplitTreatment(FeatureFlag.ktOrrinUpgrades);
  const rooms = useLocationRooms(locationId).currentData?.items;
  const [fixProject] = usePostAccountsAutomationFixprojectV1Mutation();
  const { bootstrapController, assignToRoom, addStatusMessage, clearStatusMessages, statusMessages, bootstrapControllerFailed } =
    useControllerRegistration();
  const [isRunning, setIsRunning] = useState(false);
  const announce = (type: "success" | "error", text: string) => addStatusMessage(type, text, true);
  const announceFailedRepair = () => announce("error", "Error while trying to fix project.");
  const controllers = storedRecord(automationControllersApi.endpoints.getAutomationControllersV1, { locationId });

  async function createProject({ controllerId, roomId, csAccountId }: Choice): Promise<Outcome> {
    const needsRepair = isOrrin(projectType) || ktOrrinUpgrades;
    if (needsRepair && (await fixProject({ locationId })).error) return "unrepaired";
    const assignment = { locationId, ids: [controllerId], roomId };
    return bootstrapController(controllerId, projectType, csAccountId, assignment).then(
      () => "done",
      () => "failed",
    );
  }

  /** A late step can fail when the project already stands, and a primary controller must keep its room. */
  async function takeOutOfRoom(controllerId: string) {
    const latest = await controllers.read().catch(() => undefined);
    if (latest?.items.some(({ deviceId, hasProject }) => deviceId === controllerId && hasProject)) return;
    const roomId = rooms?.find(({ name }) => name === "Unassigned")?.id ?? "";
    await assignToRoom({ locationId, ids: [controllerId], roomId }).catch(announceFailedRepair);
  }

  /** Tells of every outcome, and never rejects. */
  async function setUp(choice: Choice) {
    setIsRunning(true);
    // A set-up wipes the controller. A colleague's, or one that an earlier visit began, may have ended since the page was read.
    const outcome = await controllers
      .change(async ({ items }): Promise<Outcome> => (firstWithProject(items) ? "notBegun" : createProject(choice)))
      .catch((): Outcome => "notBegun");

    if (outcome === "unrepaired") announceFailedRepair();
    if (outcome === "failed") {
      announce("error", "Error while trying to setup the project.");
      await takeOutOfRoom(choice.controllerId);
    }
    if (outcome === "done") {
      if (!isOrrin(projectType)) announce("success", "Project is setup!");
      leaveTo(managementOf(choice.controllerId));
    }
    clearStatusMessages();
    setIsRunning(false);
  }

  return { setUp, isRunning, rooms, statusMessages, bootstrapControllerFailed };
}
