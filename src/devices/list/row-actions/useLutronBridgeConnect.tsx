/*
 * Fetches a remote access code for a lighting bridge and shows it in a dialog. `connectLutron`
 * first asks for the code, then chooses between a plain notice and a dialog that can also launch
 * the app, and hands the code to the app only after the user has confirmed.
 */
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import { use } from "react";
import { launchLightingApp, requestAccessCode } from "~/device-page/header/actions/useLightingRemoteAccess";
import { LocationContext } from "~/locations/LocationContext";
import { getEnvironmentValue } from "~/services/environment";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useIsBelow } from "~/ui/theme/useIsBelow";

/** A lighting bridge has no web page: its maker's app reaches it with a code. */
export function useLutronBridgeConnect(deviceId: string) {
  const customerName = use(LocationContext).locationData?.customerName ?? "customer";
  // This goes by the width of the window and not by the platform, so a narrow desktop window is
  // offered the app too.
  const mayRunApps = useIsBelow("xl");
  const { open } = useDialog();
  const { enqueueErrorSnackbar } = useSnackbar();

  async function connectLutron() {
    // The catch handler returns undefined, so a failed request has told the user already and ends
    // at the check below.
    const code = await requestAccessCode(deviceId).catch(
      () => void enqueueErrorSnackbar("Sorry, something went wrong. Please, try again later."),
    );
    if (!code) return;

    const dialog = {
      icon: "lighting-lutron-bridge",
      content: <AccessCode id={`deviceRooms_deviceMenu_lutron_${deviceId}`} customerName={customerName} code={code} />,
      closeButtonContent: "Close",
      closeButtonId: "lutronWebConnect_closeButton",
    };
    const deepLink = getEnvironmentValue("LIGHTING_APP_LINK");
    // Without a configured link, or on a wide screen, the code can only be read and typed in.
    if (!deepLink || !mayRunApps) return void open({ ...dialog, variant: "alert" });

    const launch = { confirmButtonContent: "Launch App", confirmButtonId: "lutronWebConnect_confirmButton" };
    // Waits for the user's answer; closing the dialog launches nothing.
    if (await isConfirmed(open({ ...dialog, ...launch, variant: "confirm" })))
      await launchLightingApp(deepLink, code, { offersStore: true });
  }

  return { connectLutron };
}

/**
 * The code is set to be selected as a whole, so one click or tap is enough to copy it.
 */
function AccessCode({ id, customerName, code }: { id: string; customerName: string; code: string }) {
  return (
    <span id={id}>
      {`Go to Lutron RA2 Select app, and select Contractor Mode. Enter this unique access code to connect to ${customerName}'s Lutron RA2 Select system for 24 hours`}
      <Box
        component="span"
        sx={{ display: "grid", justifyItems: "center", mt: 3, p: 2, border: 1, borderColor: "divider", borderRadius: 1 }}
      >
        <Typography variant="caption" sx={{ textTransform: "uppercase" }}>
          Access Code
        </Typography>
        <Box component="code" sx={{ fontSize: "2rem", userSelect: "all" }}>
          {code}
        </Box>
      </Box>
    </span>
  );
}
