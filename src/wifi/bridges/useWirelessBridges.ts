/*
 * Reads a location's access points and bridges, joins them into the rows, options and defaults
 * that the bridge page shows, and offers the writes. Bridges refer to access points by MAC
 * address, so both reads are needed to name them. The writes go through the stored record and one
 * shared command, and the list is read again afterwards. A toggle under way is laid over the list,
 * so the switch answers before the service does.
 */
import { deviceAddress, type LocationIds } from "~/services/session/addresses";
import { storedRecord } from "~/services/storedRecord";
import { useCommand } from "~/ui/writes/useCommand";
import { useGetSiteAccessPointsQuery } from "../site/siteWifi.slice";
import { type BridgeTemplate, wirelessBridgesApi } from "./wirelessBridges.slice";

export type BridgeValues = Record<"accessPoint1" | "accessPoint2" | "backhaulRadio" | "ssidName" | "securityMode", string>;
export type BridgeEnd = { deviceId?: string; name: string; url?: string };
export type WirelessBridge = {
  id: string;
  status: boolean;
  enabled: boolean;
  wiredAccessPoint: BridgeEnd;
  bridgedAccessPoint: BridgeEnd;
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

/**
 * The random 32-bit number becomes one to seven characters in base 36: 35 gives Bridge-Z, and
 * 4294967295 gives Bridge-1Z141Z3.
 */
const generateSsid = () => `Bridge-${crypto.getRandomValues(new Uint32Array(1))[0].toString(36).toUpperCase()}`;

/** No field can be emptied: one that is empty has a value that the service didn't tell, which stays. */
const toSettings = ({ ssidName, backhaulRadio, accessPoint1, accessPoint2 }: BridgeValues) => ({
  ssid: ssidName || undefined,
  radio: backhaulRadio || undefined,
  accessPoint1: accessPoint1 || undefined,
  accessPoint2: accessPoint2 || undefined,
});

/**
 * What the template lacks becomes an empty string, which toSettings turns back into undefined on
 * saving. The security mode isn't read from it, as only one is on offer.
 */
const toValues = ({ ssid = "", radio = "", accessPoint1 = "", accessPoint2 = "" }: BridgeTemplate): BridgeValues => ({
  accessPoint1,
  accessPoint2,
  ssidName: ssid,
  backhaulRadio: radio,
  securityMode: SECURITY_MODE,
});

/** Every action answers whether it succeeded, once the list has been read again. */
export function useWirelessBridges({ customerId, locationId, skip = false }: LocationIds & { skip?: boolean }) {
  const options = { skip: skip || !locationId, refetchOnMountOrArgChange: true };
  const accessPoints = useGetSiteAccessPointsQuery({ locationId }, options);
  const bridges = wirelessBridgesApi.useGetWirelessBridgeOptionsQuery({ locationId }, { ...options, pollingInterval: POLL_MS });
  const [sendNew] = wirelessBridgesApi.useCreateWirelessBridgeMutation();
  const [update] = wirelessBridgesApi.useUpdateWirelessBridgeMutation();
  const [remove] = wirelessBridgesApi.useDeleteWirelessBridgeMutation();
  const { run, underWay } = useCommand<{ id: string; enable: boolean }>();
  const stored = storedRecord(wirelessBridgesApi.endpoints.getWirelessBridgeOptions, { locationId });

  function describe(mac = ""): BridgeEnd {
    const device = accessPoints.currentData?.items?.find(({ macAddress }) => macAddress?.toLowerCase() === mac.toLowerCase());
    // An address without a device in the site's list serves as its own name and gets no link.
    if (!device) return { name: mac };
    const { deviceId, name, model } = device;
    return { deviceId, name: name || model || mac, url: deviceAddress({ customerId, locationId, deviceId }) };
  }

  const bridgeOptions = (bridges.currentData?.options ?? []).map(({ macAddress, available }) => ({
    id: macAddress,
    label: describe(macAddress).name,
    disabled: !available,
  }));
  // Proposes the first two free access points: with A taken and B and C free, B and C. If fewer
  // are free, the rest stay empty.
  const [accessPoint1 = "", accessPoint2 = ""] = bridgeOptions.filter(({ disabled }) => !disabled).map(({ id }) => id);

  // The last toggle asked for and still under way wins over the stored flag. The ?? matters, since
  // a request to switch off is false and must not fall back to enabled.
  const bridgedAccessPoints = (bridges.currentData?.cloudBridgeTemplates ?? []).map(
    ({ id, status, enabled, ...ends }): WirelessBridge => ({
      id,
      status,
      enabled: underWay.findLast((asked) => asked.id === id)?.enable ?? enabled,
      wiredAccessPoint: describe(ends.accessPoint1),
      bridgedAccessPoint: describe(ends.accessPoint2),
    }),
  );

  // Only a toggle passes asked, which the rows above read from underWay while the write runs.
  const write = (verb: string, send: () => Promise<unknown>, asked?: { id: string; enable: boolean }) =>
    run({ asked, send: () => stored.write(send), failure: `Unable to ${verb} the bridge. Please try again.`, thenRead: stored });

  /** What the edit form starts from; the list may be a minute old. */
  async function readValues(id: string) {
    const bridge = (await stored.read()).cloudBridgeTemplates?.find((template) => template.id === id);
    // Rejecting lets the edit dialog report the missing bridge instead of opening an empty form.
    if (!bridge) throw new Error("The bridge has been deleted");
    return toValues(bridge);
  }

  // The SSID is drawn anew on each render, so defaultValues isn't stable between renders.
  return {
    reads: [accessPoints, bridges],
    hasAnswered: Boolean(accessPoints.currentData && bridges.currentData),
    backhaulRadioOptions,
    bridgeOptions,
    securityModeOptions,
    bridgedAccessPoints,
    defaultValues: { accessPoint1, accessPoint2, backhaulRadio: "5GHZ", securityMode: SECURITY_MODE, ssidName: generateSsid() },
    readValues,
    onAddWirelessBridge: (values: BridgeValues) =>
      write("create", () => sendNew({ locationId, ...toSettings(values), enable: true }).unwrap()),
    onSave: (id: string, values: BridgeValues) => write("save", () => update({ locationId, id, ...toSettings(values) }).unwrap()),
    // Sends only the flag with the ids, so the bridge's other settings aren't part of the request.
    onToggleEnabled: (id: string, enable: boolean) =>
      write(enable ? "enable" : "disable", () => update({ locationId, id, enable }).unwrap(), { id, enable }),
    onDelete: (id: string) => write("delete", () => remove({ locationId, id }).unwrap()),
  };
}
