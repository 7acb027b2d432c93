/*
 * Collects an email address, the apps and the locations in two steps and sends them as one
 * invitation. Nothing is sent before the second step is confirmed. The input lives in the dialog
 * and not in the steps, so it outlasts the change from one step to the other.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { useAutoFocus } from "~/ui/dialogs/useAutoFocus";
import { useOwnClose } from "~/ui/dialogs/useOwnClose";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { emailRegex } from "~/ui/validators/patterns";
import { useCommand } from "~/ui/writes/useCommand";
import { AppChoice } from "../AppChoice";
import { applicationsOf, withApp } from "../applications";
import { inviteEndUser } from "../endUserAccess";
import { EndUserLocationsStep, locationOptions } from "./EndUserLocationsStep";
import { useCustomerLocations } from "./useCustomerUsers";

const TITLE_ID = "dialog-add-user-title";

/** Invites a person to chosen locations of the customer. Mounted while it is open. */
export function AddEndUserDialog({ customerId, onClose }: { customerId: string; onClose(): void }) {
  const close = useOwnClose(onClose);
  // Starts with the dialog, so the locations may already be there when the second step opens.
  const locationsRead = useCustomerLocations(customerId);
  const { run, isBusy } = useCommand();
  const [currentStep, setCurrentStep] = useState<"email" | "locations">("email");
  const [email, setEmail] = useState("");
  const [selectedApps, setSelectedApps] = useState({ connect: false, oculinview: false });
  const [selectedLocations, setSelectedLocations] = useState<string[]>([]);

  async function handleAddUser() {
    // The access is stated location by location, even when all of them are picked.
    const locationsAccess = { allLocations: false, locations: selectedLocations };
    const isAdded = await run({
      send: () => inviteEndUser({ username: email, applications: applicationsOf(selectedApps), customerId, locationsAccess }),
      success: "User successfully added",
      failure: "Unable to add user, please try again",
    });
    // After a failure the dialog stays open with its input, ready for another try.
    if (isAdded) close();
  }

  // Continue needs an address that fits the pattern and the end-user app. Checking `connect` is
  // enough, because `withApp` turns it on with the camera app: ticking OculinView from nothing
  // gives both.
  const emailStep = (
    <>
      <DialogContent>
        <DialogContentText sx={{ mb: 4 }}>
          Enter the email address of user for this system. The user will receive an invitation email with credentials and instructions for
          their system.
        </DialogContentText>
        <EmailField email={email} onChange={setEmail} />
        <AppChoice apps={selectedApps} onChange={(app, isOn) => setSelectedApps(withApp(selectedApps, app, isOn))} />
      </DialogContent>
      <DialogActions>
        <Button variant="text" onClick={() => onClose()}>
          Cancel
        </Button>
        <Button variant="text" disabled={!emailRegex.test(email) || !selectedApps.connect} onClick={() => setCurrentStep("locations")}>
          Continue
        </Button>
      </DialogActions>
    </>
  );
  // The step counts as loading both while the locations are read and while the invitation is sent.
  // If the read fails, the message and its reload appear inside the step, and the input of the
  // first step is kept.
  const locationsStep = (
    <EndUserLocationsStep
      selectedLocations={selectedLocations}
      availableLocations={locationOptions(locationsRead.currentData?.items)}
      isLoading={isBusy || locationsRead.isLoading}
      onClose={onClose}
      onLocationSelection={setSelectedLocations}
      onAddUser={handleAddUser}
    >
      <WaitOrFailure read={locationsRead} text="The locations could not be loaded." wait={null} />
    </EndUserLocationsStep>
  );

  const isEmailStep = currentStep === "email";
  // A click beside the dialog closes it at the first step but not at the second, where a stray
  // click would throw away the picked locations as well. Escape closes it at either step.
  return (
    <Dialog
      open
      fullWidth
      maxWidth="sm"
      aria-labelledby={TITLE_ID}
      onClose={(_, why) => (isEmailStep || why !== "backdropClick") && onClose()}
    >
      <DialogTitle id={TITLE_ID}>{isEmailStep ? "Add User" : "Select Location(s)"}</DialogTitle>
      {isEmailStep ? emailStep : locationsStep}
    </Dialog>
  );
}

/** A component of its own, since a dialog mounts its content later than itself and the focus has to wait for that. */
function EmailField({ email, onChange }: { email: string; onChange(email: string): void }) {
  return (
    <TextField
      type="email"
      label="Email Address"
      placeholder="name@example.com"
      inputRef={useAutoFocus<HTMLInputElement>()}
      value={email}
      onChange={(event) => onChange(event.target.value)}
    />
  );
}
