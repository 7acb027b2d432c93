/*
 * Edits one step: its device, the action, the outlets or ports where the action needs them, and
 * the delay that follows. The parts register in the surrounding form under names built by
 * stepField from the step's id, which keeps several mounted steps apart. State holds only the
 * action that was asked for; the one shown as checked is derived on each render from what the
 * device offers at that time. A stored action the device does not offer just now is carried along
 * unchanged instead of being replaced.
 */
import Box from "@mui/material/Box";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useId, useState } from "react";
import { DeviceIcon } from "~/ui/icons/DeviceIcon";
import { Input } from "~/ui/older/fields/Input";
import { LegacyRadio } from "~/ui/older/fields/LegacyRadio";
import { LegacySelect } from "~/ui/older/fields/LegacySelect";
import { useFormEntry } from "~/ui/older/fields/useFormEntry";
import { isInRange } from "~/ui/validators/validators";
import type { CommandDevice, CommandStep } from "../ClientCommand";
import { actionsOf, DEFAULT_ACTION, stepField } from "./commandForm";
import { OptionsGroup, selectsItems } from "./OptionsGroup";
import { useDeviceItems } from "./useDeviceItems";

type Props = {
  stepId: number;
  /**
   * Still handed in after another device was picked; wasDeviceChanged tells whether its action and
   * items may be used.
   */
  stored?: CommandStep;
  devices: CommandDevice[];
  /** Absent when the location has none, or no longer has the stored one. */
  device?: CommandDevice;
  /**
   * Stays true once the user has picked a device, even if a later pick leads back to the stored
   * one.
   */
  wasDeviceChanged: boolean;
  onPickDevice(deviceId: string): void;
};

/**
 * The property class is renamed because a reserved word cannot name a variable. A disconnected
 * device remains on offer, with only its icon greyed.
 */
function toSelectItem({ deviceId, deviceName, brand, class: deviceClass, type, hasUps, connected }: CommandDevice) {
  const icon = <DeviceIcon {...{ brand, deviceClass, type, hasUps }} size="x-large" color={connected ? "primary" : "disabled"} />;
  return { value: deviceId, name: deviceName, icon };
}

/** One step: its device, what that does to which outlets or ports, and the pause after it. */
export function StepTab({ stepId, stored, devices, device, wasDeviceChanged, onPickDevice }: Props) {
  // Stays undefined for a new step, which then gets the first action on offer. A stored step
  // without an action counts as having the default one.
  const [wantedAction, setWantedAction] = useState(stored && (stored.action || DEFAULT_ACTION));
  const items = useDeviceItems(device);
  const captionId = useId();
  // What has no field here goes back as it came.
  useFormEntry(stepField(stepId, "stored"), { value: wasDeviceChanged ? undefined : stored, isComplete: true });

  const actions = actionsOf(device);
  // Gives undefined for a name the device does not offer, and for no name at all.
  const offered = (name: string | undefined) => actions.find((action) => action.name === name);
  // A device that is away may offer less than the command has stored for it.
  const isWithheld = !wasDeviceChanged && stored?.action === wantedAction && !offered(wantedAction);
  // One that offers nothing at all can still be rebooted.
  const canOnlyReboot = actions.length === 0 && wantedAction === DEFAULT_ACTION;
  // Set only while the device is untouched and the stored action is still the wanted one but not
  // offered. Clicking any radio changes wantedAction and so ends it.
  const withheld = device && isWithheld && !canOnlyReboot ? stored : undefined;
  // The wanted action comes first, then the stored one, then the first on offer. If the user
  // picked C and a refreshed device offers only A and B, with B stored, B is checked. With a
  // withheld action this is undefined, so no radio is checked and no item group appears.
  const action = withheld ? undefined : (offered(wantedAction) ?? offered(stored?.action) ?? actions.at(0));

  function pickDevice(deviceId: string) {
    // Another device starts with its own first action. On a return to the stored device
    // wantedAction is left alone, and if that device lacks it, the fallback above brings up the
    // stored action.
    if (deviceId !== stored?.deviceId) setWantedAction(actionsOf(devices.find((one) => one.deviceId === deviceId)).at(0)?.name);
    onPickDevice(deviceId);
  }

  // The key of the item group joins device, action name and type, so a change in any of them
  // starts a new selection. Stored numbers come from outlets and ports together, as either may be
  // absent, and are dropped once the user has picked a device.
  return (
    <Stack sx={{ gap: 3 }}>
      <Box sx={{ maxWidth: 480 }}>
        <LegacySelect
          id={`stepTab${stepId}__selectDevice`}
          name={stepField(stepId, "device")}
          label={device ? `Device\u00a0-\u00a0${device.connected ? "Connected" : "Disconnected"}` : "Device"}
          required
          value={device?.deviceId ?? ""}
          onChange={pickDevice}
          getItemList={() => devices.map(toSelectItem)}
        />
        {device && (
          <div role="radiogroup" aria-labelledby={captionId}>
            <Typography id={captionId} variant="caption" color="textSecondary">
              Device Options
            </Typography>
            {withheld && <WithheldAction stepId={stepId} stored={withheld} />}
            {actions.map(({ name, title }) => (
              <LegacyRadio
                key={name}
                id={`stepTab${stepId}__action__${name}`}
                name={stepField(stepId, "action")}
                value={name}
                label={title}
                checked={name === action?.name}
                onChange={setWantedAction}
              />
            ))}
          </div>
        )}
      </Box>
      {device && action && selectsItems(action.type) && (
        <OptionsGroup
          key={`${device.deviceId} ${action.name} ${action.type}`}
          stepId={stepId}
          actionType={action.type}
          read={items}
          storedNumbers={wasDeviceChanged ? [] : [...(stored?.outlets ?? []), ...(stored?.ports ?? [])]}
        />
      )}
      <InputCard stepId={stepId} storedSeconds={stored?.delay} />
    </Stack>
  );
}

/** Goes back as it came, until another action is chosen. */
function WithheldAction({ stepId, stored }: { stepId: number; stored: CommandStep }) {
  // Uses the same field names as the radios and the item group, which hold no value while this is
  // shown. Both entries count as complete, so a device that is away does not block saving.
  useFormEntry(stepField(stepId, "action"), { value: stored.action, isComplete: true });
  // Ports are taken only when the step has no outlets field; an empty outlets list would still
  // win.
  useFormEntry(stepField(stepId, "items"), { value: stored.outlets ?? stored.ports, isComplete: true });
  return (
    <Typography variant="body2">The device does not offer the stored action at the moment. It stays unless you choose another.</Typography>
  );
}

/**
 * Checks the delay of one step by itself, not the sum over the steps.
 */
const delayRules = [{ method: isInRange, args: { min: 0, max: 600 }, message: "Please enter a value between 0 and 600" }];

/**
 * A stored delay of 0 is kept, because only a missing one becomes 180. The delay belongs to the
 * step and not to the device, so picking another device leaves it as it is.
 */
function InputCard({ stepId, storedSeconds }: { stepId: number; storedSeconds?: number }) {
  return (
    <div>
      <Typography variant="h3">Command delay</Typography>
      <Typography variant="body2" color="textSecondary">
        Time delay before next command step starts (0-600 seconds)
      </Typography>
      <Typography variant="body2" color="textSecondary" sx={{ fontStyle: "italic" }}>
        *Sum of delays cannot exceed 20 minutes (1200 seconds).
      </Typography>
      <Box sx={{ mt: 2, maxWidth: 280 }}>
        <Input
          id={`stepTab${stepId}__delayInput`}
          name={stepField(stepId, "delay")}
          aria-label="Command delay"
          inputMode="numeric"
          required
          defaultValue={storedSeconds ?? 180}
          validators={delayRules}
        />
      </Box>
    </div>
  );
}
