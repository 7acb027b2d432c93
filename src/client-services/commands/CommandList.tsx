/*
 * Shows the commands of a location as a sortable table in which each can be run, edited, moved or
 * deleted. The commands and everything done to them come from `useCommandList`, while the devices
 * are read separately and decide only whether a command can be added. Each command becomes a row
 * through `toRow`, with its status worked out once for the button and the text beside it. While an
 * action is in progress the whole table is dimmed and takes no input.
 */
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { Link } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { encodeSegment } from "~/services/requests";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FontIcon } from "~/ui/icons/FontIcon";
import { DragHandle } from "~/ui/lists/DragHandle";
import { Card } from "~/ui/older/Card";
import { Table } from "~/ui/older/table/Table";
import type { TableColumn } from "~/ui/older/table/tableModel";
import { TextLink } from "~/ui/text/TextLink";
import { commandsAddress } from "../clientServiceAddresses";
import { FeatureHeader, HouseholdSwitch } from "../HouseholdSwitch";
import { type ClientCommand, CommandStatus, shownStatus } from "./ClientCommand";
import { CommandRunButton, CommandStatusText } from "./CommandRunButton";
import { useListCommandDevicesQuery } from "./commands.slice";
import { useCommandList } from "./useCommandList";

/**
 * Each `name` is the key under which `toRow` returns the cell, so the two have to change together.
 */
const columns: TableColumn[] = [
  { name: "sort", id: "commandsSort__header", label: "Sort", width: 48, padding: 1 },
  { name: "run", id: "commandsRun__header", label: "Run", align: "center", width: 72, padding: 1 },
  { name: "command", id: "commandsCommand__header", label: "Command" },
  { name: "edit", id: "commandsEdit__header", label: "Edit", align: "center", width: 48, padding: 1 },
  { name: "delete", id: "commandsDelete__header", label: "Delete", align: "center", width: 56, padding: 1 },
];

/**
 * Dims the whole table while it is busy, or single rows while another command executes.
 */
const tableLook = { "&[aria-busy=true], & .inactiveRow": { opacity: 0.5 } };

export function CommandList() {
  const ids = useLocationIds();
  const url = commandsAddress(ids);
  const devices = useListCommandDevicesQuery({ locationId: ids.locationId }, ON_OPENING);
  // False while the devices are being read, after a failed read and for a location without any. In
  // these cases the add button is disabled and the empty table offers no link to the editor.
  const hasDevices = Boolean(devices.currentData?.items.length);
  const { commands, progress, refetch, isInProgress, run, reorder, remove } = useCommandList(ids.locationId);
  // Looks at the stored status, so a command that is merely waiting does not dim the others.
  // Without an executing command this is undefined and no row is dimmed.
  const executing = commands.find(({ status }) => status === CommandStatus.Executing);

  // The cells are keyed by column name, while `key` and `addClass` concern the row as a whole. The
  // numbers in the button ids count from 1 by position, so they move with the order and do not
  // identify a command. The edit link uses the command's own id.
  function toRow(command: ClientCommand, index: number) {
    const { commandId, name, icon, lastRun } = command;
    // Differs from the stored status in two cases. A command without steps is shown as
    // unavailable, and a finished one becomes available again once its rest is over, so
    // "DONE_WITH_ERRORS" turns into "AVAILABLE_WITH_ERRORS". The time is taken at rendering, so
    // the change appears only when the list renders again.
    const status = shownStatus(command);
    return {
      key: commandId,
      addClass: executing && executing !== command ? "inactiveRow" : undefined,
      sort: (
        <DragHandle aria-label={`Reorder ${name}`}>
          <FontIcon variant="menu-launch" size="x-large" color="disabled" />
        </DragHandle>
      ),
      run: <CommandRunButton name={name} status={status} icon={icon} onClick={() => run(command)} />,
      command: (
        <>
          <Typography variant="h5" sx={{ overflowWrap: "anywhere" }}>
            {name}
          </Typography>
          <CommandStatusText status={status} lastRun={lastRun} />
        </>
      ),
      edit: (
        <IconButton component={Link} to={`${url}/${encodeSegment(commandId)}/edit`} aria-label={`Edit Command ${commandId}`}>
          <FontIcon id={`commandsTable__editButton-${index + 1}`} variant="edit" color="primary" />
        </IconButton>
      ),
      delete: (
        <IconButton id={`commandsTable__deleteButton-${index + 1}`} aria-label={`Delete ${name}`} onClick={() => remove(command)}>
          <FontIcon variant="trash" color="primary" />
        </IconButton>
      ),
    };
  }

  // The two reads fail separately: without the devices the commands can still be seen and run,
  // whereas a failed command list replaces the table with an offer to reload. `wait={null}` leaves
  // the place of the device message empty during its read. `inert` blocks clicks, focus and
  // dragging while an action is in progress, which `aria-busy` alone would not do, as it only
  // announces the state and triggers the dimming.
  return (
    <Stack sx={{ gap: 3 }}>
      <Button
        id="addCommand__button"
        variant="contained"
        startIcon={<FontIcon variant="add" />}
        component={Link}
        to={`${url}/add`}
        disabled={!hasDevices}
        sx={{ alignSelf: "flex-start" }}
      >
        Add Command
      </Button>
      <WaitOrFailure read={devices} text="The devices of this location could not be loaded." wait={null} />
      <Card noPadding>
        <FeatureHeader title="Action Commands" level="h3">
          <HouseholdSwitch
            flag="hasCommandsEnabled"
            id="toggle-commands"
            ariaLabel="Toggle Commands"
            enabledText="Commands enabled."
            disabledText="Commands disabled."
            failureText="Commands could not be enabled."
          />
        </FeatureHeader>
        {progress === "failed" ? (
          <ReadFailure text="Your commands could not be loaded." onReload={refetch} />
        ) : (
          <Box aria-busy={isInProgress} inert={isInProgress} sx={tableLook}>
            <Table
              sortable
              useDragHandle
              onSortEnd={reorder}
              columnConfig={columns}
              rowData={commands.map(toRow)}
              isLoading={progress === "waiting"}
              noResultsIcon="popup-alert"
              noResultsTitle="No commands exist for this location."
              noResultsDescription={hasDevices ? <TextLink to={`${url}/add`}>Please add a command to continue.</TextLink> : null}
            />
          </Box>
        )}
      </Card>
    </Stack>
  );
}
