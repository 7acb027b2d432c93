/*
 * Lists the stored camera positions and lets the user run, overwrite, rename, delete or create
 * them. The data and the writers come from `usePtzPresets`, and the frame shows the state of the
 * read. The dialog here only creates, while editing goes through the dialog that each row's menu
 * holds.
 */
import AddIcon from "@mui/icons-material/Add";
import SaveIcon from "@mui/icons-material/SaveOutlined";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import { useModalVisibility } from "~/ui/dialogs/ConfirmActionModal";
import { PtzDialog } from "./PtzDialog";
import { PtzRowActionsMenu } from "./PtzRowActionsMenu";
import { PtzTabFrame } from "./PtzTabFrame";
import { PtzTable, RunButtons } from "./PtzTable";
import type { PtzPreset } from "./ptzRecords";
import { usePtzPresets } from "./usePtzPresets";

export function PtzPresetTab() {
  const { isVisible, openModal, closeModal } = useModalVisibility();
  // `defaultValues` fills the creating dialog and is worked out from the presets already read,
  // which is why the button has to wait for them.
  const { read, rows, defaultValues, deletePreset, runPreset, savePresetPosition } = usePtzPresets();

  // Saving a position is sent as a command that refreshes no list, since a row shows only number
  // and name and neither changes. Deleting passes the same number twice, as `presetId` and as
  // `id`, because the mutation's type asks for both.
  const actions = ({ id, presetName }: PtzPreset) => (
    <>
      <RunButtons subject={presetName} onRun={() => runPreset({ presetId: id })} />
      <IconButton
        aria-label={`Save position as ${presetName}`}
        title="Save position"
        color="primary"
        size="small"
        onClick={() => savePresetPosition({ presetId: id })}
        sx={{ mx: 3 }}
      >
        <SaveIcon />
      </IconButton>
      <PtzRowActionsMenu type="Preset" rowParams={{ id, presetName }} runDelete={() => deletePreset({ presetId: id, id, presetName })} />
    </>
  );

  return (
    <PtzTabFrame
      heading="Preset"
      sentence="Presets are pre-defined camera positions useful for monitoring specific areas."
      read={read}
      buttons={
        // Until the presets are read, a number that is in use seems free.
        <Button variant="contained" startIcon={<AddIcon />} disabled={!read.currentData} onClick={openModal}>
          Create Preset
        </Button>
      }
    >
      <PtzTable
        rows={rows}
        idOf={({ id }) => id}
        columns={[
          { header: "ID", cell: ({ id }) => id },
          { header: "Name", cell: ({ presetName }) => presetName },
          { header: "Actions", cell: actions, align: "right" },
        ]}
      />
      <PtzDialog type="Preset" defaultValues={defaultValues} isOpen={isVisible} closeModal={closeModal} />
    </PtzTabFrame>
  );
}
