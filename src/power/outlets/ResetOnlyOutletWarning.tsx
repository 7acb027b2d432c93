import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { deviceAddress } from "~/services/session/addresses";
import { WarningWithLink } from "~/ui/feedback/WarningWithLink";

/** Leads to the outlets of the open unit, unless another unit of the location is named. */
export function ResetOnlyOutletWarning({ deviceId }: { deviceId?: string }) {
  const { params } = useDeviceMatch();
  return (
    <WarningWithLink
      linkText="CHANGE OUTLET MODE"
      to={deviceAddress({ ...params, deviceId: deviceId ?? params.deviceId }, "configure-outlets")}
    >
      Outlets you have selected are configured as 'Reset Only' and is not compatible with the selected action.
    </WarningWithLink>
  );
}
