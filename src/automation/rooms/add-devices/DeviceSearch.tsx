/*
 * Offers a search field that passes on one picked device at a time and keeps no selection itself.
 * The picked value is fixed at null and the text is held here, so the field is ready for the next
 * search as soon as the parent has taken the device.
 */
import Autocomplete, { createFilterOptions } from "@mui/material/Autocomplete";
import TextField from "@mui/material/TextField";
import { useRef, useState } from "react";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";

const REFOCUS_MS = 100;

// All options are drawn, and a site can have thousands of devices.
const filterOptions = createFilterOptions<DeviceListItem>({ limit: 200, trim: true });

/**
 * Empty parts are left out, so a device without an address reads "Patio zone · Patio". The search
 * matches against this label, which is why a device is also found by its address or room.
 */
const formatDeviceOptionLabel = ({ name, lanAddress, roomName }: DeviceListItem) =>
  [name, lanAddress, roomName].filter(Boolean).join(" · ");

type Props = {
  devices: DeviceListItem[];
  /**
   * A refused device stays visible in the options but can't be picked.
   */
  isRefused: (device: DeviceListItem) => boolean;
  disabled: boolean;
  onChoose: (device: DeviceListItem) => void;
};

/** Hands over one device after the other, and is empty again after each. */
export function DeviceSearch({ devices, isRefused, disabled, onChoose }: Props) {
  const [text, setText] = useState("");
  const input = useRef<HTMLInputElement>(null);

  function choose(device: DeviceListItem | null) {
    if (!device) return;
    onChoose(device);
    // The field may be gone when the timer fires, hence the optional call.
    setTimeout(() => input.current?.focus(), REFOCUS_MS);
  }

  // Just typing sets the text. Any other reason for a change, such as the reset after a pick,
  // empties it, where the label of the picked device would otherwise stay.
  return (
    <Autocomplete
      id="rooms_add_devices_modal_autocomplete"
      size="small"
      autoHighlight
      disabled={disabled}
      noOptionsText="No device found."
      options={devices}
      filterOptions={filterOptions}
      getOptionKey={({ deviceId }) => deviceId}
      getOptionLabel={formatDeviceOptionLabel}
      getOptionDisabled={isRefused}
      value={null}
      inputValue={text}
      sx={{ mt: 1 }}
      onInputChange={(_, typed, reason) => setText(reason === "input" ? typed : "")}
      onChange={(_, device) => choose(device)}
      renderInput={(field) => <TextField {...field} inputRef={input} autoFocus label="Search Devices" />}
    />
  );
}
