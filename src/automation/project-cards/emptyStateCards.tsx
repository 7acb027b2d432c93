/*
 * Fills the place of a project that doesn't exist yet: one card leads to the set-up, the other
 * explains that a project of the other brand prevents it.
 */
import InfoOutlined from "@mui/icons-material/InfoOutlined";
import Alert from "@mui/material/Alert";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Tooltip from "@mui/material/Tooltip";
import { useNavigate } from "react-router";
import { AutomationProjectType, isOrrin } from "../projectTypes";
import type { Availability } from "./availability";
import { BrandLogo, CardFrame, CardHeading } from "./cardParts";

type Props = Availability & { redirectionPath: string; projectType: string };

export function SystemNotConfiguredCard({ disabled, disabledDescription, redirectionPath, projectType }: Props) {
  const navigate = useNavigate();
  // False when the set-up is open or no text is given. The alert is then left out and the tooltip
  // falls back to saying that the system is not configured.
  const reason = disabled && disabledDescription;
  // The tooltip hangs on the box and not on the button, because a disabled button fires no pointer
  // events and would never show its reason. The box's automatic top margin pushes the button to
  // the bottom of the card.
  return (
    <CardFrame id="systemNotConfigured_card">
      <CardHeading
        idPrefix="systemNotConfigured_"
        logo={<BrandLogo projectType={projectType} />}
        title={`${projectType} System`}
        description="Add primary controller and configure project settings."
      />
      {reason && <Alert severity="warning">{reason}</Alert>}
      <Tooltip describeChild title={reason || `${projectType} System not configured.`}>
        <Box sx={{ alignSelf: "flex-start", mt: "auto" }}>
          <Button
            id="systemNotConfigured_button"
            variant="text"
            startIcon={<InfoOutlined />}
            disabled={disabled}
            onClick={() => navigate(`${redirectionPath}/${projectType}`)}
          >
            SET UP
          </Button>
        </Box>
      </Tooltip>
    </CardFrame>
  );
}

/** Stands where a project can't be set up. `projectType` is that of the project in the way. */
export function SystemAlreadyExistsCard({ projectType }: { projectType?: string }) {
  // The card names the brand that can't be set up, not the one passed in: for an ORRIN project in
  // the way it is titled "Keystead System" and says that ORRIN exists. Any type that isOrrin
  // rejects takes the second branch.
  const blocked = isOrrin(projectType)
    ? { type: AutomationProjectType.KT, title: "Keystead System", description: "ORRIN system already exists" }
    : { type: AutomationProjectType.ORRIN, title: "ORRIN System", description: "Control Automation system already exists" };
  return (
    <CardFrame id="systemAlreadyExists_card">
      <BrandLogo projectType={blocked.type} />
      <CardHeading idPrefix="systemAlreadyExists_" title={blocked.title} description={blocked.description} />
    </CardFrame>
  );
}
