/*
 * Draws one section of a routine and sends the changes its controls report. Each visible control
 * gets its component by kind and the same onChange, which turns the change into a command for the
 * controller. Values of linked controls are looked up at the time of sending, not at the time of
 * the change. The answer goes back to the control as a boolean, by which it keeps or drops the
 * user's value.
 */
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ComponentType } from "react";
import { useCommand } from "~/ui/writes/useCommand";
import type { OneRoutine, RoutineControl, RoutineSectionRecord } from "../routine";
import { storedRoutine, useSendRoutineCommand } from "../routines.slice";
import { type ControlChange, type ControlProps, controlsBeside, resolveExtraParameters } from "./controlRules";
import { IconControl, TextControl, UnknownControl, UrlControl } from "./displayControls";
import { ListControl } from "./ListControl";
import { ButtonControl, MomentControl, NumberControl, OnOffControl, SliderControl, TextFieldControl } from "./sendingControls";

/**
 * Kinds that share a component are told apart there by control.type. MomentControl uses the type
 * as a key of momentFormats, so a further kind mapped to it needs a format as well.
 */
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

type Props = OneRoutine & { section: RoutineSectionRecord; setIsCommandInFlight(isInFlight: boolean): void };

export function RoutineSection({ section, deviceId, routineId, setIsCommandInFlight }: Props) {
  const [send] = useSendRoutineCommand();
  const { run } = useCommand();
  // This return has to stay below the hooks, which React needs to run in the same order at each
  // render.
  if (section.hidden) return null;

  async function sendRoutineCommand({ name: id, command, value, extraParameters: links, keepsOthersOpen }: ControlChange) {
    const stored = storedRoutine({ deviceId, routineId });
    // A link named "level" to a control whose latest value is 40 adds { name: "level", value: 40
    // }. A linked control without a value adds nothing.
    const post = (latest: RoutineControl[]) =>
      send({ id, command, value, extraParameters: resolveExtraParameters(links, latest), deviceId, routineId }).unwrap();
    if (!keepsOthersOpen) setIsCommandInFlight(true);
    // They go in order, and a control that this one is linked to may have been changed a moment ago.
    const isAccepted = await run({
      send: () => (links?.length ? stored.change(({ data }) => post(controlsBeside(id, data))) : stored.write(() => post([]))),
      failure: "There was an issue updating the routine.",
    });
    // The record is read again before the control hears of the refusal, so that it falls back to a
    // fresh value. A failure of this read is swallowed, or the line below would not run and the
    // fields would go on resting.
    if (!isAccepted) await stored.read().catch(() => {});
    if (!keepsOthersOpen) setIsCommandInFlight(false);
    return isAccepted;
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
              <Control {...control} onChange={sendRoutineCommand} />
            </div>
          );
        })}
      <Divider />
    </Stack>
  );
}
