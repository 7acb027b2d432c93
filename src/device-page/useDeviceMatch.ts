import { useMemo } from "react";
import { useParams } from "react-router";
import { deviceAddress } from "~/services/session/addresses";
import { RoutePath } from "~/services/session/RoutePath";

export type DeviceMatch = {
  /** The device's own address, without tab or sub-page. A sub-page is `${url}/update-firmware`. */
  url: string;
  path: string;
  /** The inventory has neither customer nor location. */
  params: { customerId?: string; locationId?: string; deviceId: string };
};

/** The route of the open device, the same from any tab or sub-page. */
export function useDeviceMatch(): DeviceMatch {
  const { customerId, locationId, deviceId = "" } = useParams();
  return useMemo(() => {
    const params = { customerId, locationId, deviceId };
    const place = customerId && locationId ? `${RoutePath.customers}/:customerId/:locationId` : RoutePath.inventory;
    return { url: deviceAddress(params), path: `${place}/device/:deviceId`, params };
  }, [customerId, locationId, deviceId]);
}
