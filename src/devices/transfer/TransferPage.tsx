import SwapHoriz from "@mui/icons-material/SwapHoriz";
import Stack from "@mui/material/Stack";
import type { ReactNode } from "react";
import { useTransferDevice } from "~/device-page/header/transfer/useTransferDevice";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { failureText } from "~/services/failure";
import { sentenceCase } from "~/services/format/capitalize";
import { placeAddress } from "~/services/session/addresses";
import { useUserDetails } from "~/services/session/UserDetailsContext";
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
  const [transfer, { isLoading }] = useTransferDevice();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const { leaveTo } = useLeaveScreen();

  async function submit({ location }: { location?: string }) {
    const { error } = await transfer({ deviceId: params.deviceId, locationId: location });
    if (error) return enqueueErrorSnackbar(sentenceCase(failureText(error, "Failed to transfer device.", ["internalError"])));

    // It rejects only when the session has ended, which changes nothing about the transfer.
    reloadSessionInfo(true).catch(() => {});
    enqueueSuccessSnackbar("Device successfully transferred.");
    // Back must not offer the transfer from a place where the device no longer is.
    leaveTo(placeAddress(params, "devices"));
  }

  return (
    <PageContent
      sx={{ maxWidth: 640, "& .pageContent__body": { flexGrow: 0 } }}
      onSubmit={submit}
      footer={<FormActions rightAligned confirmButtonContent="Transfer Device" isLoading={isLoading} />}
    >
      <Stack spacing={4} sx={{ py: 2 }}>
        <PageTitle title="Transfer Device" backArrow={backArrow} IconComponent={SwapHoriz} />
        <AlertBanner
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
