/*
 * Draws the part of the form where access points are chosen to carry the network.
 * `AccessPointSelection` gets ready-made options and draws one card for each, or a plain sentence
 * if there are none. A card connects its checkbox to the form by `checkboxName`, so the choice
 * lives in the form and not here.
 */
import DisabledByDefaultOutlined from "@mui/icons-material/DisabledByDefaultOutlined";
import WarningAmber from "@mui/icons-material/WarningAmber";
import Box from "@mui/material/Box";
import Card from "@mui/material/Card";
import Chip from "@mui/material/Chip";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { memo } from "react";
import { FormField } from "~/ui/form/FormField";
import type { NetworkDeviceOption } from "./deviceOptions";

/**
 * Wi-Fi 7 is tested first, so an access point with both flags gets the higher label. With neither
 * flag the label is "Wi-Fi 5".
 */
function generationOf({ hasWiFi6, hasWiFi7 }: NetworkDeviceOption) {
  if (hasWiFi7) return "Wi-Fi 7";
  return hasWiFi6 ? "Wi-Fi 6" : "Wi-Fi 5";
}

/** Remembered, since the whole form is drawn at every key, and a site may have hundreds of access points. */
const WFMDeviceSelectionCard = memo(function WFMDeviceSelectionCard(option: NetworkDeviceOption) {
  // `message` and `disabled` act separately. A message takes the checkbox away and shows an icon
  // with the reason; `disabled` dims the card and locks a checkbox that is still there. The option
  // arrives spread into single props, which `memo` compares one by one, so a rebuilt option object
  // with the same values does not redraw the card.
  const { name, model, message, disabled, bandOperationMode } = option;
  return (
    <Card variant="outlined" role="group" aria-label={name} sx={{ minWidth: 225, p: 2 }}>
      <Stack direction="row" aria-disabled={disabled} sx={{ alignItems: "flex-start", gap: 1, opacity: disabled ? 1 / 3 : 1 }}>
        {message ? (
          <DisabledByDefaultOutlined color="error" sx={{ m: "9px" }} />
        ) : (
          <FormField
            type="checkbox"
            name={option.checkboxName}
            disabled={disabled}
            slotProps={{ input: { "aria-label": name, "data-testid": "WFMDeviceSelectionCardCb" } }}
          />
        )}
        <Box sx={{ pt: 1, overflowWrap: "anywhere" }}>
          <Typography variant="h5" component="h4">
            {name}
          </Typography>
          <Typography variant="body2">{option.lanAddress}</Typography>
          {model !== name && <Typography variant="body2">{model}</Typography>}
          {bandOperationMode && <Typography variant="body2">{bandOperationMode === "Tri" ? "Tri-band" : "Dual-band"}</Typography>}
          <Chip size="small" data-testid="wfm-ap-chip" label={generationOf(option)} sx={{ mt: 1 }} />
        </Box>
      </Stack>
      {message && (
        <Typography variant="body2" sx={{ mt: 1, textAlign: "center", color: "ink.error" }}>
          {message}
        </Typography>
      )}
    </Card>
  );
});

/**
 * Above the smallest width, as many columns are made as fit at 225 px each, the card's own least
 * width. With a gap of 16 px, a 720 px row takes three (3 × 225 + 2 × 16 = 707), and a 700 px row
 * two.
 */
const cardGrid = { display: "grid", gap: 2, gridTemplateColumns: { xs: "1fr", sm: "repeat(auto-fill, minmax(225px, 1fr))" } };

export function AccessPointSelection({ deviceOptions, disabled }: { deviceOptions: NetworkDeviceOption[]; disabled?: boolean }) {
  // Options with a message count too, so a list of nothing but ineligible access points still
  // shows its cards and their reasons.
  const isEmpty = deviceOptions.length === 0;
  // Options with a message can't be ticked and are left out: of three options, two with a message,
  // one remains and the hint is shown. This only words the hint; it does not hold the checkbox
  // ticked.
  const hasOneEligible = deviceOptions.filter(({ message }) => !message).length === 1;
  return (
    <Stack component="section" spacing={2}>
      <Stack direction="row" sx={{ alignItems: "center", gap: 1 }}>
        <Typography variant="h4" component="h3">
          Apply to selected Access Points
        </Typography>
        {isEmpty && <WarningAmber color="error" />}
      </Stack>
      <Typography component="div" variant="body2" color="textSecondary">
        <div>Selected access points will reboot to apply changes.</div>
        <div>Any pending changes in the WAP local user interface will also be applied on save.</div>
        {hasOneEligible && <div>One device will always remain selected.</div>}
      </Typography>
      {isEmpty ? (
        <Typography>No connected devices are eligible for network creation under the selected family.</Typography>
      ) : (
        <Box sx={cardGrid}>
          {deviceOptions.map((option) => (
            <WFMDeviceSelectionCard key={option.deviceId} {...option} disabled={disabled || option.disabled} />
          ))}
        </Box>
      )}
    </Stack>
  );
}
