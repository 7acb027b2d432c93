/*
 * Builds the menu of a location's row and keeps the state behind the dialogs it opens. One set of
 * dialogs serves all the rows: an action first records its location, then opens the dialog. The
 * caller has to render the returned dialogs, or those actions would show nothing. actionsOf
 * changes only with its dependencies, because the table memoizes its columns on it.
 */
import DeleteOutlined from "@mui/icons-material/DeleteOutlined";
import EditLocationAltOutlined from "@mui/icons-material/EditLocationAltOutlined";
import HandshakeOutlined from "@mui/icons-material/HandshakeOutlined";
import KeyOutlined from "@mui/icons-material/KeyOutlined";
import NotificationsOffOutlined from "@mui/icons-material/NotificationsOffOutlined";
import NotificationsOutlined from "@mui/icons-material/NotificationsOutlined";
import { capitalize } from "@mui/material/utils";
import { useCallback, useState } from "react";
import { useNavigate } from "react-router";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { locationAddress } from "~/services/session/addresses";
import type { Customer } from "~/services/slices/Customer";
import type { LocationSummary } from "~/services/slices/Location";
import type { GridAction } from "~/ui/grid/GridColumn";
import { useSteadyFunction } from "~/ui/grid/rows/useSteadyFunction";
import { useDeleteDialog } from "../deletion/useDeleteDialog";
import { offeredHandoff } from "./locationRows";
import { useLocationNotificationSwitch } from "./notificationSwitches";
import { useLocationHandoffs } from "./useLocationHandoffs";

/** The menu of a location's row, and the dialogs that it opens. */
export function useLocationActions({ customerId, isSharedIn }: Customer) {
  const navigate = useNavigate();
  const [isMultiSite] = useSplitTreatment(FeatureFlag.multiSiteManagement);
  // This flag matters only while isMultiSite is on. Turned off, it rules out the keystead and
  // orrin handoffs but leaves the surveillance one.
  const [offersAutomation] = useSplitTreatment(FeatureFlag.multiSiteManagementKT);
  // The hook returns a new function on each render, which would renew actionsOf, and with it the
  // table's columns, each time.
  const switchNotifications = useSteadyFunction(useLocationNotificationSwitch());
  // The location whose deletion was last asked for. It is not cleared afterwards, so whether the
  // dialog is open is up to useDeleteDialog.
  const [chosen, setChosen] = useState<LocationSummary>();
  const { openHandoff, openAccessRequest, handoffDialogs } = useLocationHandoffs(customerId);
  const { openDeleteDialog, deleteDialog } = useDeleteDialog("deleteLocation", {
    customerId,
    locationId: chosen?.locationId,
    listsLocations: true,
  });
  const startDeletion = useSteadyFunction(openDeleteDialog);

  const actionsOf = useCallback(
    (location: LocationSummary): GridAction[] => {
      const { locationId, hasNotificationsEnabled, readyForReverseOculinHandoff, canDelete } = location;
      // False without the flag and undefined when nothing is ready; either way the entry is
      // dropped at the end.
      const handoff = isMultiSite && offeredHandoff(location, offersAutomation);
      // Conditions leave falsy entries in this list. Deletion has two levels: for a customer that
      // is shared in it is missing, while a lack of permission leaves it visible but disabled,
      // with the reason.
      const actions: (GridAction | false | undefined)[] = [
        handoff && {
          id: `${handoff}-handoff`,
          label: `${capitalize(handoff)} Handoff`,
          icon: <HandshakeOutlined />,
          onClick: () => openHandoff(location, handoff),
        },
        {
          id: "edit",
          label: "Edit Location",
          icon: <EditLocationAltOutlined />,
          onClick: () => navigate(locationAddress({ customerId, locationId }, "project-settings/location-details#edit-location-info")),
        },
        {
          id: "monitor",
          label: "Monitor",
          icon: hasNotificationsEnabled ? <NotificationsOutlined /> : <NotificationsOffOutlined />,
          onClick: () => switchNotifications(location),
        },
        isMultiSite &&
          readyForReverseOculinHandoff && {
            id: "request-access",
            label: "Request Access",
            icon: <KeyOutlined />,
            onClick: () => openAccessRequest(location),
          },
        !isSharedIn && {
          id: "delete",
          label: "Delete Location",
          icon: <DeleteOutlined />,
          color: "error",
          disabled: !canDelete,
          disabledReason: "You don't have permission to delete a location.",
          // The chosen location arrives with the next render, so the dialog learns its id from the
          // arguments of useDeleteDialog above and not from this call.
          onClick() {
            setChosen(location);
            startDeletion();
          },
        },
      ];
      // Drops the falsy entries and puts the location's id in front: "edit" at the location "pier"
      // becomes "pier-edit", which keeps ids distinct across rows.
      return actions.flatMap((action) => (action ? { ...action, id: `${locationId}-${action.id}`, showInMenu: true } : []));
    },
    [customerId, isSharedIn, isMultiSite, offersAutomation, navigate, openHandoff, openAccessRequest, startDeletion, switchNotifications],
  );

  // The delete dialog is left out until a location has been chosen, as it would have no id to work
  // on.
  const dialogs = (
    <>
      {handoffDialogs}
      {chosen && deleteDialog}
    </>
  );
  return { actionsOf, dialogs };
}
