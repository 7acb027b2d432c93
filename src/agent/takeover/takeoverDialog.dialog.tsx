import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import LinearProgress from "@mui/material/LinearProgress";
import Typography from "@mui/material/Typography";
import { Link } from "react-router";
import type { RegistryDialogProps } from "~/ui/dialogs/registry/DialogKey";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormV2 } from "~/ui/form/FormV2";
import { SubmitButton } from "~/ui/form/SubmitButton";
import { TakeoverLocationRadioGroup } from "./TakeoverLocationRadioGroup";
import { type InfoAfterTakeover, type TakeoverChoice, useTakeoverFlow } from "./useTakeoverFlow";

type Closable = { closeDialog(): void };
type Props = RegistryDialogProps & { isTakeoverRunning?: boolean; locationId: string };

export default function TakeoverDialog(props: Props) {
  // Keyed, so that the end of the scan begins with a read of its own.
  return <TakeoverFlowContent key={String(props.isTakeoverRunning)} {...props} />;
}

function CancelButton({ closeDialog }: Closable) {
  return (
    <Button variant="text" size="large" aria-label="Cancel" onClick={() => closeDialog()}>
      Cancel
    </Button>
  );
}

function TakeoverFlowContent({ isTakeoverRunning, locationId, closeDialog }: Props) {
  const flow = useTakeoverFlow(locationId, isTakeoverRunning ?? true);
  if (isTakeoverRunning === undefined) return null;
  if (isTakeoverRunning || flow.deviceCount === undefined) {
    return (
      <>
        <DialogTitle>System Takeover in Progress</DialogTitle>
        <DialogContent>
          <DialogContentText sx={{ mb: 4 }}>The network is being scanned for devices. This can take a few minutes.</DialogContentText>
          <WaitOrFailure
            read={isTakeoverRunning ? [] : flow.failedRead}
            text="The result of the scan could not be read."
            wait={<LinearProgress aria-label="Scanning" />}
          />
        </DialogContent>
        {!isTakeoverRunning && (
          <DialogActions>
            <CancelButton closeDialog={closeDialog} />
          </DialogActions>
        )}
      </>
    );
  }
  if (flow.infoAfterTakeover) return <TakeoverSuccessView infoAfterTakeover={flow.infoAfterTakeover} closeDialog={closeDialog} />;
  return (
    <>
      <DialogTitle>System Takeover</DialogTitle>
      <TakeoverSelectLocationForm {...flow} closeDialog={closeDialog} />
    </>
  );
}

function TakeoverSelectLocationForm({
  locations,
  locationCount,
  deviceCount,
  isLoadingSubmission,
  handleSubmit,
  closeDialog,
}: ReturnType<typeof useTakeoverFlow> & Closable) {
  if (!deviceCount || !locationCount) {
    return (
      <>
        <DialogContent>No devices or locations found.</DialogContent>
        <DialogActions>
          <CancelButton closeDialog={closeDialog} />
        </DialogActions>
      </>
    );
  }
  return (
    <FormV2<TakeoverChoice> defaultValues={{ selectedLocationId: "" }} onSuccess={handleSubmit}>
      <DialogContent sx={{ pt: 0 }}>
        <DialogContentText sx={{ mb: 3 }}>
          We have found devices across&nbsp;{locationCount} {locationCount === 1 ? "location" : "locations"}. Please review the devices
          found in each location and select which location you wish to takeover.
        </DialogContentText>
        <TakeoverLocationRadioGroup locations={locations} />
      </DialogContent>
      <DialogActions>
        <CancelButton closeDialog={closeDialog} />
        <SubmitButton variant="text" aria-label="Continue Takeover" isLoading={isLoadingSubmission}>
          Continue Takeover
        </SubmitButton>
      </DialogActions>
    </FormV2>
  );
}

function TakeoverSuccessView({ infoAfterTakeover: info, closeDialog }: Closable & { infoAfterTakeover: InfoAfterTakeover }) {
  const facts = { "Customer Name": info.customerName, "Location Name": info.locationName, "Devices Found": info.transferredDevicesCount };
  return (
    <>
      <DialogTitle>Successful System Takeover</DialogTitle>
      <DialogContent>
        <DialogContentText>
          The system takeover has completed successfully. Please delete the location in which you claimed the Pro Device and use the new
          location created by Velmora.
        </DialogContentText>
        <Box sx={{ display: "flex", flexWrap: "wrap", gap: 6, mt: 3, p: 3, border: 1, borderColor: "divider", borderRadius: 1 }}>
          {Object.entries(facts).map(([caption, value]) => (
            <div key={caption}>
              <Typography variant="caption" color="textSecondary" sx={{ textTransform: "uppercase" }}>
                {caption}
              </Typography>
              <Typography>{value}</Typography>
            </div>
          ))}
        </Box>
      </DialogContent>
      <DialogActions>
        <Button variant="text" aria-label="Close" onClick={() => closeDialog()}>
          Close
        </Button>
        <Button variant="text" aria-label="Go to new Location" component={Link} to={info.newLocationURL}>
          Go to new Location
        </Button>
      </DialogActions>
    </>
  );
}
