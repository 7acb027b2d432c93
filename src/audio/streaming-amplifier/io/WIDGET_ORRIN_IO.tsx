/*
 * Shows what is connected to an amplifier, from two polled reads: one answers the summary tiles
 * and the zone, output and input grids, the other the accessories. The first entry of the widget's
 * option list decides which of the optional cards appear, and whether accessories are read at all.
 * Each read fails on its own, so a failed accessories read leaves the rest of the page standing.
 */
import Alert from "@mui/material/Alert";
import CircularProgress from "@mui/material/CircularProgress";
import Grid from "@mui/material/Grid";
import Stack from "@mui/material/Stack";
import { devicePolling } from "~/device-page/record/deviceQueryOptions";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { optionList } from "~/services/devices/WidgetDescriptor";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useGetOrrinDeviceIdAccessoriesV1Query, useGetOrrinDeviceIdIoV1Query } from "./io.slice";
import { LocalInputsCard, OutputsCard, ZonesCard } from "./ioGrids";
import { OrrinIoTiles } from "./OrrinIoTile";

type Options = { hasZones?: boolean; hasOutputs?: boolean; hasAccessories?: boolean };

export default function OrrinIoWidget({ deviceId, widgetData }: WidgetProps) {
  // Without an option entry all three flags are undefined, which leaves the summary and the local
  // inputs.
  const { hasZones, hasOutputs, hasAccessories }: Options = optionList(widgetData)[0] ?? {};
  const [isOffered] = useSplitTreatment(FeatureFlag.lyrathStreamingAudioPoc);
  // `currentData` is empty while another device's first answer is awaited, where `data` would
  // still show the previous device.
  const { currentData: io, error, isLoading } = useGetOrrinDeviceIdIoV1Query({ deviceId }, { ...devicePolling, skip: !deviceId });
  const accessoriesRead = useGetOrrinDeviceIdAccessoriesV1Query({ deviceId }, { ...devicePolling, skip: !deviceId || !hasAccessories });
  // This has to follow the hooks, since React needs the same hooks in the same order on every
  // render.
  if (!isOffered) return null;

  // An error hides the tiles, even if an earlier answer is still cached.
  const groups = error ? [] : (io?.summaryGroups ?? []);
  // Stays undefined until an answer is there, which is what selects the waiting or failure text;
  // an empty list counts as an answer.
  const accessories = accessoriesRead.currentData?.accessories.map(({ name, type, isConnected }) => ({
    title: name,
    prefix: isConnected ? type : "Not connected",
    isActive: isConnected,
  }));

  // The grids outlive a failed poll as long as `io` holds an earlier answer. If the first read
  // fails, they give way to the warning.
  return (
    <Stack sx={{ gap: 2, mt: 2 }}>
      <div data-testid="WIDGET_ORRIN_IO">
        {error && <Alert severity="warning">The device is either updating or offline, check back later</Alert>}
        {isLoading && <CircularProgress aria-label="Loading" sx={{ display: "block", mx: "auto" }} />}
        <Grid container spacing={2}>
          {groups.map(({ title, items }) => (
            <Grid key={title} size={{ xs: 12, lg: 4 }}>
              <CollapseCard alwaysOpen title={title} boxSx={{ height: "100%" }} sx={{ height: "100%" }}>
                <OrrinIoTiles items={items} />
              </CollapseCard>
            </Grid>
          ))}
        </Grid>
      </div>
      {hasAccessories && (
        <CollapseCard title="Accessories">
          {accessories ? (
            <OrrinIoTiles items={accessories} />
          ) : (
            <WaitOrFailure read={accessoriesRead} text="The accessories could not be read." />
          )}
        </CollapseCard>
      )}
      {(io || !error) && (
        <>
          {hasZones && <ZonesCard zones={io?.zones} isLoading={isLoading} />}
          {hasOutputs && <OutputsCard outputs={io?.outputs} isLoading={isLoading} />}
          <LocalInputsCard inputs={io?.inputs} isLoading={isLoading} />
        </>
      )}
    </Stack>
  );
}
