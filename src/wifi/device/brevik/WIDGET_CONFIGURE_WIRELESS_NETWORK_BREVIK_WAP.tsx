import Alert from "@mui/material/Alert";
import { useQuery } from "@tanstack/react-query";
import { useLayoutEffect } from "react";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { apiClient } from "~/services/apiClient";
import { isOnline, isUnreachable } from "~/services/devices/ConnectionState";
import { actionPath } from "~/services/devices/WidgetDescriptor";
import { pollUntilNumbered } from "~/services/pollUntilNumbered";
import { installRetryPolicy } from "~/services/retryPolicy";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { useCommand } from "~/ui/writes/useCommand";
import { useSiteManaged } from "../../site/useSiteManaged";
import { readSource, requirePath, reviseSource, sourceQuery } from "../deviceSource";
import { INTERFACES, NETWORK_FORM_PAGE } from "../radios";
import { AddNetworkAction } from "../rows/AddNetworkAction";
import { NetworkSection } from "../rows/NetworkSection";
import { describeNetworkFailure, NetworkSsid } from "../rows/NetworkSsid";
import AddWirelessNetworkWidget from "../rows/WIDGET_ADD_WIRELESS_NETWORK";
import { StillTrying } from "../StillTrying";
import { bandNetworksRecord } from "./BandNetworkService";
import {
  type Band,
  type BandNetworkEntry,
  type BandNetworksRecord,
  bandsOf,
  canDeleteEntry,
  type EntryEdit,
  editEntry,
  entriesOf,
  isBandFull,
  networkNumbers,
  onOff,
  type SeenEntry,
} from "./BandNetworksRecord";

export default function BandWirelessNetworksWidget(props: WidgetProps) {
  const { deviceId, deviceDetails, widgetData } = props;
  const { isSiteManaged, isDeciding } = useSiteManaged(deviceDetails);
  const source = widgetData.sources?.at(0);
  // Before the first read, which an effect of the sections sends.
  useLayoutEffect(installRetryPolicy, []);

  if (isSiteManaged) return <AddWirelessNetworkWidget deviceId={deviceId} />;
  if (isDeciding) return <PageLoadingIndicator />;
  return source ? <BandNetworkSections {...props} source={source} /> : null;
}

function BandNetworkSections({
  deviceId,
  deviceDetails: { connectionState },
  widgetData,
  match,
  source,
}: WidgetProps & { source: string }) {
  const { run, isBusy } = useCommand();
  const isAway = isUnreachable(connectionState);
  const stored = bandNetworksRecord(
    deviceId,
    () => readSource(source, { deviceId }),
    (latest) => void reviseSource(source, deviceId, () => latest),
  );
  const read = useQuery({
    ...sourceQuery<BandNetworksRecord>(source, deviceId),
    queryFn: stored.read,
    enabled: !isAway,
    staleTime: 0,
    refetchInterval: ({ state }) => pollUntilNumbered(networkNumbers(state.data)),
  });
  const record = read.data;
  const isFetching = read.isFetching && !isAway && !pollUntilNumbered(networkNumbers(record));

  /** Deleting, too, is a PUT of the whole record. */
  function write(action: "set" | "delete", seen: SeenEntry, edit: EntryEdit) {
    async function send() {
      await stored.change(
        (fresh) => editEntry(fresh, seen, edit),
        async (body) => apiClient.put(requirePath(actionPath(widgetData, action)), body),
      );
      read.refetch();
    }
    return run({ send, failure: describeNetworkFailure });
  }

  function row(isGuest: boolean, band: Band, entry: BandNetworkEntry) {
    const seen = { isGuest, band, entry };
    return (
      <NetworkSsid
        key={`${band}-${entry.network_index ?? entry.ssid}`}
        ssid={entry.ssid}
        bssid={entry.bssid}
        interface={band === "band24" ? INTERFACES.radio_24 : INTERFACES.radio_5}
        enabled={entry.status === "on"}
        networkIndex={entry.network_index}
        canDelete={canDeleteEntry(entry)}
        guestSsid={isGuest}
        connectionState={connectionState}
        redirecturl={match.url}
        onToggleEnabled={(isOn) => write("set", seen, (fresh) => ({ ...fresh, status: onOff(isOn) }))}
        onDelete={() => write("delete", seen, () => undefined)}
      />
    );
  }

  const rows = (isGuest: boolean) =>
    bandsOf(record).flatMap((band) => entriesOf(record, isGuest, band).map((entry) => row(isGuest, band, entry)));

  if (isAway && !record) {
    return (
      <Alert severity="info" sx={{ my: 2 }}>
        The wireless networks can't be read while the device is disconnected.
      </Alert>
    );
  }
  return (
    <>
      <AddNetworkAction
        isDeviceConnected={isOnline(connectionState)}
        isDisabled={!record || bandsOf(record).every((band) => isBandFull(record, band))}
        linkTo={`${match.url}/${NETWORK_FORM_PAGE}`}
      />
      {(isFetching || isBusy) && <StillTrying />}
      {read.isError && !record ? (
        <ReadFailure text="The wireless networks could not be read." onReload={read.refetch} />
      ) : (
        <>
          <NetworkSection title="Wireless Network Settings" isLoading={isFetching}>
            {rows(false)}
          </NetworkSection>
          <NetworkSection title="Wireless Guest Network Settings" isLoading={isFetching}>
            {rows(true)}
          </NetworkSection>
        </>
      )}
    </>
  );
}
