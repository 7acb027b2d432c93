import type { ComponentProps } from "react";
import { RemoveConfirmationDialog } from "~/ui/dialogs/deletion/RemoveConfirmationDialog";

type Props = Pick<ComponentProps<typeof RemoveConfirmationDialog>, "isOpen" | "onClose" | "onSubmit" | "handleMessagesExternally">;

export function RemoveUserDialog(props: Props) {
  return (
    <RemoveConfirmationDialog
      title="Remove User?"
      subTitle="Are you sure you wish to remove shared users from this group?"
      description="This will remove all ability to access and monitor locations in this group. Re-sharing will require reconfiguring all monitoring bells."
      validationKey="REMOVE USER"
      successfulMessage="User(s) deleted successfully"
      {...props}
    />
  );
}
