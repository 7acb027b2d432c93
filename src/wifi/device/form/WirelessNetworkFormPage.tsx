/*
 * Turns an address into a working network form. The device's type is read first and picks the
 * adapter; the adapter then reads the network, whose values start the form, and later performs the
 * save. Loading, a failed read and an unknown network have views of their own, so the form is
 * mounted only with values at hand. After a successful save, control goes to `onSuccess` if the
 * caller gave one; otherwise the page leaves by itself.
 */
import LinearProgress from "@mui/material/LinearProgress";
import { useState } from "react";
import { useDeviceFacts } from "~/device-page/record/useDeviceFacts";
import { logAnalyticsEvent } from "~/services/analytics/logAnalyticsEvent";
import { useBreadcrumbName } from "~/ui/breadcrumbs/BreadcrumbContext";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { useWaitSeconds } from "~/ui/writes/useWaitSeconds";
import { NetworkNotFound } from "../form-parts/NetworkNotFound";
import { useLeaveNetworkForm } from "../networkForms";
import { parseNetworkPlace } from "../radios";
import { StillTrying } from "../StillTrying";
import { useRouterHubNetworkAdapter } from "./useRouterHubNetworkAdapter";
import { useWapNetworkAdapter } from "./useWapNetworkAdapter";
import type { WirelessNetworkFormValues } from "./WirelessNetworkAdapter";
import { WirelessNetworkForm } from "./WirelessNetworkForm";

/** `radioType` and `networkIndex` are segments of the address; without them a network is added. */
type Props = { deviceId: string; radioType?: string; networkIndex?: string; onSuccess?(): void; onCancel?(): void };

type PageProps = Props & { isAccessPoint: boolean; hasWiFi6?: boolean };

const LEAVING_SECONDS = 0.1;

export function WirelessNetworkFormPage(props: Props) {
  const { data: device, isLoading, refetch } = useDeviceFacts(props.deviceId);
  if (isLoading) return <PageLoadingIndicator />;
  // Without a type no adapter can be chosen, so a record that lacks it is treated like a failed
  // read.
  if (!device?.type) return <ReadFailure text="Unable to load network configuration" onReload={refetch} />;
  // The adapters are hooks: the key keeps one from ever taking the other's place.
  return <AdaptedPage key={device.type} {...props} isAccessPoint={device.type === "WAP"} hasWiFi6={device.hasWiFi6} />;
}

function useWirelessNetworkFormPage({ deviceId, radioType, networkIndex, isAccessPoint, hasWiFi6, onSuccess, onCancel }: PageProps) {
  const place = parseNetworkPlace(radioType, networkIndex);
  const useAdapter = isAccessPoint ? useWapNetworkAdapter : useRouterHubNetworkAdapter;
  const adapter = useAdapter({ deviceId, place, hasWiFi6 });
  const network = adapter.useGetNetwork();
  const [save, { isLoading: isSaving }] = adapter.useUpdateNetwork();
  const [isNavigating, setIsNavigating] = useState(false);
  const leave = useLeaveNetworkForm();
  const wait = useWaitSeconds();
  useBreadcrumbName(place && radioType, network.data?.ssidName, { forgetOnLeaving: true });

  async function submit(values: WirelessNetworkFormValues) {
    // Counts the attempt, not the outcome: the event goes out before the save is sent.
    if (!place) logAnalyticsEvent("addNetwork_deviceSSID", { type: isAccessPoint ? "Tarnel" : "Router Hub", name: values.ssidName });
    // A failed save rejects after its own message was shown. `allSettled` turns that into a
    // status, so the form stays open with what was typed and no rejection escapes.
    const [{ status }] = await Promise.allSettled([save(values)]);
    if (status === "rejected") return;
    if (onSuccess) return onSuccess();
    // Puts the loading indicator in place of the form, so the saved values cannot be submitted
    // again during the wait.
    setIsNavigating(true);
    if (await wait(LEAVING_SECONDS)) leave();
  }

  return { place, adapter, network, isSaving, isNavigating, submit, cancel: onCancel ?? leave };
}

function AdaptedPage(props: PageProps) {
  const { place, adapter, network, isSaving, isNavigating, submit, cancel } = useWirelessNetworkFormPage(props);

  if (network.isLoading || isNavigating) return <PageLoadingIndicator />;
  // An error matters only when there are no values to show. With neither, the read went through
  // but gave no network for this place.
  if (!network.data) {
    if (network.error) return <ReadFailure text="Unable to load network configuration" onReload={network.refetch} />;
    return <NetworkNotFound />;
  }
  return (
    <>
      <LinearProgress aria-label="Saving" sx={{ flexShrink: 0, visibility: isSaving ? "visible" : "hidden" }} />
      {isSaving && <StillTrying />}
      <WirelessNetworkForm
        initialValues={network.data}
        isSubmitting={isSaving}
        onSubmit={submit}
        onCancel={cancel}
        {...{ place, adapter }}
      />
    </>
  );
}
