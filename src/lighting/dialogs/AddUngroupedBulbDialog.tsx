/*
 * Lets the user pick one ungrouped bulb for a group that is already known. The group's type is
 * translated to the label that bulbs carry, and the list from useUngroupedBulbs is filtered by it.
 * Submitting sends the chosen id, and the outcome is reported through useDialogReport.
 */
import Alert from "@mui/material/Alert";
import { useLocationIds } from "~/locations/useLocationIds";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { FormField } from "~/ui/form/FormField";
import { type Bulb, type BulbGroup, groupTypeLabels } from "../bulb";
import { useUngroupedBulbs } from "../bulbs/useUngroupedBulbs";
import { useAddBulbsToGroupMutation } from "../lighting.slice";
import { BulbDialogForm } from "./BulbDialogForm";
import { useDialogReport } from "./useDialogReport";

type Values = { bulbId: Bulb["id"] };

/** For a group's own page, where the group is known and the bulb is to be chosen. */
export function AddUngroupedBulbDialog({ bulbGroup, handleClose }: { bulbGroup: BulbGroup; handleClose(): void }) {
  const { locationId } = useLocationIds();
  // isFetching also covers a repeated read, so the bar returns on a reload and the notice about
  // missing bulbs waits until it has ended. That notice is held back on an error too, since an
  // empty list then proves nothing.
  const { bulbs, isFetching, isError, refetch } = useUngroupedBulbs();
  const [addBulbs] = useAddBulbsToGroupMutation();
  const { succeed, fail } = useDialogReport(handleClose);
  const displayType = groupTypeLabels[bulbGroup.type];
  const options = bulbs.filter((bulb) => bulb.display_as === displayType).map(({ id, name }) => ({ value: id, label: name }));

  // There is no check for an empty choice here; the function relies on the select being required.
  async function add({ bulbId }: Values) {
    // The mutation takes a list of bulbs, so the single id is wrapped.
    const { error } = await addBulbs({ locationId, group_id: bulbGroup.id, bulb_device_ids: [bulbId] });
    if (error) fail("Could not add bulb(s) to group.", error);
    else succeed("Bulbs added to group.");
  }

  return (
    <BulbDialogForm<Values> title="Add Bulb to Group" submitText="Add Bulb" isReading={isFetching} onCancel={handleClose} onSuccess={add}>
      {isError && <ReadFailure text="The ungrouped bulbs could not be loaded." isReloading={isFetching} onReload={refetch} />}
      {options.length === 0 && !isFetching && !isError && <Alert severity="info">There are no ungrouped {displayType} bulbs.</Alert>}
      <FormField type="select" name="bulbId" label="Bulb" required options={options} />
    </BulbDialogForm>
  );
}
