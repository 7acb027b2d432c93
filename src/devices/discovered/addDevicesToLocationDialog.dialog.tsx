import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import LinearProgress from "@mui/material/LinearProgress";
import { useState } from "react";
import { withLostAnswer } from "~/services/failure";
import { countText } from "~/services/format/pluralize";
import {
  type DiscoveredDevice,
  useGetLocationsLocationIdDiscoveredDevicesV1Query,
  usePutLocationsTakeoverfinishV1Mutation,
} from "~/services/slices/discoveredDevices.slice";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { DialogForm } from "~/ui/dialogs/DialogForm";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { DiscoveredDeviceChoice } from "./DiscoveredDeviceChoice";

type Props = { locationId: string; closeDialog: () => void };

const scanning = (
  <>
    <DialogContentText id="alert-dialog-description">Please wait while we scan devices and locations.</DialogContentText>
    <LinearProgress aria-label="Loading" sx={{ my: 3 }} />
  </>
);

export default function AddDevicesToLocationDialog({ locationId, closeDialog }: Props) {
  const read = useGetLocationsLocationIdDiscoveredDevicesV1Query({ locationId }, { ...ON_OPENING, skip: !locationId });
  const devices = read.currentData?.items ?? [];
  return (
    <>
      <DialogTitle>Add Devices to Location?</DialogTitle>
      {devices.length === 0 && (
        <>
          <DialogContent>
            {read.currentData ? (
              <DialogContentText id="alert-dialog-description">No devices found.</DialogContentText>
            ) : (
              <WaitOrFailure read={read} wait={scanning} text="The discovered devices could not be read." />
            )}
          </DialogContent>
          <DialogActions>
            <CancelButton onClick={closeDialog} />
          </DialogActions>
        </>
      )}
      {devices.length > 0 && <AddDevicesForm devices={devices} locationId={locationId} closeDialog={closeDialog} />}
    </>
  );
}

function AddDevicesForm({ devices, locationId, closeDialog }: Props & { devices: DiscoveredDevice[] }) {
  const [selectedLocationIds, setSelectedLocationIds] = useState<string[]>([]);
  const [takeOver, { isLoading: isSending }] = usePutLocationsTakeoverfinishV1Mutation();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();

  async function submit() {
    const { error } = await takeOver({ locationId, fromLocationIds: selectedLocationIds });
    if (error) return void enqueueErrorSnackbar(withLostAnswer("Failed to add devices to location. Please try again.", error));
    enqueueSuccessSnackbar(`Successfully added ${countText(selectedLocationIds.length, "device")} to location`);
    closeDialog();
  }

  return (
    <DialogForm onSubmit={submit}>
      <DialogContent>
        <DialogContentText id="alert-dialog-description" sx={{ mb: 3 }}>
          We have detected discovered devices in this location. Select which or all devices you would like to add.
        </DialogContentText>
        <DiscoveredDeviceChoice devices={devices} hereId={locationId} sourceIds={selectedLocationIds} onChange={setSelectedLocationIds} />
      </DialogContent>
      <DialogActions sx={{ flexWrap: "wrap" }}>
        <CancelButton onClick={closeDialog} />
        <Button type="submit" variant="text" size="large" aria-label="Add Devices to Location" loading={isSending}>
          Add Devices to Location
        </Button>
      </DialogActions>
    </DialogForm>
  );
}

function CancelButton({ onClick }: { onClick: () => void }) {
  return (
    <Button variant="text" size="large" aria-label="Cancel" onClick={() => onClick()}>
      Cancel
    </Button>
  );
}
