/*
 * Keeps the ordered steps of a command and lets the user add, remove and switch between them. The
 * hook holds the list under local ids, and the component loads the location's devices and works
 * out which one each step uses. Every step's tab is mounted once the devices are there and all but
 * the current one are merely hidden, so what was typed in a hidden step is kept. A change of
 * location throws the steps away and begins with a blank one.
 */
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FontIcon } from "~/ui/icons/FontIcon";
import { Card } from "~/ui/older/Card";
import { LegacyFieldLabel } from "~/ui/older/fields/LegacyFieldLabel";
import { useFormEntry } from "~/ui/older/fields/useFormEntry";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { type CommandStep, MAX_STEPS } from "../ClientCommand";
import { useListCommandDevicesQuery } from "../commands.slice";
import { offeredDevices } from "./commandForm";
import { StepTab } from "./StepTab";

/** `stored` stays as the command had it; `pickedDeviceId` is set once the user has chosen a device. */
type StepEntry = { id: number; stored?: CommandStep; pickedDeviceId?: string };

/**
 * Two rules hold here: the list has at least one step, and an id is not used twice. Ids serve as
 * React keys and in field names, so a reused one could bring back state of a removed step. With
 * steps 0, 1 and 2, removing 1 and adding another gives 0, 2 and 3.
 */
function useSteps(storedSteps: CommandStep[] | undefined, locationId: string) {
  // Stored steps take their index as id. A new command, or one stored without steps, begins with a
  // single blank step 0, which also makes 0 a valid first currentId.
  const [steps, setSteps] = useState<StepEntry[]>(storedSteps?.length ? storedSteps.map((stored, id) => ({ id, stored })) : [{ id: 0 }]);
  // Ids 0 to length - 1 are taken at the start, so the length is the first free one.
  const [nextId, setNextId] = useState(steps.length);
  const [currentId, setCurrentId] = useState(0);
  const [stepsLocationId, setStepsLocationId] = useState(locationId);

  // Appends a blank step and shows it. Given an empty list, it starts over with just that step.
  function addAfter(kept: StepEntry[]) {
    setSteps([...kept, { id: nextId }]);
    setCurrentId(nextId);
    setNextId(nextId + 1);
  }

  // Runs during render, so React renders again with the new steps before it draws the children,
  // and no tab gets an old step with the new location. Storing the location first is what ends the
  // repetition. The blank step has a fresh id, which discards the state of the old tabs.
  if (stepsLocationId !== locationId) {
    setStepsLocationId(locationId);
    addAfter([]);
  }

  return {
    steps,
    currentId,
    show: setCurrentId,
    add: () => addAfter(steps),
    // Expects another step to remain, because the last one left is shown when the current one
    // goes. The remove button is therefore drawn only with more than one step.
    remove(id: number) {
      const others = steps.filter((step) => step.id !== id);
      setSteps(others);
      if (id === currentId) setCurrentId(others[others.length - 1].id);
    },
    // The stored step stays in the entry, since its delay and, on a return to the stored device,
    // its action are still of use.
    pickDevice: (id: number, pickedDeviceId: string) =>
      setSteps(steps.map((step) => (step.id === id ? { ...step, pickedDeviceId } : step))),
  };
}

/** The steps of a command. Their fields register in the editor's form. */
export function StepBuilder({ storedSteps, locationId }: { storedSteps?: CommandStep[]; locationId: string }) {
  const read = useListCommandDevicesQuery({ locationId }, ON_OPENING);
  // currentData is undefined while another location is loading, where data would still hold the
  // former location's devices.
  const devices = read.currentData && offeredDevices(read.currentData.items);
  const { steps, currentId, show, add, remove, pickDevice } = useSteps(storedSteps, locationId);
  // Without the devices there are no step cards, and a save would store a command without steps.
  useFormEntry("steps", { value: undefined, isRequired: true, isComplete: Boolean(devices) });

  // A step that names a device which is no longer offered gets undefined, not a substitute, so a
  // stored command is not silently moved to other hardware. Only a step that names none falls back
  // on the first device.
  function deviceOf({ stored, pickedDeviceId }: StepEntry) {
    const deviceId = pickedDeviceId ?? stored?.deviceId;
    return deviceId ? devices?.find((device) => device.deviceId === deviceId) : devices?.at(0);
  }

  // Step buttons and tabs wait for the devices, and adding stops at MAX_STEPS. The current step is
  // found by id and not by position, so removing an earlier one does not change what is shown.
  return (
    <Card>
      <Typography variant="h2">Select the device(s) you want to control</Typography>
      <Stack direction={{ xs: "column", sm: "row" }} sx={{ alignItems: { xs: "flex-start", sm: "center" }, gap: 3, my: 3 }}>
        <Button
          id="stepBuilder__addStepButton"
          variant="contained"
          startIcon={<FontIcon variant="add" />}
          disabled={!devices || steps.length >= MAX_STEPS}
          onClick={add}
          sx={{ flexShrink: 0 }}
        >
          Add Device
        </Button>
        <Typography variant="body2" color="textSecondary">
          Limit 5 devices.
          <br />
          When dealing with network devices, order matters. Add network devices last so this command will complete as quickly as possible.
        </Typography>
      </Stack>

      <LegacyFieldLabel label="Command Devices" />
      <Stack direction="row" sx={{ flexWrap: "wrap", alignItems: "center", gap: 1, mb: 4 }}>
        {(devices ? steps : []).map((step, index) => (
          <Stack key={step.id} direction="row" sx={{ alignItems: "center", gap: 0.5 }}>
            <Button
              id={`stepBuilder__step${step.id}Switch`}
              variant={step.id === currentId ? "contained" : "outlined"}
              aria-current={step.id === currentId ? "step" : undefined}
              onClick={() => show(step.id)}
            >
              {deviceOf(step)?.deviceName ?? "New Device"}
            </Button>
            {steps.length > 1 && (
              <IconButton
                id={`stepBuilder__removeStep${step.id}`}
                size="small"
                aria-label={`Remove step ${index + 1}`}
                onClick={() => remove(step.id)}
              >
                <FontIcon variant="delete-round" />
              </IconButton>
            )}
            <FontIcon variant="arrow-right" size="x-large" color="gray" />
          </Stack>
        ))}
        <FontIcon variant="delete-round" size="x-large" color="danger" />
        <Typography>End</Typography>
      </Stack>

      {devices ? (
        steps.map((step) => (
          <Box key={step.id} hidden={step.id !== currentId}>
            <StepTab
              stepId={step.id}
              stored={step.stored}
              devices={devices}
              device={deviceOf(step)}
              wasDeviceChanged={step.pickedDeviceId !== undefined}
              onPickDevice={(deviceId) => pickDevice(step.id, deviceId)}
            />
          </Box>
        ))
      ) : (
        <WaitOrFailure
          read={read}
          text="The devices of this location could not be loaded."
          wait={<LegacyProgress variant="horizontal" />}
        />
      )}
    </Card>
  );
}
