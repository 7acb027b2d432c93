/*
 * Fits the shared network form to an access point, where guest networks have a read and a mutation
 * apart from the others. Besides the network's own record it reads the system settings for the
 * band steering warning and the status for the names in use. Edits and additions both run through
 * `save`, whose outcome `useReportedSave` tells the user.
 */
import { isFirstLoad } from "~/services/isFirstLoad";
import { ON_OPENING } from "~/services/useReadOnOpening";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { wapNetworkNames } from "../access-point/WapNetworkConfig";
import {
  storedGuestConfig,
  storedNetworkConfig,
  useCreateWapNetworkMutation,
  useGetWapNetworkstatusV1Query,
  useGetWapSystemconfigV1Query,
  useUpdateWapGuestNetworkConfigMutation,
  useUpdateWapNetworkConfigMutation,
} from "../access-point/wap.slice";
import { recordWirelessActivity } from "../access-point/wirelessActivity";
import { saveOutcomes } from "../networkForms";
import { INTERFACES } from "../radios";
import { canSetIsolation } from "../securityModes";
import { type NetworkTarget, useReportedSave, type WirelessNetworkAdapter, type WirelessNetworkFormValues } from "./WirelessNetworkAdapter";
import { transformToApi, transformToForm, validateNetwork } from "./wapFormValues";

export function useWapNetworkAdapter(target: NetworkTarget): WirelessNetworkAdapter {
  const { deviceId, place, hasWiFi6 } = target;
  const isGuest = Boolean(place?.isGuest);
  // A guest network is found by its radio's interface, another one by its index. For a new network
  // the index is undefined.
  const stored = place?.isGuest ? storedGuestConfig(deviceId, INTERFACES[place.radio]) : storedNetworkConfig(deviceId, place?.networkIndex);
  const { currentData: config, isFetching, error, refetch } = useFreshRead(stored.read);
  const system = useGetWapSystemconfigV1Query({ deviceId }, ON_OPENING);
  const status = useGetWapNetworkstatusV1Query({ deviceId });
  const [createNetwork] = useCreateWapNetworkMutation();
  const [updateNetwork] = useUpdateWapNetworkConfigMutation();
  const [updateGuestNetwork] = useUpdateWapGuestNetworkConfigMutation();

  // The warning and the check of the name rest on the two side reads, so the form waits for them as well, but not for another try.
  const isLoading = isFetching || (system.isFetching && !system.error) || isFirstLoad(status);
  // A new network gets defaults even if no record could be read. For a stored one a missing record
  // leaves this undefined, which the page shows as a failure or as not found.
  const initialValues = config || !place ? transformToForm(config ?? {}, target) : undefined;

  async function save(values: WirelessNetworkFormValues) {
    if (!values.ssidName) throw new Error("A network needs a name");
    await (place ? edit(values) : add(values));
    // Reached only if the edit or addition did not reject, so failed saves are not recorded.
    recordWirelessActivity(deviceId);
  }

  const edit = (values: WirelessNetworkFormValues) =>
    stored.change((fresh) => {
      // Starts from the record handed over at the time of the save; `initialValues` tells which
      // fields the user changed.
      const body = transformToApi(values, fresh, target, initialValues);
      return isGuest ? updateGuestNetwork(body).unwrap() : updateNetwork(body).unwrap();
    });

  const add = (values: WirelessNetworkFormValues) =>
    stored.write(() => createNetwork(transformToApi(values, config ?? {}, target)).unwrap());

  const update = useReportedSave(save, saveOutcomes);

  return {
    useGetNetwork: () => ({ data: initialValues, isLoading, error, refetch }),
    useUpdateNetwork: () => update,
    validateNetwork,
    // Unread settings give no warning here; `steeringRead` lets the form say that the read failed.
    requiresBandSteeringWarning: () => system.currentData?.steeringEnabled === true && !hasWiFi6,
    getExistingNames: () => wapNetworkNames(status.currentData ?? {}),
    getMetadata: () => ({ hasClientIsolation: canSetIsolation(config?.metaData, isGuest) ?? true }),
    steeringRead: hasWiFi6 ? undefined : system,
    namesRead: place ? undefined : status,
  };
}
