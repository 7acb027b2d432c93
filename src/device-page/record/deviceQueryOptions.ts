/** Often enough to see a device go and come back when it reboots. */
export const DEVICE_POLL_MS = 15_000;

/** For the device's reads in the array-keyed cache. The next poll is the retry. */
export const deviceQueryOptions = {
  refetchInterval: DEVICE_POLL_MS,
  staleTime: 5000,
  retry: false,
  meta: { isDeviceRead: true },
} as const;

/** The same for its reads in the request cache. */
export const devicePolling = { pollingInterval: DEVICE_POLL_MS, skipPollingIfUnfocused: true, refetchOnMountOrArgChange: 5 } as const;
