/*
 * Fills the place of a display's controls with a request for its key while the display is known to
 * lack one. It waits for the authorization status, then shows either nothing or the panel with its
 * dialog.
 */
import Button from "@mui/material/Button";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isFailedRead } from "~/services/failure";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { AuthorizationKeyDialog, useAuthorization } from "./AuthorizationKeyDialog";
import { useSolvaneAuthorizationStatus } from "./displayAuthorization";

export default function SolvaneAuthorizationNeededPanel({ deviceId }: WidgetProps) {
  const { data: isAuthenticated, isLoading, read } = useSolvaneAuthorizationStatus(deviceId);
  const { showAuthorization, openDialog, ...dialog } = useAuthorization();
  // This check has to come first: while loading, `isAuthenticated` is undefined and would pass for
  // a missing key, so the panel would flash up.
  if (isLoading) return <PageLoadingIndicator />;
  // A failed read says nothing about the key, so it doesn't lead to a request for one.
  if (isAuthenticated || isFailedRead(read) || !showAuthorization) return null;
  return (
    <Stack sx={{ alignItems: "center", gap: 2, px: 2, py: 6, textAlign: "center" }}>
      <Typography variant="h2">Authorization key needed</Typography>
      <Typography color="textSecondary">Enter the authorization key displayed on the tv to monitor and control the device</Typography>
      <Button onClick={openDialog}>Enter authorization key</Button>
      <AuthorizationKeyDialog deviceId={deviceId} {...dialog} />
    </Stack>
  );
}
