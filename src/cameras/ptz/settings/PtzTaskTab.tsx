/*
 * Shows the camera's single task as a table of timed functions, with buttons to create, edit or
 * delete it and a switch to make it active. All data and writers come from `usePtzTasks`, which
 * reads the list and the active status separately. Editing happens in the dialog, on the list as a
 * whole, so the rows have no actions of their own.
 */
import AddIcon from "@mui/icons-material/Add";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import { ConfigurationToggleRow } from "~/device-page/controls/ConfigurationToggleRow";
import { useModalVisibility } from "~/ui/dialogs/ConfirmActionModal";
import { PtzDialog } from "./PtzDialog";
import { PtzTabFrame } from "./PtzTabFrame";
import { PtzTable } from "./PtzTable";
import { isNamedKind } from "./ptzRecords";
import { usePtzTasks } from "./usePtzTasks";

export function PtzTaskTab() {
  const { isVisible, openModal, closeModal } = useModalVisibility();
  const { reads, nameReads, isRead, isEmpty, rows, isStatusRead, status, deleteTasks, setTaskStatus } = usePtzTasks();
  // There is one task at most, so one button serves for both creating and editing, and the dialog
  // gets the same text.
  const editOrAddText = isEmpty ? "Create Task" : "Edit Task";

  // The switch needs a task to act on and a known status, so it waits for both. Deleting names no
  // record because it clears the whole list, and it turns the status off too. The Number cell
  // stays blank for scanning functions, which would otherwise show a meaningless 0.
  return (
    <PtzTabFrame
      heading="Task"
      sentence="A task is a collection of other functions, like presets, traces, and groups. There can only be one task."
      read={reads}
      nameReads={nameReads}
      buttons={
        <>
          <Button variant="text" color="error" disabled={isEmpty} onClick={() => deleteTasks({})}>
            Delete Task
          </Button>
          <Button variant="contained" startIcon={<AddIcon />} disabled={!isRead} onClick={openModal}>
            {editOrAddText}
          </Button>
        </>
      }
    >
      <Stack spacing={6}>
        <PtzTable
          rows={rows}
          idOf={({ id }) => id}
          columns={[
            { header: "Start time", cell: ({ startTime }) => startTime },
            { header: "End time", cell: ({ endTime }) => endTime },
            { header: "Function", cell: ({ ptzFunction }) => ptzFunction },
            { header: "Number", cell: ({ ptzFunction, ptzFunctionId }) => isNamedKind(ptzFunction) && ptzFunctionId },
          ]}
        />
        <ConfigurationToggleRow
          type="ptzDisplay"
          name="runTaskToggle"
          title="Run Task"
          subtitle="Set task as active"
          checked={status}
          disabled={isEmpty || !isStatusRead}
          onChange={(_event, isOn) => setTaskStatus({ status: isOn })}
        />
      </Stack>
      <PtzDialog type="Task" editOrAddText={editOrAddText} isOpen={isVisible} closeModal={closeModal} />
    </PtzTabFrame>
  );
}
