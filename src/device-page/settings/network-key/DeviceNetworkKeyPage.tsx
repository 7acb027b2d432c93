/*
 * Lets the user type, generate, copy and save a device's network key, and make it the default of
 * the location. The form keeps what was last saved apart from the key being edited, and the
 * difference between them decides whether there is anything to save. Nothing reaches the device
 * before Save: generating a key or applying the default only fills the field.
 */
import ArrowDownward from "@mui/icons-material/ArrowDownward";
import Autorenew from "@mui/icons-material/Autorenew";
import ContentCopy from "@mui/icons-material/ContentCopy";
import Button from "@mui/material/Button";
import Checkbox from "@mui/material/Checkbox";
import FormControlLabel from "@mui/material/FormControlLabel";
import IconButton, { type IconButtonProps } from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import Tooltip from "@mui/material/Tooltip";
import { useState } from "react";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { copyText } from "~/services/phone/copyText";
import { Resting } from "~/ui/form/Resting";
import { TextField } from "~/ui/form/TextField";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { SettingsPage } from "~/ui/writes/SettingsPage";
import { useCommand } from "~/ui/writes/useCommand";
import { type NetworkKeys, storedNetworkKeys, usePutDevicesNetworkkeyV1Mutation } from "./networkKey.slice";

const KEY_LENGTH = 32;

/**
 * Cuts to length last, so that separators don't use up any of the 32 places. "ab-12 xy" becomes
 * "AB12".
 */
const normalizeKey = (text: string) =>
  text
    .toUpperCase()
    .replace(/[^0-9A-F]/g, "")
    .slice(0, KEY_LENGTH);

/**
 * Draws one random byte for each digit. As 256 is a multiple of 16, every digit is equally likely;
 * a byte of 171 leaves 11 and gives "B".
 */
const generateKey = () => Array.from(crypto.getRandomValues(new Uint8Array(KEY_LENGTH)), (byte) => "0123456789ABCDEF"[byte % 16]).join("");

const keyRow = { flexDirection: "row", flexWrap: "wrap", alignItems: "flex-start", gap: 1 };
const keyField = { width: 350, maxWidth: "100%", "& input": { fontFamily: "monospace" } };

export function DeviceNetworkKeyPage() {
  const { url, params } = useDeviceMatch();
  return (
    <SettingsPage
      title="Network Key"
      description="Shared identifier that allows compatible devices at this location to discover each other"
      backTo={`${url}/configure`}
      read={storedNetworkKeys(params.deviceId).read}
      failureText="The network key could not be read."
    >
      {(keys) => <NetworkKeyForm deviceId={params.deviceId} keys={keys} />}
    </SettingsPage>
  );
}

function NetworkKeyForm({ deviceId, keys }: { deviceId: string; keys: NetworkKeys }) {
  // Taken from `keys` once, when the form is first drawn. After that only a successful save
  // changes it.
  const [saved, setSaved] = useState({ device: keys.deviceNetworkKey ?? "", location: keys.locationNetworkKey ?? "" });
  const [key, setKey] = useState(saved.device);
  const [saveAsDefault, setSaveAsDefault] = useState(false);
  const [putKey] = usePutDevicesNetworkkeyV1Mutation();
  const { run, isBusy: isSaving } = useCommand();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  // While the box is ticked this shows what the location's default will be after saving, so it
  // follows every keystroke in the key field.
  const displayedDefaultKey = saveAsDefault ? key : saved.location;

  async function save() {
    // Typed text is normalized already, but a key that came from the service or was applied from
    // the location is not.
    const networkKey = normalizeKey(key);
    // The button is barred only for an empty key, so one that is too short, say of 31 digits, is
    // caught here and nothing is sent.
    if (networkKey.length !== KEY_LENGTH) return void enqueueErrorSnackbar("Network key must be 32 hexadecimal characters");
    // Shows the key in the form in which it is sent. After success the field then equals the saved
    // key, and Save rests again unless the box is ticked.
    setKey(networkKey);
    const isSaved = await run({
      send: () => storedNetworkKeys(deviceId).write(() => putKey({ deviceId, networkKey, saveToLocation: saveAsDefault }).unwrap()),
      success: "Network key saved successfully",
      failure: "Failed to save network key",
    });
    // The location's key changes only if the box was ticked. After a failure both stay as they
    // were, so the same key can be sent again.
    if (isSaved) setSaved({ device: networkKey, location: saveAsDefault ? networkKey : saved.location });
  }

  async function copy(text: string) {
    if (await copyText(text)) enqueueSuccessSnackbar("Copied to clipboard");
    else enqueueErrorSnackbar("Failed to copy to clipboard");
  }

  const copyButton = (text: string) => (
    <KeyButton title="Copy to clipboard" disabled={!text} onClick={() => copy(text)}>
      <ContentCopy />
    </KeyButton>
  );

  // With the box ticked, Save is open even for an unchanged key, since that key may still have to
  // become the location's default. Applying the default is barred meanwhile, because the default
  // field then shows the edited key and not the saved one that would be applied.
  return (
    <Resting isResting={isSaving}>
      <Stack sx={{ alignItems: "flex-start", gap: 4, py: 2 }}>
        <Stack sx={keyRow}>
          <TextField
            label="Default Network Key for Location"
            value={displayedDefaultKey || "No key saved for this location"}
            slotProps={{ htmlInput: { readOnly: true } }}
            sx={keyField}
          />
          {copyButton(displayedDefaultKey)}
          <KeyButton title="Apply default key to device" disabled={!saved.location || saveAsDefault} onClick={() => setKey(saved.location)}>
            <ArrowDownward />
          </KeyButton>
        </Stack>
        <Stack sx={keyRow}>
          <TextField
            label="Network Key"
            helperText="32 hexadecimal characters (0-9, A-F)"
            autoComplete="off"
            value={key}
            slotProps={{ htmlInput: { spellCheck: false } }}
            sx={keyField}
            onChange={({ target }) => setKey(normalizeKey(target.value))}
          />
          {copyButton(key)}
          <KeyButton title="Generate new key" onClick={() => setKey(generateKey())}>
            <Autorenew />
          </KeyButton>
        </Stack>
        <FormControlLabel
          label="Save as default for location"
          control={<Checkbox checked={saveAsDefault} onChange={(_, isTicked) => setSaveAsDefault(isTicked)} />}
        />
        <Button disabled={(key === saved.device && !saveAsDefault) || isSaving || !key} onClick={save}>
          {isSaving ? "Saving..." : "Save"}
        </Button>
      </Stack>
    </Resting>
  );
}

/**
 * The span is there for the disabled state: a disabled button fires no pointer events, so the
 * tooltip needs an element around it that does. With `describeChild` the tooltip only describes
 * the button, and `aria-label` gives it its name.
 */
function KeyButton({ title, ...button }: IconButtonProps & { title: string }) {
  return (
    <Tooltip describeChild title={title}>
      <span>
        <IconButton aria-label={title} color="primary" {...button} />
      </span>
    </Tooltip>
  );
}
