import InfoOutlined from "@mui/icons-material/InfoOutlined";
import Button from "@mui/material/Button";
import Card from "@mui/material/Card";
import IconButton from "@mui/material/IconButton";
import MenuItem from "@mui/material/MenuItem";
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import { useState } from "react";
import { useParams } from "react-router";
import { failureText } from "~/services/failure";
import { useKeySequence } from "~/ui/page/useKeySequence";
import { categoryBrand } from "../projectTypes";
import { DevicePageHeader } from "../system-management/DevicePageHeader";
import { CommandHelpCard, CommandParameterField, CommandResultCard } from "./commandParts";
import { type ControllerCommand, controllerCommands, isValidParam } from "./controllerCommands";
import { usePostKeysteadTerminalcommandV1Mutation } from "./terminalCommand.slice";

const commandKeys = Object.keys(controllerCommands).sort();

export function ControllerCommandsPage() {
  const { deviceId = "", categoryId } = useParams();
  const brand = categoryBrand(categoryId);
  return (
    <Stack spacing={3} sx={{ py: 3 }}>
      <DevicePageHeader
        title={`${brand} Controller Commands`}
        infoTooltip={`Under certain circumstances running specific commands on the ${brand} system may become necessary. The commands below offer flexibility for advanced users who have experience using the terminal. Caution should be exercised, and changes that may negatively impact the system should be avoided.`}
      />
      <CommandRunner key={deviceId} deviceId={deviceId} />
    </Stack>
  );
}

function CommandRunner({ deviceId }: { deviceId: string }) {
  const [key, setKey] = useState("");
  // Absent until something is typed: an untouched field shows no error.
  const [param, setParam] = useState<string>();
  const [isHelpShown, setIsHelpShown] = useState(true);
  // The hook follows only its newest request, and none after `reset`, so a late answer can't stand under another command.
  const [postCommand, { data, error, isLoading, reset }] = usePostKeysteadTerminalcommandV1Mutation();

  const command: ControllerCommand | undefined = controllerCommands[key];
  const canRun = command !== undefined && isValidParam(command, param ?? "");
  const outcome = error ? failureText(error, "The command could not be run. Please try again.") : (data?.result ?? "");

  function choose(chosen: string) {
    setParam(undefined);
    reset();
    setIsHelpShown(true);
    setKey(chosen);
  }

  function run() {
    if (canRun) postCommand({ deviceId, command: key, param: param?.trim() ?? "" });
  }

  // No gap: Enter counts however soon it follows the parameter's last character.
  useKeySequence([{ keys: ["Enter"], trigger: run }], 0);

  return (
    <>
      <Card variant="outlined" sx={{ display: "flex", flexDirection: "column", gap: 3, width: { lg: "50%" }, p: 3 }}>
        <Stack direction="row" sx={{ alignItems: "flex-start", gap: 1 }}>
          <TextField
            select
            id="terminal-commands_select"
            variant="outlined"
            size="small"
            label="Select"
            helperText="Please select Controller Command"
            value={key}
            onChange={({ target }) => choose(target.value)}
            sx={{ flex: 1, minWidth: 0 }}
          >
            {commandKeys.map((commandKey) => (
              <MenuItem key={commandKey} value={commandKey}>
                {controllerCommands[commandKey].name}
              </MenuItem>
            ))}
          </TextField>
          <IconButton aria-label="Command help" aria-pressed={isHelpShown} onClick={() => setIsHelpShown(!isHelpShown)}>
            <InfoOutlined color={isHelpShown ? "primary" : "action"} />
          </IconButton>
          <Button variant="contained" disabled={!canRun || isLoading} onClick={run}>
            Submit
          </Button>
        </Stack>
        {command?.allowParam && (
          <CommandParameterField key={key} label={command.paramLabel} hasError={param !== undefined && !canRun} onParamChange={setParam} />
        )}
        {command && isHelpShown && <CommandHelpCard command={command} />}
      </Card>
      <CommandResultCard result={isLoading ? "Loading..." : outcome} commandName={key} />
    </>
  );
}
