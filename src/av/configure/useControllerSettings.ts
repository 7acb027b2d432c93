/*
 * Loads a controller's IP settings and legacy API flag for a form and sends back what the form
 * changed. The hook turns both reads into `values`, and `save` compares the form's answers with
 * them to decide which writes are needed. IP settings and the flag go through stored records,
 * which supply a fresh copy before the write, while a new login is sent as it is. After a restore
 * or reset, `startAnew` must run so that both reads start over.
 */
import { useQuery } from "@tanstack/react-query";
import { useState } from "react";
import { useDispatch } from "react-redux";
import { type NetworkInterface, readNetworkSettings } from "~/device-page/record/networkReads";
import { apiClient } from "~/services/apiClient";
import { forgetWrites, readKey } from "~/services/lateReports";
import { queryClient } from "~/services/queryClient";
import { storedRecord, uncachedRecord } from "~/services/storedRecord";
import { ON_OPENING, useReadOnOpening } from "~/services/useReadOnOpening";
import { getChangedValues, removeEmptyValues } from "~/ui/form/changedValues";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useCommand } from "~/ui/writes/useCommand";
import { castlineSystemApi, useGetCastlineSystemV1Query, usePutCastlineSystemV1Mutation } from "../controller/castlineSystem.slice";
import { readUntilReported } from "../controller/readUntilReported";
import { putBaseCredentials } from "../controller/system";
import { castlineQueryOptions } from "../controller/systemQueries";

export type IpValues = Pick<NetworkInterface, "dhcpEnabled" | "ipAddress" | "defaultGateway" | "subnetMask" | "dnsServers">;

/**
 * Serves both for what was read and for what the form hands to `save`; what was read never holds
 * credentials.
 */
type ControllerValues = {
  ipSettings?: IpValues;
  apiSettings?: { legacyAPIEnabled: boolean };
  credentials?: Record<"username" | "password" | "passwordConfirm", string>;
};

/**
 * The page's query, the record's `show` and `readAgain` must name the same cache entry, so all
 * three take the key from here.
 */
export const ipSettingsKey = (deviceId: string) => ["castlineIpSettings", deviceId];

const storedIpSettings = (deviceId: string) =>
  uncachedRecord(readKey("castline IP settings", { deviceId }), () => readNetworkSettings(deviceId), {
    order: deviceId,
    // Puts the record's settings where the page's query finds them, so `values` follows without a
    // request of its own.
    show: (settings) => queryClient.setQueryData(ipSettingsKey(deviceId), settings),
  });

/** As the fields hold them, so that an address which the controller leaves out does not count as changed. */
function toIpValues({ dhcpEnabled = false, ipAddress, defaultGateway, subnetMask, dnsServers }: NetworkInterface): IpValues {
  // The result has exactly two DNS entries: one server gives that server and an empty string, and
  // a third would be dropped.
  return {
    dhcpEnabled,
    ipAddress: ipAddress ?? "",
    defaultGateway: defaultGateway ?? "",
    subnetMask: subnetMask ?? "",
    dnsServers: [dnsServers?.[0] ?? "", dnsServers?.[1] ?? ""],
  };
}

/** The reads behind the controller's configure page, and its save: three writes, none of which depends on another. */
export function useControllerSettings(deviceId: string) {
  const dispatch = useDispatch();
  const { run } = useCommand();
  const { enqueueInfoSnackbar } = useSnackbar();
  const [putSystem] = usePutCastlineSystemV1Mutation();
  const [savedLogins, setSavedLogins] = useState(0);

  // Both are written back whole, so the answers of an earlier visit will not do.
  const network = useQuery({
    ...castlineQueryOptions,
    queryKey: ipSettingsKey(deviceId),
    queryFn: storedIpSettings(deviceId).read,
    gcTime: 0,
  });
  const systemRead = useGetCastlineSystemV1Query({ deviceId }, ON_OPENING);
  // Until the read of this visit has answered, an older cached record is hidden as undefined,
  // while the loading and error fields pass through.
  const system = useReadOnOpening(systemRead) === "answered" ? systemRead : { ...systemRead, currentData: undefined };

  // Only the first interface is edited. If there is none, `values.ipSettings` stays undefined and
  // `save` sends no IP changes.
  const storedInterface = network.data?.interfaces?.at(0) ?? undefined;
  const legacyApi = system.currentData?.legacy_api;
  const values: ControllerValues = {
    ipSettings: storedInterface && toIpValues(storedInterface),
    apiSettings: typeof legacyApi === "boolean" ? { legacyAPIEnabled: legacyApi } : undefined,
  };

  /** What was left alone goes back as a colleague may have changed it. */
  async function sendIpSettings(changes: Partial<IpValues>) {
    const stored = storedIpSettings(deviceId);
    const fresh = await stored.readNow();
    // The changes come last so that they win over the fresh interface; in the other order the edit
    // would be lost.
    const interfaces = [{ ...fresh.interfaces?.at(0), ...changes }];
    const { deviceName, webPagePort } = fresh;
    // The request carries only the first interface, but the local record keeps the rest: with A
    // and B stored, A is sent changed and the record becomes changed A, then B.
    await stored.writeNow(
      () => apiClient.put("/v2/devices/networksettings", { deviceId, deviceName, webPagePort, interfaces }),
      (settings) => ({ ...settings, interfaces: [...interfaces, ...(settings.interfaces?.slice(1) ?? [])] }),
    );
  }

  // False means that nothing was sent. True does not promise success: the result of the IP write
  // is ignored and the API write is not awaited.
  async function save({ ipSettings = {}, apiSettings, credentials }: ControllerValues) {
    const ipChanges = values.ipSettings ? (removeEmptyValues(getChangedValues(ipSettings, values.ipSettings)) as Partial<IpValues>) : {};
    const hasIpChanges = Object.keys(ipChanges).length > 0;
    // A login counts only when both the name and the password are filled in; half a login is
    // treated as no change.
    const newLogin = credentials?.username && credentials.password ? credentials : undefined;
    // Undefined where the controller reported no flag, which then compares as unchanged below and
    // skips the API write.
    const legacy_api = values.apiSettings && apiSettings?.legacyAPIEnabled;

    if (!hasIpChanges && !newLogin && legacy_api === values.apiSettings?.legacyAPIEnabled) {
      enqueueInfoSnackbar("No settings have changed");
      return false;
    }
    if (hasIpChanges) {
      await run({ send: () => sendIpSettings(ipChanges), success: "IP Settings updated", failure: "IP Settings update failed" });
    }
    if (legacy_api !== undefined) {
      // The flag also goes along when only something else changed, and then with the fresh value.
      // If the form read true, a colleague has since set false and only the IP address was edited,
      // false is sent.
      const isChanged = legacy_api !== values.apiSettings?.legacyAPIEnabled;
      const stored = storedRecord(castlineSystemApi.endpoints.getCastlineSystemV1, { deviceId });
      const send = () => stored.change((fresh) => putSystem({ deviceId, legacy_api: isChanged ? legacy_api : fresh.legacy_api }).unwrap());
      // Not awaited, so a new login is sent without waiting for this answer.
      void run({ send, success: "API Settings updated", failure: "API Settings update failed" });
    }
    if (newLogin) {
      const send = () => putBaseCredentials({ deviceId, ...newLogin });
      // Counts accepted logins only, so a component can tell from the number that another one was
      // saved.
      if (await run({ send, success: "Credentials updated", failure: "Credentials update failed" })) setSavedLogins(savedLogins + 1);
    }
    return true;
  }

  // The two reads live in separate caches, React Query's and RTK Query's, and each has to be
  // invalidated by its own means.
  function readAgain() {
    queryClient.invalidateQueries({ queryKey: ipSettingsKey(deviceId) });
    dispatch(castlineSystemApi.util.invalidateTags(["castlineSystemV1"]));
  }

  /** After a restore or a reset; the next save would else put the earlier settings back. */
  function startAnew() {
    forgetWrites(deviceId);
    // Reads at once and again after 5, 20 and 60 seconds, as the first answers may still describe
    // the state before the reset.
    readUntilReported(readAgain);
  }

  return { network, system, values, savedLogins, save, startAnew };
}
