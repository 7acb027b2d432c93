import { failureStatus } from "~/services/failure";
import { isFirstLoad } from "~/services/isFirstLoad";
import { useGetDevicesDetailsV1Query } from "~/services/slices/devices.slice";
import { deviceFacts } from "./stamps";
import { useSteadyData } from "./useSteadyData";

type Options = { skip?: boolean; pollingInterval?: number; skipPollingIfUnfocused?: boolean; refetchOnMountOrArgChange?: number };

/** The cached record without its stamps. It outlasts a failed refresh, but not the word that the device is gone. */
export function useDeviceFacts(deviceId: string, options: Options = {}) {
  const read = useGetDevicesDetailsV1Query({ deviceId }, { ...options, skip: options.skip || !deviceId });
  const { currentData, error, isFetching, refetch } = read;
  const record = failureStatus(error) === 404 ? undefined : currentData;
  return {
    data: useSteadyData(record && deviceFacts(record)),
    isLoading: isFirstLoad(read),
    isError: !record && Boolean(error),
    isFetching,
    refetch,
  };
}
