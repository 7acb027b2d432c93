/*
 * Wraps destination fields in a form page and posts the transfer of the device named in the route.
 * On success it reloads the session info, shows a snackbar and leaves for the device list of the
 * place in the route. On failure it stays on the page and shows the reason. `canGoToInventory`
 * changes only the warning text here; what is sent depends on the fields passed as children.
 */
import SwapHoriz from "@mui/icons-material/SwapHoriz";
import Stack from "@mui/material/Stack";
import type { ReactNode } from "react";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { failureText, withLostAnswer } from "~/services/failure";
import { sentenceCase } from "~/services/format/capitalize";
import { placeAddress } from "~/services/session/addresses";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { usePostDevicesTransferV1Mutation } from "~/services/slices/deviceChanges.slice";
import { AlertBanner } from "~/ui/feedback/AlertBanner";
import { FormActions } from "~/ui/form/FormActions";
import { PageContent } from "~/ui/page/PageContent";
import { PageTitle } from "~/ui/page/PageTitle";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";

type Props = { canGoToInventory?: boolean; backArrow?: boolean; children: ReactNode };

/** Sends the route's device to the `location` among its fields; while there is no such field, to the inventory. */
export function TransferPage({ canGoToInventory, backArrow, children }: Props) {
  const { params } = useDeviceMatch();
  const { reloadSessionInfo } = useUserDetails();
  const [transfer, { isLoading }] = usePostDevicesTransferV1Mutation();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const { leaveTo } = useLeaveScreen();

  // With no location field mounted, `location` is undefined, and the request then names only the
  // device.
  async function submit({ location }: { location?: string }) {
    // The mutation trigger resolves with `error` instead of rejecting, so the early return below
    // is what keeps a failed transfer from being reported as a success.
    const { error } = await transfer({ deviceId: params.deviceId, locationId: location });
    if (error) {
      // A service text such as "DEVICE IS LOCKED" is shown as "Device is locked"; an empty one
      // gives way to the fixed sentence.
      const reason = sentenceCase(failureText(error, "Failed to transfer device.", ["internalError"]));
      return enqueueErrorSnackbar(withLostAnswer(reason, error));
    }

    // It rejects only when the session has ended, which changes nothing about the transfer.
    reloadSessionInfo(true).catch(() => {});
    enqueueSuccessSnackbar("Device successfully transferred.");
    // Back must not offer the transfer from a place where the device no longer is.
    leaveTo(placeAddress(params, "devices"));
  }

  return (
    <PageContent
      header={<PageTitle title="Transfer Device" backArrow={backArrow} IconComponent={SwapHoriz} />}
      sx={{ maxWidth: 640, "& .pageContent__body": { flexGrow: 0 } }}
      onSubmit={submit}
      footer={<FormActions rightAligned confirmButtonContent="Transfer Device" isLoading={isLoading} />}
    >
      <Stack spacing={4} sx={{ pb: 2 }}>
        <AlertBanner
          role="note"
          variant="danger"
          icon="popup-alert"
          title={
            canGoToInventory
              ? "This will transfer the device to either inventory or a new customer/location."
              : "This will transfer the device to a new customer/location."
          }
        />
        {children}
      </Stack>
    </PageContent>
  );
}
