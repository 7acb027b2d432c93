import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ComponentType } from "react";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { storedRoutine, useSendRoutineCommand } from "../keysteadRoutinesDeviceIdV1.slice";
import { type OneRoutine, outcomeOf, type RoutineControl, type RoutineSectionRecord } from "../routine";
import { type ControlChange, type ControlProps, controlsBeside, resolveExtraParameters } from "./controlRules";
import { IconControl, TextControl, UnknownControl, UrlControl } from "./displayControls";
import { ListControl } from "./ListControl";
import { ButtonControl, MomentControl, NumberControl, OnOffControl, SliderControl, TextFieldControl } from "./sendingControls";

const controlsByKind = new Map<string, ComponentType<ControlProps>>([
  ["button", ButtonControl],
  ["checkbox", OnOffControl],
  ["date", MomentControl],
  ["datetime", MomentControl],
  ["icon", IconControl],
  ["list", ListControl],
  ["number", NumberControl],
  ["slider", SliderControl],
  ["switch", OnOffControl],
  ["text", TextControl],
  ["textfield", TextFieldControl],
  ["time", MomentControl],
  ["url", UrlControl],
]);

type Props = OneRoutine & { section: RoutineSectionRecord; isCommandInFlight: boolean; setIsCommandInFlight(isInFlight: boolean): void };

export function RoutineSection({ section, deviceId, routineId, isCommandInFlight, setIsCommandInFlight }: Props) {
  const [send] = useSendRoutineCommand();
  const { enqueueErrorSnackbar } = useSnackbar();
  if (section.hidden) return null;

  async function sendRoutineCommand({ name: id, command, value, extraParameters: links, keepsOthersOpen }: ControlChange) {
    const stored = storedRoutine({ deviceId, routineId });
    const post = (latest: RoutineControl[]) =>
      send({ id, command, value, extraParameters: resolveExtraParameters(links, latest), deviceId, routineId });
    if (!keepsOthersOpen) setIsCommandInFlight(true);
    // They go in order, and a control that this one is linked to may have been changed a moment ago.
    const request = links?.length ? stored.change(({ data }) => post(controlsBeside(id, data))) : stored.write(() => post([]));
    const outcome = await request.then(outcomeOf, (error) => outcomeOf({ error }));
    if (!keepsOthersOpen) setIsCommandInFlight(false);
    if (outcome !== "done") enqueueErrorSnackbar("There was an issue updating the routine.");
  }

  return (
    <Stack component="section" spacing={3}>
      {section.label && (
        <Typography variant="h6" component="h3">
          {section.label}
        </Typography>
      )}
      {section.objects
        ?.filter(({ hidden }) => !hidden)
        .map((control) => {
          const Control = controlsByKind.get(control.type) ?? UnknownControl;
          return (
            <div key={control.id}>
              <Control {...control} isWaitingForCommand={isCommandInFlight} onChange={sendRoutineCommand} />
            </div>
          );
        })}
      <Divider />
    </Stack>
  );
}
