/*
 * Shows the known devices in the older layout, with deletion one by one or all together. The list
 * is read once into the page's own state, outside the slice's cache, so the patches made there
 * don't reach it. Instead the page remembers which ids were forgotten and filters them out at each
 * render. The form's submit button is what starts revoking all.
 */
import Stack from "@mui/material/Stack";
import { useState } from "react";
import { useNavigate } from "react-router";
import { apiClient } from "~/services/apiClient";
import { withLostAnswer } from "~/services/failure";
import { RoutePath } from "~/services/session/RoutePath";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormActions } from "~/ui/form/FormActions";
import { BaseLayout } from "~/ui/page/BaseLayout";
import { PageContent } from "~/ui/page/PageContent";
import { PageTitle } from "~/ui/page/PageTitle";
import { Placeholder } from "~/ui/page/Placeholder";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { UserInfo } from "../../UserInfo";
import { type KnownDevicesAnswer, knownDevicesIn, useDeleteKnowndevicesV1Mutation } from "../knownDevices.slice";
import { useForgetDevice } from "../useForgetDevice";
import { LegacyKnownDevicesTable } from "./LegacyKnownDevicesTable";

const READ_FAILURE = "Known devices weren't able to be loaded, please try again later";

/**
 * Goes through `apiClient` directly but unpacks the answer with the slice's `knownDevicesIn`, so
 * both pages accept the same shapes.
 */
async function readKnownDevices(parentUser: string) {
  const params = { limit: 100, offset: 0, sort: "name:asc", parentUser };
  return knownDevicesIn((await apiClient.get<KnownDevicesAnswer>("/v1/knowndevices", { params })).data);
}

/** Reads the list once for each visit, and leaves out what is forgotten afterwards. */
export function LegacyKnownDevicesPage() {
  const navigate = useNavigate();
  const { userId } = useUserDetails();
  const { open } = useDialog();
  const { enqueueErrorSnackbar, enqueueSuccessSnackbar } = useSnackbar();
  const forgetDevice = useForgetDevice();
  const [forgetDevices] = useDeleteKnowndevicesV1Mutation();
  const read = useFreshRead(() => readKnownDevices(userId));
  const [forgottenIds, setForgottenIds] = useState<string[]>([]);
  // While nothing has been read this is empty too, so the placeholder below must also check
  // `read.currentData`.
  const devices = read.currentData?.filter(({ knownDeviceId = "" }) => !forgottenIds.includes(knownDeviceId)) ?? [];

  async function forget(id: string) {
    // Adds the id only after a success. The updater form matters when deletions overlap: "phone"
    // and then "laptop" give both, whereas a list captured at the click would lose the first.
    if (await forgetDevice(id)) setForgottenIds((ids) => [...ids, id]);
  }

  async function revokeAll() {
    const question = open({
      variant: "confirm",
      color: "warning",
      titleContent: "Revoke All Devices?",
      content: "Are you sure you want to revoke all devices? Users will need to enter a verification code on the next Velmora sign-in.",
      closeButtonContent: "Cancel",
    });
    // Nothing has been sent up to here, so declining leaves everything as it was.
    if (!(await isConfirmed(question))) return;
    // Leaves out devices without an id, as `flatMap` drops the empty array: ids "a", none, "b"
    // give "a", "b".
    const ids = devices.flatMap((device) => device.knownDeviceId ?? []);
    const { error } = await forgetDevices({ ids });
    // Returns before any id is noted, so after a failure the devices stay listed.
    if (error) return void enqueueErrorSnackbar(withLostAnswer("Devices not revoked, please try again later", error));
    // Added to the earlier ids, not put in their place, or devices deleted singly before would
    // reappear from the list read at the start.
    setForgottenIds((earlier) => [...earlier, ...ids]);
    enqueueSuccessSnackbar("Devices successfully revoked");
  }

  return (
    <BaseLayout page="known-devices">
      <PageContent
        header={<PageTitle title="Known Devices" backArrow backClickHandler={() => navigate(RoutePath.userSettings.base)} />}
        onSubmit={revokeAll}
        footer={
          <FormActions rightAligned confirmButtonContent="Revoke All" confirmColor="error" confirmButtonDisabled={devices.length === 0} />
        }
      >
        <Stack spacing={4} sx={{ pb: 4 }}>
          <UserInfo />
          {!read.currentData && <WaitOrFailure read={read} text={READ_FAILURE} wait={<PageLoadingIndicator />} />}
          {read.currentData && devices.length === 0 && <Placeholder icon="devices" title="No known devices" />}
          {devices.length > 0 && <LegacyKnownDevicesTable devices={devices} onDelete={forget} />}
        </Stack>
      </PageContent>
    </BaseLayout>
  );
}
