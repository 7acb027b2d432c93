/*
 * Draws the settings card of one project on a controller. With the legacy upgrade flag off and no
 * dealer mapping error it is a compact card with its controls in a row at the bottom; otherwise it
 * is a full card with the controls in the heading and, for a KT project, the subscription beneath.
 * The Allow Assist switch gets no more than the locationId: it reads the account itself, patches
 * it and then has it read again.
 */
import Button from "@mui/material/Button";
import FormControlLabel from "@mui/material/FormControlLabel";
import Switch from "@mui/material/Switch";
import { Link } from "react-router";
import { useDeviceLinks } from "~/devices/list/useDeviceLinks";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { usePatchAccountsAutomationLocationIdV1Mutation } from "~/services/slices/automationAccounts.slice";
import { ReasonIcon } from "~/ui/feedback/ReasonIcon";
import { useCommand } from "~/ui/writes/useCommand";
import { useLocationAutomationAccount } from "../../account/useLocationAutomationAccount";
import { CardFrame, CardHeading, ControlRow, FieldLink, PROJECT_DESCRIPTION } from "../../project-cards/cardParts";
import { CompactProjectFields, type ProjectCardProps, ProjectFields } from "../../project-cards/ProjectFields";
import { ProjectSubscriptionCard } from "../../project-cards/ProjectSubscriptionCard";
import { AutomationProjectType, projectTypeName } from "../../projectTypes";

export function ProjectSettingsCard({ order, controller, manage, upgrade, locationId, isDealerMappingError }: ProjectCardProps) {
  const [showLegacyUpgrade] = useSplitTreatment(FeatureFlag.showLegacyUpgrade);
  const [showAllowAssist] = useSplitTreatment(FeatureFlag.showAllowAssistToggle);
  const { deviceId, deviceDetails, roomId, projectType } = controller;
  const { deviceDetailsLink, roomLink } = useDeviceLinks({ ...deviceDetails, deviceId, roomId });
  // Keeps the ids of several cards on one page apart by their order: order 0 gives
  // "projectSettings0_", and the frame then becomes "projectSettings0_card".
  const idPrefix = `projectSettings${order}_`;

  const heading = { idPrefix, title: `${projectTypeName(projectType)} Project Settings`, description: PROJECT_DESCRIPTION };
  const controllerName = <FieldLink to={deviceDetailsLink}>{controller.name}</FieldLink>;
  const reason = <ReasonIcon reason={manage.disabled && manage.disabledDescription} />;
  // A dealer mapping error closes this link as well, even where the manage control itself is open.
  const manageLink = (
    <Button variant="text" component={Link} to={manage.redirectionPath} disabled={manage.disabled || isDealerMappingError}>
      Manage
    </Button>
  );

  // Both conditions have to hold for the compact card. A mapping error leads to the full card even
  // with the flag off, because ProjectFields is the one that takes isDealerMappingError.
  if (!showLegacyUpgrade && !isDealerMappingError) {
    return (
      <CardFrame id={`${idPrefix}card`}>
        <CardHeading {...heading} />
        <CompactProjectFields {...{ idPrefix, controller, controllerName }} />
        <ControlRow>
          {manageLink}
          {reason}
        </ControlRow>
      </CardFrame>
    );
  }
  return (
    <CardFrame id={`${idPrefix}card`}>
      <CardHeading {...heading}>
        {reason}
        {manageLink}
      </CardHeading>
      <ProjectFields
        {...{ idPrefix, controller, controllerName, isDealerMappingError }}
        roomName={<FieldLink to={roomLink}>{controller.roomName}</FieldLink>}
      />
      {!isDealerMappingError && projectType === AutomationProjectType.KT && (
        <>
          <ProjectSubscriptionCard isOlder {...{ idPrefix, projectType, upgrade, locationId }} />
          {showAllowAssist && <AllowAssistSwitch locationId={locationId} />}
        </>
      )}
    </CardFrame>
  );
}

/** Shows what was asked for until the account has been read again, and then what is stored. */
function AllowAssistSwitch({ locationId }: { locationId: string }) {
  const { data, refetch } = useLocationAutomationAccount(locationId);
  const [patch] = usePatchAccountsAutomationLocationIdV1Mutation();
  const { run, underWay } = useCommand<boolean>();
  // Without an account there is nothing to store the setting in, so no switch is shown. The hooks
  // above have to run first, as React needs them in the same order on each render.
  if (!data?.account) return null;

  const allow = (isAllowed: boolean) =>
    run({
      asked: isAllowed,
      // The stored flag is the opposite of the switch: turning the switch off sends excludeAssist
      // true. Unwrapping makes a refused patch reject, so that run can tell it from a success.
      send: () => patch({ locationId, excludeAssist: !isAllowed }).unwrap(),
      thenRead: { read: refetch },
      success: "Allow Assist setting successfully updated",
      failure: "Allow Assist setting could not be updated",
    });
  // The newest request still under way wins over the stored value. It takes ?? and not ||, since
  // false is a real answer: with excludeAssist false stored and a request for false under way, the
  // switch already shows off.
  const isAllowed = underWay.at(-1) ?? !data.account.excludeAssist;

  return (
    <FormControlLabel
      label="Allow Assist Purchases"
      control={<Switch name="allow_assist_purchases" checked={isAllowed} onChange={(_event, isOn) => allow(isOn)} />}
      sx={{ alignSelf: "flex-start" }}
    />
  );
}
