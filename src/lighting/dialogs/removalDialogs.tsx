/*
 * Asks for confirmation before bulbs leave the mesh or a group, or before groups are deleted. Each
 * dialog lists its targets by name, sends one request for the whole selection from its `submit`
 * function, and hands the outcome to `useDialogReport`, which decides whether the dialog closes.
 * Bulb ids pass through `bulbNumber` on their way into a request, while group ids are sent as they
 * are.
 */
import { useLocationIds } from "~/locations/useLocationIds";
import { listNames } from "~/services/format/listNames";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import { type Bulb, type BulbGroup, bulbNumber } from "../bulb";
import { useDeleteBulbGroupsMutation, useRemoveBulbsFromMeshMutation, useUngroupBulbsMutation } from "../lighting.slice";
import { BulbDialogForm } from "./BulbDialogForm";
import { useDialogReport } from "./useDialogReport";

type Props = { handleClose(): void; bulbs: Bulb[] };

/**
 * Builds both button ids from one stem, ready to be spread into the form: "delete-bulb" gives
 * "delete-bulb-modal-cancel" and "delete-bulb-modal-confirm". Changing a stem changes both ids
 * together.
 */
const buttonIds = (name: string) => ({ cancelId: `${name}-modal-cancel`, submitId: `${name}-modal-confirm` });

/** The lists behind these dialogs show others too. */
function Target({ of: named }: { of: { name: string }[] }) {
  const names = named.map(({ name }) => name);
  // The second argument is the full count of names, so it grows with the selection instead of
  // being a fixed number.
  return <QuestionTarget lines={[listNames(names, names.length)]} />;
}

/**
 * Sends the same mutation as `RemoveBulbsFromMeshDialog`. No group id goes with the request,
 * because leaving the mesh is asked for by bulb alone.
 */
export function DeleteBulbDialog({ handleClose, bulbs }: Props) {
  const { locationId } = useLocationIds();
  const [removeFromMesh] = useRemoveBulbsFromMeshMutation();
  const { succeed, fail } = useDialogReport(handleClose);
  // Only picks singular or plural wording. The request has the same shape for one bulb and for
  // many, and an empty list reads as singular.
  const areSeveral = bulbs.length > 1;

  async function submit() {
    const { error } = await removeFromMesh({ locationId, bulb_device_ids: bulbs.map(({ id }) => bulbNumber(id)) });
    if (error) fail(areSeveral ? "Failed to delete bulbs." : "Failed to delete bulb.", error);
    else succeed(areSeveral ? "Bulbs deleted successfully." : "Bulb deleted successfully.");
  }

  return (
    <BulbDialogForm title="Delete Bulb" submitText="Delete" {...buttonIds("delete-bulb")} onCancel={handleClose} onSuccess={submit}>
      Deleting a bulb removes it from the group, and from the mesh. Are you sure you want to delete a bulb?
      <Target of={bulbs} />
    </BulbDialogForm>
  );
}

export function RemoveBulbsFromMeshDialog({ handleClose, bulbs }: Props) {
  const { locationId } = useLocationIds();
  const [removeFromMesh] = useRemoveBulbsFromMeshMutation();
  const { succeed, fail } = useDialogReport(handleClose);
  const areSeveral = bulbs.length > 1;

  async function submit() {
    // `deviceId` is preferred, and `id` steps in only when it is null or undefined. `bulbNumber`
    // then converts whichever of the two was chosen.
    const { error } = await removeFromMesh({ locationId, bulb_device_ids: bulbs.map(({ deviceId, id }) => bulbNumber(deviceId ?? id)) });
    if (error) fail(areSeveral ? "Failed to remove bulbs from mesh." : "Failed to remove bulb from mesh.", error);
    else succeed(areSeveral ? "Bulbs removed from mesh." : "Bulb removed from mesh.");
  }

  return (
    <BulbDialogForm
      title="Remove from Mesh"
      submitText="Remove"
      {...buttonIds("remove-bulb-from-mesh")}
      onCancel={handleClose}
      onSuccess={submit}
    >
      {areSeveral ? "Do you want to remove bulbs from Mesh?" : "Do you want to remove a bulb from Mesh?"}
      <Target of={bulbs} />
    </BulbDialogForm>
  );
}

/**
 * Unlike the two mesh dialogs, this one needs to know which group the bulbs leave. The group is
 * optional in the props, so `submit` has to check for it.
 */
export function UngroupBulbDialog({ handleClose, bulbs, bulbGroup }: Props & { bulbGroup?: BulbGroup }) {
  const { locationId } = useLocationIds();
  const [ungroup] = useUngroupBulbsMutation();
  const { succeed, fail } = useDialogReport(handleClose);

  async function submit() {
    // Without a group there is no id to send, so the failure is reported before any request and
    // the dialog stays open. `fail` gets no second argument here, since there is no request error
    // to pass on.
    if (!bulbGroup) return fail("No group specified for ungrouping.");
    const bulb_device_ids = bulbs.map(({ id }) => bulbNumber(id));
    const { error } = await ungroup({ locationId, group_id: bulbGroup.id, bulb_device_ids });
    if (error) fail(bulbs.length > 1 ? "Failed to ungroup bulbs." : "Failed to ungroup bulb.", error);
    else succeed("Bulb successfully ungrouped.");
  }

  return (
    <BulbDialogForm title="Ungroup Bulb" submitText="Ungroup" {...buttonIds("ungroup-bulb")} onCancel={handleClose} onSuccess={submit}>
      Ungrouping removes a bulb from a group, but not the mesh. Bulbs will remain on the mesh until removed through the “Ungrouped Bulbs”
      list.
      <Target of={bulbs} />
    </BulbDialogForm>
  );
}

export function DeleteBulbGroupsDialog({ handleClose, bulbGroups }: { handleClose(): void; bulbGroups: BulbGroup[] }) {
  const { locationId } = useLocationIds();
  const [deleteGroups] = useDeleteBulbGroupsMutation();
  const { succeed, fail } = useDialogReport(handleClose);
  const areSeveral = bulbGroups.length > 1;

  async function submit() {
    // All the ids travel in one request, so there is a single outcome to report for the whole
    // selection, not one for each group.
    const { error } = await deleteGroups({ locationId, ids: bulbGroups.map(({ id }) => id) });
    if (error) fail(areSeveral ? "Failed to ungroup groups." : "Failed to ungroup group.", error);
    else succeed(areSeveral ? "Groups ungrouped." : "Group ungrouped.");
  }

  return (
    <BulbDialogForm
      title={areSeveral ? "Delete All Groups" : "Delete Group"}
      submitText="Delete"
      {...buttonIds("delete-bulb-group")}
      onCancel={handleClose}
      onSuccess={submit}
    >
      Deleting a group does not delete its bulbs. Bulbs within a deleted group will move to the “Ungrouped Bulbs” list.
      <Target of={bulbGroups} />
    </BulbDialogForm>
  );
}
