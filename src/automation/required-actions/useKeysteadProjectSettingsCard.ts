/*
 * Gathers what a project's summary card shows and does. Account details, links and the rules for
 * managing the project come from other hooks, and the location's required action is read from the
 * service. That action decides whether the resolve button appears and which dialog it opens. The
 * same action is returned for the dialog host, so an open dialog follows later reads.
 */
import { skipToken } from "@reduxjs/toolkit/query";
import { useParams } from "react-router";
import { useDeviceLinks } from "~/devices/list/useDeviceLinks";
import { useLocationIds } from "~/locations/useLocationIds";
import { encodeSegment } from "~/services/requests";
import { locationAddress } from "~/services/session/addresses";
import { useDialogState } from "~/ui/dialogs/registry/useDialogState";
import { useControllerAccountInfo } from "../account/useControllerAccountInfo";
import type { AutomationController } from "../project/controllerRows";
import { AutomationProjectAction } from "../project/projectActions";
import { useAutomationControllers } from "../project/useAutomationControllers";
import { projectCategory } from "../projectTypes";
import { dialogKeyOfKind, getRequiredActionDialogKind } from "./requiredActions";
import { useGetLocationsLocationIdAccountRequiredActionV1Query } from "./requiredActions.slice";

/** What the summary card of a project shows. Its `DialogHost` takes `selectedLocationAccount` as `selectedResolutionAction`. */
export function useKeysteadProjectSettingsCard({ controller, projectType }: { controller: AutomationController; projectType?: string }) {
  const ids = useLocationIds();
  const { locationId } = ids;
  // A category in the route wins; the project type supplies one just where the route has none.
  const { categoryId = projectCategory(projectType) } = useParams();
  const { deviceId, deviceDetails, roomId } = controller;

  const { accData } = useControllerAccountInfo(deviceId);
  const { deviceDetailsLink, roomLink } = useDeviceLinks({ ...deviceDetails, deviceId, roomId });
  const { disableCard, disableCardText } = useAutomationControllers({ locationId, projectType });
  // The segments are encoded one by one, so a slash inside an id can't split the path. filter
  // drops an empty device id, which leaves the bare management page.
  const managePage = ["categories", categoryId, "automation_management", deviceId].map(encodeSegment).filter(Boolean).join("/");

  // It may have been resolved elsewhere since the last visit, in the accounts grid for one.
  const read = useGetLocationsLocationIdAccountRequiredActionV1Query(locationId ? { locationId } : skipToken, {
    refetchOnMountOrArgChange: true,
  });
  // currentData is undefined while a new location's read is under way, where data would still hold
  // the previous location's action.
  const requiredAction = read.currentData?.requiredAction;
  const { dialog, openDialog, closeDialog } = useDialogState();

  // accData is spread first, so the fields named below win over any of the same name. The button
  // also checks isError, because a failed repeat read can leave the earlier action in place.
  return {
    ...accData,
    statusInfo: controller.statusInfo,
    controllerName: controller.name,
    roomName: controller.roomName,
    deviceDetailsLink,
    roomLink,
    manageRedirectionPath: locationAddress(ids, managePage),
    isDisabledManage: disableCard(AutomationProjectAction.ProjectSettings, controller),
    disableManageDescription: disableCardText(AutomationProjectAction.ProjectSettings, controller),
    shouldShowResolveButton: Boolean(requiredAction) && !read.isError,
    isLoadingData: read.isLoading,
    // An action with an empty type opens nothing; an unlisted type still opens the plain
    // information dialog.
    handleResolveClick() {
      if (requiredAction?.type) openDialog([true, dialogKeyOfKind[getRequiredActionDialogKind(requiredAction.type)]]);
    },
    dialog,
    closeDialog,
    selectedLocationAccount: requiredAction,
  };
}
