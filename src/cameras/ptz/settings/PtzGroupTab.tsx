/*
 * Shows the slots of the camera's one group as a table, with actions for a single slot and buttons
 * for the whole group. Slots and their traces come from `usePtzGroup`, whose functions also write
 * the changes. Run and stop sit in a component of their own that calls the same hook for the same
 * device.
 */
import Button from "@mui/material/Button";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { PtzRowActionsMenu } from "./PtzRowActionsMenu";
import { PtzTabFrame } from "./PtzTabFrame";
import { PtzTable, RunButtons } from "./PtzTable";
import type { PtzGroupSlot } from "./ptzRecords";
import { usePtzGroup } from "./usePtzGroup";

export function PtzGroupTab() {
  // No close function is passed here, unlike in the form, because there is no dialog to close.
  const { read, traceRead, rows, isEmpty, clearSlot, deleteGroup } = usePtzGroup(useDeviceMatch().params.deviceId);

  // Until the group is read, a filled slot looks empty, and adding to it would replace its trace.
  const actions = (slot: PtzGroupSlot) =>
    read.currentData && (
      <PtzRowActionsMenu
        type="Group"
        rowParams={slot}
        disableOption={!slot.traceId}
        runDelete={() => clearSlot({ index: slot.index, traceName: slot.traceName, traceId: 0 })}
      />
    );

  // Rows are identified by slot number, since a trace id would not do: cleared slots share the id
  // 0. That 0 is also what `clearSlot` writes and what switches off the option in the row's menu.
  return (
    <PtzTabFrame
      heading="Group"
      sentence="The group function is a collection of traces. There is only one group which contains up to eight traces."
      read={read}
      nameReads={traceRead}
      buttons={
        <>
          <Button variant="text" color="error" disabled={isEmpty} onClick={() => deleteGroup({})}>
            Delete All
          </Button>
          <PtzGroupRunControls />
        </>
      }
    >
      <PtzTable
        rows={rows}
        idOf={({ index }) => index}
        columns={[
          { header: "Slot", cell: ({ index }) => index },
          { header: "Trace", cell: ({ traceName }) => traceName },
          { header: "Actions", cell: actions, align: "right" },
        ]}
      />
    </PtzTabFrame>
  );
}

/**
 * Takes the device from the route instead of props, so it can stand wherever a device route is
 * open.
 */
function PtzGroupRunControls() {
  const { isEmpty, runGroup, stopGroup } = usePtzGroup(useDeviceMatch().params.deviceId);
  return <RunButtons subject="group" size="large" disabled={isEmpty} onRun={() => runGroup({})} onStop={() => stopGroup({})} />;
}
