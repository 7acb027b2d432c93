import { useState } from "react";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useProjectAddresses } from "../project-cards/useProjectAddresses";
import { isOrrin } from "../projectTypes";
import { useControllerRegistration } from "../registration/useControllerRegistration";
import { useLocationRooms } from "../rooms/useLocationRooms";
import { usePostAccountsAutomationFixprojectV1Mutation } from "./setUp.slice";

type Choice = { controllerId: string; roomId: string; csAccountId?: string };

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

  async function bootstrap({ controllerId, roomId, csAccountId }: Choice) {
    const move = { locationId, ids: [controllerId] };
    const isSetUp = await bootstrapController(controllerId, projectType, csAccountId, { ...move, roomId }).catch(() => false);
    if (!isSetUp) {
      announce("error", "Error while trying to setup the project.");
      await assignToRoom({ ...move, roomId: rooms?.find(({ name }) => name === "Unassigned")?.id ?? "" });
      return;
    }
    if (!isOrrin(projectType)) announce("success", "Project is setup!");
    leaveTo(managementOf(controllerId));
  }

  /** Tells of every outcome, and never rejects. */
  async function setUp(choice: Choice) {
    setIsRunning(true);
    try {
      if (isOrrin(projectType) || ktOrrinUpgrades) await fixProject({ locationId }).unwrap();
      await bootstrap(choice);
    } catch {
      announce("error", "Error while trying to fix project.");
    }
    clearStatusMessages();
    setIsRunning(false);
  }

  return { setUp, isRunning, rooms, statusMessages, bootstrapControllerFailed };
}
