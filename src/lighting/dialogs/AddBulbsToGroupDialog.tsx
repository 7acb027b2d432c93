/*
 * Adds the selected bulbs to an existing group, or to one created on the spot. The types of the
 * selection decide which groups can be picked: with one type, the groups of that type are enabled,
 * and with several the select is disabled and a warning appears. Creating a group opens a nested
 * dialog that hands back the new id, which is put into this form and submitted through the same
 * add function as a manual choice.
 */
import Alert from "@mui/material/Alert";
import Stack from "@mui/material/Stack";
import { useForm } from "react-hook-form";
import { useLocationIds } from "~/locations/useLocationIds";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { FormField } from "~/ui/form/FormField";
import { type Bulb, type BulbGroup, groupTypeLabels } from "../bulb";
import { useBulbGroups } from "../groups/useBulbGroups";
import { useAddBulbsToGroupMutation } from "../lighting.slice";
import { BulbActionButton } from "./BulbActionButton";
import { BulbDialogForm } from "./BulbDialogForm";
import { BulbGroupDialog } from "./BulbGroupDialog";
import { useDialogReport } from "./useDialogReport";

/**
 * An empty string means that no group is chosen; a chosen group is held as its number.
 */
type Values = { groupId: number | "" };
/**
 * isMoveBulb changes the texts and nothing else: moving and adding send the same request.
 */
type Props = { handleClose(): void; isMoveBulb?: boolean; selectedBulbs: Bulb[] };

/**
 * A move uses "Assign" for any number of bulbs; the count matters just for its title.
 */
function textsOf(isMove: boolean, areSeveral: boolean) {
  if (isMove) return { title: areSeveral ? "Move Bulbs to New Group" : "Move Bulb to New Group", submitText: "Assign" };
  return areSeveral ? { title: "Add Bulbs to Group", submitText: "Add Bulbs" } : { title: "Add Bulb to Group", submitText: "Add Bulb" };
}

export function AddBulbsToGroupDialog({ handleClose, isMoveBulb = false, selectedBulbs }: Props) {
  const { locationId } = useLocationIds();
  const { bulbGroups, isLoading, isFetchingBulbGroups, isErrorBulbGroups, refetchBulbGroups } = useBulbGroups();
  const [addBulbs] = useAddBulbsToGroupMutation();
  const { succeed, fail } = useDialogReport(handleClose);
  const form = useForm<Values>({ mode: "onChange", defaultValues: { groupId: "" } });

  // The Set removes repeats, so three bulbs with the same display_as leave one entry.
  const types = [...new Set(selectedBulbs.map((bulb) => bulb.display_as))];
  // Stays undefined for mixed types and for an empty selection, and that disables the select and
  // leaves the new group's type open.
  const onlyType = types.length === 1 ? types[0] : undefined;
  // A group stores a type key while a bulb carries a label, so the key is translated before the
  // two are compared. For a mixed selection this matches groups of either type, which is why the
  // options also test onlyType.
  const isCompatible = ({ type }: BulbGroup) => types.includes(groupTypeLabels[type]);
  const hasCompatible = bulbGroups.some(isCompatible);

  async function add({ groupId }: Values) {
    // The select is not required when no compatible group exists, so the form can be submitted
    // without a choice; nothing is sent then.
    if (groupId === "") return;
    const bulb_device_ids = selectedBulbs.map(({ id }) => id);
    // An empty selection stops before the request and counts as a failure. The mutation resolves
    // with an error field, so a refused request ends here as well and does not throw.
    const wereAdded = bulb_device_ids.length > 0 && !(await addBulbs({ locationId, bulb_device_ids, group_id: groupId })).error;
    if (wereAdded) succeed("Bulbs added to group.");
    else fail("Could not add bulb(s) to group.");
  }

  // The nested dialog returns the id as text, for instance "42", while the form and the request
  // use the number 42. The value has to be set before handleSubmit runs, because that reads the
  // form as it stands and passes the result to add.
  function addToCreated(groupId: string) {
    form.setValue("groupId", Number.parseInt(groupId, 10));
    form.handleSubmit(add)();
  }

  return (
    <BulbDialogForm
      {...textsOf(isMoveBulb, selectedBulbs.length > 1)}
      cancelId="add-bulb-to-group-cancel"
      submitId="add-bulb-to-group-submit"
      formContext={form}
      isReading={isFetchingBulbGroups}
      onCancel={handleClose}
      onSuccess={add}
    >
      {types.length > 1 && (
        <Alert severity="warning">
          Warning: You have selected bulbs of different types ({types.join(", ")}). Only bulbs of the same type can be added to a group.
          Please select bulbs of the same type.
        </Alert>
      )}
      {isErrorBulbGroups && (
        <ReadFailure text="The groups could not be read." isReloading={isFetchingBulbGroups} onReload={refetchBulbGroups} />
      )}
      {onlyType && !hasCompatible && !isLoading && !isErrorBulbGroups && (
        <Alert severity="info">
          No existing groups are compatible with the selected {onlyType} bulb(s). You can create a new group below.
        </Alert>
      )}
      <Stack direction={{ sm: "row" }} sx={{ alignItems: "flex-start", gap: 2 }}>
        <FormField
          type="select"
          name="groupId"
          label="Group"
          required={hasCompatible}
          disabled={isFetchingBulbGroups || !onlyType || !hasCompatible}
          options={bulbGroups.map((group) => ({ value: group.id, label: group.name, disabled: !onlyType || !isCompatible(group) }))}
        />
        <BulbActionButton
          idPrefix="create-new-bulb-group"
          buttonTitle="Create New Group"
          noBorder
          justifyContent="flex-start"
          margin="4px 48px 0 0"
          disabled={form.formState.isSubmitting}
          onClick={() => form.resetField("groupId")}
          dialogElement={(close) => (
            <BulbGroupDialog
              mode="create"
              handleClose={close}
              preselectedBulbType={onlyType}
              isBulbsAssigningToGroup={Boolean(onlyType)}
              handleReturnCreatedGroupId={addToCreated}
            />
          )}
        />
      </Stack>
    </BulbDialogForm>
  );
}
