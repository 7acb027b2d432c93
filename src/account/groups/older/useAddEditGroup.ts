/*
 * Keeps the draft of the older group editor and decides what happens on saving and leaving.
 * `submit` either saves through `saveGroup` or first opens the question about removed users, whose
 * confirmation leads to the same `saveGroup`. `goBack` asks about unsaved changes and may end in
 * `submit`. The checks rest on `name`, the entered name or, when that is blank, the one from the
 * start.
 */
import { use, useState } from "react";
import { useNavigate } from "react-router";
import { withLostAnswer } from "~/services/failure";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import type { DialogRecord } from "~/ui/dialogs/DialogRecord";
import { isConfirmed } from "~/ui/dialogs/isConfirmed";
import { useDialog } from "~/ui/dialogs/useDialog";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { SnackbarQueueContext } from "~/ui/snackbar/SnackbarQueueProvider";
import { useApiErrorSnackbar } from "~/ui/snackbar/useApiErrorSnackbar";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { isSameChoice } from "../editor/customerSelection";
import { type CustomerChoice, type GroupFormValues, hasAllCustomers, toGroupBody, toggled } from "../editor/groupForm";
import { type EditedGroup, withGroupEdits } from "../editor/useEditedGroup";
import { GROUPS_ADDRESS } from "../groupAddresses";
import type { UserGroup } from "../groups.slice";
import { GroupsActions } from "./GroupsActions";

export type AddEditGroupState = ReturnType<typeof useAddEditGroup>;

/** The older editor's draft, and its ways to save and to leave. `groups` are those whose names are taken. */
export function useAddEditGroup({ group, startValues }: EditedGroup, groups: UserGroup[]) {
  const navigate = useNavigate();
  const { leaveTo } = useLeaveScreen();
  const dialog = useDialog();
  const { companyId } = useUserDetails();
  const { enqueue } = use(SnackbarQueueContext);
  const { enqueueSuccessSnackbar } = useSnackbar();
  const reportFailure = useApiErrorSnackbar();
  const [values, setValues] = useState(startValues);
  // Set by `change` and `toggleUser`, but not by `chooseCustomers`; `goBack` compares the customer
  // choice itself.
  const [hasMadeChanges, setHasMadeChanges] = useState(false);
  const [isNameRequired, setIsNameRequired] = useState(true);
  const [isSaving, setIsSaving] = useState(false);
  const [isAskingForRemoval, setIsAskingForRemoval] = useState(false);

  const name = values.name || startValues.name;
  // A new group is not checked, and a group may keep its own name. The comparison is exact, so a
  // difference in case makes another name.
  const isNameTaken = Boolean(group) && name !== startValues.name && groups.some((other) => other.name === name);

  function change(fields: Partial<GroupFormValues>) {
    setValues((latest) => ({ ...latest, ...fields }));
    setHasMadeChanges(true);
  }

  /** The blank name then stands for the one that the group had. */
  function emptyName() {
    change({ name: "" });
    setIsNameRequired(false);
  }

  async function send() {
    const entered = { ...values, name };
    // For an existing group the body is built from the answer of `withGroupEdits`, which gets both
    // the start values and the entered ones.
    const latest = group ? await withGroupEdits(group.groupId, startValues, entered) : entered;
    // The draft may still hold single customers from before the switch to all; they are emptied
    // here and not sent.
    const body = toGroupBody({ ...latest, ...(hasAllCustomers(latest) && { customerIds: [], locationIds: [] }) });
    await (group ? GroupsActions.updatev2({ ...body, groupId: group.groupId }) : GroupsActions.createv2({ ...body, companyId }));
  }

  /** Answers nothing when nothing was sent. */
  async function saveGroup(): Promise<{ failure?: unknown } | undefined> {
    if (isNameTaken) {
      // Not awaited: `saveGroup` returns undefined while the alert is still open. The name is
      // emptied once it closes, whatever the answer.
      void isConfirmed(dialog.open({ variant: "alert", color: "warning", content: "Group names need to be unique" })).then(emptyName);
      return;
    }
    setIsSaving(true);
    try {
      await send();
      enqueue({ color: "success", content: group ? "Group updated successfully." : "Group created successfully." });
      leaveTo(GROUPS_ADDRESS);
      // An empty object means saved, as opposed to undefined for nothing sent and `failure` for a
      // failed attempt.
      return {};
    } catch (failure) {
      const text = group ? "Unable to update group. Please try again." : "Unable to add group. Please try again.";
      enqueue({ color: "danger", content: withLostAnswer(text, failure) });
      return { failure };
    } finally {
      setIsSaving(false);
    }
  }

  async function submit() {
    // Stops a second submit during a save. `name` is empty only when the group had no name before
    // either, so a blank field passes for a named group.
    if (isSaving || !name) return;
    // Going from three users to two opens the question, and nothing is sent until it is confirmed.
    if (values.userIds.length < startValues.userIds.length) setIsAskingForRemoval(true);
    else await saveGroup();
  }

  async function confirmRemoval() {
    const outcome = await saveGroup();
    // An undefined outcome means that the name alert is showing, so neither message fits. The
    // question closes in all three cases.
    if (outcome?.failure) reportFailure(outcome.failure);
    else if (outcome) enqueueSuccessSnackbar("Group updated successfully");
    setIsAskingForRemoval(false);
  }

  // The question is spread last, so it can replace the default title.
  const ask = (question: DialogRecord) =>
    isConfirmed(
      dialog.open({ variant: "confirm", color: "danger", titleContent: "Save changes?", closeButtonContent: "Cancel", ...question }),
    );
  const cancel = () => navigate(GROUPS_ADDRESS);

  async function goBack() {
    // Leaves without asking when nothing was changed. During a save it leaves too, and the request
    // runs on.
    if (isSaving || (!hasMadeChanges && isSameChoice(values, startValues))) return cancel();
    if (isNameTaken) {
      const question = {
        titleContent: "Unable to save changes",
        content: "Group names need to be unique",
        confirmButtonContent: "Continue",
      };
      // Confirming leaves without saving; declining stays and blanks the name.
      return (await ask(question)) ? leaveTo(GROUPS_ADDRESS) : emptyName();
    }
    if (!values.name) {
      if (!(await ask({ content: "Blank group name will revert back to previously saved name.", confirmButtonContent: "Ok" }))) return;
      // With an earlier name, "Ok" saves under it. A group that never had one can't be saved, so
      // the user stays and is told why.
      return name ? submit() : enqueue({ color: "danger", content: "Group Name is a required field." });
    }
    const shouldSave = await ask({ content: "Would you like to save changes made to this group?", confirmButtonContent: "Submit" });
    // Declining drops the draft and leaves. Submitting may still stop at the question about
    // removed users.
    return shouldSave ? submit() : leaveTo(GROUPS_ADDRESS);
  }

  return {
    values,
    isNameRequired,
    isSaving,
    change,
    chooseCustomers: ({ customerIds, locationIds }: CustomerChoice) => setValues((latest) => ({ ...latest, customerIds, locationIds })),
    toggleUser(userId: string) {
      // Works on the latest state, so quick toggles in a row do not undo each other.
      setValues((latest) => ({ ...latest, userIds: toggled(latest.userIds, userId) }));
      setHasMadeChanges(true);
    },
    submit,
    cancel,
    goBack,
    userRemoval: { isOpen: isAskingForRemoval, onClose: () => setIsAskingForRemoval(false), onSubmit: confirmRemoval },
  };
}
