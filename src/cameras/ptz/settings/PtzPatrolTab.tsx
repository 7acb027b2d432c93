/*
 * Lists the patrol slots with their actions and keeps no state of its own, as each row brings both
 * its data and the callbacks for its slot from `usePtzPatrols`. Starting a recording from the row
 * menu makes the name cell offer Cancel and Save, while the slot's number goes to the frame for
 * the countdown over the live picture.
 */
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import { PtzRowActionsMenu } from "./PtzRowActionsMenu";
import { PtzTabFrame } from "./PtzTabFrame";
import { PtzTable, RunButtons } from "./PtzTable";
import { type PtzPatrolRow, usePtzPatrols } from "./usePtzPatrols";

export function PtzPatrolTab() {
  // `recordingSlot` must be undefined when nothing is being recorded, because the frame tests for
  // exactly that before it shows a countdown.
  const { read, rows, recordingSlot } = usePtzPatrols();

  // Until the patrols are read, a recorded slot looks empty, and recording into it would replace its path.
  const actions = (row: PtzPatrolRow) =>
    read.currentData && (
      <>
        <RunButtons subject={`patrol ${row.patrolId}`} disabled={row.isEmpty} onRun={row.run} onStop={row.stop} />
        <PtzRowActionsMenu type="Patrol" rowParams={row} disableOption={row.isEmpty} runStart={row.startRecording} runDelete={row.remove} />
      </>
    );

  // An empty slot has nothing to run, stop or delete, so `isEmpty` disables those actions but not
  // the start of a recording.
  return (
    <PtzTabFrame
      heading="Patrol"
      sentence="Patrol allows you to program the camera to pan, tilt, and zoom along a path that you create using the camera controls."
      read={read}
      recordingSlot={recordingSlot}
    >
      <PtzTable
        rows={rows}
        idOf={({ patrolId }) => patrolId}
        columns={[
          { header: "Slot", cell: ({ patrolId }) => patrolId },
          { header: "Name", cell: (row) => <PtzPatrolNameCell row={row} /> },
          { header: "Actions", cell: actions, align: "right" },
        ]}
      />
    </PtzTabFrame>
  );
}

/**
 * The buttons belong to the row that is being recorded and call that row's own callbacks.
 */
function PtzPatrolNameCell({ row }: { row: PtzPatrolRow }) {
  return (
    <Stack direction="row" sx={{ alignItems: "center", flexWrap: "wrap" }}>
      <Box sx={{ mr: "auto" }}>{row.patrolName}</Box>
      {row.isRecording && (
        <div>
          <Button variant="text" size="large" sx={{ px: 2 }} onClick={row.cancel}>
            Cancel
          </Button>
          <Button variant="text" size="large" sx={{ px: 2 }} onClick={row.save}>
            Save
          </Button>
        </div>
      )}
    </Stack>
  );
}
