/*
 * The page for naming a faceplate's buttons and choosing what they do. It reads the stored buttons
 * once to fill a form with a tab for each button, and separately follows the saved state through a
 * hook. The form edits the first, while the trigger menu runs the second, so unsaved entries are
 * not triggered. The footer holds back saving until every button is complete.
 */
import ExpandMore from "@mui/icons-material/ExpandMore";
import Button from "@mui/material/Button";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import Paper from "@mui/material/Paper";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { useWatch } from "react-hook-form";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { FormActions } from "~/ui/form/FormActions";
import { FormV2 } from "~/ui/form/FormV2";
import { WorkflowPanel, WorkflowTabs } from "~/ui/tabs/WorkflowTabs";
import { SettingsPage } from "~/ui/writes/SettingsPage";
import { ButtonTab } from "./ButtonTab";
import { type ButtonFormValues, type FormButton, isButtonComplete, prepareButtons } from "./faceplateButtons";
import { storedFaceplateButtons } from "./faceplateButtons.slice";
import { useFaceplateButtons, useSaveFaceplateButtons, useTriggerFaceplateButton } from "./useFaceplateButtons";

export function FaceplateButtonsPage() {
  const { deviceId } = useDevice();
  const { url } = useDeviceMatch();
  const saved = useFaceplateButtons();
  // The record goes through prepareButtons before the form sees it, and it is also what later
  // edits are compared with. Until the hook has saved buttons, the menu makes do with those of the
  // record.
  return (
    <SettingsPage
      title={saved?.trigger === "true" ? "Trigger Configuration" : "Buttons Configuration"}
      description="Configure the buttons on the faceplate by selecting the actions, PDUs and applicable devices."
      backTo={`${url}/configure`}
      read={() => storedFaceplateButtons(deviceId).read().then(prepareButtons)}
      failureText="The buttons could not be read."
    >
      {(record, leave) => <ButtonsForm record={record} savedButtons={(saved ?? record).buttons} onDone={leave} />}
    </SettingsPage>
  );
}

/**
 * The record is used for the default values, the tabs and the footer's comparison alike, so an
 * index means the same button in all three.
 */
function ButtonsForm({ record, savedButtons, onDone }: { record: ButtonFormValues; savedButtons: FormButton[]; onDone(): void }) {
  const { handleSubmit } = useSaveFaceplateButtons(record, onDone);
  // The flags are texts, so "false" would count as true without the comparison. Failing both
  // flags, exactly one attached device is needed: none or two leave the menu out.
  const canTrigger = record.trigger === "true" || record.integrated === "true" || record.attachedDevices.length === 1;
  return (
    <FormV2 defaultValues={record} onSuccess={handleSubmit}>
      {canTrigger && <TriggerMenu buttons={savedButtons} />}
      <Paper variant="outlined" sx={{ p: 2 }}>
        <WorkflowTabs defaultValue={record.buttons[0]?.defaultName ?? "B1"}>
          {record.buttons.map(({ defaultName }, index) => (
            <WorkflowPanel key={defaultName} label={defaultName}>
              <ButtonTab index={index} record={record} />
            </WorkflowPanel>
          ))}
        </WorkflowTabs>
      </Paper>
      <ButtonsFooter loaded={record.buttons} onCancel={onDone} />
    </FormV2>
  );
}

/**
 * Lists the buttons under their saved names; one whose action is "none" has nothing to run and is
 * disabled.
 */
function TriggerMenu({ buttons }: { buttons: FormButton[] }) {
  const { handleClick, loadingState } = useTriggerFaceplateButton();
  // The element that was clicked both places the menu and, by being set, opens it.
  const [anchor, setAnchor] = useState<HTMLElement>();

  function trigger(button: FormButton) {
    // Closes the menu first; the outcome is then followed by the loading state of the button that
    // opened it.
    setAnchor(undefined);
    handleClick(button);
  }

  return (
    <>
      <Button
        variant="outlined"
        aria-haspopup="menu"
        endIcon={<ExpandMore />}
        loading={loadingState}
        onClick={(event) => setAnchor(event.currentTarget)}
        sx={{ display: "flex", ml: "auto", mb: 3 }}
      >
        Trigger Saved Action
      </Button>
      <Menu open={Boolean(anchor)} anchorEl={anchor} onClose={() => setAnchor(undefined)}>
        {buttons.map((button) => (
          <MenuItem key={button.defaultName} disabled={button.actionType === "none"} onClick={() => trigger(button)}>
            {button.name}
          </MenuItem>
        ))}
      </Menu>
    </>
  );
}

/** The form checks only the fields of the open tab, while every button is written. */
function ButtonsFooter({ loaded, onCancel }: { loaded: FormButton[]; onCancel(): void }) {
  // Watches all buttons, so an entry in any tab updates the hint and the save button at once.
  const buttons: FormButton[] = useWatch({ name: "buttons" });
  // Each button is judged together with its loaded state at the same index, so the filter must run
  // before the map drops the positions. If the second and fourth fail, the hint reads "Complete
  // B2, B4 to save." where those are their default names.
  const incomplete = buttons.filter((button, index) => !isButtonComplete(button, loaded[index])).map(({ defaultName }) => defaultName);
  const hint = incomplete.length > 0 && <Typography color="textSecondary">Complete {incomplete.join(", ")} to save.</Typography>;
  // With nothing incomplete the hint is false, which React renders as nothing, and saving is
  // enabled.
  return <FormActions rightAligned rightContent={hint} confirmButtonDisabled={incomplete.length > 0} onCancel={onCancel} />;
}
