/*
 * Draws the band steering switch, or a loader while a connected device's value is still unknown.
 * The only state kept here is whether a save is running, which disables the switch. The value
 * itself comes from the parent, so the switch moves once the parent passes a new one.
 */
import CircularProgress from "@mui/material/CircularProgress";
import { useState } from "react";
import { BehindProgress } from "~/ui/feedback/BehindProgress";
import { LegacySwitch } from "~/ui/older/fields/LegacySwitch";
import { SettingLink } from "~/ui/setting-rows/SettingLink";

export const STEERING_FAILURE = "The band steering setting could not be read.";

type Props = {
  onToggle(isOn: boolean): Promise<unknown>;
  isDeviceConnected: boolean;
  /** Absent until it has been read. */
  isSteeringEnabled?: boolean;
};

export function BandSteeringCard({ onToggle, isDeviceConnected, isSteeringEnabled }: Props) {
  const [isSaving, setIsSaving] = useState(false);

  async function toggle(isOn: boolean) {
    setIsSaving(true);
    // A rejection is swallowed here so that the flag is cleared. The parent has to report the
    // failure itself.
    await Promise.allSettled([onToggle(isOn)]);
    setIsSaving(false);
  }

  // A disconnected device skips the loader, since its value may not arrive: its disabled switch
  // then shows as off.
  return (
    <SettingLink
      title="Band Steering"
      description="Improve speed and capacity for crowded networks using 2.4GHz and 5GHz radios"
      tooltip="This feature steers dual-band capable devices into the less crowded spectrum."
      noContentWrap
      disabled={!isDeviceConnected}
      contentRight={
        isDeviceConnected && isSteeringEnabled === undefined ? (
          <CircularProgress size={24} aria-label="Loading" sx={{ mx: "17px" }} />
        ) : (
          <BehindProgress isBusy={isSaving}>
            <LegacySwitch
              ariaLabel="Band Steering"
              checked={isSteeringEnabled === true}
              disabled={isSaving || !isDeviceConnected}
              onChange={toggle}
            />
          </BehindProgress>
        )
      }
    />
  );
}
