/*
 * Draws a category's projects of one type together with the notices that can take their place.
 * `useProjectsView` turns the location's controllers into flags and lists, and the page renders
 * whichever are present. A feature flag then decides whether the projects appear as separate
 * groups or in one combined view. The dialogs sit at page level and are shared by the groups.
 */
import Divider from "@mui/material/Divider";
import Grid from "@mui/material/Grid";
import { Fragment } from "react";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { AccountMappingStatusAlert } from "../../account-mapping/AccountMappingStatusAlert";
import { AddControllerCard } from "../../configuration-cards/standAloneCards";
import { AutomationControllerBanner } from "../../controller/AutomationControllerBanner";
import { LinkYourAccountAlert } from "../../partner-link/LinkYourAccountAlert";
import { LinkAccountReason } from "../../partner-link/useDealerVerification";
import { AutomationErrorAlert } from "../../project/AutomationErrorAlert";
import { ClearProjectDialog } from "../../project/ClearProjectDialog";
import { availabilityOf } from "../../project-cards/availability";
import { CombinedProjectView } from "../../project-cards/CombinedProjectView";
import { HALF, RefreshProgress } from "../../project-cards/cardParts";
import { SystemAlreadyExistsCard } from "../../project-cards/emptyStateCards";
import { useProjectAddresses } from "../../project-cards/useProjectAddresses";
import { ProjectsInviteDialog, type ProjectsView, useProjectsView } from "../../project-cards/useProjectsView";
import { QRWifiPOCCard } from "../../project-options/QRWifiPOCCard";
import { isOrrin } from "../../projectTypes";
import { MaintenanceCards, useClearProjectFlow } from "../maintenance";
import { ProjectSettingsCard } from "./ProjectSettingsCard";
import { useProjectSettingsControllers } from "./useProjectSettingsControllers";

/** The older content of the category: each project of the type with all its management cards. */
export function AutomationProjectSettingsPage({ projectType }: { projectType: string }) {
  const { locationId, settings } = useProjectAddresses();
  // The controllers cover the whole location; the view narrows them to `projectType` but keeps the
  // full list in mind, to notice a project of another type.
  const view = useProjectsView(useProjectSettingsControllers(locationId), projectType);
  // One dialog serves every group, and the device id given to `askToClear` tells it which project
  // is meant.
  const { askToClear, clearDialogProps } = useClearProjectFlow();
  const [isCombined] = useSplitTreatment(FeatureFlag.ktInternationalAccounts);
  // Undefined when nothing is in the way; the card that uses it is not rendered then.
  const typeInTheWay = view.projectInTheWay?.projectType;

  // The add card and the "already exists" card exclude each other. With no project in the location
  // the first may show; with a single project of another type the second does, and the project
  // list is empty. The combined view stands outside the grid container, unlike the groups, which
  // are grid items.
  return (
    <>
      <AccountMappingStatusAlert locationId={locationId} />
      <RefreshProgress isShown={view.isBusy} />
      <AutomationErrorAlert {...view.errorNotice} />
      {view.isVerified && <AutomationControllerBanner isParentLoading={view.isLoading} />}
      <LinkYourAccountAlert show={!view.isVerified} attemptedToAccess={LinkAccountReason.automationProject} />
      <Grid container spacing={3}>
        {view.addController && (
          <Grid size={HALF}>
            <AddControllerCard {...view.addController} redirectionPath={settings} projectType={projectType} />
          </Grid>
        )}
        {view.projectInTheWay && (
          <Grid size={isOrrin(typeInTheWay) ? HALF : 12}>
            <SystemAlreadyExistsCard projectType={typeInTheWay} />
          </Grid>
        )}
        {!isCombined && <ProjectGroups view={view} onClear={askToClear} />}
      </Grid>
      {isCombined && <CombinedProjectView view={view} />}
      <ProjectsInviteDialog view={view} />
      <ClearProjectDialog {...clearDialogProps} />
    </>
  );
}

/**
 * Renders nothing for an empty list. After a dealer mapping error the projects are still listed,
 * but each gets just its settings card, without the Wi-Fi and maintenance cards.
 */
function ProjectGroups({ view, onClear }: { view: ProjectsView; onClear(deviceId: string): void }) {
  const { settingsOf } = useProjectAddresses();
  // Read once here rather than in the loop, since a hook may not be called a varying number of
  // times.
  const [showQrWifi] = useSplitTreatment(FeatureFlag.showKeysteadQRWifiPOC);
  const { checks, upgrade, locationId, isDealerMappingError } = view;

  // The device id as key ties a group's state to its controller when the list changes. The index
  // serves the layout: two projects get the orders 1 and 2, with one divider between them and none
  // above the first.
  return view.projects.map((controller, index) => (
    <Fragment key={controller.deviceId}>
      {index > 0 && (
        <Grid size={12}>
          <Divider sx={{ my: 2 }} />
        </Grid>
      )}
      <Grid size={12}>
        <ProjectSettingsCard
          order={index + 1}
          manage={{ ...availabilityOf(checks, "ProjectSettings", controller), redirectionPath: settingsOf(controller.deviceId) }}
          {...{ controller, upgrade, locationId, isDealerMappingError }}
        />
      </Grid>
      {!isDealerMappingError && showQrWifi && (
        <Grid size={HALF}>
          <QRWifiPOCCard deviceId={controller.deviceId} />
        </Grid>
      )}
      {!isDealerMappingError && (
        <MaintenanceCards hasHeadings deviceId={controller.deviceId} row={controller} checks={checks} onClear={onClear} />
      )}
    </Fragment>
  ));
}
