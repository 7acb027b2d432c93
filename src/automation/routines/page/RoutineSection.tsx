import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ComponentType } from "react";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { storedRoutine, useSendRoutineCommand } from "../keysteadRoutinesDeviceIdV1.slice";
import { type OneRoutine, outcomeOf, type RoutineSectionRecord } from "../routine";
import { type ControlChange, type ControlProps, resolveExtraParameters } from "./controlRules";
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
  const controls = section.objects ?? [];
  if (section.hidden) return null;

  async function sendRoutineCommand({ name: id, command, value, extraParameters: links }: ControlChange) {
    setIsCommandInFlight(true);
    const extraParameters = resolveExtraParameters(links, controls);
    // A picker sends with each key, and its last value must be the last to arrive.
    const result = await storedRoutine({ deviceId, routineId }).write(() =>
      send({ id, command, value, extraParameters, deviceId, routineId }),
    );
    setIsCommandInFlight(false);
    if (outcomeOf(result) !== "done") enqueueErrorSnackbar("There was an issue updating the routine.");
  }

  return (
    <Stack component="section" spacing={3}>
      {section.label && (
        <Typography variant="h6" component="h3">
          {section.label}
        </Typography>
      )}
      {controls
        .filter(({ hidden }) => !hidden)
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
