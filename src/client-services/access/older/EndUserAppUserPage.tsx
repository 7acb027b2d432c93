/*
 * Shows one editor for two tasks: it creates an account, or reads a stored one and then changes or
 * deletes it. The route's `userId` decides which, and a stored account reaches the editor only
 * after its read has answered. Submitted values go from the form through `save` to the matching
 * request. Saving and deleting both end in `leaveAfter`, which leaves the screen on success and
 * stays on failure, and both share one busy state.
 */
import AccountCircleOutlined from "@mui/icons-material/AccountCircleOutlined";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import { useState } from "react";
import { useParams } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { apiClient } from "~/services/apiClient";
import { failureStatus, failureText } from "~/services/failure";
import { locationAddress } from "~/services/session/addresses";
import type { EndUserAppUser } from "~/services/slices/endUsers.slice";
import { useBreadcrumbName } from "~/ui/breadcrumbs/BreadcrumbContext";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormActions } from "~/ui/form/FormActions";
import { PageContent } from "~/ui/page/PageContent";
import { PageTitle } from "~/ui/page/PageTitle";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useReadFailureMessage } from "~/ui/snackbar/useReadFailureMessage";
import { useCommand } from "~/ui/writes/useCommand";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { accountIn, deleteEndUser } from "../endUserAccess";
import { EndUserAppUserForm, type EndUserValues } from "./EndUserAppUserForm";

// Through `apiClient`: the request cache would keep the passwords.
const USERS_PATH = "/v1/connect/users";

/**
 * Used for the failed read as well as for failed commands, so both fall back on the same sentence.
 */
const describe = (failure: unknown) => failureText(failure, "An unexpected error occurred. Please try again in a few moments.");

/**
 * Creates an account of the end-user app with a password or, where the route has a `userId`, edits that one.
 * @unlinked Users have moved to Manage Access.
 */
export function EndUserAppUserPage() {
  const { userId } = useParams();
  // The key starts a new `StoredAccount` when the address changes to another user. Otherwise the
  // inputs would keep the texts of the account before, because they take their defaults only when
  // they mount.
  return (
    <>
      <PageTitle backArrow IconComponent={AccountCircleOutlined} title={userId ? "Edit User" : "Add New User"} />
      {userId ? <StoredAccount key={userId} connectUserId={userId} /> : <AccountEditor />}
    </>
  );
}

/**
 * Reads the account and holds the editor back until it is there.
 */
function StoredAccount({ connectUserId }: { connectUserId: string }) {
  const { customerId } = useLocationIds();
  const read = useFreshRead(async () => {
    // The answer is a list even when one user is asked for, so `accountIn` picks the record out of
    // it.
    const { data } = await apiClient.get<{ items: EndUserAppUser[] }>(USERS_PATH, { params: { customerId, connectUserId } });
    return accountIn(data, connectUserId);
  });
  useReadFailureMessage(read, describe(read.error));
  // The name is undefined until the read has answered.
  useBreadcrumbName(connectUserId, read.currentData?.name);
  // The form passes stored values as `defaultValue` and `defaultChecked`, which count only at the
  // first render. Mounting it earlier would leave the fields empty after the data arrives.
  return read.currentData ? <AccountEditor user={read.currentData} /> : <WaitOrFailure read={read} text="The user could not be loaded." />;
}

/**
 * The status to send follows from the box and from the status before. A ticked box gives "ENABLED"
 * whatever was stored, and an empty one gives "DISABLED" for an enabled or disabled account. For a
 * "LOCKED" account the empty box gives undefined, so no change of status is asked for.
 */
function updateAccount(user: EndUserAppUser, { name, password, enabled }: EndUserValues) {
  // The box of an invited person is empty too, as is that of a state not known here: leaving it so must not switch them off.
  const unticked = ["ENABLED", "DISABLED"].includes(user.status) ? "DISABLED" : undefined;
  // The username goes back unchanged as `email`, since the form shows it only as text.
  const { connectUserId, username: email } = user;
  // An empty password field is sent as null, not as an empty password.
  return apiClient.put(USERS_PATH, { connectUserId, name, email, password: password || null, status: enabled ? "ENABLED" : unticked });
}

function AccountEditor({ user }: { user?: EndUserAppUser }) {
  const ids = useLocationIds();
  const dialog = useDialog();
  const { goBackOr } = useLeaveScreen();
  const { run, isBusy } = useCommand();
  // Lives here because the request is made here, while the form only turns it into a rule. It
  // needs no reset when the user types, as the rule compares with the exact text.
  const [refusedEmail, setRefusedEmail] = useState<string>();

  // Takes a function, not a running request, so that `run` is the one to start it. A falsy result
  // keeps the user on the page with the entered values.
  async function leaveAfter(send: () => Promise<unknown>, success: string) {
    if (await run({ send, success, failure: describe })) goBackOr(locationAddress(ids, "project-settings/manage-access"));
  }

  // Marks the email after a refusal and passes the failure on.
  async function createAccount({ name, email, password }: EndUserValues) {
    try {
      await apiClient.post(USERS_PATH, { customerId: ids.customerId, name, username: email, password });
    } catch (failure) {
      // A failure without a status, such as a lost connection, counts as 0 and so does not blame
      // the address.
      const status = failureStatus(failure) ?? 0;
      // A 409 marks the email, a 503 does not.
      if (status >= 400 && status < 500) setRefusedEmail(email);
      // Thrown again so that `run` still learns of the failure. If it were swallowed, the page
      // would report success and leave.
      throw failure;
    }
  }

  // Wraps the request in a function for `leaveAfter`, with the success text that fits the task.
  const save = (values: EndUserValues) =>
    user
      ? leaveAfter(() => updateAccount(user, values), "User was successfully updated.")
      : leaveAfter(() => createAccount(values), "User was created successfully.");

  // Nothing is sent unless the question is confirmed. The account is passed in because `user` is
  // optional in this component, while the button exists only where there is one.
  async function deleteAccount({ connectUserId }: EndUserAppUser) {
    const question = dialog.open({
      color: "warning",
      variant: "confirm",
      titleContent: "Delete User?",
      content: "Are you sure you want to delete this user?",
      confirmButtonId: "clientUserConfirm__confirmButton",
      closeButtonId: "clientUserClose__closeButton",
      closeButtonContent: "Cancel",
    });
    if (await isConfirmed(question)) await leaveAfter(() => deleteEndUser(connectUserId), "User has been deleted.");
  }

  // The confirm button is disabled while a save or a deletion runs, as is the delete button below,
  // so neither can be started during the other.
  const footer = (
    <FormActions
      rightAligned
      closeButtonId="cancelFooter__button"
      confirmButtonId="confirmFooter__button"
      confirmButtonContent={user ? "Save" : "Send Invitation"}
      confirmButtonDisabled={isBusy}
    />
  );
  return (
    <PageContent onSubmit={save} footer={footer} sx={{ overflow: "visible" }}>
      <Box sx={{ maxWidth: 800, py: 4 }}>
        <EndUserAppUserForm user={user} refusedEmail={refusedEmail} />
        {user && (
          <Button id="deleteUser__button" color="error" disabled={isBusy} onClick={() => deleteAccount(user)}>
            Delete User
          </Button>
        )}
      </Box>
    </PageContent>
  );
}
