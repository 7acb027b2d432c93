/*
 * Holds the form for a wireless bridge and its two uses, a card that adds one and a dialog that
 * edits one. Both wrap the same fields in FormV2, and the fields read the current values from the
 * form around them. The card starts from given defaults, whereas the dialog first reads the bridge
 * afresh and shows the fields when that has answered. Closing the dialog after a save is left to
 * the parent.
 */
import Delete from "@mui/icons-material/Delete";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Dialog from "@mui/material/Dialog";
import DialogActions from "@mui/material/DialogActions";
import DialogContent from "@mui/material/DialogContent";
import DialogTitle from "@mui/material/DialogTitle";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useWatch } from "react-hook-form";
import { scrollingForm } from "~/ui/dialogs/DialogForm";
import { ReasonIcon } from "~/ui/feedback/ReasonIcon";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormActions } from "~/ui/form/FormActions";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { SubmitButton } from "~/ui/form/SubmitButton";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import type { BridgeOptionLists, BridgeValues } from "./useWirelessBridges";

const halfWidth = { width: { xs: "100%", sm: "calc(50% - 8px)" } };

const ssidInfo = <ReasonIcon reason="This is the Backhaul SSID for this bridge" />;

function WirelessBridgeFormFields({ showSubmitButton = true, ...lists }: BridgeOptionLists & { showSubmitButton?: boolean }) {
  // Without arguments useWatch reads the surrounding form's context and renders again on every
  // change, which keeps the option lists below up to date.
  const values = useWatch<BridgeValues>();
  // One empty field is enough to disable Apply. The edit dialog goes without that button, so there
  // a field may stay empty.
  const isComplete = Object.values(values).every(Boolean);
  // Disables the choice made in the other field, so a bridge can't get the same access point at
  // both ends. With A in field 1 and B in field 2, field 1 offers A but not B, and field 2 the
  // reverse.
  const optionsBeside = (taken?: string) =>
    lists.bridgeOptions.map((option) => ({ ...option, disabled: option.disabled || option.id === taken }));
  return (
    <Stack sx={{ gap: 4, pt: 2 }}>
      <Stack direction={{ xs: "column", sm: "row" }} sx={{ gap: 4 }}>
        <FormField type="select" name="accessPoint1" label="Access Point 1" options={optionsBeside(values.accessPoint2)} fullWidth />
        <FormField type="select" name="accessPoint2" label="Access Point 2" options={optionsBeside(values.accessPoint1)} fullWidth />
      </Stack>
      <FormField type="select" name="backhaulRadio" label="Backhaul Radio" options={lists.backhaulRadioOptions} sx={halfWidth} />
      <FormField name="ssidName" label="SSID Name" slotProps={{ input: { readOnly: true, endAdornment: ssidInfo } }} sx={halfWidth} />
      <FormField
        type="select"
        name="securityMode"
        label="Security Mode"
        options={lists.securityModeOptions}
        disabled={lists.securityModeOptions.length < 2}
        sx={halfWidth}
      />
      {showSubmitButton && (
        <FormActions rightAligned showClose={false} confirmButtonContent="Apply" confirmButtonDisabled={!isComplete} sx={{ py: 0 }} />
      )}
    </Stack>
  );
}

type AddProps = BridgeOptionLists & { defaultValues: BridgeValues; onSuccess(values: BridgeValues): unknown };

export function AddWirelessBridgeCard({ defaultValues, onSuccess, ...lists }: AddProps) {
  return (
    <Paper variant="outlined" sx={{ p: 3 }}>
      <Typography variant="h5">Add Wireless Bridge</Typography>
      <Typography sx={{ my: 2 }}>
        Set up a wireless bridge by connecting a bridged access point to a wired access point, enabling network access for wired devices.
      </Typography>
      <FormV2<BridgeValues> defaultValues={defaultValues} onSuccess={onSuccess}>
        <WirelessBridgeFormFields {...lists} />
      </FormV2>
    </Paper>
  );
}

type EditProps = BridgeOptionLists & {
  /**
   * Has to reject when the bridge can't be read, so that the dialog can tell a failure from
   * waiting.
   */
  readValues(): Promise<BridgeValues>;
  onClose(): void;
  onDelete(): void;
  onSave(values: BridgeValues): unknown;
};

/** Mounted while it is open. */
export function EditBridgeDialog({ readValues, onClose, onDelete, onSave, ...lists }: EditProps) {
  const read = useFreshRead(readValues);
  const values = read.currentData;
  // The service counts a bridge's own access points as taken.
  const own = [values?.accessPoint1, values?.accessPoint2];
  // With A and B as own ends and C used by another bridge, A and B can be picked again while C
  // stays disabled. Before the values arrive own holds only undefined, which matches no option.
  const bridgeOptions = lists.bridgeOptions.map((option) => (own.includes(option.id) ? { ...option, disabled: false } : option));
  // The form's key goes from "false" to "true" when the values arrive, so it mounts anew with them
  // as its defaults. Later answers don't change the key.
  return (
    <Dialog open fullWidth maxWidth="sm" onClose={onClose}>
      <DialogTitle>Edit Bridge</DialogTitle>
      <FormV2<BridgeValues> key={String(Boolean(values))} defaultValues={values} onSuccess={onSave} style={scrollingForm}>
        <DialogContent>
          {values ? (
            <WirelessBridgeFormFields {...lists} bridgeOptions={bridgeOptions} showSubmitButton={false} />
          ) : (
            <WaitOrFailure read={read} text="The bridge could not be read. It may have been deleted." />
          )}
        </DialogContent>
        <DialogActions sx={{ flexWrap: "wrap" }}>
          <Box sx={{ flex: { xs: "100%", sm: 1 } }}>
            <Button variant="text" color="error" startIcon={<Delete />} onClick={onDelete}>
              Delete Bridge
            </Button>
          </Box>
          <Button variant="text" onClick={onClose}>
            Cancel
          </Button>
          {values && <SubmitButton>Save</SubmitButton>}
        </DialogActions>
      </FormV2>
    </Dialog>
  );
}
