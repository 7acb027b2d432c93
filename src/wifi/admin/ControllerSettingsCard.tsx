/*
 * Draws the controller part of the admin form: an optional switch for dedicated mode, and the
 * selects for the primary and secondary preferred controllers. The fields bind by name to the
 * surrounding form, so the card must be rendered inside its provider. The secondary choice depends
 * on the primary one: choosing no primary clears and locks it.
 */
import Collapse from "@mui/material/Collapse";
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useFormContext, useWatch } from "react-hook-form";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { FormField } from "~/ui/form/FormField";
import { IrreversibleWifiAction } from "../group-settings/confirmIrreversibleWifiAction";
import { NO_CONTROLLER } from "./readAdminSettings";

type Props = {
  primaryControllerOptions?: { id: string; label: string }[];
  secondaryControllerOptions?: { id: string; label: string }[];
  /**
   * Also decides the headings. With the switch the card is titled "Controller Settings" and the
   * selects get a heading of their own; without it the card itself is titled "Preferred
   * Controllers".
   */
  showDedicatedControllerModeToggle?: boolean;
  disableDedicatedControllerModeToggle?: boolean;
  showPreferredControllersSection?: boolean;
  openIrreversibleActionConfirmDialog?(action: IrreversibleWifiAction): Promise<unknown>;
};

export function ControllerSettingsCard(props: Props) {
  // The empty defaults keep both selects disabled until options are passed. The preferred
  // controllers section shows unless the caller passes false.
  const {
    primaryControllerOptions: primary = [],
    secondaryControllerOptions: secondary = [],
    showPreferredControllersSection = true,
  } = props;
  const hasSwitch = props.showDedicatedControllerModeToggle;
  const { setValue } = useFormContext();
  // Follows the form's current value, so the secondary select also locks when masterMac is set
  // from elsewhere, such as by a form reset.
  const hasNoPrimary = useWatch({ name: "masterMac" }) === NO_CONTROLLER;

  return (
    <CollapseCard title={hasSwitch ? "Controller Settings" : "Preferred Controllers"}>
      {hasSwitch && (
        <>
          <FormField
            type="switch"
            name="dedicatedControllerMode"
            label="Dedicated Controller Mode"
            disabled={props.disableDedicatedControllerModeToggle}
            onValueChange={(isOn: unknown) => {
              // Asks only when the switch is turned on. The answer is not used here, so whatever
              // should follow a refusal is up to the function passed in.
              if (isOn) props.openIrreversibleActionConfirmDialog?.(IrreversibleWifiAction.EnableDedicatedController);
            }}
          />
          <Typography variant="body2" color="textSecondary" sx={{ pl: 6, mb: 3 }}>
            The Dedicated Master mode can be enabled only when AP models Z318 and Z336 are configured as the Controller. The radio function
            of Dedicated Master AP will be disabled and Wi-Fi service cannot be provided. Enabling Dedicated Master will reboot the AP. Once
            enabled, it cannot be disabled unless restoring the Tidewell to factory settings.
          </Typography>
        </>
      )}
      <Collapse in={showPreferredControllersSection}>
        <Stack spacing={4}>
          {hasSwitch && <Divider />}
          {hasSwitch && <Typography variant="h6">Preferred Controllers</Typography>}
          <Typography>
            Setting a <strong>Primary</strong> and <strong>Secondary Preferred Controller</strong> does not trigger an immediate switch.
            Instead, the Preferred Controller AP is prioritized in future Controller AP elections, such as during a network reboot or if the
            current Controller AP goes offline. To <strong>immediately</strong> switch the Controller role to the Preferred Controller AP,
            manually reboot the current Controller AP.
          </Typography>
          <FormField
            type="select"
            name="masterMac"
            label="Primary Preferred Controller"
            options={primary}
            disabled={primary.length === 0}
            onValueChange={(mac: unknown) => {
              // Without this the earlier secondary choice would stay in the form behind a disabled
              // select and could still be submitted. setValue does not mark a field as dirty by
              // itself, so shouldDirty makes the clearing count as an edit.
              if (mac === NO_CONTROLLER) setValue("secondMasterMac", NO_CONTROLLER, { shouldDirty: true });
            }}
            sx={{ maxWidth: 400 }}
          />
          <FormField
            type="select"
            name="secondMasterMac"
            label="Secondary Preferred Controller"
            options={secondary}
            disabled={secondary.length === 0 || hasNoPrimary}
            sx={{ maxWidth: 400 }}
          />
        </Stack>
      </Collapse>
    </CollapseCard>
  );
}
