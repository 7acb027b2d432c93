/*
 * Builds the page's submit handler. It compares the submitted values with the stored mode and
 * rows, then writes the mode first and the changed rows after it, in the order given. The outcome
 * is told in snackbars.
 */
import type { UseFormReturn } from "react-hook-form";
import { getChangedValues } from "~/ui/form/changedValues";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import type { DiagMode } from "../controller/castlineRecords";
import { setDiagMode } from "../controller/system";
import { updateEndpoint } from "../endpoints/group";
import { updateVideoWall } from "../video-walls/vidwall";
import { diagSwitches, modeToSet, type RowValues, type SystemRow, type SystemValues } from "./systemValues";

/**
 * Holds changed members only: a new name gives { settings: { name } }, so the index isn't sent
 * along.
 */
type RowChange = { [Member in keyof RowValues]?: Partial<RowValues[Member]> };

const isEmpty = (record: object) => Object.keys(record).length === 0;

function writeRow(deviceId: string, { kind, id }: SystemRow, change: RowChange) {
  if (kind === "vidwall") return updateVideoWall({ deviceId, vidwallId: id, ...change });
  return updateEndpoint({ deviceId, endpointId: id, type: kind, ...change });
}

type Stored = { controllerId: string; rows: SystemRow[]; mode?: DiagMode };

/** Writes what differs from the latest reads, one entry after another. */
export function useSystemSave(form: UseFormReturn<SystemValues>, { controllerId, rows, mode }: Stored) {
  const { enqueueInfoSnackbar, enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();

  async function writeMode(newMode: DiagMode) {
    try {
      await setDiagMode(controllerId, newMode);
      // Sets both switches to match the one mode written: after "cycle", "identify" goes off even
      // if the user had turned it on.
      form.setValue("system", diagSwitches(newMode));
      return true;
    } catch {
      enqueueErrorSnackbar("Unable to set diagnostic mode");
      return false;
    }
  }

  return async function save(values: SystemValues) {
    const switches = mode && values.system ? getChangedValues(values.system, diagSwitches(mode)) : {};
    const changes = rows
      .map((row) => ({ row, change: getChangedValues(values[row.key] ?? {}, row.values) }))
      .filter(({ change }) => !isEmpty(change));
    if (isEmpty(switches) && changes.length === 0) return enqueueInfoSnackbar("No values have changed from the original");

    // A refused mode doesn't hold back the rows, but it suppresses the success message.
    const isModeSet = isEmpty(switches) || (await writeMode(modeToSet(switches)));
    try {
      // Waits for each write, as the order matters. The first failure ends the loop: earlier rows
      // stay written, later ones are not sent.
      for (const { row, change } of changes) await writeRow(controllerId, row, change);
      if (isModeSet) enqueueSuccessSnackbar("Settings saved successfully.");
      return isModeSet;
    } catch {
      enqueueErrorSnackbar("Update failed, please try again.");
    }
  };
}
