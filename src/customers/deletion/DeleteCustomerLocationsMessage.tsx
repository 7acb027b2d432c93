/*
 * Supplies building blocks for deletion dialogs: waiting messages, the step for automation
 * projects and the question of what becomes of the devices. They take what they show from their
 * props and worded by the type being deleted. The device choice is not kept here but in the
 * surrounding form, under the name deviceAction.
 */
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { capitalize } from "@mui/material/utils";
import { type ReactNode, useId } from "react";
import { LazyProjectFlow } from "~/automation/deletion/LazyProjectFlow";
import type { AutomationWorkflow } from "~/automation/deletion/useAutomationWorkflow";
import { FormRadioGroup } from "~/ui/form/FormRadioGroup";
import type { DeletionType, DeviceAction } from "./deletionRules";

export type DispositionValues = { deviceAction: DeviceAction };

/**
 * The values are what the form submits as deviceAction, so they must stay within DeviceAction.
 */
const deviceActions = [
  { value: "delete", label: "Delete devices" },
  { value: "inventory", label: "Send devices to inventory" },
];

export function PreparingDeletionMessage({ type }: { type: DeletionType }) {
  return <WaitMessage>Preparing {capitalize(type)} for deletion. This could take up to a few minutes...</WaitMessage>;
}

/**
 * The status role makes screen readers announce the text when it changes, without taking the
 * focus.
 */
export function WaitMessage({ children }: { children: ReactNode }) {
  // An id of its own for each instance lets the spinner be named by its own text, even with two
  // messages on the page.
  const textId = useId();
  return (
    <Stack role="status" spacing={3} sx={{ alignItems: "center", py: 4, textAlign: "center" }}>
      <CircularProgress aria-labelledby={textId} />
      <Typography id={textId}>{children}</Typography>
    </Stack>
  );
}

/**
 * Built on the workflow's own flowProps, so a prop added there reaches the step without a change
 * here.
 */
type ProjectsStepProps = AutomationWorkflow["flowProps"] & { type: DeletionType; handleClose: () => void };

/**
 * Only handleClose is kept back; everything else, type included, goes on to the flow. Cancel is
 * the only button, because moving ahead is up to the flow itself. The parts carry no dialog frame,
 * so the caller has to provide one.
 */
export function DeleteAutomationProjectsStep({ handleClose, ...flow }: ProjectsStepProps) {
  return (
    <>
      <DialogTitle>Delete {capitalize(flow.type)}?</DialogTitle>
      <DialogContent>
        <LazyProjectFlow {...flow} />
      </DialogContent>
      <DialogActions>
        <Button variant="text" onClick={() => handleClose()}>
          Cancel
        </Button>
      </DialogActions>
    </>
  );
}

/** The field `deviceAction` of the surrounding form. Where there are Pro devices there is no choice. */
export function DeviceDispositionField({
  type,
  deviceCount,
  hasProDevices,
}: {
  type: DeletionType;
  deviceCount: number;
  /**
   * When true, an explanation replaces the radio buttons and no field is mounted. The form then
   * submits its default, which has to be "delete" to agree with the text shown. Left out, it
   * counts as false and the choice appears.
   */
  hasProDevices?: boolean;
}) {
  // Without devices there is nothing to ask, and deviceAction likewise keeps the form's default.
  if (deviceCount === 0) return null;
  return (
    <Stack spacing={2} sx={{ mb: 2 }}>
      <Typography>
        All devices (<b>{deviceCount}</b>) assigned to this {type} will be deleted unless specified below.
      </Typography>
      {hasProDevices ? (
        <Typography>
          <b>Pro devices</b> and devices discovered by network scans will be <b>deleted and not sent to inventory.</b>
        </Typography>
      ) : (
        <FormRadioGroup row name="deviceAction" label={`What to do with this ${type}'s devices?`} options={deviceActions} />
      )}
    </Stack>
  );
}
