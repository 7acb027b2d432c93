/*
 * Reads the device's accounts when the page opens and shows a row for each of them, with buttons
 * to copy them or send them to the device. The answer stays in this component's read instead of
 * the store, and every row gets its name and password from that one answer. Until there is an
 * answer, the page shows the wait or the failure in place of the rows. Messages from the rows come
 * back through `notify`.
 */
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import { useParams } from "react-router";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { apiClient } from "~/services/apiClient";
import { capitalize } from "~/services/format/capitalize";
import type { NotificationFn } from "~/ui/clipboard/copyToClipboardWithNotice";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { PageBase } from "~/ui/page/PageBase";
import { useReadFailureMessage } from "~/ui/snackbar/useReadFailureMessage";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { CredentialRow } from "./CredentialRow";

const CredentialTexts = {
  SUPPORT_ADMIN_TITLE: "Support Administrator",
  SUPPORT_ADMIN_SUBTITLE: "Use this account to sign in to the device's local interface.",
  SYSTEM_CONNECT_TITLE: "Automation System",
  SYSTEM_CONNECT_SUBTITLE: "Use this account to connect the device to an automation system.",
  SUPPORT_ONVIF_TITLE: "ONVIF",
  SUPPORT_ONVIF_SUBTITLE: "Use this account for recorders and other systems that connect by ONVIF.",
};

/**
 * `as const` keeps the account names as literals, which the key type below is built from. The
 * order here is the order on the page.
 */
const ACCOUNTS = [
  { account: "supportAdmin", title: CredentialTexts.SUPPORT_ADMIN_TITLE, subtitle: CredentialTexts.SUPPORT_ADMIN_SUBTITLE },
  { account: "systemConnect", title: CredentialTexts.SYSTEM_CONNECT_TITLE, subtitle: CredentialTexts.SYSTEM_CONNECT_SUBTITLE },
  { account: "supportOnvif", title: CredentialTexts.SUPPORT_ONVIF_TITLE, subtitle: CredentialTexts.SUPPORT_ONVIF_SUBTITLE },
] as const;

/**
 * Pairs each account with both endings, so "supportAdmin" gives `supportAdminUsername` and
 * `supportAdminPassword`. All keys are optional, since a device may lack an account; its row then
 * gets undefined and falls back to empty texts.
 */
type Credentials = Partial<Record<`${(typeof ACCOUNTS)[number]["account"]}${"Username" | "Password"}`, string>>;

export function CameraCredentialsPage() {
  const { params } = useDeviceMatch();
  // Comes from the route, not from the device's record, and only affects the wording of the page.
  const { deviceType = "" } = useParams();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar({ autoHideDuration: 3000 });
  // Past both caches: the passwords go with the page.
  const read = useFreshRead(async () => (await apiClient.get<Credentials>("/v1/oculin/exposecredentials", { params })).data);
  // The snackbar comes on top of the failure shown in the page, which offers the reload.
  useReadFailureMessage(read, "Unable to retrieve credentials", 2000);

  // Any variant other than "success" is shown as an error.
  const notify: NotificationFn = (message, variant) => (variant === "success" ? enqueueSuccessSnackbar : enqueueErrorSnackbar)(message);
  // "nvr" needs a case of its own, as `capitalize` is meant for words like "camera", which becomes
  // "Camera Credentials". A recorder's subtitle also leaves out the NVR as a thing to set up.
  const isRecorder = deviceType === "nvr";
  const credentials = read.currentData;

  return (
    <PageBase
      page="credentials"
      title={`${isRecorder ? "NVR" : capitalize(deviceType)} Credentials`}
      lowerSubtitle={`Username and password for setting up ${isRecorder ? "automation systems" : "NVR and automation systems"}`}
    >
      {credentials ? (
        <Stack spacing={4} divider={<Divider />}>
          {ACCOUNTS.map(({ account, ...texts }) => (
            <CredentialRow
              key={account}
              {...texts}
              isReadOnly
              username={credentials[`${account}Username`]}
              password={credentials[`${account}Password`]}
              notificationFn={notify}
              deviceId={params.deviceId}
              locationId={params.locationId}
            />
          ))}
        </Stack>
      ) : (
        <WaitOrFailure read={read} text="The credentials could not be read." wait={<PageLoadingIndicator />} />
      )}
    </PageBase>
  );
}
