/*
 * Renames one bulb through a single-field form that starts with its present name. Validation
 * compares trimmed names, and a failed request leaves the dialog open for another try.
 */
import { useLocationIds } from "~/locations/useLocationIds";
import { FormField } from "~/ui/form/FormField";
import type { Bulb } from "../bulb";
import { useRenameBulbMutation } from "../lighting.slice";
import { BulbDialogForm } from "./BulbDialogForm";
import { useDialogReport } from "./useDialogReport";

export function EditBulbNameDialog({ bulb, onClose }: { bulb: Bulb; onClose(): void }) {
  const { locationId } = useLocationIds();
  const [rename] = useRenameBulbMutation();
  const { succeed, fail } = useDialogReport(onClose);

  function validate(name: string) {
    if (!name.trim()) return "This field cannot be empty.";
    // When the names differ, the left side yields true, which the form takes as valid. For a bulb
    // named "Hall", typing " Hall " trims to the same text, so the message is returned instead.
    return name.trim() !== bulb.name.trim() || "This is the current name.";
  }

  async function save({ bulbName }: { bulbName: string }) {
    const { error } = await rename({ locationId, id: bulb.id, name: bulbName });
    if (error) fail("Failed to edit bulb name. Please try again.", error);
    else succeed("Bulb name updated successfully.");
  }

  return (
    <BulbDialogForm title="Edit Bulb Name" submitText="Save" defaultValues={{ bulbName: bulb.name }} onCancel={onClose} onSuccess={save}>
      <FormField name="bulbName" label="Bulb Name" autoFocus validation={{ validate }} />
    </BulbDialogForm>
  );
}
