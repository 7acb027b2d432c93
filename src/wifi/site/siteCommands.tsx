/*
 * Holds the commands that act on a whole site: push, discard and import. Each one builds a
 * question and a command and hands both to `useConfirmedCommand`, which sends after a confirmation
 * and leaves the messages to `useCommand`. The requests and the cached lists they make stale are
 * defined in the slice.
 */
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { DialogRecord } from "~/ui/dialogs/DialogRecord";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useCommand } from "~/ui/writes/useCommand";
import { useDiscardWifiChangesMutation, useImportWifiSettingsMutation, usePushWifiSettingsMutation } from "./siteWifi.slice";

/** Asks first, then sends and tells how it went. Nothing is sent or said when the question is cancelled. */
export function useConfirmedCommand() {
  const { open } = useDialog();
  const { run, isBusy } = useCommand();

  // `command` takes its type from `run`, so the two can't drift apart. The promise settles after
  // the command has ended, or straight after a cancelled question.
  async function ask(question: DialogRecord, command: Parameters<typeof run>[0]) {
    // `question` is spread last, so a caller can replace the defaults, such as the label of the
    // close button.
    if (await isConfirmed(open({ variant: "confirm", v2: true, closeButtonContent: "Cancel", ...question }))) await run(command);
  }

  return { ask, isBusy };
}

export const APPLY_QUESTION = {
  titleContent: "Apply Settings?",
  content: "Wireless devices at this network will lose network access while settings are applied.",
};
export const APPLY_FAILURE = "Unable to apply changes. Please try again.";

export function usePushWifiChanges(locationId: string) {
  const { ask } = useConfirmedCommand();
  // Under one key, so that every part of the screen locks while the request runs.
  const [push, { isLoading }] = usePushWifiSettingsMutation({ fixedCacheKey: `pushWifiSettings/${locationId}` });
  // `unwrap` is needed because a mutation's trigger resolves even when the request fails;
  // unwrapped it rejects, and the failure can be told from a success.
  const handlePush = () =>
    ask(APPLY_QUESTION, { send: () => push({ locationId }).unwrap(), success: "Changes applied", failure: APPLY_FAILURE });
  // Taken from the mutation, not from `ask`, since the shared key makes it the same for each
  // caller with this `locationId`. It is false while the question is still open.
  return { handlePush, isPushing: isLoading };
}

export function useDiscardWifiChanges(locationId: string) {
  const { ask, isBusy } = useConfirmedCommand();
  const [discard] = useDiscardWifiChangesMutation();
  const handleDiscard = () =>
    ask(
      { titleContent: "Discard Settings?", content: "This action will wipe out any configuration changes that have not been applied." },
      {
        send: () => discard({ locationId }).unwrap(),
        success: "Changes discarded",
        failure: "Unable to discard changes. Please try again.",
      },
    );
  // Comes from this hook's own command and has no shared key, so another component that calls the
  // hook does not see this discard running.
  return { handleDiscard, isDiscarding: isBusy };
}

const importCaveats = (
  <Stack spacing={3}>
    <Typography>
      This will ask each of the WAPs at this location to import their settings and will be managed from Velmora moving forward. As a result
      of being cloud managed, there are some caveats.
    </Typography>
    <Typography>
      Note: Device configuration through Velmora will be disabled on a per device basis and any changes done on the local UI regarding SSIDs
      will not be captured.
    </Typography>
  </Stack>
);

export function useImportNetworks(locationId = "") {
  const { ask } = useConfirmedCommand();
  const [startImport] = useImportWifiSettingsMutation();
  // No busy flag is returned. Once the service has accepted the import, the slice marks
  // `isImportInProgress` in the location's header, and the screens go by that.
  const importNetworks = () =>
    ask(
      { titleContent: "Import Configurations", color: "warning", content: importCaveats },
      {
        send: () => startImport({ locationId }).unwrap(),
        success: "Networks were imported.",
        failure: "Networks could not be imported, please try again.",
      },
    );
  return { importNetworks };
}
