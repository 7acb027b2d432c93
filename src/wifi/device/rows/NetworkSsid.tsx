/*
 * Shows one network as a row that links to its form, with a switch and, where allowed, a bin at
 * its right. Both controls take the same course: a local flag puts a spinner in the control's
 * place, the parent's callback runs, and the flag is cleared whatever the outcome. The row keeps
 * no on or off state of its own, so the switch changes only when the parent passes a new
 * `enabled`.
 */
import CircularProgress from "@mui/material/CircularProgress";
import Stack from "@mui/material/Stack";
import { type MouseEvent, memo, useState } from "react";
import { isOnline, isUnreachable } from "~/services/devices/ConnectionState";
import { failureText } from "~/services/failure";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { LegacySwitch } from "~/ui/older/fields/LegacySwitch";
import { IconButton } from "~/ui/older/IconButton";
import { SettingLink } from "~/ui/setting-rows/SettingLink";
import type { SettingProps } from "~/ui/setting-rows/SettingParts";
import { STILL_ADDING } from "../networkForms";
import { networkFormAddress, radioOfInterface } from "../radios";

export const describeNetworkFailure = (failure: unknown) => failureText(failure, "A network issue occurred, please try again.");

type Props = SettingProps & {
  ssid?: string;
  interface?: string;
  /**
   * Left out, it shows as off, because the switch tests for exactly `true`.
   */
  enabled?: boolean;
  /**
   * The row has no bin unless this is true.
   */
  canDelete?: boolean;
  /** Without it the network is still being added. */
  networkIndex?: number;
  guestSsid?: boolean;
  bssid?: string;
  connectionState?: string;
  /** The device's own address. */
  redirecturl: string;
  /** Both tell of their own failures. */
  onToggleEnabled(isOn: boolean): Promise<unknown>;
  onDelete?(): Promise<unknown>;
};

/** Takes a control's place, and the second half of a double click on it, which would else follow the row's link. */
function Spinner({ label, width }: { label: string; width: number }) {
  return (
    <Stack onClick={(event) => event.preventDefault()} sx={{ width, height: 38, alignItems: "center", justifyContent: "center" }}>
      <CircularProgress size={24} aria-label={label} />
    </Stack>
  );
}

/** One network of an access point, as a row of the older kit. */
export const NetworkSsid = memo(function NetworkSsid(props: Props) {
  // biome-ignore format: one name a line would bury the component
  const {
    ssid = "", interface: radioText = "", enabled, canDelete, networkIndex, guestSsid = false, bssid, connectionState, redirecturl,
    onToggleEnabled, onDelete, ...rowProps
  } = props;
  const { open } = useDialog();
  // The first render's value is kept, so the link stays with one radio for as long as the row is
  // mounted.
  const [radio] = useState(radioOfInterface(radioText));
  const [isDeleting, setIsDeleting] = useState(false);
  const [isToggling, setIsToggling] = useState(false);
  const isDisabled = isUnreachable(connectionState);

  async function askAndDelete(event: MouseEvent) {
    // The bin lies within the row's link, so without this the click would also open the network's
    // form.
    event.preventDefault();
    const answer = open({
      variant: "confirm",
      color: "warning",
      titleContent: `Delete ${ssid}?`,
      content: `Are you sure you want to delete ${ssid}? If you delete this network you will lose all settings and any users of that network will be disconnected.`,
      closeButtonContent: "Cancel",
      confirmButtonContent: "Confirm",
    });
    // Any other answer leaves the row as it was: no spinner, no call to the parent.
    if (!(await isConfirmed(answer))) return;
    setIsDeleting(true);
    // `allSettled` does not reject when the deletion does, so the flag is cleared and the bin
    // comes back after a failure too. Without an `onDelete` there is nothing to wait for and it
    // settles at once.
    await Promise.allSettled([onDelete?.()]);
    setIsDeleting(false);
  }

  async function toggle(isOn: boolean) {
    // Set before the call, so the switch is out of reach while the write runs and a second flip
    // cannot overtake the first.
    setIsToggling(true);
    await Promise.allSettled([onToggleEnabled(isOn)]);
    setIsToggling(false);
  }

  const bin = (
    <IconButton
      aria-label={`Delete ${ssid}`}
      iconVariant="trash"
      size="large"
      color={isOnline(connectionState) ? "primary" : "disabled"}
      disabled={isDisabled}
      onClick={askAndDelete}
    />
  );
  // The minimum height equals the spinner's 38 pixels, so swapping a control for its spinner does
  // not make the row lower.
  const controls = (
    <Stack direction="row" sx={{ alignItems: "center", gap: 2, minHeight: 38 }}>
      {canDelete && (isDeleting ? <Spinner label="Deleting" width={38} /> : bin)}
      {isToggling ? (
        <Spinner label="Saving" width={58} />
      ) : (
        <LegacySwitch ariaLabel={`Toggle ${ssid} network`} checked={enabled === true} disabled={isDisabled} onChange={toggle} />
      )}
    </Stack>
  );

  // The test is for `undefined` because 0 is a valid index. Without an index there is no form
  // address to link to, so this row is disabled and has neither bin nor switch.
  if (networkIndex === undefined)
    return <SettingLink title={ssid} description={STILL_ADDING} disabled showIconOnDisabled={false} {...rowProps} />;
  // The remaining row props are spread last and so win over those set here. The `bssid` travels in
  // the navigation state, not in the address.
  return (
    <SettingLink
      title={ssid}
      description={`Broadcasting ${radioText}`}
      linkTo={{ pathname: networkFormAddress(redirecturl, { radio, isGuest: guestSsid, networkIndex }), state: { bssid } }}
      disabled={isDisabled}
      hasClickableContent
      contentRight={controls}
      {...rowProps}
    />
  );
});
