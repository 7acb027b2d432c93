/*
 * Shows one routine with its name, its switch and its sections of controls, and lets the user
 * delete it. The address gives the device and the routine; the content reads that record and shows
 * a spinner, the settings or a failure with a way to reload. Changes of name and state go out as
 * one update, built from the stored record at the time of sending. The sections send their own
 * commands and tell the settings through a shared flag when the fields have to rest.
 */
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import FormControlLabel from "@mui/material/FormControlLabel";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { useNavigate, useParams } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { ON_OPENING, useReadOnOpening } from "~/services/useReadOnOpening";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { Resting } from "~/ui/form/Resting";
import { PageBase } from "~/ui/page/PageBase";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useReadFailureMessage } from "~/ui/snackbar/useReadFailureMessage";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useCommand } from "~/ui/writes/useCommand";
import { DeleteRoutineDialog } from "../DeleteRoutineDialog";
import { type OneRoutine, outcomeOf, type Routine, routinesListAddress } from "../routine";
import { storedRoutine, useDeleteRoutine, useRoutine, useUpdateRoutine } from "../routines.slice";
import { RoutineSection } from "./RoutineSection";
import { useOwnValue } from "./useOwnValue";

export function RoutinePage() {
  const { deviceId = "", routineId } = useParams();
  const listAddress = routinesListAddress(useLocationIds());
  const navigate = useNavigate();
  // The key joins device and routine, so going from one routine to another mounts the content
  // anew. Otherwise a typed name or an open deletion dialog would carry over to the next routine.
  return (
    <PageBase page="routine" title="Routines" useMaxWidth={800} backClickHandler={() => navigate(listAddress)}>
      <RoutineContent key={`${deviceId}/${routineId}`} deviceId={deviceId} routineId={Number(routineId)} />
    </PageBase>
  );
}

function RoutineContent(target: OneRoutine) {
  const listAddress = routinesListAddress(useLocationIds());
  const { leaveTo } = useLeaveScreen();
  const { enqueueErrorSnackbar } = useSnackbar();
  const [remove] = useDeleteRoutine();
  // Goes from undefined to "asking" and on to "sent". Closing the dialog leads back to undefined,
  // but nothing leads back from "sent": the spinner stays until the page is left.
  const [deletion, setDeletion] = useState<"asking" | "sent">();
  // The deletion would have it read again, and fail.
  const read = useRoutine(target, { ...ON_OPENING, skip: deletion === "sent" });
  const opening = useReadOnOpening(read);
  useReadFailureMessage(read, "Failed to load routine configuration");

  async function deleteRoutine() {
    // Set ahead of the request, because a deletion invalidates the tag of this very read, which
    // has to be skipped by then.
    setDeletion("sent");
    const outcome = outcomeOf(await remove(target));
    if (outcome === "refused") enqueueErrorSnackbar("Failed to delete routine");
    if (outcome === "lost") enqueueErrorSnackbar("There was a problem deleting routine");
    // The page is left after a refused or lost deletion too, since the content shows nothing but
    // the spinner from here on.
    leaveTo(listAddress);
  }

  if (opening === "waiting" || deletion === "sent") return <CircularProgress aria-label="Loading" sx={{ display: "block", mx: "auto" }} />;
  // currentData belongs to the present arguments, whereas data could still hold the answer for
  // earlier ones. Without a routine the failure is shown, and the delete button stays available
  // below it.
  const routine = opening === "answered" && read.currentData?.data;
  return (
    <Stack spacing={3}>
      {routine ? (
        <RoutineSettings routine={routine} {...target} />
      ) : (
        <ReadFailure text="The routine could not be read." onReload={read.refetch} />
      )}
      <Button variant="outlined" color="error" sx={{ alignSelf: "flex-end" }} onClick={() => setDeletion("asking")}>
        Delete Routine
      </Button>
      <DeleteRoutineDialog open={deletion === "asking"} onClose={() => setDeletion(undefined)} onConfirm={deleteRoutine} />
    </Stack>
  );
}

function RoutineSettings({ routine, ...target }: OneRoutine & { routine: Routine }) {
  const [update] = useUpdateRoutine();
  const { run, underWay } = useCommand<string>();
  // Typing sets the name without a promise, so a failed update leaves the typed text in the field.
  const [name, setName] = useOwnValue(routine.name);
  // Set by the sections around their commands. It rests the name field and all sections together,
  // but not the switch above them.
  const [isCommandInFlight, setIsCommandInFlight] = useState(false);

  const latestName = underWay.at(-1) ?? routine.name;

  // Name and state travel together, so the one that wasn't changed here goes back as the controller has it by now.
  function save(enabled?: boolean) {
    // With "Hall" stored and "Porch" typed, newName is "Porch", and it also goes along when the
    // switch is flipped. An unchanged name gives undefined, and the stored one is sent instead.
    const newName = name === latestName ? undefined : name;
    // Only undefined may fall back to the stored value. Switching off passes false and clearing
    // the field gives an empty name, and with || both would be replaced by what is stored.
    const send = (stored: Routine) => update({ ...target, enabled: enabled ?? stored.enabled, name: newName ?? stored.name }).unwrap();
    return run({
      asked: newName,
      send: () => storedRoutine(target).change(({ data }) => send(data)),
      // unwrap() rejects with the bare error, which is wrapped again here because outcomeOf takes
      // a mutation's result.
      failure: (error) => (outcomeOf({ error }) === "refused" ? "Failed to update routine" : "Failed to update routine configuration"),
    });
  }

  return (
    <>
      <Stack spacing={1} sx={{ overflowWrap: "anywhere" }}>
        {routine.name && <Typography variant="h2">{routine.name}</Typography>}
        <Typography>{routine.description}</Typography>
        <Typography color="textSecondary">Source Routine: {routine.routineName}</Typography>
      </Stack>
      <div>
        <FormControlLabel label="Enable" control={<Switch />} checked={routine.enabled} onChange={(_, isOn) => save(isOn)} />
      </div>
      <Resting isResting={isCommandInFlight} sx={{ display: "flex", flexDirection: "column", gap: 3 }}>
        <TextField label="Routine Name" value={name} onChange={(event) => setName(event.target.value)} onBlur={() => save()} />
        {routine.configuration?.sections?.map((section, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: sections have no ids, and their labels may repeat
          <RoutineSection key={index} {...{ section, setIsCommandInFlight }} {...target} />
        ))}
      </Resting>
    </>
  );
}
