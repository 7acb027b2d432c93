/*
 * Opens the survey dialog for one radio and takes back its edits when the user cancels. The dialog
 * works on the same form as the page around it, so changes land there immediately. Opening stores
 * a snapshot, cancelling restores it, and saving just closes the dialog and leaves the edits in
 * the form for the page to submit.
 */
import Button from "@mui/material/Button";
import { type ReactNode, useState } from "react";
import { useFormContext } from "react-hook-form";
import { useLocationIds } from "~/locations/useLocationIds";
import { isSameData } from "~/services/isSameData";
import type { AccessPointItem } from "../access-points/AccessPointItem";
import type { AccessPointsFormValues, RadioValues } from "../access-points/AccessPointsFormValues";
import { useGetGuestSsidTemplatesQuery, useGetSsidTemplatesQuery } from "../site/siteWifi.slice";
import { SiteSurveyDialog } from "./SiteSurveyDialog";
import { surveyBandOptions } from "./surveyRules";

function useSiteSurveyDialogState({ currentSettings }: AccessPointItem, radioNum: number) {
  const { locationId } = useLocationIds();
  const { getValues, setValue, reset, formState } = useFormContext<AccessPointsFormValues>();
  const wireless = useGetSsidTemplatesQuery({ locationId }).currentData?.items ?? [];
  const guests = useGetGuestSsidTemplatesQuery({ locationId }).currentData?.items ?? [];
  const networks = [...wireless, ...guests];
  // Undefined means closed, so the open flag and the snapshot can't disagree. The settings are
  // cloned deeply, because a mere reference could change along with later edits.
  const [atOpening, setAtOpening] = useState<{ wasDirty: boolean; settings: RadioValues }>();
  // radioNum must be the radio's index in the form's data. The const assertion keeps the literal
  // type that the form needs to type the value at this path.
  const path = `data.${radioNum}.currentSettings` as const;

  // Compared here, once: following the form's `isDirty` would compare every access point at every key.
  const handleOpen = () =>
    setAtOpening({ wasDirty: !isSameData(getValues(), formState.defaultValues), settings: structuredClone(getValues(path)) });

  function handleClose(reason?: "isCancel") {
    // This only schedules the update: atOpening below still holds the snapshot of the current
    // render.
    setAtOpening(undefined);
    if (reason !== "isCancel" || !atOpening) return;
    // With unsaved edits from before, only this radio's settings are put back and the others
    // survive. If the form was clean at opening, a full reset gives the same values and leaves it
    // clean again.
    if (atOpening.wasDirty) setValue(path, atOpening.settings);
    else reset();
  }

  return {
    open: Boolean(atOpening),
    handleOpen,
    handleClose,
    hasPendingSettings: Boolean(currentSettings.hasPendingSettings) || networks.some(({ isPendingChanges }) => isPendingChanges),
    radioDataGridOptions: surveyBandOptions(networks, Boolean(currentSettings.band6)),
  };
}

type Props = {
  /** The card's own selects, so that channels can be chosen beside the results. */
  channelRow: ReactNode;
  radioItem: AccessPointItem;
  radioNum: number;
  disabled: boolean;
};

/**
 * With no band to survey the button is disabled, so the dialog can't be opened with an empty
 * choice.
 */
export function SiteSurveyButton({ channelRow, radioItem, radioNum, disabled }: Props) {
  const { handleOpen, handleClose, ...dialog } = useSiteSurveyDialogState(radioItem, radioNum);
  return (
    <>
      <Button variant="text" disabled={disabled || dialog.radioDataGridOptions.length === 0} onClick={handleOpen}>
        Site Survey
      </Button>
      <SiteSurveyDialog {...dialog} close={handleClose} channelRow={channelRow} radioItem={radioItem} />
    </>
  );
}
