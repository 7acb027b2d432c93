/*
 * Shows the ports of an access point that has hasWiFi6 set, and nothing for others. The
 * configuration and the polled status are joined by runningPorts into one list, from which the
 * cards are made. Resetting PoE goes through the stored configuration of the ports, which is
 * written back with a mark on one of them.
 */
import { devicePolling } from "~/device-page/record/deviceQueryOptions";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isOnline } from "~/services/devices/ConnectionState";
import { sentenceCase } from "~/services/format/capitalize";
import { isFirstLoad } from "~/services/isFirstLoad";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useApiErrorSnackbar } from "~/ui/snackbar/useApiErrorSnackbar";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { configuredPorts, runningPorts } from "../ports/accessPointPorts";
import {
  storedAccessPointPorts,
  useGetWapPortconfigV1Query,
  useGetWapPortstatusV1Query,
  usePutWapPortconfigV1Mutation,
} from "../ports/accessPointPorts.slice";
import { PortCard } from "./PortCard";
import { PortControls } from "./PortControls";

export default function AccessPointPortControlsWidget(props: WidgetProps) {
  return props.deviceDetails.hasWiFi6 ? <AccessPointPorts {...props} /> : null;
}

/** A reset is a mark on one port in a write of all. */
function usePortReset(deviceId: string) {
  const [putPorts] = usePutWapPortconfigV1Mutation();
  const { enqueueSuccessSnackbar } = useSnackbar();
  const showFailure = useApiErrorSnackbar();

  return (portName: string) =>
    storedAccessPointPorts(deviceId)
      .change(async (config) => {
        // A port that the stored configuration does not hold ends here, with neither a write nor a
        // success message.
        if (!config.etherPortConfs?.[portName]) return;
        // Builds one entry per port, such as LAN2 with duplexMode "Full", speed "Auto" and reset
        // true. For the other ports the spread of false adds nothing, so they carry no reset key
        // at all.
        const entries = configuredPorts(config).map(({ name, duplex, setSpeed }) => {
          return [name, { duplexMode: duplex && sentenceCase(duplex), speed: setSpeed, ...(name === portName && { reset: true }) }];
        });
        // Without unwrap a refused write would resolve like a good one, and the success message
        // would follow it.
        await putPorts({ deviceId, ports: Object.fromEntries(entries) }).unwrap();
        enqueueSuccessSnackbar("Port reset successfully");
      })
      .catch((failure) => showFailure(failure, "Unable to reset port. Please try again."));
}

function AccessPointPorts({ deviceId, deviceDetails, match }: WidgetProps) {
  // A cached configuration is read again on mount only when it is older than five seconds.
  const config = useGetWapPortconfigV1Query({ deviceId }, { refetchOnMountOrArgChange: 5 });
  const status = useGetWapPortstatusV1Query({ deviceId }, devicePolling);
  const resetPort = usePortReset(deviceId);
  const connected = isOnline(deviceDetails.connectionState);

  const cards = runningPorts(status.currentData, config.currentData).map((port, index) => {
    // The metadata is matched by position and not by name, so the order of the ports has to agree
    // with lanPortMetadata.
    const { hasPoe, poeStandard } = config.currentData?.lanPortMetadata?.[index] ?? {};
    // The status may still call a port up when the device itself is offline.
    const isUp = connected && port.isUp;
    // The first port feeds the access point; the second passes power on.
    const takesPower = hasPoe && port.name === "LAN1";
    // Power out needs a link, whereas LAN1 shows its inward arrow even when it is down. The reset
    // hangs on this value, so it is offered for LAN2 alone and only while that port is up.
    const givesPower = hasPoe && port.name === "LAN2" && isUp;
    return (
      <PortCard
        key={port.name}
        {...port}
        {...{ connected, deviceId, isUp }}
        showInfo
        type="lan"
        url={match.url}
        number={index + 1}
        speed={port.actualSpeed}
        poeMode={hasPoe ? poeStandard : ""}
        poeDirection={(takesPower && "in") || (givesPower && "out") || ""}
        onPoeReset={givesPower ? () => resetPort(port.name) : undefined}
      />
    );
  });

  // Once the first load of the status is over, cards made from the configuration are enough, even
  // if the status has no data.
  const isRead = config.currentData && !isFirstLoad(status) && (status.currentData || cards.length > 0);
  return (
    <PortControls title="Port Controls" connected={connected}>
      {isRead ? cards : <WaitOrFailure read={[config, status]} text="The ports could not be read." />}
    </PortControls>
  );
}
