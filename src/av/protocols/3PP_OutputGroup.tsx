/*
 * Shows a device's outputs as cards with a select that switches the input of each. The widget
 * turns the raw protocol components into `Output` records, then draws them in the newer or the
 * older look. Both cards build the command with `switchAction` and send it through the hub. They
 * differ in timing: the newer card shows the new input once the command is taken, while the older
 * one shows it at once and goes back on failure.
 */
import Grid from "@mui/material/Grid";
import MenuItem from "@mui/material/MenuItem";
import Paper from "@mui/material/Paper";
import Select from "@mui/material/Select";
import Typography from "@mui/material/Typography";
import { DeviceWidgetCollapsible } from "~/device-page/cards/DeviceWidgetCollapsible";
import { useNewerLook } from "~/device-page/cards/useNewerLook";
import { componentsOf, type Fields, textOf } from "~/device-page/protocols/protocolData";
import { type ActionTarget, attemptFailed, useHubPerformAction } from "~/device-page/protocols/useHubPerformAction";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { listOf } from "~/services/listOf";
import { useFollowingState } from "~/ui/fields/useFollowingState";
import { Card } from "~/ui/older/Card";
import { LegacySelect } from "~/ui/older/fields/LegacySelect";
import { sizes } from "~/ui/theme/ThemeTokens";
import { CardGroup } from "./older/CardGroup";

/**
 * Turns loosely typed protocol fields into text, so the cards need no checks of their own. An
 * output whose number reads as empty becomes "0".
 */
const readOutput = (props: Fields) => ({
  number: textOf(props.number) || "0",
  name: textOf(props.name),
  action: textOf(props.action),
  inputs: listOf(props.inputs).map(textOf),
  selectedInput: textOf(props.selectedInput),
});

type Output = ReturnType<typeof readOutput>;
type CardProps = { output: Output; target: ActionTarget };

/**
 * The input is sent as its position in the list, counted from 0. With action "route", number "2"
 * and inputs "HDMI 1" and "HDMI 2", choosing "HDMI 2" gives "route:2,1". For a name that occurs
 * twice, `indexOf` finds the first, and the order of `inputs` must stay as the device gave it.
 */
const switchAction = ({ action, number, inputs }: Output, input: string) => `${action}:${number},${inputs.indexOf(input)}`;

export default function ProtocolOutputsWidget({ deviceDetails, widgetData }: WidgetProps) {
  const isNewer = useNewerLook();
  const title = textOf(widgetData.title) || "Outputs";
  const target = { deviceDetails, protocol: widgetData.protocol };
  // The number later serves as the React key, so outputs need different numbers to keep their
  // state apart.
  const outputs = componentsOf(widgetData.content, "OutputCard").map(({ props }) => readOutput(props));

  if (!isNewer) {
    return (
      <CardGroup title={title} className="OutputGroup" columnWidth={`15 * ${sizes.normal}`}>
        {outputs.map((output) => (
          <OlderOutputCard key={output.number} output={output} target={target} />
        ))}
      </CardGroup>
    );
  }
  return (
    <DeviceWidgetCollapsible title={title} connectionState={deviceDetails.connectionState}>
      <Grid container spacing={2} sx={{ width: "100%" }}>
        {outputs.map((output) => (
          <Grid key={output.number} size={{ xs: 12, sm: 6, md: 3 }}>
            <OutputCard output={output} target={target} />
          </Grid>
        ))}
      </Grid>
    </DeviceWidgetCollapsible>
  );
}

function OutputCard({ output, target }: CardProps) {
  const { number, name, inputs } = output;
  const { perform, isBusy, isConnected } = useHubPerformAction(target);
  // Starts from the record's input and follows it, while a choice that was taken can set it in
  // between.
  const [selected, setSelected] = useFollowingState(output.selectedInput);

  function choose(input: string) {
    perform(switchAction(output, input), {
      success: `${name || "Output"} changed to ${input}.`,
      failure: attemptFailed(`change ${name || "output"}`),
      // The select keeps the former input until this runs, so a failed change needs no undoing.
      onTaken: () => setSelected(input),
    });
  }

  // The select shows blank if the current input is not in the list, because Material UI warns
  // about a value without a matching option. Repeated names are offered once, as the name is both
  // key and value.
  return (
    <Paper variant="outlined" sx={{ display: "flex", flexDirection: "column", height: "100%", p: 2 }}>
      <Typography component="h3" sx={{ fontWeight: "bold" }}>
        Output {number}
      </Typography>
      <Typography variant="body2" color="textSecondary" sx={{ flex: 1, mb: 2 }}>
        {name}
      </Typography>
      <Select
        fullWidth
        size="small"
        value={inputs.includes(selected) ? selected : ""}
        disabled={!isConnected || isBusy}
        inputProps={{ "aria-label": `Input of output ${number}` }}
        onChange={(event) => choose(event.target.value)}
      >
        {[...new Set(inputs)].map((input) => (
          <MenuItem key={input} value={input}>
            {input}
          </MenuItem>
        ))}
      </Select>
    </Paper>
  );
}

function OlderOutputCard({ output, target }: CardProps) {
  const { perform, isBusy, isConnected } = useHubPerformAction(target, "older");
  const [selected, setSelected] = useFollowingState(output.selectedInput);

  async function choose(input: string) {
    // Leaves before the selection is touched, as a command without an action would be no more than
    // ":2,1".
    if (!output.action) return;
    // Shown before the hub has answered; the select is disabled while the command is busy.
    setSelected(input);
    const failure = attemptFailed(`change ${output.name || "output"}`);
    // `selected` is still the value from the render in which `choose` was made, that is the input
    // before this choice, so it can be used to go back.
    if (!(await perform(switchAction(output, input), { failure }))) setSelected(selected);
  }

  // An output without inputs keeps its number and name but has no select.
  return (
    <Card className="OutputCard">
      <Typography variant="h3">Output {output.number}</Typography>
      <Typography variant="body2" color="textSecondary" sx={{ mb: 2 }}>
        {output.name}
      </Typography>
      {output.inputs.length > 0 && (
        <LegacySelect
          label="Selected Input"
          value={selected}
          disabled={!isConnected || isBusy}
          isLoading={isBusy}
          getItemList={() => [...new Set(output.inputs)].map((input) => ({ name: input, value: input }))}
          onChange={choose}
        />
      )}
    </Card>
  );
}
