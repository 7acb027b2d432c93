/*
 * Offers a row on the device page that opens the authorization key dialog. The display's
 * authorization status and the feature flag together decide whether the row appears.
 */
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { AuthorizationKeyDialog, useAuthorization } from "./AuthorizationKeyDialog";
import { useSolvaneAuthorizationStatus } from "./displayAuthorization";

export default function SolvaneAuthorizationKeyWidget({ deviceId, deviceDetails }: WidgetProps) {
  const { data: isAuthenticated, isLoading } = useSolvaneAuthorizationStatus(deviceId);
  const { showAuthorization, openDialog, ...dialog } = useAuthorization();
  // With the flag off the row still appears for a display that already holds a valid key. An
  // unknown status counts as no key here.
  if (isLoading || (!showAuthorization && !isAuthenticated)) return null;
  return (
    <>
      <ConfigurationToggle
        link
        title="Authorization Key"
        description="Input authorization key"
        connectionState={deviceDetails.connectionState}
        disabled={!deviceId}
        onClick={openDialog}
      />
      <AuthorizationKeyDialog deviceId={deviceId} {...dialog} />
    </>
  );
}
