/*
 * Collects the metadata of a site's access point models and keeps it in the browser's local
 * storage. The keys come from the controller's list; if the cache lacks one of them, all are read
 * and the result replaces the cache. Callers get a lookup by model and firmware, and a read that
 * runs while an older cache exists does not count as loading.
 */
import { useCallback, useEffect, useMemo, useState } from "react";
import { useDispatch } from "react-redux";
import { useLocalStorage } from "~/services/storage/useStorage";
import type { AppDispatch } from "~/services/store";
import type { WifiModelMetadata } from "./buildOrbBandMetadata";
import { type ManagedControllerList, managedControllerApi } from "./managedController.slice";
import { useManagedControllerList } from "./useManagedControllerList";

/** By "<model>|<firmware>", or by the model alone for an access point that reports no firmware. */
type WifiModelMetadataCache = Record<string, WifiModelMetadata | undefined>;

/**
 * An empty or absent orbWapList gives way to velmoraWapList. Two entries of model A with firmware
 * 1 and one of model B without firmware give ["A|1", "B"]; entries without a model are dropped.
 */
function wantedKeys(list: ManagedControllerList | undefined): string[] {
  const entries = list?.orbWapList?.length ? list.orbWapList : (list?.velmoraWapList ?? []);
  const keys = entries.flatMap(({ model, "firmware-version": firmware }) => (model ? [firmware ? `${model}|${firmware}` : model] : []));
  return [...new Set(keys)];
}

async function readModels(keys: string[], dispatch: AppDispatch): Promise<WifiModelMetadataCache> {
  const entries = keys.map(async (key) => {
    const [model, firmware = "*"] = key.split("|");
    const read = managedControllerApi.endpoints.getWifiModelMetadata.initiate({ model, firmware }, { subscribe: false });
    return [key, await dispatch(read).unwrap()];
  });
  // One failed read rejects the whole set, so a partly filled result never reaches the cache.
  return Object.fromEntries(await Promise.all(entries));
}

/** What the site's `ORB` models can do. The browser keeps it until the controller names a model or firmware that it lacks. */
export function useWifiModelMetadata(locationId = "", skip = false) {
  const dispatch = useDispatch<AppDispatch>();
  const list = useManagedControllerList(locationId, skip);
  const [cache, setCache] = useLocalStorage<WifiModelMetadataCache | undefined>(`SkylaneNetworksMetadata-${locationId}`, undefined);
  const keys = useMemo(() => wantedKeys(list.data), [list.data]);
  const [failedKeys, setFailedKeys] = useState<string[]>();
  // The failed keys are compared by identity: they count as unread again only when new list data
  // yields a new array. Without this, isLoading would stay true after a failure with no cache.
  const isReading = !skip && !list.hasError && keys !== failedKeys && keys.some((key) => !cache?.[key]);

  useEffect(() => {
    if (isReading) readModels(keys, dispatch).then(setCache, () => setFailedKeys(keys));
  }, [isReading, keys, dispatch, setCache]);

  const getMetadataForDevice = useCallback(
    (model?: string, firmware?: string): WifiModelMetadata =>
      (model && firmware && (cache?.[`${model}|${firmware}`] ?? cache?.[model])) || {},
    [cache],
  );
  return { getMetadataForDevice, isLoading: list.isLoading || (isReading && !cache) };
}
