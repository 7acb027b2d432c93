/*
 * Renders a bell that shows whether a customer's notifications are on and flips them when clicked.
 * The state comes from the `customer` prop alone, so the bell changes when the customer's data
 * does, not by the click itself. Either outcome of the request ends in a snackbar.
 */
import IconButton from "@mui/material/IconButton";
import type { Customer } from "~/services/slices/Customer";
import { usePutCustomersNotificationsV1Mutation } from "~/services/slices/customers.slice";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { FontIcon } from "~/ui/icons/FontIcon";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";

/** Switches on at once, and off after asking. */
export function CustomerNotificationSwitch({ customer: { customerId, hasNotificationsEnabled: isOn } }: { customer: Customer }) {
  const [switchNotifications] = usePutCustomersNotificationsV1Mutation();
  const { open } = useDialog();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();

  const confirmSwitchingOff = () =>
    open({
      variant: "confirm",
      color: "warning",
      titleContent: "Disable Notifications",
      content: "Are you sure you want to disable notifications for this customer?",
      closeButtonContent: "Cancel",
    });

  async function toggle() {
    // Anything but a confirmation ends here, before a request is sent.
    if (isOn && !(await isConfirmed(confirmSwitchingOff()))) return;
    // Without `unwrap` the mutation resolves to an object holding any error instead of throwing,
    // so no `try` is needed. `isOn` is the value from the render that was clicked, so the request
    // matches the question asked, however long the dialog stayed open.
    const { error } = await switchNotifications({ customerId, enable: !isOn });
    if (error) enqueueErrorSnackbar("Customer Notifications not updated");
    else enqueueSuccessSnackbar("Customer Notifications successfully updated");
  }

  return (
    <IconButton aria-label="Customer notifications" aria-pressed={isOn} onClick={toggle} sx={{ color: isOn ? "info.main" : "grey.500" }}>
      <FontIcon variant={isOn ? "notify-on" : "notify-off"} />
    </IconButton>
  );
}
