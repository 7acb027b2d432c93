/*
 * Adapts the shared controller hook to the older settings page. It lays the registration and
 * status of each row over the shared result, adds the Keystead status of the account's controller
 * to the error state, and closes the project settings of disconnected controllers. Callers get the
 * same shape as from the shared hook, so an override has to stay in step with the others: the card
 * texts, the disabled state and retry all build on the shared versions.
 */
import { skipToken } from "@reduxjs/toolkit/query";
import { useGetKeysteadStatusV1Query } from "../../controller/controllerFacts.slice";
import { type AutomationController, getControllerRegistrationStatus, isRegisteredOutside } from "../../project/controllerRows";
import type { AutomationProjectAction } from "../../project/projectActions";
import { useAutomationControllers } from "../../project/useAutomationControllers";
import { useControllerRows } from "../../project/useControllerRows";

/**
 * `useAutomationControllers` as the older settings page reads it: a row is registered when its controller says so, whatever
 * the account says, and the settings of a disconnected controller stay closed.
 */
export function useProjectSettingsControllers(locationId: string) {
  const automation = useAutomationControllers({ locationId });
  const { controllers } = useControllerRows(locationId);
  const { hasAccountFailed } = automation;
  const account = automation.automationAccountsResponse?.account;
  const deviceId = account?.controllerId;
  // No status is asked for until the account names a controller. After that it is read afresh on
  // mounting and whenever the device changes.
  const status = useGetKeysteadStatusV1Query(deviceId ? { deviceId } : skipToken, { refetchOnMountOrArgChange: true });

  const projects = automation.locationControllersWithProjects.map((row) => {
    // The controller's own entry decides, provided that it has a project. Where none matches, the
    // row keeps the registered value it came with.
    const { registered } = controllers?.find((item) => item.deviceId === row.deviceId && item.hasProject) ?? row;
    const isOutside = isRegisteredOutside(row.deviceId, { controllers, account, hasAccountFailed });
    const statusInfo = getControllerRegistrationStatus(row.deviceDetails, registered, isOutside, { account, hasAccountFailed });
    return { ...row, registered, statusInfo };
  });
  // A disconnected controller can't tell its status, and its cards say so themselves.
  const hasStatusFailed = status.isError && projects.some((row) => row.deviceId === deviceId && row.isConnected);

  function disableCardText(action: AutomationProjectAction, row?: AutomationController) {
    // Compares with false, so a row whose connection is unknown, or a missing row, doesn't count
    // as disconnected.
    const isOutOfReach = action === "ProjectSettings" && row?.isConnected === false;
    // A reason from the shared hook goes first; the connection is named when there is no other.
    return automation.disableCardText(action, row) || (isOutOfReach ? "Controller is not connected." : "");
  }

  return {
    ...automation,
    locationControllers: projects,
    locationControllersWithProjects: projects,
    isError: automation.isError || hasStatusFailed,
    areRowsIncomplete: automation.areRowsIncomplete || (hasStatusFailed && !status.currentData),
    disableCardText,
    // A reason alone is enough to close a card. For a disconnected row the shared hook may leave
    // ProjectSettings open, but the text is then not empty and the result is true.
    disableCard: (action: AutomationProjectAction, row?: AutomationController) =>
      automation.disableCard(action, row) || disableCardText(action, row) !== "",
    // The status is a query of its own that the shared retry doesn't know of. It is read again
    // just after a failure, which also means that it had been started and not skipped.
    retry() {
      automation.retry();
      if (status.isError) status.refetch();
    },
  };
}
