/*
 * Edits the AV profile of one switch in two pages of a single form: the fields first, then a
 * summary to confirm. The dialog reads the stored configuration, and the form is built from it
 * once it has arrived. Submitting the first page only turns to the summary; submitting the summary
 * sends the profile. Deleting goes out by the same write as saving. Both close the dialog only if
 * it is still shown when the request has ended.
 */
import DeleteIcon from "@mui/icons-material/Delete";
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import { type UIEvent, useEffect, useRef, useState } from "react";
import { useForm } from "react-hook-form";
import { failureText } from "~/services/failure";
import { scrollingForm } from "~/ui/dialogs/DialogForm";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormV2 } from "~/ui/form/FormV2";
import { useIsStillShown } from "~/ui/routing/useIsStillShown";
import { useCommand } from "~/ui/writes/useCommand";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { paperProps } from "../dialogLook";
import { AvProfileFields } from "./AvProfileFields";
import { AvProfileSummary } from "./AvProfileSummary";
import { type AvProfileConfiguration, type AvProfileForm, toAvProfileChange, toAvProfileForm } from "./avProfile";
import { storedAvProfiles, usePutSwitchAvprofilesV1Mutation } from "./avProfiles.slice";

type Props = { deviceId: string; onClose(): void };

const TITLE_ID = "dialog-av-profile-configure-title";
const DESCRIPTION_ID = "dialog-av-profile-configure-description";
const buttonId = (role: string) => `switch-av-profile-configure-dialog-${role}-button`;

function saveFailureText(failure: unknown) {
  const description = failureText(failure, "");
  // Only a failure that tells of attached networking devices is shown in its own words; for any
  // other the user gets the general text.
  return description.includes("networking device(s) attached") ? description : "Unable to save the AV Profile. Please try again.";
}

/** Mounted while it is open. */
export function AvProfileDialog({ deviceId, onClose }: Props) {
  const read = useFreshRead(storedAvProfiles(deviceId).read);

  // The summary is shorter than the form, so the second half of a double click on "Next" lands beside the dialog.
  function dismiss({ detail: clickCount }: UIEvent) {
    // `detail` counts clicks: 1 for a single click on the backdrop, 2 for the second half of a
    // double click and 0 for the Escape key. Of these only the 2 is ignored.
    if (clickCount !== 2) onClose();
  }

  // The key turns from "false" to "true" when the configuration arrives, which mounts the pages
  // anew. A form takes its default values at mounting only, so without the key it would keep the
  // empty ones.
  return (
    <Dialog open fullWidth aria-labelledby={TITLE_ID} slotProps={{ paper: paperProps }} onClose={dismiss}>
      <AvProfilePages key={String(Boolean(read.currentData))} deviceId={deviceId} read={read} onClose={onClose} />
    </Dialog>
  );
}

function AvProfilePages({ deviceId, read, onClose }: Props & { read: ReturnType<typeof useFreshRead<AvProfileConfiguration>> }) {
  const stored = read.currentData;
  // Shared by both pages, so the summary shows and the second submit sends what was entered on the
  // first. Checking on each change keeps `isValid` current for "Next".
  const form = useForm<AvProfileForm>({ mode: "onChange", defaultValues: toAvProfileForm(stored) });
  const [isSummary, setIsSummary] = useState(false);
  const [putProfiles] = usePutSwitchAvprofilesV1Mutation();
  const saving = useCommand();
  const deleting = useCommand();
  const isStillShown = useIsStillShown();

  // "Next" is disabled until the form has been checked, which is too late for `autoFocus`.
  const next = useRef<HTMLButtonElement>(null);
  // Without a stored configuration the fields hold mere defaults, which must not be sent as a
  // profile, and during a deletion a save would compete with it.
  const canGoOn = form.formState.isValid && Boolean(stored) && !deleting.isBusy;
  useEffect(() => {
    // Focus moves to "Next" only while it is outside a form. Somebody typing in a field when the
    // form becomes valid keeps the cursor there.
    if (canGoOn && !document.activeElement?.closest("form")) next.current?.focus();
  }, [canGoOn]);

  // Goes through the same stored record that the dialog reads. `unwrap` makes a refused request
  // reject, where the mutation would otherwise resolve with an `error` inside and pass for a
  // success.
  const write = (body: Parameters<typeof putProfiles>[0]) => storedAvProfiles(deviceId).write(() => putProfiles(body).unwrap());

  async function save({ avProfiles }: AvProfileForm) {
    const isSaved = await saving.run({
      send: () => write({ deviceId, avProfiles: avProfiles.map(toAvProfileChange) }),
      success: "AV Profile has saved successfully",
      failure: saveFailureText,
    });
    // After a failure the dialog stays open with the entries, so that "Apply" can be pressed
    // again. The second check is made after the wait, as the dialog may have gone by then.
    if (isSaved && isStillShown()) onClose();
  }

  async function deleteProfiles() {
    await deleting.run({
      // A deletion is the same request as a save, with an empty list of profiles and the querier
      // turned off.
      send: () => write({ deviceId, isIgmpQuerier: false, avProfiles: [] }),
      success: "AV Profile has been deleted",
      failure: "Unable to delete the AV Profile. Please try again.",
    });
    if (isStillShown()) onClose();
  }

  // One form spans both pages, so the submit handler depends on the page. The two rows of buttons
  // have different keys, so React builds new buttons instead of turning "Next" into "Apply";
  // `autoFocus` works only on a newly mounted button.
  return (
    <FormV2 formContext={form} style={scrollingForm} onSuccess={isSummary ? save : () => setIsSummary(true)}>
      <DialogTitle id={TITLE_ID}>{isSummary ? "Configure Summary" : "Configure AV Profile"}</DialogTitle>
      <DialogContent id={DESCRIPTION_ID}>
        {!stored && <WaitOrFailure read={read} text="The AV profiles could not be read." wait={null} />}
        {/* Stays mounted behind the summary, so that "Back" finds it as it was left. */}
        <div hidden={isSummary || Boolean(read.error)}>
          <AvProfileFields stored={stored ?? {}} isLoading={read.isFetching} />
        </div>
        {isSummary && <AvProfileSummary profile={form.getValues("avProfiles.0")} />}
      </DialogContent>
      {isSummary ? (
        <DialogActions key="summary">
          <Button
            id={buttonId(saving.isBusy ? "close" : "back")}
            variant="text"
            disabled={saving.isBusy}
            onClick={() => setIsSummary(false)}
          >
            {saving.isBusy ? "Close" : "Back"}
          </Button>
          <Button autoFocus id={buttonId("apply")} type="submit" variant="text" loading={saving.isBusy}>
            Apply
          </Button>
        </DialogActions>
      ) : (
        <DialogActions key="form" sx={{ flexWrap: "wrap" }}>
          {Boolean(stored?.avProfiles?.length) && (
            <Button
              id={buttonId("delete")}
              variant="text"
              color="error"
              startIcon={<DeleteIcon />}
              loading={deleting.isBusy}
              sx={{ mr: "auto" }}
              onClick={deleteProfiles}
            >
              Delete AV Profiles
            </Button>
          )}
          <Button id={buttonId("cancel")} variant="text" disabled={read.isFetching || deleting.isBusy} onClick={onClose}>
            Cancel
          </Button>
          <Button ref={next} id={buttonId("next")} type="submit" variant="text" disabled={!canGoOn}>
            Next
          </Button>
        </DialogActions>
      )}
    </FormV2>
  );
}
