import { deviceAddress, type LocationIds } from "~/services/session/addresses";
import { useCommand } from "~/ui/writes/useCommand";
import { useGetSiteAccessPointsQuery } from "../site/siteWifi.slice";
import { wirelessBridgesApi } from "./wirelessBridges.slice";

export type BridgeValues = Record<"accessPoint1" | "accessPoint2" | "backhaulRadio" | "ssidName" | "securityMode", string>;
export type BridgeEnd = { deviceId?: string; name: string; url?: string };
export type WirelessBridge = {
  id: string;
  status: boolean;
  enabled: boolean;
  wiredAccessPoint: BridgeEnd;
  bridgedAccessPoint: BridgeEnd;
  values: BridgeValues;
};

type Option = { id: string; label: string; disabled?: boolean };
export type BridgeOptionLists = Record<"backhaulRadioOptions" | "bridgeOptions" | "securityModeOptions", Option[]>;

const POLL_MS = 60_000;
const SECURITY_MODE = "WPA3-SAE";
const securityModeOptions = [{ id: SECURITY_MODE, label: SECURITY_MODE }];
const backhaulRadioOptions = [
  { id: "2.4GHZ", label: "2.4 GHz" },
  { id: "5GHZ", label: "5 GHz" },
];

const generateSsid = () => `Bridge-${crypto.getRandomValues(new Uint32Array(1))[0].toString(36).toUpperCase()}`;

const toSettings = ({ ssidName, backhaulRadio, accessPoint1, accessPoint2 }: BridgeValues) => ({
  ssid: ssidName,
  radio: backhaulRadio,
  accessPoint1,
  accessPoint2,
});

/** Every action answers whether it succeeded, once the list has been read again. */
export function useWirelessBridges({ customerId, locationId, skip = false }: LocationIds & { skip?: boolean }) {
  const options = { skip: skip || !locationId, refetchOnMountOrArgChange: true };
  const accessPoints = useGetSiteAccessPointsQuery({ locationId }, options);
  const bridges = wirelessBridgesApi.useGetWirelessBridgeOptionsQuery({ locationId }, { ...options, pollingInterval: POLL_MS });
  const [create] = wirelessBridgesApi.useCreateWirelessBridgeMutation();
  const [update] = wirelessBridgesApi.useUpdateWirelessBridgeMutation();
  const [remove] = wirelessBridgesApi.useDeleteWirelessBridgeMutation();
  const { run, underWay } = useCommand<{ id: string; enable: boolean }>();
  const thenRead = { read: async () => bridges.refetch() };

  function describe(mac: string): BridgeEnd {
    const device = accessPoints.currentData?.items?.find(({ macAddress }) => macAddress?.toLowerCase() === mac.toLowerCase());
    if (!device) return { name: mac };
    const { deviceId, name, model } = device;
    return { deviceId, name: name || model || mac, url: deviceAddress({ customerId, locationId, deviceId }) };
  }

  const bridgeOptions = (bridges.currentData?.options ?? []).map(({ macAddress, available }) => ({
    id: macAddress,
    label: describe(macAddress).name,
    disabled: !available,
  }));
  const [accessPoint1 = "", accessPoint2 = ""] = bridgeOptions.filter(({ disabled }) => !disabled).map(({ id }) => id);

  const bridgedAccessPoints = (bridges.currentData?.cloudBridgeTemplates ?? []).map(
    ({ id, status, enabled, ssid, radio, ...ends }): WirelessBridge => ({
      id,
      status,
      enabled: underWay.findLast((asked) => asked.id === id)?.enable ?? enabled,
      wiredAccessPoint: describe(ends.accessPoint1),
      bridgedAccessPoint: describe(ends.accessPoint2),
      values: {
        accessPoint1: ends.accessPoint1,
        accessPoint2: ends.accessPoint2,
        ssidName: ssid,
        backhaulRadio: radio,
        securityMode: SECURITY_MODE,
      },
    }),
  );

  const failure = (verb: string) => `Unable to ${verb} the bridge. Please try again.`;
  return {
    reads: [accessPoints, bridges],
    hasAnswered: Boolean(accessPoints.currentData && bridges.currentData),
    backhaulRadioOptions,
    bridgeOptions,
    securityModeOptions,
    bridgedAccessPoints,
    defaultValues: { accessPoint1, accessPoint2, backhaulRadio: "5GHZ", securityMode: SECURITY_MODE, ssidName: generateSsid() },
    onAddWirelessBridge: (values: BridgeValues) =>
      run({ send: () => create({ locationId, ...toSettings(values), enable: true }).unwrap(), failure: failure("create"), thenRead }),
    onSave: (id: string, values: BridgeValues) =>
      run({ send: () => update({ locationId, id, ...toSettings(values) }).unwrap(), failure: failure("save"), thenRead }),
    onToggleEnabled: (id: string, enable: boolean) =>
      run({
        asked: { id, enable },
        send: () => update({ locationId, id, enable }).unwrap(),
        failure: failure(enable ? "enable" : "disable"),
        thenRead,
      }),
    onDelete: (id: string) => run({ send: () => remove({ locationId, id }).unwrap(), failure: failure("delete"), thenRead }),
  };
}
