/*
 * Reads a location's commands and offers running, reordering and deleting them, each with its own
 * question or message. The cached state is read first, because the commands in it decide how often
 * the subscription after it polls. Running and deleting go through one shared write helper, while
 * reordering handles its own result.
 */
import { ON_OPENING, useReadOnOpening } from "~/services/useReadOnOpening";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import type { Drop } from "~/ui/lists/DragArea";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useCommand } from "~/ui/writes/useCommand";
import { useDialogs, useFailureAlert } from "../useDialogs";
import { type ClientCommand, isChanging } from "./ClientCommand";
import { listCommands, useDeleteCommandsMutation, useReorderCommandMutation, useRunCommandMutation } from "./commands.slice";

const POLL_MS = 15_000;

/** A location's commands, followed while one runs or rests, and what can be done to them. */
export function useCommandList(locationId: string) {
  // Reads the cache without fetching; the request comes from the subscription below. Split this
  // way, the polling interval can depend on the data it refreshes.
  const read = listCommands.useQueryState({ locationId });
  const progress = useReadOnOpening(read);
  // currentData is undefined while another location's answer is awaited, so the former location's
  // commands are not shown under the new one. Until an answer is there the list is empty.
  const commands = (progress === "answered" && read.currentData?.items) || [];
  // Zero switches polling off, so a list in which nothing is changing causes no repeated requests.
  const pollingInterval = commands.some((command) => isChanging(command)) ? POLL_MS : 0;
  const { refetch } = listCommands.useQuerySubscription({ locationId }, { ...ON_OPENING, pollingInterval });
  useFailureAlert(progress === "failed", "Error", "Your commands could not be loaded.");

  const [runCommand] = useRunCommandMutation();
  const [reorderCommand, reordering] = useReorderCommandMutation();
  const [deleteCommands, deleting] = useDeleteCommandsMutation();
  const { confirm, alert } = useDialogs();
  const { enqueueSuccessSnackbar } = useSnackbar();
  const write = useCommand<string>();

  async function run({ commandId, name }: ClientCommand) {
    // A second click on a command whose run is still under way is ignored before the question is
    // asked.
    if (write.underWay.includes(commandId)) return;
    const question = (
      <>
        Run <b>{name}</b>?
      </>
    );
    if (!(await confirm("Run Command?", question))) return;
    write.run({
      asked: commandId,
      // unwrap turns a failed mutation into a rejected promise; without it the call would resolve
      // with an error inside and pass for a success.
      send: () => runCommand({ commandId }).unwrap(),
      failure: "Command could not be run. Please try again later.",
    });
  }

  async function reorder({ oldIndex, newIndex }: Drop) {
    if (oldIndex === newIndex) return;
    // Positions in the list start at 0 and displayOrder at 1, so a drop on the first place sends
    // 1. Without unwrap the result carries the error instead of throwing it.
    const { error } = await reorderCommand({ commandId: commands[oldIndex].commandId, displayOrder: newIndex + 1 });
    if (error) alert("An Unexpected Error Occurred.", "The actions could not be sorted. Please try again later.");
    else enqueueSuccessSnackbar("Commands successfully reordered");
  }

  async function remove({ commandId, name }: ClientCommand) {
    const buttons = { confirmButtonId: "confirmDeleteCommand__button", closeButtonId: "cancelDeleteCommand__button" };
    const question = (
      <>
        Are you sure you want to delete this command?
        <QuestionTarget lines={[name]} />
      </>
    );
    // Declining ends here, before anything is sent.
    if (!(await confirm("Delete Command?", question, buttons))) return;
    write.run({
      send: () => deleteCommands({ ids: [commandId] }).unwrap(),
      success: "Command successfully deleted.",
      failure: "Something went wrong. Please try again",
    });
  }

  // Covers reordering and deleting but not running, which is tracked per command in
  // write.underWay.
  return { commands, progress, refetch, isInProgress: reordering.isLoading || deleting.isLoading, run, reorder, remove };
}
