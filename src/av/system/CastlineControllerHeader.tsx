/*
 * Heads a controller's page with its name, addresses and actions. The record from `useDeviceFacts`
 * decides what is shown: a failure with a reload, nothing, or the header. Notifications are
 * switched by a write through `useCommand`, a reboot is first asked about in a dialog, and the
 * remaining actions lead to pages below the controller's address.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { useNavigate } from "react-router";
import { useDeviceFacts } from "~/device-page/record/useDeviceFacts";
import { useLocationIds } from "~/locations/useLocationIds";
import { usePutDevicesNotificationsV1Mutation } from "~/services/slices/deviceChanges.slice";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { IconButton } from "~/ui/older/IconButton";
import { TextLink } from "~/ui/text/TextLink";
import { useCommand } from "~/ui/writes/useCommand";
import { RebootDialog } from "../controller/RebootDialog";
import { useCastlineAddresses } from "../controller/useCastlineSystem";

export function CastlineControllerHeader({ controllerId }: { controllerId: string }) {
  // In RTK Query, a number here means that mounting reads again only if the last read is more than
  // that many seconds old.
  const { data: controller, isError, isFetching, refetch } = useDeviceFacts(controllerId, { refetchOnMountOrArgChange: 5 });
  const [setNotifications] = usePutDevicesNotificationsV1Mutation();
  const { run } = useCommand();
  const [isAskingToReboot, setIsAskingToReboot] = useState(false);
  const { locationId } = useLocationIds();
  const addresses = useCastlineAddresses();
  const navigate = useNavigate();

  // Checked before the data, so a failed read replaces the header even if an earlier record is
  // still at hand.
  if (isError) return <ReadFailure text="The controller could not be read." isReloading={isFetching} onReload={refetch} />;
  if (!controller) return null;

  const { name, lanAddress, macAddress, connected, hasNotificationsEnabled } = controller;
  // Asks for the opposite of what the record says, and a missing value counts as off. The icon
  // reads the record too, so it changes only when the record does.
  const toggleNotifications = () =>
    run({
      // `unwrap` makes a failed write reject. Without it the mutation resolves with an error
      // object, and `run` would have no rejection to report.
      send: () => setNotifications({ deviceId: controllerId, enable: !hasNotificationsEnabled }).unwrap(),
      failure: "Unable to change notifications",
    });
  const page = (path: string) => addresses.device(controllerId, path);
  // The colour shows the connection but blocks nothing: offline, "Web connect" and "Reboot
  // controller" still respond, while "Update firmware" loses its link.
  const action = { size: "large", color: connected ? "primary" : "secondary" } as const;

  // A click on the row opens the details, so the name's own link stops its click from navigating a
  // second time. The dialog stands outside the `Stack` because React events bubble through the
  // component tree, even out of a portal, and its clicks would otherwise reach the row.
  return (
    <>
      <Stack
        direction="row"
        sx={{ flexWrap: "wrap", alignItems: "center", gap: 2, cursor: "pointer" }}
        onClick={() => navigate(page("details"))}
      >
        <IconButton
          aria-label="Notifications"
          aria-pressed={Boolean(hasNotificationsEnabled)}
          size="large"
          iconVariant={hasNotificationsEnabled ? "notify-on" : "notify-off"}
          color={hasNotificationsEnabled ? "primary" : "secondary"}
          onClick={toggleNotifications}
        />
        <Box sx={{ flexGrow: 1 }}>
          <TextLink to={page("details")} onClick={(event) => event.stopPropagation()}>
            {name}
          </TextLink>
          <Typography variant="body2">{lanAddress}</Typography>
          <Typography variant="body2">{macAddress}</Typography>
        </Box>
        <Stack direction="row" sx={{ gap: 1 }}>
          <IconButton
            {...action}
            aria-label="Update firmware"
            iconVariant="cloud-download"
            disabled={!locationId}
            linkTo={connected ? page("update-firmware") : undefined}
          />
          <IconButton {...action} aria-label="Web connect" iconVariant="connect-local-ui" linkTo={page("webconnect")} />
          <IconButton {...action} aria-label="Reboot controller" iconVariant="reset" onClick={() => setIsAskingToReboot(true)} />
        </Stack>
      </Stack>
      {isAskingToReboot && (
        <RebootDialog
          target={{ deviceId: controllerId }}
          title="Reboot Castline Controller"
          text="Are you sure you want to reboot the Castline Controller?"
          cancelLabel="cancel"
          confirmLabel="reboot"
          onClose={() => setIsAskingToReboot(false)}
        />
      )}
    </>
  );
}
