/*
 * Shows the open amplifier's zones and inputs, or a firmware message in their place. The outer
 * component only decides between the two. The inner one reads the unit, derives the zones from it
 * and hands both to the diagram and the tables. Since those reads belong to the inner component,
 * none of them starts from here until the firmware check lets it render.
 */
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { DownloadCastlineLogs } from "~/av/logs/CastlineLogButtons";
import { useDeviceFacts } from "~/device-page/record/useDeviceFacts";
import FirmwareUpdateMessage from "~/device-page/tree/WIDGET_FIRMWARE_UPDATE_MESSAGE";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isBelowMinimumFirmware } from "~/services/devices/firmwareVersion";
import { optionList } from "~/services/devices/WidgetDescriptor";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { AmpChannelsDiagram } from "../channels/AmpChannelsDiagram";
import { useAmpUnit } from "../useAmpUnit";
import { AmpInputsTable, AmpZonesTable } from "./ampTables";
import { useAmpZones } from "./useAmpZones";

export default function AmpZonesInputsWidget(props: WidgetProps) {
  const { name = "", parentHubDeviceId = "" } = props.deviceDetails;
  // The first parser makes this exchange itself.
  const [checksFirmware] = useSplitTreatment(FeatureFlag.uiDetailsParsingV2);
  const { data: controller } = useDeviceFacts(parentHubDeviceId, { skip: !parentHubDeviceId });
  // The first option of the widget may name another minimum; without one, 4.2.0 applies.
  const minimum = String(optionList(props.widgetData)[0]?.minver ?? "4.2.0");

  if (checksFirmware && isBelowMinimumFirmware(minimum, controller?.firmware)) return <FirmwareUpdateMessage {...props} />;
  return <ZonesAndInputs deviceName={name} />;
}

function ZonesAndInputs({ deviceName }: { deviceName: string }) {
  const [hasDiagram] = useSplitTreatment(FeatureFlag.dorvikAmpRedesign);
  const unit = useAmpUnit();
  const zones = useAmpZones(unit);
  // The hooks stand above this return because React needs the same hooks in each render. Until the
  // unit is read, useAmpZones therefore runs with an empty controllerId.
  if (!unit.unitData) return <WaitOrFailure read={unit.read} text="The amplifier could not be read." />;

  return (
    <Stack sx={{ gap: 3, py: 3, overflow: "auto" }}>
      {hasDiagram && <AmpChannelsDiagram horizontal ampModel={unit.modelMetaData} ampZones={zones.zoneConfigurationData} />}
      <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between" }}>
        <Typography variant="h4">Zones</Typography>
        <DownloadCastlineLogs newLogsLook deviceId={unit.controllerId} deviceName={deviceName} unitId={unit.unitData.id} />
      </Stack>
      <AmpZonesTable unit={unit} {...zones} />
      <Typography variant="h4">Inputs</Typography>
      <AmpInputsTable controllerId={unit.controllerId} />
    </Stack>
  );
}
