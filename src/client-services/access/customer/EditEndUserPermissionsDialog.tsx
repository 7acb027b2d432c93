/*
 * Edits the applications and locations of one account in two steps, applications first. The outer
 * component reads users and locations anew and mounts the form when both are there; the form
 * copies them into state of its own. The step is kept outside the form, because the title and the
 * closing of the dialog depend on it too. Saving sends the whole choice and closes on success, and
 * a deletion started from the first step closes this dialog as well.
 */
import DeleteOutlined from "@mui/icons-material/DeleteOutlined";
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import { useState } from "react";
import { type EndUserAppUser, usePutConnectVelmoraconnectusersV1Mutation } from "~/services/slices/endUsers.slice";
import { useOwnClose } from "~/ui/dialogs/useOwnClose";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useCommand } from "~/ui/writes/useCommand";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { AccountEmail } from "../AccountEmail";
import { AppChoice } from "../AppChoice";
import { applicationsOf, type SelectedApps, withApp } from "../applications";
import { accountIn, storedEndUsers } from "../endUserAccess";
import { DeleteEndUserDialog } from "./DeleteEndUserDialog";
import { EndUserLocationsStep, type LocationOption, locationOptions } from "./EndUserLocationsStep";
import { storedCustomerLocations } from "./useCustomerUsers";

type Props = { customerId: string; user: EndUserAppUser; onClose(): void };

/** The update replaces applications and locations whole, so the choice starts from a read of its own. Mounted while it is open. */
export function EditEndUserPermissionsDialog({ customerId, user, onClose }: Props) {
  const [step, setStep] = useState<"applications" | "locations">("applications");
  // `user` from the list lends its id alone; its permissions may be out of date. Both reads must
  // succeed before there is data, so a failure of either shows the message and the form is not
  // mounted on half an answer.
  const read = useFreshRead(async () => {
    const [users, locations] = await Promise.all([storedEndUsers(customerId).read(), storedCustomerLocations(customerId).read()]);
    return { user: accountIn(users, user.connectUserId), options: locationOptions(locations.items) };
  });

  // On the locations step a click beside the dialog or the Escape key is ignored, so that a choice
  // in progress is not lost by accident. The Cancel button closes on both steps.
  return (
    <Dialog open fullWidth maxWidth="sm" onClose={() => step === "applications" && onClose()}>
      <DialogTitle>{step === "applications" ? "Edit Permissions" : "Select Location(s)"}</DialogTitle>
      {read.currentData ? (
        <Permissions {...read.currentData} customerId={customerId} step={step} onContinue={() => setStep("locations")} onClose={onClose} />
      ) : (
        <>
          <DialogContent>
            <WaitOrFailure read={read} text="The user's permissions could not be read." />
          </DialogContent>
          <DialogActions>
            <Button variant="text" onClick={() => onClose()}>
              CANCEL
            </Button>
          </DialogActions>
        </>
      )}
    </Dialog>
  );
}

type PermissionsProps = Props & { options: LocationOption[]; step: "applications" | "locations"; onContinue(): void };

/**
 * One instance serves both steps, so the choices survive the move from one to the other. They are
 * taken from the props at mounting, and later props do not reset them.
 */
function Permissions({ customerId, user, options, step, onContinue, onClose }: PermissionsProps) {
  const close = useOwnClose(onClose);
  const [update] = usePutConnectVelmoraconnectusersV1Mutation();
  const { run, isBusy } = useCommand();
  // An account without `locationsAccess` counts as one that holds no locations.
  const { allLocations: hadAll = false, locations: held = [] } = user.locationsAccess ?? {};
  // An account can hold ids that are not among these, such as a location the customer no longer
  // lists. They stay in `locations` and are sent back on saving, though the field can not show
  // them.
  const offeredIds = options.map(({ id }) => id);
  const [apps, setApps] = useState({ connect: true, oculinview: user.oculinView });
  // With access to all, the account's own list is ignored and the choice starts with everything on
  // offer.
  const [locations, setLocations] = useState(hadAll ? offeredIds : held);
  const [isDeleting, setIsDeleting] = useState(false);

  function chooseApp(app: keyof SelectedApps, isOn: boolean) {
    // A change of `connect` is ignored while `oculinview` is on, so the second is not left without
    // the first. Once `oculinview` is off, `connect` can be changed, and without it the user can
    // not continue.
    if (app === "oculinview" || !apps.oculinview) setApps(withApp(apps, app, isOn));
  }

  // A location that is not offered here was not taken away either.
  const chooseLocations = (ids: string[]) => setLocations([...ids, ...locations.filter((id) => !offeredIds.includes(id))]);

  async function save() {
    // Access to all is kept, never newly granted. With three locations on offer, an account that
    // had all and keeps three still has all; taking one away gives 2 against 3, hence false. An
    // account that had two and gains the third stays at false with three ids listed.
    const allLocations = hadAll && locations.length === options.length;
    const change = { connectUserId: user.connectUserId, allLocations, locations, applications: applicationsOf(apps) };
    const isSaved = await run({
      // `unwrap` makes a refused update reject. Without it the mutation's promise resolves with an
      // error object, and the failure would pass for a success.
      send: () => storedEndUsers(customerId).write(() => update(change).unwrap()),
      success: "User permissions updated successfully",
      failure: "Failed to update user permissions",
    });
    if (isSaved) close();
  }

  // Stands below the hooks, because React needs the same hooks called in the same order on both
  // steps.
  if (step === "locations") {
    return (
      <EndUserLocationsStep
        selectedLocations={locations}
        availableLocations={options}
        isLoading={isBusy}
        onClose={onClose}
        onLocationSelection={chooseLocations}
        onAddUser={save}
      />
    );
  }
  // The deletion dialog opens over this one. Cancelling it clears `isDeleting` and returns to the
  // permissions with the choice unchanged.
  return (
    <>
      <DialogContent>
        <AccountEmail email={user.username} />
        <AppChoice apps={apps} onChange={chooseApp} />
      </DialogContent>
      <DialogActions disableSpacing sx={{ justifyContent: "space-between", flexWrap: "wrap" }}>
        <Button variant="text" onClick={() => onClose()}>
          CANCEL
        </Button>
        <Button variant="text" color="error" startIcon={<DeleteOutlined />} onClick={() => setIsDeleting(true)}>
          DELETE USER
        </Button>
        <Button variant="text" disabled={!apps.connect} onClick={onContinue}>
          CONTINUE
        </Button>
      </DialogActions>
      {isDeleting && <DeleteEndUserDialog customerId={customerId} user={user} onClose={() => setIsDeleting(false)} onDeleted={close} />}
    </>
  );
}
