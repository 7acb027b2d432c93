/*
 * Draws the page on which a command is created or edited; the presence of a commandId in the route
 * decides which. The page first reads the stored command and the customer's locations, and mounts
 * the form only when the command read has data and the locations read has either data or an error.
 * The form can therefore take its starting values straight from its props. On submit the collected
 * values go through readCommandForm into a create or an update. Success shows a snackbar and
 * leaves the page, while a failure opens a dialog and keeps the form as it is.
 */
import RestartAlt from "@mui/icons-material/RestartAlt";
import Alert from "@mui/material/Alert";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { type ReactNode, useState } from "react";
import { useParams } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { LocationsActions } from "~/services/facades/LocationsActions";
import { withLostAnswer } from "~/services/failure";
import type { Location } from "~/services/slices/Location";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormActions } from "~/ui/form/FormActions";
import { Card } from "~/ui/older/Card";
import { Input } from "~/ui/older/fields/Input";
import { LegacyFieldLabel } from "~/ui/older/fields/LegacyFieldLabel";
import { LegacySelect } from "~/ui/older/fields/LegacySelect";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { PageContent } from "~/ui/page/PageContent";
import { PageTitle } from "~/ui/page/PageTitle";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { commandsAddress } from "../../clientServiceAddresses";
import { useDialogs } from "../../useDialogs";
import type { ClientCommand } from "../ClientCommand";
import { storedCommand, useCreateCommandMutation, useDeleteCommandsMutation, useUpdateCommandMutation } from "../commands.slice";
import { DelayCard, IconPicker } from "./commandChoices";
import { readCommandForm } from "./commandForm";
import { StepBuilder } from "./StepBuilder";

const OK = { closeButtonContent: "Ok" };

/**
 * The key remounts the whole page when the route changes to another command. Without it, React
 * would keep the form's state and the default values of the command shown before.
 */
export function AddEditCommand() {
  const { commandId } = useParams();
  return <CommandPage key={commandId} commandId={commandId} />;
}

function CommandPage({ commandId }: { commandId?: string }) {
  const ids = useLocationIds();
  const { goBackOr } = useLeaveScreen();
  const goBack = () => goBackOr(commandsAddress(ids));
  // A new command has nothing to read, so the read yields an empty list. Both modes then take the
  // same path below: data is present, and command is undefined for a new one.
  const stored = useFreshRead(async () => (commandId ? storedCommand(ids.locationId, commandId).read() : { items: [] }));
  const locations = useFreshRead(async () => (await LocationsActions.readv2({ customerId: ids.customerId })).data.items);
  const command = stored.currentData?.items.at(0);

  function drawBody() {
    // The command is indispensable, the locations are not: an error in their read is enough to go
    // on, since the form can work without their names.
    if (!stored.currentData || !(locations.currentData || locations.error)) {
      return <WaitOrFailure read={stored} text="The command could not be loaded." wait={<LegacyProgress variant="horizontal" />} />;
    }
    // This has to come after the check for data. Before the read has answered, command is
    // undefined too, and a command still loading would be reported as missing.
    if (commandId && !command) return <Alert severity="error">The command could not be found.</Alert>;
    // The wait is null because the form is already usable here; only a failure of the locations is
    // worth a message, and the form shows it inside its first card.
    const failure = <WaitOrFailure read={locations} text="The customer's locations could not be loaded." wait={null} />;
    return <CommandForm command={command} locations={locations.currentData} locationsFailure={failure} onCancel={goBack} />;
  }

  return (
    <Stack sx={{ gap: 3, pt: 3 }}>
      <PageTitle backArrow backClickHandler={goBack} IconComponent={RestartAlt} title={commandId ? "Edit Command" : "Add New Command"} />
      {drawBody()}
    </Stack>
  );
}

/**
 * Without a command the form creates one. Without locations it offers no location select, and a
 * new command stays with the location of the route.
 */
type FormProps = { command?: ClientCommand; locations?: Location[]; locationsFailure: ReactNode; onCancel(): void };

function CommandForm({ command, locations, locationsFailure, onCancel }: FormProps) {
  const ids = useLocationIds();
  // Only a new command can change this, through the select; for an existing one it stays at the
  // command's own location. StepBuilder receives it too, and starts its steps over when it
  // changes.
  const [locationId, setLocationId] = useState(command?.locationId ?? ids.locationId);
  const [createCommand] = useCreateCommandMutation();
  const [updateCommand] = useUpdateCommandMutation();
  const [deleteCommands, deleting] = useDeleteCommandsMutation();
  const { confirm, alert } = useDialogs();
  const { enqueueSuccessSnackbar } = useSnackbar({ autoHideDuration: 3000 });
  const { returnTo } = useLeaveScreen();

  // Reading the form happens inside the try, so an exception from readCommandForm ends in the same
  // dialog as a failed request. The return in the catch keeps the success message and the
  // navigation from running after a failure.
  async function save(values: Record<string, unknown>) {
    try {
      const settings = readCommandForm(values, locationId);
      if (command) {
        const { commandId } = command;
        // unwrap makes a failed mutation throw. Without it the call would resolve with an error
        // field, and the code would go on to announce a saved command.
        await storedCommand(ids.locationId, commandId).write(() =>
          updateCommand({ ...settings, commandId, replaceIfExists: true }).unwrap(),
        );
      } else {
        // A create sends replaceIfExists as false and passes no commandId of its own, whereas the
        // update above names the command and sends true.
        await createCommand({ ...settings, replaceIfExists: false }).unwrap();
      }
    } catch (failure) {
      const reason = "An error occurred while trying to save the command. Please try again.";
      return alert("Cannot Save Command", withLostAnswer(reason, failure), OK);
    }
    enqueueSuccessSnackbar("Command Saved");
    returnTo(commandsAddress(ids));
  }

  // Asks first, and sends nothing unless the user confirms. A failure leaves the user on the form
  // with a dialog, so the deletion can be tried again.
  async function remove(commandId: string) {
    const isWanted = await confirm("Delete Command?", "Are you sure you want to delete this command?", {
      confirmButtonContent: "Confirm",
      confirmButtonId: "addEditCommand__deleteCommand__confirm",
      closeButtonContent: "Cancel",
      closeButtonId: "addEditCommand__deleteCommand__cancel",
    });
    if (!isWanted) return;
    // There is no unwrap here, so the mutation resolves even when it fails, and the error has to
    // be taken from the result instead of being caught.
    const { error } = await deleteCommands({ ids: [commandId] });
    if (error) {
      const reason = "An error occurred while trying to delete the command. Please try again.";
      return alert("Cannot Delete Command", withLostAnswer(reason, error), OK);
    }
    enqueueSuccessSnackbar("Command Deleted");
    // Opens the list of the location the command belonged to, which need not be the one in the
    // route.
    returnTo(commandsAddress({ ...ids, locationId }));
  }

  // Saving is disabled while a deletion is running, so that an update is not sent for a command
  // that is just being removed.
  const footer = (
    <FormActions
      rightAligned
      onCancel={onCancel}
      closeButtonId="addEditCommand__cancelButton"
      confirmButtonId="addEditCommand__saveButton"
      confirmButtonDisabled={deleting.isLoading}
    />
  );

  // The location appears as plain text for an existing command and as a select for a new one. If
  // the locations failed to load, the text stays blank and the select is left out.
  return (
    <PageContent onSubmit={save} footer={footer} sx={{ overflow: "visible" }}>
      <Stack sx={{ gap: 3 }}>
        <Card>
          <Box
            sx={{ display: "grid", gridTemplateColumns: { xs: "minmax(0, 1fr)", md: "1fr 1fr auto" }, alignItems: "start", columnGap: 4 }}
          >
            <Input
              id="addEditCommand__commandName"
              name="commandName"
              label="Command Name"
              placeholder="Enter Command Name"
              required
              maxLength={30}
              defaultValue={command?.name}
            />
            {command && (
              <div>
                <LegacyFieldLabel label="Location" />
                <Typography sx={{ py: { md: 1.5 } }}>{locations?.find((location) => location.locationId === locationId)?.name}</Typography>
              </div>
            )}
            {!command && locations && (
              <LegacySelect
                id="addEditCommand__commandLocation"
                name="commandLocation"
                label="Location"
                value={locationId}
                onChange={setLocationId}
                getItemList={() => locations.map((location) => ({ name: location.name, value: location.locationId }))}
              />
            )}
            {command && (
              <Button
                id="addEditCommand__deleteButton"
                variant="outlined"
                color="error"
                loading={deleting.isLoading}
                onClick={() => remove(command.commandId)}
                sx={{ my: 3, justifySelf: "start" }}
              >
                Delete Command
              </Button>
            )}
          </Box>
          {locationsFailure}
          <IconPicker storedIcon={command?.icon} />
        </Card>
        <StepBuilder storedSteps={command?.steps} locationId={locationId} />
        <DelayCard storedSeconds={command?.delayAfterRun} />
      </Stack>
    </PageContent>
  );
}
