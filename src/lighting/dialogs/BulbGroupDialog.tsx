/*
 * Creates a lighting group or edits an existing one with the same form. The component holds the
 * fields and reports the outcome, while useGroupSaving decides which requests a submit needs.
 * Saving either returns, with an id if a group was created, or throws, and save turns the two into
 * a success or a failure message. The id of a new group can be passed on, so that a dialog waiting
 * underneath can put its bulbs in it.
 */
import Stack from "@mui/material/Stack";
import { use, useRef } from "react";
import { useLocationRooms } from "~/automation/rooms/useLocationRooms";
import { PrimaryControllerContext } from "~/devices/list/PrimaryControllerProvider";
import { useLocationIds } from "~/locations/useLocationIds";
import { failureText } from "~/services/failure";
import { ReasonIcon } from "~/ui/feedback/ReasonIcon";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormField } from "~/ui/form/FormField";
import { type BulbGroup, type BulbGroupType, groupTypeFor, groupTypeLabels } from "../bulb";
import { readBulbGroup } from "../bulbReads.slice";
import { useCreateBulbGroupMutation, useDeleteBulbGroupsMutation, useUpdateBulbGroupMutation } from "../lighting.slice";
import { BulbDialogForm } from "./BulbDialogForm";
import { useDialogReport } from "./useDialogReport";

const UNEXPECTED = "An unexpected error occurred";
const TYPE_IS_FIXED = "Remove existing bulbs in order to change bulb type.";
const allTypes = Object.entries(groupTypeLabels).map(([value, label]) => ({ value, label }));

/**
 * The form's field names differ from those of the request; useGroupSaving renames groupName to
 * name and bulbType to type.
 */
type Values = { groupName: string; room: string; bulbType: BulbGroupType };
type NewGroup = { name: string; room: string; type: BulbGroupType };

type Props = {
  handleClose(): void;
  mode: "create" | "edit";
  bulbGroup?: BulbGroup;
  isBulbsAssigningToGroup?: boolean;
  handleReturnCreatedGroupId?(groupId: string): void;
  /** A bulb's `display_as`: only the group type that takes such bulbs is offered. */
  preselectedBulbType?: string;
};

export function BulbGroupDialog({
  handleClose,
  mode,
  bulbGroup,
  isBulbsAssigningToGroup,
  handleReturnCreatedGroupId,
  preselectedBulbType,
}: Props) {
  const rooms = useLocationRooms(useLocationIds().locationId);
  const saveGroup = useGroupSaving(mode, bulbGroup);
  const { succeed, fail } = useDialogReport(handleClose);
  const isNew = mode === "create";
  // A group that holds bulbs has its type field disabled, with the reason shown beside it. A new
  // group has no bulbGroup, so this is false.
  const hasBulbs = Boolean(bulbGroup?.total_devices);
  // When set, it is both the default and the one type on offer, so the new group fits the bulbs
  // that wait for it.
  const onlyType = preselectedBulbType ? groupTypeFor(preselectedBulbType) : undefined;

  async function save(values: Values) {
    try {
      const groupId = await saveGroup(values);
      succeed(isNew ? "Group created successfully." : "Group updated successfully.");
      // Success is reported before the id is handed on. An edit that replaced its group also
      // yields an id, but isNew keeps that from being passed on.
      if (isNew && isBulbsAssigningToGroup && groupId !== undefined) handleReturnCreatedGroupId?.(String(groupId));
    } catch (failure) {
      // The errors thrown by useGroupSaving carry a text meant for display, so their message is
      // used directly. A failed request rejects with a plain object, from which failureText draws
      // the text.
      fail(failure instanceof Error ? failure.message : failureText(failure, UNEXPECTED), failure);
    }
  }

  return (
    <BulbDialogForm<Values>
      title={isNew ? "Create Lighting Group" : "Edit Group"}
      submitText={isNew ? "Create Group" : "Save"}
      cancelId={`${mode}-bulb-group-modal-cancel`}
      submitId={`${mode}-bulb-group-modal-action`}
      defaultValues={{ groupName: bulbGroup?.name, room: bulbGroup?.room?.velmoraRoomId, bulbType: onlyType ?? bulbGroup?.type }}
      onCancel={handleClose}
      onSuccess={save}
    >
      <FormField name="groupName" label="Group Name" required autoFocus validation={{ required: "Group name is required." }} />
      <FormField
        type="select"
        name="room"
        label="Room"
        required
        options={(rooms.currentData?.items ?? []).map(({ id, name, isDefault }) => ({ value: id, label: name, disabled: isDefault }))}
      />
      {!rooms.currentData && <WaitOrFailure read={rooms} text="The rooms could not be loaded." wait={null} />}
      <Stack direction="row" sx={{ alignItems: "center", gap: 1 }}>
        <FormField
          type="select"
          name="bulbType"
          label="Bulb Type"
          required
          disabled={hasBulbs}
          options={allTypes.filter(({ value }) => !onlyType || value === onlyType)}
        />
        <ReasonIcon reason={hasBulbs && TYPE_IS_FIXED} />
      </Stack>
    </BulbDialogForm>
  );
}

function useGroupSaving(mode: Props["mode"], group?: BulbGroup) {
  const { locationId } = useLocationIds();
  const controller = use(PrimaryControllerContext);
  const [createGroup] = useCreateBulbGroupMutation();
  const [updateGroup] = useUpdateBulbGroupMutation();
  const [deleteGroups] = useDeleteBulbGroupsMutation();
  // Remembers across submits that the old group is gone. A ref suits this because no rendering
  // depends on it, and it lasts as long as the dialog stays mounted.
  const wasDeleted = useRef(false);

  /** Answers its number. */
  const create = async (newGroup: NewGroup) => (await createGroup({ locationId, ...newGroup }).unwrap())?.response?.group_id;

  return async ({ groupName: name, room, bulbType: type }: Values) => {
    if (!controller.primaryControllerDeviceId || controller.isLoading || !locationId) {
      throw new Error("Device not ready or location not available");
    }
    // If the old group was deleted but creating its replacement failed, the next submit has to
    // create again, since there is no longer a group to update.
    if (mode === "create" || wasDeleted.current) return create({ name, room, type });
    if (!group) throw new Error("Invalid mode or missing bulb group data");

    // A group's type is fixed, so an empty group is replaced. A colleague may have filled it since the list was read.
    if (!group.total_devices && type !== group.type) {
      // The group is read anew right before it is deleted. If it holds bulbs by now, the throw
      // ends the save with nothing changed.
      if ((await readBulbGroup(locationId, group.id)).total_devices) throw new Error(TYPE_IS_FIXED);
      // unwrap makes a failed deletion throw, so the flag below is set, and the replacement
      // created, just after the old group has really gone.
      await deleteGroups({ locationId, ids: [group.id] }).unwrap();
      wasDeleted.current = true;
      return create({ name, room, type });
    }
    // Sends just the fields that differ: a new name with the same room gives { name }. With
    // nothing changed the object is empty, and the request still goes out with the location and
    // group ids.
    const change = { ...(name !== group.name && { name }), ...(room !== group.room?.velmoraRoomId && { room }) };
    await updateGroup({ locationId, id: group.id, ...change }).unwrap();
  };
}
