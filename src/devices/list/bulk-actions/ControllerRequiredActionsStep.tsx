/*
 * Lists the controllers that must be unregistered or cleared before they can be deleted, and
 * starts that work once their number has been typed. The entries and their progress belong to the
 * controller step passed in; only the typed count is held here. Each line shows its state and,
 * where clearing is optional, reports the user's choice back to the step.
 */
import CheckCircleOutlined from "@mui/icons-material/CheckCircleOutlined";
import ErrorOutlined from "@mui/icons-material/ErrorOutlined";
import WarningAmber from "@mui/icons-material/WarningAmber";
import Button from "@mui/material/Button";
import CircularProgress from "@mui/material/CircularProgress";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import FormControlLabel from "@mui/material/FormControlLabel";
import Radio from "@mui/material/Radio";
import RadioGroup from "@mui/material/RadioGroup";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useId, useState } from "react";
import { countText } from "~/services/format/pluralize";
import { DialogForm } from "~/ui/dialogs/DialogForm";
import { DeviceCountConfirmation } from "./DeviceCountConfirmation";
import type { ControllerEntry, useControllerStep } from "./useControllerStep";

/**
 * isReading is true while the controllers are being fetched, when the entries may be about to
 * change.
 */
type Props = { step: ReturnType<typeof useControllerStep>; isReading: boolean; onClose: () => void };

export function ControllerRequiredActionsStep({ step: { entries, isProcessing, chooseClear, perform }, isReading, onClose }: Props) {
  // This counts controllers, not devices, and is separate from the count typed in the delete
  // confirmation: five selected devices with two entries here need "2".
  const [typed, setTyped] = useState("");
  // The count is compared with the current entries, so a typed number stops matching if a new read
  // changes how many there are.
  const canPerform = typed === String(entries.length) && !isProcessing && !isReading;

  return (
    <DialogForm onSubmit={() => canPerform && perform()}>
      <DialogContent>
        <Stack spacing={3}>
          <Typography>Selected controllers require additional steps before deletion.</Typography>
          <Stack component="ul" spacing={1} sx={{ p: 0 }}>
            {entries.map((entry) => (
              <ControllerLine key={entry.deviceId} entry={entry} disabled={isProcessing} onChooseClear={chooseClear} />
            ))}
          </Stack>
          <Typography sx={{ userSelect: "none" }}>
            Are you sure you want to perform the required actions for {countText(entries.length, "controller")}?
          </Typography>
          <DeviceCountConfirmation
            id="multi-project-perform-confirm"
            counted="controller"
            total={entries.length}
            entry={typed}
            onChange={setTyped}
            disabled={isProcessing}
          />
        </Stack>
      </DialogContent>
      <DialogActions>
        <Button variant="text" disabled={isProcessing} onClick={onClose}>
          Cancel
        </Button>
        <Button type="submit" color="error" loading={isProcessing} disabled={!canPerform}>
          Perform Actions
        </Button>
      </DialogActions>
    </DialogForm>
  );
}

/**
 * Processing and failed come before the flags, so a controller that failed halfway does not look
 * merely unready.
 */
function StatusIcon({ entry }: { entry: ControllerEntry }) {
  if (entry.state === "processing") return <CircularProgress size={24} aria-label="Processing" sx={{ flexShrink: 0 }} />;
  if (entry.state === "failed") return <ErrorOutlined color="error" titleAccess="Failed" />;
  // A step that is not needed counts as done. A controller that needs only unregistering is ready
  // once isUnregistered is set, whether or not an optional clear was chosen.
  const isReady = (!entry.needsUnregister || entry.isUnregistered) && (!entry.needsClear || entry.isCleared);
  return isReady ? <CheckCircleOutlined color="success" titleAccess="Ready" /> : <WarningAmber color="warning" titleAccess="Not ready" />;
}

type LineProps = { entry: ControllerEntry; disabled: boolean; onChooseClear: (deviceId: string, isChosen: boolean) => void };

function ControllerLine({ entry, disabled, onChooseClear }: LineProps) {
  // Names the radio group after its controller, since the option labels repeat from line to line.
  const nameId = useId();
  const { deviceId, needsUnregister, needsClear } = entry;
  // The first entry is false when no clear is needed and is filtered out before joining. A
  // controller that needs both starts as "Needs clear • Needs unregister"; one that needs only a
  // clear starts as "Needs clear • Unregistered".
  const statuses = [
    needsClear && (entry.isCleared ? "Cleared" : "Needs clear"),
    needsUnregister && !entry.isUnregistered ? "Needs unregister" : "Unregistered",
  ];
  // The labels double as the radio values, so the two of a pair must differ. They are offered only
  // when clearing is optional; a required clear shows a fixed sentence instead. Once the project
  // is cleared, the choice is locked.
  const [keep, clear] = needsUnregister ? ["Unregister Only", "Unregister & Clear Project"] : ["Do Not Clear Project", "Clear Project"];

  return (
    <Stack component="li" direction="row" spacing={1.5} sx={{ p: 1.5, border: 1, borderColor: "divider", borderRadius: 1 }}>
      <StatusIcon entry={entry} />
      <Stack sx={{ minWidth: 0, overflowWrap: "anywhere" }}>
        <Typography id={nameId} sx={{ fontWeight: 500 }}>{`${entry.name || deviceId} (${entry.projectType || "Unknown"})`}</Typography>
        <Typography variant="body2" color="textSecondary">
          {statuses.filter(Boolean).join(" • ")}
        </Typography>
        {needsClear ? (
          <Typography variant="body2" sx={{ mt: 1 }}>
            {needsUnregister ? "Must Unregister and Clear the project" : "Must Clear the project"}
          </Typography>
        ) : (
          <RadioGroup
            aria-labelledby={nameId}
            value={entry.isClearChosen ? clear : keep}
            onChange={(_event, choice) => onChooseClear(deviceId, choice === clear)}
          >
            {[keep, clear].map((label) => (
              <FormControlLabel
                key={label}
                value={label}
                label={label}
                disabled={disabled || entry.isCleared}
                control={<Radio size="small" />}
              />
            ))}
          </RadioGroup>
        )}
      </Stack>
    </Stack>
  );
}
