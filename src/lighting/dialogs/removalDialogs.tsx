import { useRef } from "react";
import { useLocationIds } from "~/locations/useLocationIds";
import { carriedOut } from "~/services/carriedOut";
import { listNames } from "~/services/format/listNames";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import { type Bulb, type BulbGroup, bulbNumber } from "../bulb";
import { readBulbGroups, readUngroupedBulbs } from "../bulbReads.slice";
import { useDeleteBulbGroupsMutation, useRemoveBulbsFromMeshMutation, useUngroupBulbsMutation } from "../lighting.slice";
import { BulbDialogForm } from "./BulbDialogForm";
import { useDialogReport } from "./useDialogReport";

type Props = { handleClose(): void; bulbs: Bulb[] };

const buttonIds = (name: string) => ({ cancelId: `${name}-modal-cancel`, submitId: `${name}-modal-confirm` });

/** The lists behind these dialogs show others too. */
function Target({ of: named }: { of: { name: string }[] }) {
  const names = named.map(({ name }) => name);
  return <QuestionTarget lines={[listNames(names, names.length)]} />;
}

/** Answers whether a removal is done. After a lost answer nothing may be left to remove, and the controller would refuse the next try. */
function useRemoval() {
  const wasLost = useRef(false);
  return (send: () => Promise<unknown>, isGone: () => Promise<boolean>) =>
    carriedOut(send, isGone, wasLost).then(
      () => true,
      () => false,
    );
}

const holdsNone = (present: Bulb[], bulbs: Bulb[]) => !present.some(({ id }) => bulbs.some((bulb) => String(bulb.id) === String(id)));

/** Answers whether the bulbs have left the mesh, of which they are known by `numberOf`. */
function useMeshRemoval(bulbs: Bulb[], numberOf: (bulb: Bulb) => Bulb["id"]) {
  const { locationId } = useLocationIds();
  const [remove] = useRemoveBulbsFromMeshMutation();
  const run = useRemoval();
  return () =>
    run(
      () => remove({ locationId, bulb_device_ids: bulbs.map(numberOf).map(bulbNumber) }).unwrap(),
      async () => {
        const grouped = (await readBulbGroups(locationId)).flatMap((group) => group.bulbs ?? []);
        return holdsNone([...grouped, ...(await readUngroupedBulbs(locationId))], bulbs);
      },
    );
}

export function DeleteBulbDialog({ handleClose, bulbs }: Props) {
  const removeFromMesh = useMeshRemoval(bulbs, ({ id }) => id);
  const { succeed, fail } = useDialogReport(handleClose);
  const areSeveral = bulbs.length > 1;

  async function submit() {
    if (await removeFromMesh()) succeed(areSeveral ? "Bulbs deleted successfully." : "Bulb deleted successfully.");
    else fail(areSeveral ? "Failed to delete bulbs." : "Failed to delete bulb.");
  }

  return (
    <BulbDialogForm title="Delete Bulb" submitText="Delete" {...buttonIds("delete-bulb")} onCancel={handleClose} onSuccess={submit}>
      <Target of={bulbs} />
      Deleting a bulb removes it from the group, and from the mesh. Are you sure you want to delete a bulb?
    </BulbDialogForm>
  );
}

export function RemoveBulbsFromMeshDialog({ handleClose, bulbs }: Props) {
  const removeFromMesh = useMeshRemoval(bulbs, ({ deviceId, id }) => deviceId ?? id);
  const { succeed, fail } = useDialogReport(handleClose);
  const areSeveral = bulbs.length > 1;

  async function submit() {
    if (await removeFromMesh()) succeed(areSeveral ? "Bulbs removed from mesh." : "Bulb removed from mesh.");
    else fail(areSeveral ? "Failed to remove bulbs from mesh." : "Failed to remove bulb from mesh.");
  }

  return (
    <BulbDialogForm
      title="Remove from Mesh"
      submitText="Remove"
      {...buttonIds("remove-bulb-from-mesh")}
      onCancel={handleClose}
      onSuccess={submit}
    >
      <Target of={bulbs} />
      {areSeveral ? "Do you want to remove bulbs from Mesh?" : "Do you want to remove a bulb from Mesh?"}
    </BulbDialogForm>
  );
}

export function UngroupBulbDialog({ handleClose, bulbs, bulbGroup }: Props & { bulbGroup?: BulbGroup }) {
  const { locationId } = useLocationIds();
  const [ungroup] = useUngroupBulbsMutation();
  const run = useRemoval();
  const { succeed, fail } = useDialogReport(handleClose);

  async function submit() {
    if (!bulbGroup) return fail("No group specified for ungrouping.");
    const { id: group_id } = bulbGroup;
    const isUngrouped = await run(
      () => ungroup({ locationId, group_id, bulb_device_ids: bulbs.map(({ id }) => bulbNumber(id)) }).unwrap(),
      async () => holdsNone((await readBulbGroups(locationId)).find(({ id }) => id === group_id)?.bulbs ?? [], bulbs),
    );
    if (isUngrouped) succeed("Bulb successfully ungrouped.");
    else fail(bulbs.length > 1 ? "Failed to ungroup bulbs." : "Failed to ungroup bulb.");
  }

  return (
    <BulbDialogForm title="Ungroup Bulb" submitText="Ungroup" {...buttonIds("ungroup-bulb")} onCancel={handleClose} onSuccess={submit}>
      <Target of={bulbs} />
      Ungrouping removes a bulb from a group, but not the mesh. Bulbs will remain on the mesh until removed through the “Ungrouped Bulbs”
      list.
    </BulbDialogForm>
  );
}

export function DeleteBulbGroupsDialog({ handleClose, bulbGroups }: { handleClose(): void; bulbGroups: BulbGroup[] }) {
  const { locationId } = useLocationIds();
  const [deleteGroups] = useDeleteBulbGroupsMutation();
  const run = useRemoval();
  const { succeed, fail } = useDialogReport(handleClose);
  const areSeveral = bulbGroups.length > 1;

  async function submit() {
    const ids = bulbGroups.map(({ id }) => id);
    const areDeleted = await run(
      () => deleteGroups({ locationId, ids }).unwrap(),
      async () => !(await readBulbGroups(locationId)).some(({ id }) => ids.includes(id)),
    );
    if (areDeleted) succeed(areSeveral ? "Groups ungrouped." : "Group ungrouped.");
    else fail(areSeveral ? "Failed to ungroup groups." : "Failed to ungroup group.");
  }

  return (
    <BulbDialogForm
      title={areSeveral ? "Delete All Groups" : "Delete Group"}
      submitText="Delete"
      {...buttonIds("delete-bulb-group")}
      onCancel={handleClose}
      onSuccess={submit}
    >
      <Target of={bulbGroups} />
      Deleting a group does not delete its bulbs. Bulbs within a deleted group will move to the “Ungrouped Bulbs” list.
    </BulbDialogForm>
  );
}
