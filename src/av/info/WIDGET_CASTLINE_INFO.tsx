/*
 * Shows receivers, transmitters and video walls in three folding cards, all fed by a single
 * `useControllerSources` result. The lists only report what the user asks for: their callbacks set
 * `snapshotOf` or `unitToReboot`, and the widget then opens the matching dialog. Closing a dialog
 * clears its state, which unmounts it.
 */
import Stack from "@mui/material/Stack";
import { useState } from "react";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { DeviceSource } from "~/services/devices/deviceDetails";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { ListWait } from "~/ui/feedback/ListWait";
import { RebootDialog } from "../controller/RebootDialog";
import { TxSnapshotDialog } from "../controller/TxSnapshotDialog";
import { type RebootedUnit, ReceiverInfoList, TransmitterInfoList, VideoWallInfoList } from "./infoLists";
import { useControllerSources } from "./useControllerSources";

/** The controller's receivers, transmitters and walls at a glance. */
export default function CastlineInfo({ deviceId, widgetData }: WidgetProps) {
  const sources = useControllerSources(deviceId, widgetData.sources);
  // Undefined means closed. The test below compares with undefined, so an id of 0 would still open
  // the dialog, while a transmitter without a video endpoint opens nothing.
  const [snapshotOf, setSnapshotOf] = useState<number>();
  const [unitToReboot, setUnitToReboot] = useState<RebootedUnit>();

  const listProps = { sources, onReboot: setUnitToReboot };
  // These are only element descriptions. A list is mounted, and its hooks run, once loading is
  // over and the card below renders it.
  const sections = [
    { title: "Receivers", list: <ReceiverInfoList {...listProps} /> },
    { title: "Transmitters", list: <TransmitterInfoList {...listProps} onViewSnapshot={setSnapshotOf} /> },
    { title: "Video Walls", list: <VideoWallInfoList {...listProps} /> },
  ];

  return (
    <Stack sx={{ gap: 2 }}>
      {sections.map(({ title, list }) => (
        <CollapseCard key={title} title={title} titleVariant="h3">
          {sources.isLoading ? <ListWait /> : list}
        </CollapseCard>
      ))}
      {snapshotOf !== undefined && (
        <TxSnapshotDialog controllerId={deviceId} videoEndpointId={snapshotOf} onClose={() => setSnapshotOf(undefined)} />
      )}
      {unitToReboot && (
        <RebootDialog
          target={{ deviceId: unitToReboot.deviceId, class: DeviceSource.Proxy }}
          name={unitToReboot.name}
          title="Reboot Unit?"
          text="Are you sure you want to reboot this unit?"
          cancelLabel="No"
          confirmLabel="Yes"
          onClose={() => setUnitToReboot(undefined)}
        />
      )}
    </Stack>
  );
}
