/*
 * Draws the card of a single project in one of two layouts. The heading, the warning and the
 * Manage link are built once and then placed by whichever layout is returned, so a change to them
 * shows in both. A flag and the dealer mapping error choose between the layouts.
 */
import WarningAmber from "@mui/icons-material/WarningAmber";
import Alert from "@mui/material/Alert";
import Button from "@mui/material/Button";
import { Link } from "react-router";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { encodeSegment } from "~/services/requests";
import { AutomationProjectType, projectTypeName } from "../projectTypes";
import { BrandLogo, CardFrame, CardHeading, ControlRow, PROJECT_DESCRIPTION } from "./cardParts";
import { CompactProjectFields, type ProjectCardProps, ProjectFields } from "./ProjectFields";
import { ProjectSubscriptionCard } from "./ProjectSubscriptionCard";

export function AutomationProjectCard({ order, controller, manage, upgrade, locationId, isDealerMappingError }: ProjectCardProps) {
  const [showLegacyUpgrade] = useSplitTreatment(FeatureFlag.showLegacyUpgrade);
  const { deviceId, projectType, name, roomName } = controller;
  // With an order of 1 the card's id becomes "automationProject1_card", which the tests look up.
  const idPrefix = `automationProject${order}_`;
  // False while managing is open, so a description that comes with an enabled action draws neither
  // the icon nor the alert.
  const reason = manage.disabled && manage.disabledDescription;

  const heading = {
    idPrefix,
    logo: <BrandLogo projectType={projectType} />,
    title: `${projectTypeName(projectType)} System`,
    afterTitle: reason && <WarningAmber fontSize="small" color="warning" />,
    description: PROJECT_DESCRIPTION,
  };
  const warning = reason && <Alert severity="warning">{reason}</Alert>;
  const managePath = `${manage.redirectionPath}/${encodeSegment(deviceId)}`;
  const manageLink = (
    <Button variant="text" component={Link} to={managePath} disabled={manage.disabled || isDealerMappingError}>
      Manage
    </Button>
  );

  // A mapping error takes the full layout even with the flag off, because ProjectFields draws the
  // notice about the other dealer and CompactProjectFields does not.
  if (!showLegacyUpgrade && !isDealerMappingError) {
    return (
      <CardFrame id={`${idPrefix}card`}>
        <CardHeading {...heading} />
        <CompactProjectFields idPrefix={idPrefix} controller={controller} controllerName={`${name} (${roomName})`} />
        {warning}
        <ControlRow>{manageLink}</ControlRow>
      </CardFrame>
    );
  }
  // The subscription half joins for KT projects alone, and not while another dealer manages the
  // system.
  return (
    <CardFrame id={`${idPrefix}card`}>
      <CardHeading {...heading}>
        {warning}
        {manageLink}
      </CardHeading>
      <ProjectFields {...{ idPrefix, controller, roomName, isDealerMappingError }} controllerName={name} />
      {!isDealerMappingError && projectType === AutomationProjectType.KT && (
        <ProjectSubscriptionCard {...{ idPrefix, projectType, upgrade, locationId }} />
      )}
    </CardFrame>
  );
}
