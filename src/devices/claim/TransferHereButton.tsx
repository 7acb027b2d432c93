/*
 * Offers to move a claimed device to the place the user is looking at. The button only opens a
 * dialog, in which the user must type TRANSFER before `onTransfer` runs. A transfer that is not
 * allowed leaves the button visible but disabled, with the reason beside it if one is given.
 */
import InfoOutlinedIcon from "@mui/icons-material/InfoOutlined";
import SwapHorizIcon from "@mui/icons-material/SwapHoriz";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import { useState } from "react";
import { useLocationIds } from "~/locations/useLocationIds";
import { RemoveConfirmationDialog } from "~/ui/dialogs/deletion/RemoveConfirmationDialog";
import { Explanation } from "~/ui/text/Explanation";
import type { ClaimInfo } from "./FoundDevice";

/** `onTransfer` rejects when the device has not moved. */
export function TransferHereButton({ place, onTransfer }: { place: ClaimInfo; onTransfer: () => Promise<void> }) {
  const { locationId } = useLocationIds();
  const [isAsking, setIsAsking] = useState(false);
  // A device that is already here needs no transfer. A missing location id is compared as an empty
  // string.
  if ((place.locationId ?? "") === locationId) return null;

  // Only an explicit `false` refuses; a missing `canTransfer` leaves the button enabled.
  const isRefused = place.canTransfer === false;
  // `finally` closes the dialog on success and failure alike, and still hands a rejection on to
  // the dialog that called `onSubmit`.
  return (
    <Stack direction="row" sx={{ alignItems: "center", gap: 1 }}>
      <Button id="add_device_transfer_to_location" startIcon={<SwapHorizIcon />} disabled={isRefused} onClick={() => setIsAsking(true)}>
        Transfer to {locationId ? "this location" : "inventory"}
      </Button>
      {isRefused && place.canTransferDisabledDescription && (
        <Explanation title={place.canTransferDisabledDescription}>
          <IconButton component="span" id="add_device_transfer_disabled_tooltip" disableRipple>
            <InfoOutlinedIcon />
          </IconButton>
        </Explanation>
      )}
      <RemoveConfirmationDialog
        testId="transfer-modal"
        isOpen={isAsking}
        title="Device already claimed"
        subTitle={place.description ?? ""}
        description="Would you like to transfer this device?"
        validationKey="TRANSFER"
        helperMessage='To transfer type "TRANSFER" below:'
        deleteButtonLabel="Transfer"
        successfulMessage="Device has been successfully transferred"
        onSubmit={() => onTransfer().finally(() => setIsAsking(false))}
        onClose={() => setIsAsking(false)}
      />
    </Stack>
  );
}
