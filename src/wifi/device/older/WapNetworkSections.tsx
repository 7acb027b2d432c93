/*
 * Lists an access point's private and guest networks in two sections, with a way to add one, and
 * lets each row be switched on or off. Private rows can also be deleted. One status query feeds
 * both sections, and the row callbacks pass their mutations through a shared command runner that
 * describes failures.
 */
import Alert from "@mui/material/Alert";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isOnline } from "~/services/devices/ConnectionState";
import { actionPath } from "~/services/devices/WidgetDescriptor";
import { useCommand } from "~/ui/writes/useCommand";
import { NETWORK_FORM_PAGE } from "../radios";
import { AddNetworkAction } from "../rows/AddNetworkAction";
import { NetworkSection } from "../rows/NetworkSection";
import { describeNetworkFailure, NetworkSsid } from "../rows/NetworkSsid";
import { useWapGuestNetworkToggle, useWapNetworkDelete, useWapNetworkStatusQuery, useWapNetworkToggle } from "./wapNetworkRecords";

/**
 * This letter is part of each row's key. When `enabled` changes, the key changes too, and React
 * mounts a new row in place of the old one with its local state. Undefined and false both give
 * "N".
 */
const stateLetter = (enabled?: boolean) => (enabled ? "Y" : "N");

/** The older list of an access point's networks. */
export function WapNetworkSections({ deviceId, deviceDetails: { connectionState }, match, widgetData }: WidgetProps) {
  // The query retries without limit, so isLoading stays true through repeated failures and
  // failureCount tells a slow first read from a failing one.
  const { data: status, isLoading, failureCount } = useWapNetworkStatusQuery(deviceId);
  // The paths for switching and deleting private networks come from the widget's data, while the
  // guest toggle has a fixed path of its own.
  const toggle = useWapNetworkToggle(deviceId, actionPath(widgetData, "set"));
  const guestToggle = useWapGuestNetworkToggle(deviceId);
  const deletion = useWapNetworkDelete(deviceId, actionPath(widgetData, "delete"));
  const { run } = useCommand();
  // The callbacks pass mutateAsync because its promise rejects on failure, which lets `run` notice
  // it; `mutate` would return nothing to wait for.
  const write = (send: () => Promise<unknown>) => run({ send, failure: describeNetworkFailure });
  const shared = { connectionState, redirecturl: match.url };

  // A guest row gets its list position as networkIndex, but its toggle is addressed by radio, so
  // the position never reaches the device.
  return (
    <>
      <AddNetworkAction isDeviceConnected={isOnline(connectionState)} isDisabled={isLoading} linkTo={`${match.url}/${NETWORK_FORM_PAGE}`} />
      {isLoading && failureCount > 0 && <Alert severity="warning">The wireless networks could not be read yet. Trying again…</Alert>}
      <NetworkSection title="Wireless Network Settings" isLoading={isLoading}>
        {status?.networks?.map(({ ssid, networkIndex, enabled, canDelete, interface: radio }) => (
          <NetworkSsid
            key={`NetworkSsid-${ssid}-${radio}-${networkIndex}-${stateLetter(enabled)}`}
            {...{ ...shared, ssid, networkIndex, enabled, canDelete }}
            interface={radio}
            onToggleEnabled={(isOn) => write(() => toggle.mutateAsync({ networkIndex, enabled: isOn }))}
            onDelete={() => write(() => deletion.mutateAsync({ networkIndex, ssid }))}
          />
        ))}
      </NetworkSection>
      <NetworkSection title="Wireless Guest Network Settings" isLoading={isLoading}>
        {status?.guestNetworks?.map(({ ssid, enabled, interface: radio }, position) => (
          <NetworkSsid
            key={`GuestNetworkSsid-${radio ?? ""}-${stateLetter(enabled)}`}
            {...{ ...shared, ssid, enabled }}
            guestSsid
            interface={radio}
            networkIndex={position}
            onToggleEnabled={(isOn) => write(() => guestToggle.mutateAsync({ interface: radio, enabled: isOn }))}
          />
        ))}
      </NetworkSection>
    </>
  );
}
