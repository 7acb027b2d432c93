/*
 * Edits the name of one amplifier input and, where the input has several bindings, the binding
 * that the name is attached to. Both are drafts in local state, compared with the stored settings
 * to decide whether Update is enabled. On submit, bindingToName settles which binding the name is
 * sent for, the shared api writes it, and useCommand reports the outcome.
 */
import Button from "@mui/material/Button";
import FormControlLabel from "@mui/material/FormControlLabel";
import Radio from "@mui/material/Radio";
import RadioGroup from "@mui/material/RadioGroup";
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import { sentenceCase } from "~/services/format/capitalize";
import { useFollowingState } from "~/ui/fields/useFollowingState";
import { RestingForm } from "~/ui/form/Resting";
import { useCommand } from "~/ui/writes/useCommand";
import { bindingToName, type OrrinInput } from "./inputSettings";
import { INPUT_SAVED, type InputSettingsApi } from "./useInputSettings";

/**
 * "DIGITAL_COAX" is split into two words and shown as "Digital Coax".
 */
const bindingLabel = (bindingClass: string) => bindingClass.split("_").map(sentenceCase).join(" ");

export function InputNameEditor({ settings, api }: { settings: OrrinInput; api: InputSettingsApi }) {
  const { bindings, currentBindingId } = settings;
  // Without name metadata an input is read-only. The bindings follow `readOnly` unless they are
  // given a rule of their own, so { readOnly: false } opens both.
  const { readOnly = true, readOnlyBindings = readOnly, canDelete } = settings.metadata?.name ?? {};
  const storedName = settings.name ?? "";
  const [name, setName] = useFollowingState(storedName || (readOnly ? "[Not Connected]" : ""));
  // A sole binding is chosen in advance, as no radio buttons are shown for it. With several and
  // none current, the user has to pick one first.
  const [bindingId, setBindingId] = useFollowingState(bindings.length === 1 ? bindings[0].id : currentBindingId);
  const { run } = useCommand();

  const isLocked = readOnly || api.isNameUpdating;
  const isChanged = name !== storedName || bindingId !== currentBindingId;
  // An empty name is a deletion, so it needs a binding to delete from and an explicit permission.
  const mayBeEmpty = Boolean(currentBindingId) && canDelete === true;
  const canUpdate = bindingId !== undefined && isChanged && (name !== "" || mayBeEmpty);

  async function saveName() {
    if (bindingId === undefined) {
      const failure = new Error("Invalid binding ID");
      console.error(failure);
      throw failure;
    }
    // The result may be another binding than the chosen one: if 3001 feeds TV audio and the HDMI
    // binding is 3004, the name goes to 3004.
    const binding = bindingToName(bindingId, settings, api.getOrrinDeviceIdSettingsInputsV1Response?.setting.value);
    // The `delete` key is left out, not sent as false, when there is a name.
    await api.saveName({ bindingId: binding.id, bindingClass: binding.class, name, ...(name === "" && { delete: true }) });
  }

  const submit = () => run({ send: saveName, success: INPUT_SAVED, failure: "Unable to update Input settings. Reverting changes." });

  return (
    <Stack component={RestingForm} direction="row" onSubmit={submit} sx={{ alignItems: "center", flexWrap: "wrap", gap: 2 }}>
      <TextField
        label="Name"
        autoComplete="off"
        value={name}
        disabled={isLocked}
        onChange={({ target }) => setName(target.value)}
        slotProps={{ htmlInput: { "data-testid": "name" } }}
        sx={{ flex: "1 1 180px", maxWidth: 250 }}
      />
      {bindings.length > 1 && !readOnlyBindings && (
        <RadioGroup
          row
          name="bindingId"
          aria-label="Connector"
          data-testid="RadioButtonGroup"
          value={bindingId ?? ""}
          onChange={(_, id) => setBindingId(Number(id))}
        >
          {bindings.map((binding) => (
            <FormControlLabel
              key={binding.id}
              value={binding.id}
              label={bindingLabel(binding.class)}
              disabled={isLocked}
              control={<Radio />}
            />
          ))}
        </RadioGroup>
      )}
      {!readOnly && (
        <Button type="submit" variant="outlined" size="small" loading={api.isNameUpdating} disabled={!canUpdate}>
          Update
        </Button>
      )}
    </Stack>
  );
}
