/*
 * Gets a one-time access code for a lighting bridge and shows it, on a phone together with a
 * button that launches the app. The hook's flow runs in order: request the code, stop if there is
 * none, then open either a plain alert or a dialog whose confirmation opens the deep link. The
 * request and the launch are exported on their own and need no React context.
 */
import Box from "@mui/material/Box";
import { use } from "react";
import { LocationContext } from "~/locations/LocationContext";
import { apiClient } from "~/services/apiClient";
import { getEnvironmentValue } from "~/services/environment";
import { launchApp } from "~/services/phone/launchApp";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useIsBelowMd } from "~/ui/theme/useIsBelowMd";

export async function requestAccessCode(deviceId: string) {
  const answer = await apiClient.post<{ data?: { accessCode?: string } }>("/v1/lutron/remoteaccess", { deviceId });
  // The first data is the response's body, the second a field within it. A body without a code
  // gives undefined rather than an error.
  return answer.data.data?.accessCode;
}

/** With `offersStore`, a phone other than Apple's that lacks the app is shown its store page. */
export function launchLightingApp(deepLink: string, code: string, { offersStore = false } = {}) {
  const isIOS = /iPad|iPhone|iPod/.test(navigator.platform);
  // URLSearchParams encodes the code: "K7&2" becomes "otp=K7%262_system", or "otp=K7%262" on iOS.
  const query = new URLSearchParams({ otp: isIOS ? code : `${code}_system` });
  const storePage = getEnvironmentValue(isIOS ? "LIGHTING_APP_STORE_IOS_URL" : "LIGHTING_APP_STORE_ANDROID_URL");
  return launchApp(`${deepLink}${deepLink.includes("?") ? "&" : "?"}${query}`, storePage, offersStore && !isIOS);
}

/** A lighting bridge has no web page: its maker's app reaches it with a code. Answers the flow that hands one out. */
export function useLightingRemoteAccess({ isOlderHeader = false } = {}) {
  const customerName = use(LocationContext).customerData?.name ?? "";
  const { open } = useDialog();
  const { enqueueErrorSnackbar } = useSnackbar();
  const [isMobile] = useIsBelowMd();

  return async (deviceId: string) => {
    // The catch handler returns nothing, so a failed request leaves code undefined and takes the
    // same exit as an answer without one.
    const code = await requestAccessCode(deviceId).catch(() => {
      if (!isOlderHeader) enqueueErrorSnackbar("Unable to get accessCode, please try again.");
    });
    if (!code) return;

    const content = <AccessCode customerName={customerName} code={code} />;
    const deepLink = getEnvironmentValue("LIGHTING_APP_LINK");
    // Launching needs a configured link and either a phone or the older header, which offers it at
    // any width. In all other cases the code is only shown, for the user to type in.
    if (!deepLink || !(isMobile || isOlderHeader)) return void open({ variant: "alert", color: "info", content });

    const question = open({
      variant: "confirm",
      color: "info",
      icon: isOlderHeader ? "lighting-lutron-bridge" : undefined,
      content,
      confirmButtonContent: "Launch App",
      confirmButtonId: "lutronWebConnect_confirmButton",
      closeButtonContent: "Close",
      closeButtonId: "lutronWebConnect_closeButton",
    });
    // Closing the dialog ends the flow without opening the app. The store option is not passed, so
    // it stays off here.
    if (await isConfirmed(question)) await launchLightingApp(deepLink, code);
  };
}

/**
 * With userSelect set to "all", one click selects the whole code for copying.
 */
function AccessCode({ customerName, code }: { customerName: string; code: string }) {
  return (
    <>
      {`Go to Lutron RA2 Select app, and select Contractor Mode. Enter this unique access code to connect to ${customerName}'s Lutron RA2 Select system for 24 hours`}
      <Box component="strong" sx={{ display: "block", mt: 3 }}>
        Access Code
      </Box>
      <Box component="code" sx={{ display: "block", fontSize: "1.5rem", userSelect: "all" }}>
        {code}
      </Box>
    </>
  );
}
