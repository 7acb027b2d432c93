/*
 * Lays out the access points section for one wireless family: header, toolbar, cards and save bar.
 * The section supplies the site, the controller and the editing flag, while the editing object
 * supplies the drafts and the commands that start or cancel editing. From the section and the
 * family, a form hook derives the access points to show and whether editing is barred. The
 * component keeps no state of its own and passes these values down, so the parts agree on what is
 * busy.
 */
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormField } from "~/ui/form/FormField";
import { ChannelOptimizationModeControl } from "../optimization-mode/ChannelOptimizationModeControl";
import { useDiscardWifiChanges } from "../site/siteCommands";
import { WirelessFamily } from "../site/WirelessFamily";
import { AccessPointsFormToolbar } from "./AccessPointsFormToolbar";
import { AccessPointsSaveBar } from "./AccessPointsSaveBar";
import { AccessPointsCardList } from "./cards/AccessPointsCardList";
import type { useAccessPointsEditing } from "./useAccessPointsEditing";
import { useAccessPointsForm } from "./useAccessPointsForm";
import type { AccessPointsSectionState, FamilyOption } from "./useAccessPointsSection";

/**
 * The editing object is created by the parent and handed in, so its drafts do not depend on this
 * component staying mounted.
 */
type Props = { section: AccessPointsSectionState; editing: ReturnType<typeof useAccessPointsEditing>; currentFamily: WirelessFamily };

export function AccessPointsFormBody({ section, editing, currentFamily }: Props) {
  const { site, controller, locationId, isEditing } = section;
  // Depends on the family as well as the section, so choosing another family changes the cards,
  // the firmware updates and the reasons that bar editing.
  const shown = useAccessPointsForm(section, currentFamily);
  const { handleDiscard, isDiscarding } = useDiscardWifiChanges(locationId);
  // Gates the two parts that concern the controller: the notice that its radios could not be read,
  // and the channel optimization control, which also requires the country code US.
  const isOrbShown = currentFamily === WirelessFamily.ORB;
  // Covers the first load and every later refetch. The cards then count as updating and the save
  // bar as busy, even though no save is running.
  const isSiteBusy = section.isLoading || section.isFetching;

  return (
    <Stack spacing={2} useFlexGap>
      <AccessPointsHeader
        deviceFamilyOptions={section.deviceFamilyOptions}
        setFamilySelected={section.setFamilySelected}
        isEditing={isEditing || editing.isStarting}
      />
      <AccessPointsFormToolbar
        devices={site.devices}
        currentFamily={currentFamily}
        availableFirmwareUpdates={shown.availableFirmwareUpdates}
        isFirmwareUpgradeInProgress={shown.isFirmwareUpgradeInProgress}
        disabled={shown.isEditingDisabled}
        isEditing={isEditing}
        isStarting={editing.isStarting}
        startEditing={editing.startEditing}
      />
      {isOrbShown && controller.countryCode === "US" && (
        <ChannelOptimizationModeControl isEditing={isEditing} isEditingDisabled={shown.isEditingDisabled} locationId={locationId} />
      )}
      {isOrbShown && <WaitOrFailure read={controller.radiosRead} text="The radio settings could not be read." wait={null} />}
      <AccessPointsCardList
        // The two layouts differ in height, and survey results end with the editing.
        key={String(isEditing)}
        radioItems={shown.filteredAccessPoints}
        drafts={editing.opened}
        channelOptimizationMode={section.channelOptimizationMode}
        isUpdatingAccessPoints={editing.isUpdatingAccessPoints || isSiteBusy}
      />
      <AccessPointsSaveBar
        isEditing={isEditing}
        isSaving={editing.isUpdatingAccessPoints}
        isSiteBusy={isSiteBusy}
        cancelEditing={editing.cancelEditing}
        totalChangesCount={site.pendingChangesCount}
        applyFailed={shown.applyFailed}
        isDiscarding={isDiscarding}
        isPushing={site.isPushInProgress}
        onDiscard={handleDiscard}
        onPush={site.handlePush}
        disabled={site.isBusyApProximity || site.isBusyChannelOpt}
      />
    </Stack>
  );
}

/**
 * Everything is optional, so the header can also be drawn as a bare title before there is a family
 * to choose.
 */
type HeaderProps = { deviceFamilyOptions?: FamilyOption[]; isEditing?: boolean; setFamilySelected?(family: WirelessFamily): void };

/**
 * The family choice appears only with at least two options; with one or none, just the title
 * remains. It is locked while editing, and already while editing starts, so that the family cannot
 * change beneath open drafts. The field reports a plain value, which is taken to be one of the
 * offered families.
 */
export function AccessPointsHeader({ deviceFamilyOptions = [], isEditing, setFamilySelected }: HeaderProps) {
  return (
    <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between", flexWrap: "wrap", gap: 2 }}>
      <Typography variant="h2">Access Points</Typography>
      {deviceFamilyOptions.length > 1 && (
        <FormField
          select
          name="deviceFamily"
          label="Wireless Family"
          data-testid="wirelessFamily"
          options={deviceFamilyOptions}
          disabled={isEditing}
          onValueChange={(family) => setFamilySelected?.(family as WirelessFamily)}
          sx={{ width: { sm: 240 } }}
        />
      )}
    </Stack>
  );
}
