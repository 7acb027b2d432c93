import { useGetNetworkingPortconfigV1Query } from "~/services/slices/networkingPortconfigV1.slice";
import { useGetNetworkingPortconfigV2Query } from "~/services/slices/networkingPortconfigV2.slice";

/** The port configuration, in the version that the device speaks. */
export function usePortConfig(deviceId: string, portIdEnabled = false) {
  // It is not polled, and is written back whole: what an earlier visit left in the cache won't do.
  const fresh = { refetchOnMountOrArgChange: 5 };
  const first = useGetNetworkingPortconfigV1Query({ deviceId }, { ...fresh, skip: !deviceId || portIdEnabled });
  const second = useGetNetworkingPortconfigV2Query({ deviceId }, { ...fresh, skip: !deviceId || !portIdEnabled });
  return portIdEnabled ? second : first;
}
