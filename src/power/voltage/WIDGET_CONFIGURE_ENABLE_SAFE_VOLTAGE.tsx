/*
 * Shows the safe voltage setting with its control and, for an international unit, a link to the
 * thresholds and the input voltage as well. The outlets' configuration and status decide whether a
 * new input voltage can be chosen, and the control receives the result as areOutletsDisabled. The
 * safe voltage is also queried here, but just to report a failed read, since the control takes its
 * value from its own call of the same query.
 */
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import { devicePolling } from "~/device-page/record/deviceQueryOptions";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isOnline } from "~/services/devices/ConnectionState";
import { useGetVoltaroStatusV1Query } from "~/services/slices/powerUnitStatus.slice";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { useGetVoltaroAlloutletsconfigV1Query } from "../outlets/outlets.slice";
import { SafeVoltageControl } from "./SafeVoltageControl";
import { useSafeVoltageQuery } from "./voltage.slice";

/** A new input voltage takes effect by a reset, which passes by outlets that are off. */
function useOutletStates(deviceId: string, international = false) {
  // The outlets matter to the select alone, so a domestic unit skips both queries. Their data then
  // stays undefined, the lists fall back to empty and areOutletsDisabled is false.
  const options = { ...devicePolling, skip: !deviceId || !international };
  const config = useGetVoltaroAlloutletsconfigV1Query({ deviceId }, options);
  const status = useGetVoltaroStatusV1Query({ deviceId }, options);
  // currentData is undefined while another deviceId is being loaded, whereas `data` would still
  // hold the outlets of the unit before it.
  const { outlets = [] } = config.currentData ?? {};
  const { outletStatus = [] } = status.currentData ?? {};
  // One outlet that is off is enough: a status of [true, false] blocks the voltages, and so does a
  // single "DISABLED" method. Missing answers are reported apart, because empty lists would
  // otherwise pass for outlets that are all on.
  return {
    areOutletsDisabled: outletStatus.includes(false) || outlets.some(({ outletMethod }) => outletMethod === "DISABLED"),
    areOutletsUnknown: international && !(config.currentData && status.currentData),
    outletReads: [config, status],
  };
}

/**
 * Unknown outlets lock the voltages just as outlets that are off do, but they bring up no tooltip,
 * since its advice to turn outlets on may not apply. The failure texts are limited to an online
 * unit. They have no waiting state of their own because the control already shows a spinner.
 */
export default function WidgetConfigureEnableSafeVoltage({ deviceId, deviceDetails: { connectionState, international } }: WidgetProps) {
  const { areOutletsDisabled, areOutletsUnknown, outletReads } = useOutletStates(deviceId, international);
  const read = useSafeVoltageQuery(deviceId);

  return (
    <>
      {international && (
        <div data-testid="widget-ppn-international">
          <ConfigurationToggle
            title="Power Performance Notifications & Input Voltage"
            description="Set threshold to receive notifications when Safe Voltage, Current or Wattage falls out of range and input voltage based on geographical location"
            connectionState={connectionState}
            linkTo="configure-input-voltage"
          />
        </div>
      )}
      <div data-testid={international ? "widget-safe-voltage-international" : "widget-safe-voltage"}>
        <ConfigurationToggle
          link
          stackActionForMobile={international}
          title="Safe Voltage"
          description="Disables all outlets when input voltage falls outside of safe range"
          connectionState={connectionState}
          warningToolTip
          tooltip={
            areOutletsDisabled &&
            "All outlets will need to be reset for any change in the input voltage to take effect. Please enable and turn on all outlets to proceed."
          }
          action={<SafeVoltageControl deviceId={deviceId} areOutletsDisabled={areOutletsDisabled || areOutletsUnknown} />}
        >
          {isOnline(connectionState) && (
            <>
              <WaitOrFailure read={read} text="The safe voltage setting could not be read." wait={null} />
              <WaitOrFailure read={outletReads} text="The outlets could not be read." wait={null} />
            </>
          )}
        </ConfigurationToggle>
      </div>
    </>
  );
}
