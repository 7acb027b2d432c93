/*
 * Once a controller has been added or transferred, this offers to set up an automation project or
 * to skip that. The device type picks one of the two project options, and a type that is neither
 * renders nothing. The radio cards keep the choice in local state, and Continue turns it into a
 * page address below the current location and navigates there. Closing the dialog is left to the
 * caller's onClose.
 */
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogContentText from "@mui/material/DialogContentText";
import DialogTitle from "@mui/material/DialogTitle";
import RadioGroup from "@mui/material/RadioGroup";
import { useState } from "react";
import { useNavigate } from "react-router";
import { useLocationIds } from "~/locations/useLocationIds";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { locationAddress } from "~/services/session/addresses";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { type AutomationKind, automationKind } from "./FoundDevice";
import { OptionCard } from "./OptionCard";

const projectOptions = {
  orrin: {
    brand: "Orrin",
    id: "orrinStandalone",
    title: "Orrin Standalone Project",
    text: "To create a Orrin Project, you will be required to assign this device to a Room in Velmora. This Room will be sync’d to the Keystead Project.",
  },
  keystead: { brand: "Keystead", id: "keystead", title: "Keystead Project", text: "Create a Keystead Project" },
};

function setUpPage(kind: AutomationKind, controllerId: string, hasUpgrades: boolean) {
  // The id becomes one path segment, so a slash or question mark inside it must not split the
  // address; "boxed-10" passes through unchanged.
  const id = encodeURIComponent(controllerId);
  // Decided before the flag is looked at, so hasUpgrades makes a difference to keystead alone.
  if (kind === "orrin") return `categories/entertainment/configuration/set_up_project/ORRIN/${id}`;
  if (hasUpgrades) return `categories/control-automation/configuration/set_up_project/KT/${id}`;
  // This address names no controller: the id is dropped and the page opens by project type.
  return "categories/control-automation/automation-project-settings/?projectType=KT";
}

type Props = {
  open: boolean;
  onClose: () => void;
  deviceType?: string;
  preselectedControllerId?: string;
  deviceTransfered?: boolean;
};

export function AutomationProjectPromptDialog({ open, onClose, deviceType, preselectedControllerId = "", deviceTransfered }: Props) {
  const ids = useLocationIds();
  const navigate = useNavigate();
  const { enqueueSuccessSnackbar } = useSnackbar();
  const [hasUpgrades] = useSplitTreatment(FeatureFlag.ktOrrinUpgrades);
  const [choice, setChoice] = useState<"project" | "skip">();
  const [hasContinued, setHasContinued] = useState(false);
  const kind = automationKind(deviceType);
  // The return has to stay below the hooks. deviceType can change from undefined to a controller's
  // type between renders, and React needs the same hooks in the same order each time.
  if (!kind) return null;

  const project = projectOptions[kind];
  const id = (part: string) => `${kind}-enabled-device-dialog-${part}`;

  const proceed = () => {
    // Disables Continue, so a second press can't navigate or show the message again. Nothing here
    // sets it back; it lasts until the dialog unmounts.
    setHasContinued(true);
    // A transferred device is not reported as added, and skipping shows no message from here.
    if (choice === "project" && !deviceTransfered) enqueueSuccessSnackbar("Device(s) Added");
    navigate(locationAddress(ids, choice === "project" ? setUpPage(kind, preselectedControllerId, hasUpgrades) : "devices"));
  };

  return (
    <Dialog open={open} fullWidth aria-labelledby={id("title")} aria-describedby={id("description")} onClose={onClose}>
      <DialogTitle id={id("title")}>We’ve detected a {project.brand}-enabled device</DialogTitle>
      <DialogContent>
        <DialogContentText id={id("description")}>
          Select from one of the following options to continue adding the device to this project.
        </DialogContentText>
        <RadioGroup id={id("radio-group")} aria-labelledby={id("description")} value={choice ?? ""} sx={{ mt: 3, gap: 2 }}>
          <OptionCard id={id(project.id)} value="project" title={project.title} onChoose={() => setChoice("project")}>
            {project.text}
          </OptionCard>
          <OptionCard id={id("skip")} value="skip" title="Skip for now" onChoose={() => setChoice("skip")}>
            Continue adding or configuring devices and setup your project later.
          </OptionCard>
        </RadioGroup>
      </DialogContent>
      <DialogActions>
        <Button variant="text" onClick={onClose}>
          Cancel
        </Button>
        <Button id={id("continue-button")} disabled={!choice || hasContinued} onClick={proceed}>
          Continue
        </Button>
      </DialogActions>
    </Dialog>
  );
}
