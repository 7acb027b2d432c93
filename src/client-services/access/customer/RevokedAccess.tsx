/*
 * Shows the account's address and one entry for each location it reaches, with the applications
 * beside it. The entries come from `useReachedLocations`, which answers with none until the
 * customer's locations have been read; meanwhile the box holds the waiting or failure message.
 * Nothing is changed from here.
 */
import DialogContentText from "@mui/material/DialogContentText";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { EndUserAppUser } from "~/services/slices/endUsers.slice";
import { DeleteItemBox } from "~/ui/dialogs/deletion/DeleteItemBox";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { AccountEmail } from "../AccountEmail";
import { formatSystemType } from "../applications";
import { useReachedLocations } from "./reachedLocations";

/** Whose account a deletion ends, and all that the person loses with it. */
export function RevokedAccess({ dialogId, customerId, user }: { dialogId: string; customerId: string; user: EndUserAppUser }) {
  // The default stands for "not known yet" as well as for "none", so the count is 0 in both cases.
  // `locationsRead` tells them apart.
  const { locationsRead, reached = [] } = useReachedLocations(customerId, user);
  // Worked out once, because applications belong to the account and not to a location: all entries
  // show the same text.
  const applications = formatSystemType({ hasVelmoraConnect: true, hasOculinView: user.oculinView });
  return (
    <>
      <DialogContentText sx={{ mb: 2 }}>
        Removing this user will revoke permissions from the below locations and applications.
      </DialogContentText>
      <AccountEmail email={user.username} />
      <DeleteItemBox dialogId={dialogId} itemName="location" itemCount={reached.length}>
        {!locationsRead.currentData && <WaitOrFailure read={locationsRead} text="The locations could not be loaded." />}
        {reached.map(({ id, name }, position) => {
          // The position keeps keys and element ids distinct even if the account lists the same
          // location twice.
          const entryId = `userList-${id}-${position}`;
          return (
            <Stack key={entryId} id={entryId} direction="row" sx={{ justifyContent: "space-between", gap: 2, px: 2, py: 1 }}>
              <Typography id={`${entryId}-name`} variant="body2" noWrap sx={{ flex: "1 0 35%" }}>
                {name || "No locations"}
              </Typography>
              <Typography id={`${entryId}-applications`} variant="body2" align="right">
                {applications}
              </Typography>
            </Stack>
          );
        })}
      </DeleteItemBox>
    </>
  );
}
