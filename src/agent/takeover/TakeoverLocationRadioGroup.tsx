/*
 * Lets the user choose which found location to take over, as radios bound to the
 * selectedLocationId field of a react-hook-form form. It reads that form from context, so it must
 * be rendered inside a FormProvider. Each option compares the devices found with the location's
 * device count and disables its radio when the share is too low. The devices found are listed in a
 * panel below the name.
 */
import ErrorIcon from "@mui/icons-material/Error";
import ExpandMoreIcon from "@mui/icons-material/ExpandMore";
import Box from "@mui/material/Box";
import FormControlLabel from "@mui/material/FormControlLabel";
import IconButton from "@mui/material/IconButton";
import Radio from "@mui/material/Radio";
import RadioGroup from "@mui/material/RadioGroup";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { useController } from "react-hook-form";
import { Explanation } from "~/ui/text/Explanation";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import type { TakeoverFoundLocation } from "./takeover.slice";

/**
 * In percent. The explanation next to the error icon spells out the same number, so change both
 * together.
 */
const LEAST_PERCENT_FOUND = 30;

export function TakeoverLocationRadioGroup({ locations }: { locations: TakeoverFoundLocation[] }) {
  // The required rule keeps the form invalid until a location is chosen.
  const { field } = useController({ name: "selectedLocationId", rules: { required: true } });
  return (
    <RadioGroup aria-label="Location to take over" name={field.name} value={field.value} onChange={field.onChange} sx={{ gap: 2 }}>
      {locations.map(({ locationId, locationName, ...counts }, index) => (
        <TakeoverLocationOption key={locationId} value={locationId} label={locationName} {...counts} autoExpand={index === 0} />
      ))}
    </RadioGroup>
  );
}

/**
 * The counts are optional here, and the option treats missing ones as nothing found.
 */
type OptionProps = Partial<Pick<TakeoverFoundLocation, "location1pDeviceCount" | "transferredDevices">> & {
  label: string;
  value: string;
  autoExpand: boolean;
};

const outline = { border: 1, borderColor: "divider", borderRadius: 1 };

function TakeoverLocationOption({ label, value, location1pDeviceCount, transferredDevices, autoExpand }: OptionProps) {
  // autoExpand is only the starting value. If the list is reordered later, an option keeps its own
  // state, because its key is the locationId.
  const [isExpanded, setIsExpanded] = useState(autoExpand);
  // It has room for half a name and no tooltip, so that neighbours would read alike.
  const isPhone = useIsBelow("sm");
  // Anything but an array counts as an empty list, so the length and the map below cannot fail.
  const devices = Array.isArray(transferredDevices) ? transferredDevices : [];
  // Rounded before it is compared: 8 of 27 is 29.6, becomes 30 and passes, while 2 of 7 is 28.6,
  // becomes 29 and does not. A count of zero or none gives 0 instead of a division by zero.
  const percentFound = location1pDeviceCount ? Math.round((devices.length / location1pDeviceCount) * 100) : 0;
  const isUnavailable = percentFound < LEAST_PERCENT_FOUND;
  // Built once and placed in one of two spots: under the name on a phone, otherwise at the right
  // of the row.
  const deviceCount = (
    <Typography color="inherit" sx={{ ml: "auto" }}>
      {devices.length}&nbsp;{devices.length === 1 ? "device" : "devices"}
    </Typography>
  );

  // The heights are fixed numbers because CSS does not animate to "auto" by default. A phone uses
  // "auto" all the same, since the name may wrap there over several lines. An unavailable option
  // is greyed out but can still be expanded to see what was found.
  return (
    <Box
      sx={{
        ...outline,
        width: "100%",
        height: isPhone ? "auto" : isExpanded ? 190 : 65,
        px: { xs: 2, sm: 3 },
        overflow: "hidden",
        transition: "height 0.3s",
        color: isUnavailable ? "text.disabled" : "text.primary",
      }}
    >
      <Stack direction="row" sx={{ alignItems: "center", gap: 1, minHeight: 63, py: { xs: 1, sm: 0 } }}>
        <FormControlLabel
          value={value}
          disabled={isUnavailable}
          control={<Radio />}
          disableTypography
          label={
            <Box sx={{ minWidth: 0 }}>
              <Typography noWrap={!isPhone} title={label} color="inherit" sx={{ overflowWrap: "anywhere" }}>
                {label}
              </Typography>
              {isPhone && deviceCount}
            </Box>
          }
          sx={{ minWidth: 0, mr: 0 }}
        />
        {isUnavailable && (
          <Explanation title="At least 30% of the connected Velmora-enabled devices must be found during a takeover scan.">
            <ErrorIcon color="error" role="img" aria-hidden={false} tabIndex={0} />
          </Explanation>
        )}
        {!isPhone && deviceCount}
        <IconButton
          aria-label="Expand Button"
          aria-expanded={isExpanded}
          sx={isPhone ? { ml: "auto" } : undefined}
          onClick={() => setIsExpanded(!isExpanded)}
        >
          <ExpandMoreIcon sx={{ transition: "transform 0.3s", transform: isExpanded ? "rotate(180deg)" : "none" }} />
        </IconButton>
      </Stack>
      {isExpanded && (
        <Box
          component="ul"
          tabIndex={0}
          aria-label={`Devices of ${label}`}
          sx={{ ...outline, maxHeight: 100, m: 0, mb: 3, p: 2, overflowY: "auto", typography: { xs: "caption", sm: "body2" } }}
        >
          {devices.map(({ model, macAddress }, index) => (
            <Box
              component="li"
              key={macAddress || index}
              sx={{ display: "grid", gridTemplateColumns: { xs: "1fr auto", sm: "1fr 1fr" }, gap: 2 }}
            >
              <span>{model || "Unknown Model"}</span>
              <span>{macAddress || "Unknown MAC Address"}</span>
            </Box>
          ))}
        </Box>
      )}
    </Box>
  );
}
