/*
 * Renders the settings of one WAN within a form that holds all WANs in one flat record. The
 * connection in the form picks between two sets of fields, one for PPPoE and one for the other
 * types, and `flatNameOf` turns a field and the port number into the form's name for it. Ports
 * count from 1 here. The fields write to the form and send nothing themselves; even a confirmed
 * speed change waits for the form to be saved.
 */
import Divider from "@mui/material/Divider";
import Link from "@mui/material/Link";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { useFormContext, useWatch } from "react-hook-form";
import { dividerBorder, WidgetSurface } from "~/device-page/cards/WidgetSurface";
import { TypedConfirmationDialogCompat } from "~/device-page/controls/TypedConfirmationDialogCompat";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { QuestionTarget } from "~/ui/dialogs/QuestionTarget";
import { FormComplaints } from "~/ui/form/FormComplaints";
import { FormField } from "~/ui/form/FormField";
import { TooltipGlyph } from "~/ui/older/fields/TooltipGlyph";
import { OfferedSelect, type RouterOption, WholeNumberField } from "../../routerFields";
import { DnsFields, MtuFields, StaticAddressFields } from "../wanAddressFields";
import type { AdvancedWan } from "../wanSettings";
import { flatNameOf } from "./flatWans";

/**
 * Shown twice, in the tooltip beside the select and in the confirmation dialog.
 */
const SPEED_WARNING = "Changing this value could impact your internet connection and cause the device to disconnect from Velmora.";
/**
 * The class runs from the space to the tilde, which is the whole printable ASCII range, so "Fibre
 * 1" passes and an accented letter does not.
 */
const nameRules = { pattern: { value: /^[ -~]{1,32}$/, message: "Must be 1 to 32 printable ASCII characters" } };
/**
 * `\w` stands for letters, digits and the underscore. A space is not in the class, so "two words"
 * is refused and "one_word!" passes. Keep the message in step with the pattern.
 */
const passwordRules = {
  pattern: { value: /^[\w!@#$%^&*().?+-]{1,63}$/, message: "Must be 1 to 63 letters, digits or _ - ! @ # $ % ^ & * ( ) . ? +" },
};

type Props = { metaData: AdvancedWan; portNumber: number };

export function AdvancedWanPortFields({ metaData, portNumber }: Props) {
  // Watched rather than read from `metaData`, which holds only what the router offers and not the
  // chosen connection.
  const isPppoe = useWatch({ name: flatNameOf(portNumber)("connection") }) === "PPPoE";

  // The two sets call different hooks, so they are separate components; swapping one for the other
  // remounts it instead of changing the order of hooks within one component.
  const Fields = isPppoe ? PppoeWanFields : AddressedWanFields;
  return (
    <WidgetSurface v2 sx={{ ...dividerBorder, gap: 4, pb: 4 }}>
      <Typography variant="h2">WAN {portNumber} Settings</Typography>
      <Fields metaData={metaData} portNumber={portNumber} />
      <FormComplaints />
    </WidgetSurface>
  );
}

function AddressedWanFields({ metaData: { setConnectionTypeOptions = [], setSpeedOptions = [] }, portNumber }: Props) {
  const nameOf = flatNameOf(portNumber);
  const [offersSpeed] = useSplitTreatment(FeatureFlag.advancedWanSpeed);
  // The values arrive in the order of the names in the array.
  const [connection, useStaticDNS] = useWatch({ name: [nameOf("connection"), nameOf("useStaticDNS")] });
  // Compared without regard to case, so "Static" and "STATIC" both count. A missing connection
  // counts as not static.
  const isStatic = connection?.toLowerCase() === "static";
  // PPPoE is filtered out of the choices, because that change is made in the local UI. A static
  // WAN has no DNS switch: its DNS fields are open whatever `useStaticDNS` holds, and
  // `flatWanToSend` sends true for it. On DHCP the switch opens them.
  return (
    <>
      <FormField required name={nameOf("name")} label="Name" validation={nameRules} />
      {offersSpeed && <SpeedField portNumber={portNumber} options={setSpeedOptions} />}
      <OfferedSelect
        name={nameOf("connection")}
        label="Connection Type"
        options={setConnectionTypeOptions.filter(({ requestValue }) => requestValue !== "PPPoE")}
        helperText={<LocalUiHint text="To change the connection type to PPPoE, use Web Connect to access the" />}
        sx={{ mb: 2 }}
      />
      <StaticAddressFields nameOf={nameOf} disabled={!isStatic} />
      <Divider />
      {isStatic ? <Typography>Static DNS</Typography> : <FormField type="switch" name={nameOf("useStaticDNS")} label="Use Static DNS" />}
      <DnsFields nameOf={nameOf} disabled={!isStatic && !useStaticDNS} />
      <Divider />
      <MtuFields nameOf={nameOf} />
    </>
  );
}

function PppoeWanFields({ metaData: { setConnectionTypeOptions = [] }, portNumber }: Props) {
  const nameOf = flatNameOf(portNumber);
  const [useStaticIP, useStaticDNS] = useWatch({ name: [nameOf("useStaticIP"), nameOf("useStaticDNS")] });
  // The locked select gets the unfiltered options, since it has to be able to show PPPoE itself.
  // Static addresses and static DNS have separate switches here, so either can be used without the
  // other. Keep Alive is shown but cannot be changed.
  return (
    <>
      <OfferedSelect
        disabled
        name={nameOf("connection")}
        label="Connection Type"
        options={setConnectionTypeOptions}
        helperText={<LocalUiHint text="To change the connection type to DHCP or Static, use the" />}
        sx={{ mb: 2 }}
      />
      <FormField name={nameOf("username")} label="Username" />
      <FormField
        required
        type="password"
        name={nameOf("password")}
        label="Password"
        autoComplete="new-password"
        validation={passwordRules}
      />
      <Divider />
      <FormField disabled type="switch" name={nameOf("keepAlive")} label="Keep Alive" />
      <WholeNumberField name={nameOf("redialPeriod")} label="Redial Period in seconds" />
      <Divider />
      <FormField type="switch" name={nameOf("useStaticIP")} label="Use Static IP" />
      <StaticAddressFields nameOf={nameOf} disabled={!useStaticIP} />
      <Divider />
      <FormField type="switch" name={nameOf("useStaticDNS")} label="Use Static DNS" />
      <DnsFields nameOf={nameOf} disabled={!useStaticDNS} />
      <Divider />
      <FormField type="switch" name={nameOf("autoMtu")} label="Auto MTU" />
    </>
  );
}

function LocalUiHint({ text }: { text: string }) {
  const { url } = useDeviceMatch();
  // The explicit space is needed because JSX drops the line break between the text and the link.
  return (
    <>
      {text}{" "}
      <Link href={`#${url}/webconnect`} underline="always">
        local UI.
      </Link>
    </>
  );
}

function SpeedField({ portNumber, options }: { portNumber: number; options: RouterOption[] }) {
  const name = flatNameOf(portNumber)("speed");
  const { setValue } = useFormContext();
  const speed: string = useWatch({ name });
  // Undefined while no question is open. Otherwise it keeps the speed to return to, as the form
  // already holds the new one while the dialog asks.
  const [question, setQuestion] = useState<{ previousSpeed: string }>();

  // Writes the earlier speed back into the form and closes the dialog.
  function putBack() {
    setValue(name, question?.previousSpeed);
    setQuestion(undefined);
  }

  // `speed` in `onValueChange` is still the value of the last render, so going from Auto to 1 Gbps
  // remembers Auto. Confirming just closes the dialog, as the new speed is already in the form.
  return (
    <Stack direction="row" sx={{ alignItems: "center", gap: 2 }}>
      <OfferedSelect name={name} label="Speed" options={options} onValueChange={() => setQuestion({ previousSpeed: speed })} />
      <TooltipGlyph variant="more-info" size="large" content={SPEED_WARNING} />
      <TypedConfirmationDialogCompat
        isOpen={Boolean(question)}
        title="Change Speed"
        warningText={
          <>
            <QuestionTarget lines={[`WAN ${portNumber}`]} />
            {SPEED_WARNING}
          </>
        }
        reason="To change the speed for this device"
        confirmText="CHANGE SPEED"
        onCancel={putBack}
        onConfirm={() => setQuestion(undefined)}
      />
    </Stack>
  );
}
