/*
 * Asks for a device's MAC address, typed or scanned, and starts the search for it. The address,
 * its validity, the search and its failures all live in `flow`; this code formats what is typed,
 * passes it on and turns the flow's state into a hint under the field. Submitting the form runs
 * `findDevice`, while the scan button clears the flow and then opens the scanner.
 */
import QrCodeScannerIcon from "@mui/icons-material/QrCodeScanner";
import SearchIcon from "@mui/icons-material/Search";
import IconButton from "@mui/material/IconButton";
import InputAdornment from "@mui/material/InputAdornment";
import Stack from "@mui/material/Stack";
import TextField from "@mui/material/TextField";
import Typography from "@mui/material/Typography";
import { usePlatform } from "~/services/phone/platform";
import { formatMacAddress } from "~/ui/fields/useInputFormatMacAddress";
import { useRewrittenText } from "~/ui/fields/useRewrittenText";
import { RestingForm } from "~/ui/form/Resting";
import { SubmitButton } from "~/ui/form/SubmitButton";
import type { ClaimFlow } from "./useClaimDeviceFlow";

/**
 * A claimed device takes precedence over a failed search. `||` also replaces an empty description
 * with the general sentence. An empty result means no error, since the field turns red whenever
 * the hint has text.
 */
function hintText({ isClaimed, foundDevice, internalError }: ClaimFlow) {
  if (isClaimed) return foundDevice?.claimInfo?.[0]?.description || "This device is already claimed.";
  return internalError === "dealer mapping does not exist" ? "Dealer mapping does not exist. Please contact support." : "";
}

export function MacAddressEntry({ flow }: { flow: ClaimFlow }) {
  const [isNative] = usePlatform();
  const hint = hintText(flow);

  // An address equal to the one already held is dropped, so the flow's setter runs only for a real
  // change.
  const masked = useRewrittenText(flow.formattedMacAddress, formatMacAddress, (address) => {
    if (address !== flow.formattedMacAddress) flow.setMacAddress(address);
  });

  // The clearing comes first, so that the scan does not begin on top of an earlier entry.
  function scan() {
    flow.clearAll();
    flow.scan.handleScanQR();
  }

  const scanButton = flow.scan.isScanSupported && (
    <InputAdornment position="end">
      <IconButton edge="end" aria-label="Scan QR code" onClick={scan}>
        <QrCodeScannerIcon />
      </IconButton>
    </InputAdornment>
  );

  // The field takes 17 characters: six pairs of digits and five separators, as in
  // "02:5A:00:00:00:01". The button stays disabled until the address is valid, and is disabled
  // again once the device is verified.
  return (
    <Stack spacing={3}>
      <Typography variant="h5" component="h2">
        Please enter the MAC address {isNative && "or scan QR code "}of an installed device{" "}
        {flow.isInventory ? "to add it into inventory" : "at this location"}
      </Typography>
      <Stack
        component={RestingForm}
        direction={{ xs: "column", sm: "row" }}
        onSubmit={() => flow.findDevice()}
        sx={{ alignItems: { sm: "flex-start" }, gap: 2 }}
      >
        <TextField
          id="add_device_enter_mac_address"
          name="macaddress"
          label="Enter MAC Address"
          placeholder="Enter MAC Address"
          required
          // In the phone shell the label is usually scanned, and a keyboard would be in the way.
          autoFocus={!isNative}
          {...masked}
          error={Boolean(hint)}
          helperText={hint}
          slotProps={{
            input: { endAdornment: scanButton },
            htmlInput: { maxLength: 17, autoComplete: "off", autoCorrect: "off", autoCapitalize: "characters", spellCheck: false },
          }}
          sx={{ maxWidth: { sm: 340 } }}
        />
        <SubmitButton
          size="medium"
          startIcon={<SearchIcon />}
          isLoading={flow.deviceSearching}
          loadingPosition="start"
          isButtonEnabled={flow.isMacAddressValid && !flow.isVerified}
          sx={{ flexShrink: 0, height: 40 }}
        >
          Find Device
        </SubmitButton>
      </Stack>
    </Stack>
  );
}
