/*
 * Shows one button for each Wi-Fi sharing action that the controller names, and posts the chosen
 * action back. The post invalidates the read's cache tag, so the list is fetched again and the
 * buttons follow the controller's new state.
 */
import Alert from "@mui/material/Alert";
import AlertTitle from "@mui/material/AlertTitle";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import LinearProgress from "@mui/material/LinearProgress";
import { skipToken } from "@reduxjs/toolkit/query";
import { failureKind, failureText } from "~/services/failure";
import { SettingsCard } from "~/ui/cards/SettingsCard";
import { useCommand } from "~/ui/writes/useCommand";
import { useGetKeysteadQrwifiV1Query, usePostKeysteadQrwifiV1Mutation } from "./qrWifi.slice";

export function QRWifiPOCCard({ deviceId = "" }: { deviceId?: string }) {
  // Without a device id the read is skipped. A mount or a change of controller fetches anew, even
  // when an answer is cached.
  const read = useGetKeysteadQrwifiV1Query(deviceId ? { deviceId } : skipToken, { refetchOnMountOrArgChange: true });
  const [post] = usePostKeysteadQrwifiV1Mutation();
  const { run, isBusy } = useCommand();

  function perform(action: string) {
    // The upper-case name is for display; the action is posted as the controller spelled it.
    const name = action.toUpperCase();
    run({
      // `unwrap` makes a refused post reject, which is what leads to the `failure` text.
      send: () => post({ deviceId, action }).unwrap(),
      success: `${name} was successful`,
      failure: (failure) =>
        failureKind(failure) === "unsent"
          ? `${name} had an unknown error`
          : failureText(failure, "Unknown error occurred. Please try again"),
    });
  }

  // `currentData` is empty after a change of controller until the new answer comes, so one
  // controller's actions are not offered for another.
  const buttons = (
    <Box sx={{ flex: 1 }}>
      {read.currentData?.actions?.map((action) => (
        <Button key={action} variant="text" disabled={isBusy} onClick={() => perform(action)}>
          {action.toUpperCase()}
        </Button>
      ))}
      {(read.isFetching || isBusy) && <LinearProgress aria-label="Loading" />}
    </Box>
  );

  return (
    <SettingsCard title="QR Wifi Proof of Concept" description="Install and configure Wifi sharing" action={buttons}>
      {read.isError && !read.isFetching && (
        <Alert severity="error">
          <AlertTitle>Sorry, something went wrong</AlertTitle>
          {failureText(read.error, "")}
        </Alert>
      )}
    </SettingsCard>
  );
}
