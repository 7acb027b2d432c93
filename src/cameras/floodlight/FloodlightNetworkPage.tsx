/*
 * Shows a floodlight camera's IP settings and its Wi-Fi settings, each in a card with its own
 * read. A form is mounted only once its settings are there; until then its card shows the progress
 * bar or the failure. The two reads come from different caches, React Query for the network and
 * the API slice for the Wi-Fi, but the cards treat them alike.
 */
import LinearProgress from "@mui/material/LinearProgress";
import Stack from "@mui/material/Stack";
import { useQuery } from "@tanstack/react-query";
import { useDevice } from "~/device-page/DeviceContext";
import { deviceQueryOptions } from "~/device-page/record/deviceQueryOptions";
import { networkSettingsKey, readNetworkSettings } from "~/device-page/record/networkReads";
import { ON_OPENING, useReadOnOpening } from "~/services/useReadOnOpening";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { PageBase } from "~/ui/page/PageBase";
import { TitledCard } from "../controls/TitledCard";
import { useWifiClientSettingsQuery } from "./floodlight.slice";
import { IpSettingsForm, WifiClientForm } from "./NetworkForms";

const progressBar = <LinearProgress aria-label="Loading" data-testid="progress-bar" />;

export function FloodlightNetworkPage() {
  const { deviceId } = useDevice();
  // The device context's own read, which here also tells of its failure.
  const {
    data: network,
    error,
    isFetching,
    refetch,
  } = useQuery({
    ...deviceQueryOptions,
    queryKey: networkSettingsKey(deviceId),
    // Under the same key React Query keeps one entry, so this read and the device context's share
    // their answer instead of holding two copies.
    queryFn: () => readNetworkSettings(deviceId),
  });
  // The answer is not used as it comes: until the read made on opening is answered, its data is
  // blanked below, so the form cannot start from an older cached one.
  const wifiRead = useWifiClientSettingsQuery({ deviceId }, { ...ON_OPENING, skip: !deviceId });
  // Before that it may hold the passphrase of before the last change.
  const wifi = useReadOnOpening(wifiRead) === "answered" ? wifiRead : { ...wifiRead, currentData: undefined };

  // Neither card waits for the other, so when one read fails the other form can still be used.
  return (
    <PageBase page="wireless-ip-settings" title="Network Settings" description="Manage IP Settings">
      <Stack spacing={3} sx={{ maxWidth: 600 }}>
        <TitledCard title="IP Settings">
          {network ? (
            <IpSettingsForm settings={network} />
          ) : (
            <WaitOrFailure read={{ error, isFetching, refetch }} text="The IP settings could not be read." wait={progressBar} />
          )}
        </TitledCard>
        <TitledCard title="Wi-Fi Settings">
          {wifi.currentData ? (
            <WifiClientForm deviceId={deviceId} settings={wifi.currentData} />
          ) : (
            <WaitOrFailure read={wifi} text="The Wi-Fi settings could not be read." wait={progressBar} />
          )}
        </TitledCard>
      </Stack>
    </PageBase>
  );
}
