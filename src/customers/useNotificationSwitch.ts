/*
 * Switches notifications for a customer or a location, with a confirmation before they go off. The
 * caller supplies the request as `send`, and the hook decides the direction, asks where needed and
 * shows a snackbar with the outcome.
 */
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";

type Monitored = { name: string; hasNotificationsEnabled?: boolean };

type Subject = "customer" | "location";

/** The function answers whether the user has agreed. */
export function useAskToDisable() {
  const { open } = useDialog();
  return (subject: Subject, buttons?: { confirmButtonId: string; closeButtonId: string }) =>
    isConfirmed(
      open({
        variant: "confirm",
        color: "warning",
        titleContent: "Disable Notifications?",
        content: `Are you sure you want to disable notifications for this ${subject}?`,
        confirmButtonContent: "Confirm",
        closeButtonContent: "Cancel",
        ...buttons,
      }),
    );
}

/** Switches on at once and off after asking, and reports the outcome. The function answers whether it has switched. */
export function useNotificationSwitch(subject: Subject) {
  const askToDisable = useAskToDisable();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();

  return async ({ name, hasNotificationsEnabled }: Monitored, send: (enable: boolean) => Promise<{ error?: unknown }>) => {
    // An absent setting counts as off, so the switch then turns on without a question.
    const enable = !hasNotificationsEnabled;
    // A refusal ends here: nothing is sent, no snackbar appears, and the caller gets false.
    if (!enable && !(await askToDisable(subject))) return false;

    // `send` has to resolve with an `error` field; a rejected promise would pass to the caller
    // without any message.
    const { error } = await send(enable);
    if (error) enqueueErrorSnackbar(`Unable to ${enable ? "enable" : "disable"} ${subject} notifications, please try again.`);
    else enqueueSuccessSnackbar(`Notifications are now ${enable ? "enabled" : "disabled"} for ${name}.`);
    return !error;
  };
}
