import type { UseFormReturn } from "react-hook-form";
import { queryClient } from "~/services/queryClient";
import { getChangedValues } from "~/ui/form/changedValues";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import {
  type CastlineReceiver,
  type CastlineTransmitter,
  type CastlineVideoWall,
  type DiagMode,
  isInWall,
} from "../controller/castlineRecords";
import { setDiagMode } from "../controller/system";
import { diagModeQuery, patchAnswer, receiversQuery, transmittersQuery, videoWallsQuery } from "../controller/systemQueries";
import { updateEndpoint } from "../endpoints/group";
import { updateVideoWall } from "../video-walls/vidwall";
import { diagSwitches, modeToSet, type RowValues, type SystemRow, type SystemValues } from "./systemValues";

type RowChange = { [Member in keyof RowValues]?: Partial<RowValues[Member]> };

const isEmpty = (record: object) => Object.keys(record).length === 0;

function writeRow(deviceId: string, { kind, id }: SystemRow, change: RowChange) {
  if (kind === "vidwall") return updateVideoWall({ deviceId, vidwallId: id, ...change });
  return updateEndpoint({ deviceId, endpointId: id, type: kind, ...change });
}

/** A wall's source is also that of its receivers. */
async function rememberWallSource(controllerId: string, wallId: number, pairedTx: number) {
  const wall = queryClient.getQueryData(videoWallsQuery(controllerId).queryKey)?.find(({ id }) => id === wallId);
  if (!wall) return;
  await patchAnswer<CastlineReceiver[]>(receiversQuery(controllerId).queryKey, (receivers) =>
    receivers.map((one) => (isInWall(wall, one) ? { ...one, pairedTx } : one)),
  );
}

/** Until the next poll, a second save is compared with what the first one wrote. */
async function rememberRow(controllerId: string, { kind, id }: SystemRow, { settings, associations }: RowChange) {
  switch (kind) {
    case "group_rx":
      return patchAnswer<CastlineReceiver[]>(receiversQuery(controllerId).queryKey, (receivers) =>
        receivers.map((one) => (one.endpointId === id ? { ...one, ...settings, pairedTx: associations?.paired_tx ?? one.pairedTx } : one)),
      );
    case "group_tx":
      return patchAnswer<CastlineTransmitter[]>(transmittersQuery(controllerId).queryKey, (transmitters) =>
        transmitters.map((one) => (one.groupId === id ? { ...one, ...settings } : one)),
      );
    case "vidwall":
      if (associations?.paired_tx !== undefined) await rememberWallSource(controllerId, id, associations.paired_tx);
      return patchAnswer<CastlineVideoWall[]>(videoWallsQuery(controllerId).queryKey, (walls) =>
        walls.map((one) =>
          one.id === id
            ? { ...one, settings: { ...one.settings, ...settings }, associations: { ...one.associations, ...associations } }
            : one,
        ),
      );
  }
}

type Stored = { controllerId: string; rows: SystemRow[]; mode?: DiagMode };

/** Writes what differs from the latest reads, one entry after another. */
export function useSystemSave(form: UseFormReturn<SystemValues>, { controllerId, rows, mode }: Stored) {
  const { enqueueInfoSnackbar, enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();

  async function writeMode(newMode: DiagMode) {
    try {
      await setDiagMode(controllerId, newMode);
      await patchAnswer(diagModeQuery(controllerId).queryKey, () => newMode);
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

    const isModeSet = isEmpty(switches) || (await writeMode(modeToSet(switches)));
    try {
      for (const { row, change } of changes) {
        await writeRow(controllerId, row, change);
        await rememberRow(controllerId, row, change);
      }
      if (isModeSet) enqueueSuccessSnackbar("Settings saved successfully.");
    } catch {
      enqueueErrorSnackbar("Update failed, please try again.");
    }
  };
}
