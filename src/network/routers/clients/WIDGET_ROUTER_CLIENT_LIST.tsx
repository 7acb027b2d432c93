/*
 * Reads a router's clients and shows them in the newer grid or the older table, as a feature flag
 * decides. The read and its failure message are made here, so both views get the same.
 */
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isUnreachable } from "~/services/devices/ConnectionState";
import { isFailedRead } from "~/services/failure";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { LegacyRouterClientTable } from "./older/LegacyRouterClientTable";
import { RouterClientListGrid } from "./RouterClientListGrid";
import { useRouterClients } from "./useRouterClients";

export default function RouterClientListWidget({ deviceId, deviceDetails: { connectionState } }: WidgetProps) {
  const [isNewer] = useSplitTreatment(FeatureFlag.dhcpClientListV2);
  const clients = useRouterClients(deviceId);
  // One failed read is enough: without the reservations, reserved clients would look free. With
  // none failed this is `false`, and the views go on to the list.
  const failure = clients.reads.some(isFailedRead) && <WaitOrFailure read={clients.reads} text="The router's clients could not be read." />;

  if (isNewer) return <RouterClientListGrid clients={clients} failure={failure} connectionState={connectionState} />;
  // The key holds the device's id, so each router's table remembers its own sort.
  return (
    <LegacyRouterClientTable
      clients={clients}
      failure={failure}
      isDisconnected={isUnreachable(connectionState)}
      storageKey={`${deviceId}-dhcpClientList`}
    />
  );
}
