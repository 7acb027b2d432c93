/*
 * Asks before a user is removed and names that user in the question. The caller keeps the open
 * state and does the deletion; its props come last.
 */
import { type ComponentProps, useState } from "react";
import { RemoveConfirmationDialog } from "~/ui/dialogs/deletion/RemoveConfirmationDialog";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import type { CompanyUser } from "./users.slice";

type Props = Pick<ComponentProps<typeof RemoveConfirmationDialog>, "isOpen" | "onClose" | "onSubmit" | "handleMessagesExternally"> & {
  user?: CompanyUser;
};

export function RemoveUserDialog({ user, ...props }: Props) {
  // The name stays while the dialog fades out.
  const [named, setNamed] = useState(user);
  // Setting state while drawing makes React draw again at once with the new user. The comparison
  // stops the repetition, and an undefined `user` leaves the last name in place.
  if (user && user !== named) setNamed(user);
  return (
    <RemoveConfirmationDialog
      title="Remove User?"
      subTitle={
        <>
          Are you sure you wish to remove shared users from this group?
          <QuestionTarget lines={[named?.fullName, named?.username]} />
        </>
      }
      description="This will remove all ability to access and monitor locations in this group. Re-sharing will require reconfiguring all monitoring bells."
      validationKey="REMOVE USER"
      successfulMessage="User(s) deleted successfully"
      {...props}
    />
  );
}
