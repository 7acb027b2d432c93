/*
 * Lists the traces, which are timed sequences of presets, and lets the user run, stop, edit,
 * delete or create them. Rows and writers come from `usePtzTraces`. A trace that was just created
 * can be listed before the camera has numbered it, and the table and its actions allow for that.
 */
import AddIcon from "@mui/icons-material/Add";
import Button from "@mui/material/Button";
import { useModalVisibility } from "~/ui/dialogs/ConfirmActionModal";
import { PtzDialog } from "./PtzDialog";
import { PtzRowActionsMenu } from "./PtzRowActionsMenu";
import { PtzTabFrame } from "./PtzTabFrame";
import { PtzTable, RunButtons } from "./PtzTable";
import { type ListedPtzTrace, MOST_TRACES } from "./ptzRecords";
import { usePtzTraces } from "./usePtzTraces";

export function PtzTraceTab() {
  const { isVisible, openModal, closeModal } = useModalVisibility();
  const { reads, rows, defaultValues, deleteTrace, runTrace, stopTrace } = usePtzTraces();

  // Running, stopping, editing and deleting all address a trace by its number, so a row without
  // one gets no actions until the number arrives.
  const actions = ({ traceId, traceName, presets }: ListedPtzTrace) =>
    traceId !== undefined && (
      <>
        <RunButtons subject={traceName} onRun={() => runTrace({ traceId })} onStop={() => stopTrace({ traceId })} />
        <PtzRowActionsMenu type="Trace" rowParams={{ traceId, traceName, presets }} runDelete={() => deleteTrace({ traceId, traceName })} />
      </>
    );

  // Creating stops at `MOST_TRACES`, and traces still without a number count towards it. Such a
  // row is keyed by its name, and changes to its number as key once that is known.
  return (
    <PtzTabFrame
      heading="Trace"
      sentence="A trace is a collection of presets. A trace makes it easier to monitor larger areas by automatically panning, tilting, and zooming between presets."
      read={reads}
      buttons={
        <Button variant="contained" startIcon={<AddIcon />} disabled={rows.length >= MOST_TRACES} onClick={openModal}>
          Create Trace
        </Button>
      }
    >
      <PtzTable
        rows={rows}
        idOf={({ traceId, traceName }) => traceId ?? traceName}
        columns={[
          { header: "ID", cell: ({ traceId }) => traceId },
          { header: "Name", cell: ({ traceName }) => traceName },
          { header: "Actions", cell: actions, align: "right" },
        ]}
      />
      <PtzDialog type="Trace" defaultValues={defaultValues} isOpen={isVisible} closeModal={closeModal} />
    </PtzTabFrame>
  );
}
