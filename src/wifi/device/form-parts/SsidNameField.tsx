import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import { Input } from "~/ui/older/fields/Input";
import { isNotBlank, isSsid } from "~/ui/validators/validators";
import { MAX_NAME_LENGTH } from "../networkForms";
import { type ExistingNetworkNames, type RadioChoice, radiosOfChoice } from "../radios";

export type NameRule = {
  currentName?: string;
  /** Without one, any name will do. */
  radio?: RadioChoice;
  isGuest?: boolean;
  /** The lists are in lower case. */
  foldsCase?: boolean;
  existingNames?: ExistingNetworkNames;
};

/** A name can't be known to be free on a radio whose list is missing. */
export function isNameFree(name: string, { currentName, radio, isGuest, foldsCase, existingNames = {} }: NameRule) {
  if (!name || !radio || name === currentName) return true;
  const compared = foldsCase ? name.toLowerCase() : name;
  if (isGuest && existingNames.nonGuest) return !existingNames.nonGuest.includes(compared);
  return radiosOfChoice(radio).every((key) => existingNames[key]?.includes(compared) === false);
}

export function SsidNameField({ disabled, macAddress, ...rule }: NameRule & { disabled?: boolean; macAddress?: string }) {
  // The field judges its text again whenever it is given new rules, as after a change of the radio.
  const validators = [
    { method: isNotBlank, message: "Wireless network name is required" },
    {
      method: isSsid,
      message: "Wireless network name is invalid",
      tooltip: "Wireless network names must be between 1 and 32 characters long, and contain only printable ASCII characters.",
    },
    { method: (typed: string) => isNameFree(typed, rule), message: "Wireless network name must be unique" },
  ];

  return (
    <Box sx={{ display: "flex", flexWrap: "wrap", columnGap: 5, "& > .Input": { flex: "0 1 480px" } }}>
      <Input
        name="ssidName"
        label="Wireless Network Name (SSID)"
        placeholder="Enter Wireless Network Name"
        required
        maxLength={MAX_NAME_LENGTH}
        defaultValue={rule.currentName}
        disabled={disabled}
        validators={validators}
      />
      {macAddress && (
        <div>
          <Typography variant="h5" component="h2">
            MAC Address
          </Typography>
          <Typography>{macAddress}</Typography>
        </div>
      )}
    </Box>
  );
}
