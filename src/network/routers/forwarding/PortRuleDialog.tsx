/*
 * Shows the form for adding or editing one port rule. startValues turns a stored rule into form
 * values, and toRule turns them back when the user confirms. The four ports are judged together by
 * portRefusal, so a change to one of them has the others checked again. The port range switch and
 * the router's single internal port setting decide which end fields are drawn.
 */
import Typography from "@mui/material/Typography";
import { useEffect } from "react";
import { useFormContext, useWatch } from "react-hook-form";
import { acceptDigits } from "~/services/format/filterNumericKey";
import { FormField } from "~/ui/form/FormField";
import { RouterDialog, RouterDialogForm } from "../RouterDialog";
import { AddressField, descriptionRules, FieldRange, OfferedSelect, plainOptions } from "../routerFields";
import type { PortForwardingSettings } from "./portForwarding.slice";
import {
  hasExternalPortRange,
  havePortCountsAlike,
  type PortForwardingRule,
  type PortRuleValues,
  portRefusal,
  toRule,
  UNEQUAL_COUNTS,
} from "./portRules";

const PORT_FIELDS = ["internalPortRangeStart", "internalPortRangeEnd", "externalPortRangeStart", "externalPortRangeEnd"] as const;

type FormProps = { edited?: PortForwardingRule; settings: PortForwardingSettings };
type Props = FormProps & { onConfirm(rule: PortForwardingRule): Promise<boolean>; onClose(): void };

/**
 * Without an external range both ends are set to their starts, so an external port 443 opens with
 * the end 443 and the hidden end fields hold no leftover value.
 */
function startValues(rule: PortForwardingRule): PortRuleValues {
  const isRange = hasExternalPortRange(rule);
  const ends = { internalPortRangeEnd: rule.internalPortRangeStart, externalPortRangeEnd: rule.externalPortRangeStart };
  return { ...rule, ...(!isRange && ends), hasExternalPortRange: isRange };
}

export function PortRuleDialog({ edited, settings, onConfirm, onClose }: Props) {
  const confirm = (values: PortRuleValues) => onConfirm(toRule(values, settings.usesSingleInternalPort));

  return (
    <RouterDialog title={`${edited ? "Edit" : "Add"} Port Rule`} onClose={onClose}>
      <RouterDialogForm
        name="portForwardingRules"
        confirmText="Save & Close"
        edited={edited && startValues(edited)}
        onConfirm={confirm}
        onClose={onClose}
      >
        <PortRuleForm edited={edited} settings={settings} />
      </RouterDialogForm>
    </RouterDialog>
  );
}

function PortRuleForm({ edited, settings }: FormProps) {
  const { rules, usesSingleInternalPort, externalIp = [], protocol = [] } = settings;
  const { getValues, setValue, trigger } = useFormContext<PortRuleValues>();
  const values = useWatch() as PortRuleValues;
  const isRange = values.hasExternalPortRange;
  // A router with single internal ports gets no internal end field even when the external side is
  // a range, and therefore no words about counts.
  const isInternalRange = isRange && !usesSingleInternalPort;
  // Merges the list of address objects into one and takes its values. If a key occurs twice, the
  // later address replaces the earlier one.
  const addresses: string[] = Object.values(Object.assign({}, ...externalIp));

  // The end fields come and go with the switch, and are checked once they are drawn. An untouched new rule is spared.
  useEffect(() => {
    if (isRange || getValues("externalPortRangeStart")) trigger(PORT_FIELDS);
  }, [isRange, getValues, trigger]);

  // Runs when the range switch changes. Switching off folds each range to its start, so 5050 to
  // 5060 becomes 5050 to 5050. Switching on does the same for a new rule, which gives the end
  // fields a first value, but in an edit it leaves the ends as they are.
  function resetEnds(isOn: unknown) {
    if (isOn && edited) return;
    setValue("internalPortRangeEnd", getValues("internalPortRangeStart"));
    setValue("externalPortRangeEnd", getValues("externalPortRangeStart"));
  }

  /** The words stand once: for the counts beside the switch, else below the external port. */
  function checkPorts(name: string) {
    // Reads the whole form instead of the one field's value, because the verdict depends on all
    // four ports and on the other rules.
    const refusal = portRefusal(getValues(), { rules, edited, usesSingleInternalPort });
    // A returned text becomes the field's message, while false marks a field as invalid without
    // words. So one refusal can mark several port fields and still be read only once.
    if (refusal && refusal !== UNEQUAL_COUNTS && name === "externalPortRangeStart") return refusal;
    return !refusal;
  }

  // deps makes a change in one port field check all four again. When the external end goes from
  // 5060 to 5059, the message under the external start can clear. Five characters are enough for
  // the highest port, 65535.
  const portField = (name: (typeof PORT_FIELDS)[number], label: string) => (
    <FormField
      required
      name={name}
      label={label}
      onBeforeInput={acceptDigits}
      slotProps={{ htmlInput: { inputMode: "numeric", maxLength: 5 } }}
      validation={{ deps: [...PORT_FIELDS], validate: () => checkPorts(name) }}
    />
  );

  // A new rule starts switched off, since defaultChecked is true only in an edit. The words about
  // counts stand there for as long as an internal range is open and merely change colour when the
  // counts differ.
  return (
    <>
      <FormField type="switch" name="enabled" label="Port Forwarding" defaultChecked={Boolean(edited)} />
      <FormField required name="description" label="Name" validation={descriptionRules} />
      <AddressField required name="internalIP" label="IP Address" />
      {addresses.length > 0 && <FormField type="select" name="wanPortName" label="External IP" options={plainOptions(addresses)} />}
      <div>
        <FormField type="switch" name="hasExternalPortRange" label="Port Range" onValueChange={resetEnds} />
        {isInternalRange && (
          <Typography variant="body2" sx={{ color: havePortCountsAlike(toRule(values)) ? "text.secondary" : "ink.error" }}>
            {UNEQUAL_COUNTS}
          </Typography>
        )}
      </div>
      <FieldRange
        from={portField("internalPortRangeStart", isInternalRange ? "Internal Port From" : "Internal Port")}
        to={isInternalRange && portField("internalPortRangeEnd", "Internal Port To")}
      />
      <FieldRange
        from={portField("externalPortRangeStart", isRange ? "External Port From" : "External Port")}
        to={isRange && portField("externalPortRangeEnd", "External Port To (optional)")}
      />
      <OfferedSelect required name="protocol" label="Protocol" options={protocol} />
    </>
  );
}
