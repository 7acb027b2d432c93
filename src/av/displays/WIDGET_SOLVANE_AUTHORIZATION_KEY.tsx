import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { AuthorizationKeyDialog, useAuthorization } from "./AuthorizationKeyDialog";
import { useSolvaneAuthorizationStatus } from "./displayAuthorization";

export default function SolvaneAuthorizationKeyWidget({ deviceId, deviceDetails }: WidgetProps) {
  const { data: isAuthenticated, isLoading, read } = useSolvaneAuthorizationStatus(deviceId);
  const { showAuthorization, openDialog, ...dialog } = useAuthorization();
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
      <WaitOrFailure read={read} wait={null} text="The display's state could not be read." />
      <AuthorizationKeyDialog deviceId={deviceId} {...dialog} />
    </>
  );
}
