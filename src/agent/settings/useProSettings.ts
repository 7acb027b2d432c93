/*
 * Reads a location's stored job settings and saves changes to one job at a time, or skips the read
 * while there is no locationId.
 */
import { skipToken } from "@reduxjs/toolkit/query";
import { devicePolling } from "~/device-page/record/deviceQueryOptions";
import {
  type ProbeJobName,
  type ProbeJobSettings,
  storedProSettings,
  useGetProSettingsQuery,
  useSaveProSettingsMutation,
} from "~/services/slices/proSettings.slice";
import { useCommand } from "~/ui/writes/useCommand";

/** The agent's jobs for the older screens. */
export function useProSettings(locationId = "") {
  const { currentData: data, isLoading, isFetching, error, refetch } = useGetProSettingsQuery(locationId || skipToken, devicePolling);
  const [save] = useSaveProSettingsMutation();
  const { run } = useCommand();

  // Lays the given fields over the stored job of that type, so fields left out keep their values.
  // The merge starts from the record that change passes in, not from data, which only has to be
  // loaded.
  async function mutateAsync({ type, ...job }: ProbeJobSettings & { type: ProbeJobName }) {
    if (!data) return false;
    return run({
      send: () =>
        storedProSettings(locationId).change(({ deviceOptions: _offered, ...fresh }) =>
          save({ ...fresh, locationId, [type]: { ...fresh[type], ...job } }).unwrap(),
        ),
      success: "Changes saved",
      failure: "Your changes couldn't be saved, please try again.",
    });
  }

  return { data, isLoading, isFetching, error, refetch, mutateAsync };
}
