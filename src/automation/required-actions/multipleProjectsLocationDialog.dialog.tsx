/*
 * Lists the controllers that give a location too many projects and leads the user to its device
 * page. Nothing is resolved from here: the second button closes the dialog and follows a link that
 * carries the device ids in its router state, for the page to preselect. The hook derives the
 * list, the ids and the path from the action's data, and each falls back to an empty value when
 * that data is absent.
 */
import List from "@mui/material/List";
import ListItem from "@mui/material/ListItem";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { Link } from "react-router";
import { locationAddress } from "~/services/session/addresses";
import { ActionButton, RequiredActionLayout } from "./RequiredActionLayout";
import type { RequiredActionDialogProps } from "./requiredActions";

export function useMultipleProjectsLocationDialog({ selectedResolutionAction: action, closeDialog }: RequiredActionDialogProps) {
  // Only this type of action carries the customer, the location and the offending controllers;
  // another type leaves the dialog with its texts and an empty list.
  const data = action?.type === "REDUCE_NUMBER_OF_DIRECTORS" ? action.data : undefined;
  const { customerId, locationId } = data ?? {};
  const controllers = data?.offendingControllers ?? [];
  // A controller without an id is still listed but is left out of the ids to preselect: three
  // controllers, one of them without an id, give three rows and two ids. The path stays empty
  // unless both the customer and the location are known.
  return {
    title: action?.title || "Multiple Projects in Location",
    description: action?.description || "This controller is associated with multiple projects.",
    info: action?.info ?? "",
    controllers,
    deviceIds: controllers.flatMap(({ id }) => id || []),
    locationPath: customerId && locationId ? locationAddress({ customerId, locationId }, "devices") : "",
    closeDialog,
  };
}

export default function MultipleProjectsLocationDialog(props: RequiredActionDialogProps) {
  const { controllers, deviceIds, locationPath, closeDialog, ...texts } = useMultipleProjectsLocationDialog(props);
  // Without a path the button gets no link props and merely closes the dialog, so it never points
  // to an incomplete address.
  const link = locationPath ? { component: Link, to: locationPath, state: { preSelectedDeviceIds: deviceIds } } : {};
  const actions = (
    <>
      <ActionButton onClick={closeDialog}>CANCEL</ActionButton>
      <ActionButton {...link} onClick={closeDialog}>
        TAKE ME TO DEVICE(S)
      </ActionButton>
    </>
  );
  // The count and the rows come from the same list. A row without an id is keyed by its position,
  // and one without a name shows that position counted from 1, so the second reads "Device 2".
  return (
    <RequiredActionLayout {...texts} actions={actions}>
      <Stack direction="row" sx={{ justifyContent: "space-between" }}>
        <Typography sx={{ fontWeight: 500 }}>Device(s)</Typography>
        <Typography color="textSecondary">{controllers.length === 1 ? "1 device" : `${controllers.length} devices`}</Typography>
      </Stack>
      <List disablePadding sx={{ border: 1, borderColor: "divider", borderRadius: 1 }}>
        {controllers.map(({ id, name, macAddress }, index) => (
          <ListItem key={id || index} divider={index < controllers.length - 1} sx={{ justifyContent: "space-between", gap: 2 }}>
            <Typography variant="body2">{name || `Device ${index + 1}`}</Typography>
            <Typography variant="body2" color="textSecondary" sx={{ flex: "none" }}>
              {macAddress}
            </Typography>
          </ListItem>
        ))}
      </List>
    </RequiredActionLayout>
  );
}
