/*
 * Lets the user choose which zone an SPL wallplate monitors and saves the choice at once. The
 * zones and the current one come from the mapping query; a choice goes through the command runner
 * to the mutation, wrapped in the stored mapping's write. After a successful save the device is
 * updated as well.
 */
import Typography from "@mui/material/Typography";
import { useDevice } from "~/device-page/DeviceContext";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isUnreachable } from "~/services/devices/ConnectionState";
import { useCommand } from "~/ui/writes/useCommand";
import { PlateRow } from "../plates/PlateRow";
import { SettingSelect } from "../SettingControls";
import { storedZoneMapping, useGetAurixSplmaptozoneV1Query, usePostAurixSplmaptozoneV1Mutation } from "./ambientNoise.slice";

export default function SplMapToZoneWidget({ deviceId, deviceDetails }: WidgetProps) {
  const read = useGetAurixSplmaptozoneV1Query({ deviceId });
  const [postMapping] = usePostAurixSplmaptozoneV1Mutation();
  const { onUpdateDevice } = useDevice();
  // Holds the zone ids asked for and not yet settled. The select shows the latest of them ahead of
  // the cached zone, so a choice does not jump back while it is being saved.
  const { run, underWay } = useCommand<number>();
  const options = (read.currentData?.zones ?? []).map(({ id, name }) => ({ value: id, label: name }));

  async function save(id: number) {
    const isSaved = await run({
      asked: id,
      send: () => storedZoneMapping(deviceId).write(() => postMapping({ deviceId, id }).unwrap()),
      success: "Successfully saved",
      failure: "Error, please try again",
    });
    // The plate's details name its zone too.
    if (isSaved) onUpdateDevice();
  }

  // The select's value may be "" because a plate can watch no zone. The options hold numeric ids,
  // so Number() narrows the type and leaves a chosen id as it is.
  return (
    <PlateRow read={read} title="Map to Zone" description="Set which Zone the SPL Wallplate monitors">
      {options.length ? (
        <SettingSelect<number | "">
          fullWidth
          label="Zone"
          options={options}
          value={underWay.at(-1) ?? read.currentData?.currentZone}
          disabled={isUnreachable(deviceDetails.connectionState)}
          onChange={(id) => save(Number(id))}
        />
      ) : (
        <Typography sx={{ flex: 1, textAlign: "center" }}>No Zones available</Typography>
      )}
    </PlateRow>
  );
}
