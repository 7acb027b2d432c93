/*
 * Holds the inputs that belong to a security mode: passphrase, RADIUS server, accounting server
 * and a guest network's address range. Every field name ends in the mode, as in "radiusPort_wpa2",
 * and chosenSecurity reads the submitted values back by that same suffix, so the two must change
 * together. The small wrappers at the top set shared defaults for addresses, secrets and numbers.
 * Most inputs keep their own text from a default value; just the RADIUS fields report each change
 * upwards.
 */
import Box from "@mui/material/Box";
import { type ReactNode, useState } from "react";
import { Card } from "~/ui/older/Card";
import { Input, type InputProps } from "~/ui/older/fields/Input";
import { ToggleCard } from "~/ui/setting-rows/ToggleCard";
import { isInRange, isIpv4, isNotBlank, isPortOrRange } from "~/ui/validators/validators";
import { BEFORE_START, isBeforeStart, isPassphraseTooLong, PASSPHRASE_TOO_LONG } from "../../networks/form/fieldRules";
import type { AccountingServer, DhcpRange, RadiusServer } from "./networkFields";

const addressRules = [{ method: isIpv4, message: "Please enter a valid IP Address" }];
const portRules = [{ method: isPortOrRange, message: "Please enter a value between 1 and 65535" }];
const intervalRules = [
  { method: isNotBlank, message: "Accounting Interval is a required field" },
  { method: (text: string) => isInRange(text, { min: 600, max: 7200 }), message: "Please enter a value between 600 and 7200" },
];
/**
 * An empty text passes both rules, so neither of them is what demands a passphrase. Seven
 * characters fail the first rule and eight pass it.
 */
const passphraseRules = [
  { method: (text: string) => !text || text.length >= 8, message: "Passphrase must be between 8 and 64 characters." },
  { method: (text: string) => !isPassphraseTooLong(text), message: PASSPHRASE_TOO_LONG },
];

function Pairs({ children }: { children: ReactNode }) {
  return (
    <Box sx={{ display: "grid", gridTemplateColumns: { xs: "minmax(0, 1fr)", sm: "1fr 1fr" }, columnGap: 3, maxWidth: 720 }}>
      {children}
    </Box>
  );
}

/**
 * The caller's props are spread last and replace the defaults. Whoever passes validators has to
 * include addressRules again, as the ending IP does.
 */
function AddressInput(props: InputProps) {
  return <Input required maxLength={15} validators={addressRules} {...props} />;
}

function SecretInput(props: InputProps) {
  return <Input required type="password" autoComplete="new-password" maxLength={64} {...props} />;
}

/** Browsers ignore `maxLength` on a number. */
function NumberInput({ digits, defaultValue, onChange, ...props }: InputProps & { digits: number }) {
  // A missing default becomes an empty string; String alone would put the word "undefined" in the
  // field.
  const [text, setText] = useState(String(defaultValue ?? ""));

  function change(typed: string) {
    // A text that is too long is dropped before it reaches the state or the caller, so the
    // controlled input keeps its former value. With five digits, "65535" can't grow to "655350".
    // The current length counts as well, so that a stored value which is already longer can still
    // be edited or shortened.
    if (typed.length > Math.max(digits, text.length)) return;
    setText(typed);
    onChange?.(typed);
  }

  return <Input required type="number" value={text} onChange={change} {...props} />;
}

export function PassphraseField({ mode, passphrase, disabled }: { mode: string; passphrase?: string; disabled?: boolean }) {
  // In this mode the passphrase is shown but can be neither edited nor revealed.
  const isLocked = mode === "psk";
  return (
    <Pairs>
      <SecretInput
        name={`passphrase_${mode}`}
        label="Passphrase"
        defaultValue={passphrase}
        validators={passphraseRules}
        hasShowPassword={!isLocked}
        disabled={disabled || isLocked}
      />
    </Pairs>
  );
}

type ServerProps = { mode: string; isBrevik: boolean; isReadOnly: boolean };

/**
 * Each change is reported as an object with one key, such as { port: "1812" }, which the parent
 * merges into the rest; passing it on as the whole server would lose the other two values. A port
 * arrives as text here, although a stored one may be a number.
 */
export function RadiusServerFields(props: ServerProps & { radius?: RadiusServer; onChange(typed: RadiusServer): void }) {
  const { mode, isBrevik, isReadOnly: disabled, onChange } = props;
  // Keeps the values from the moment of mounting. The radius prop changes with each keystroke,
  // because the parent stores what is typed, and the default values should not move along with it.
  // After a change of mode the component mounts again and starts from what was typed last.
  const [start] = useState(props.radius);
  return (
    <Pairs>
      <AddressInput
        name={`radiusServer_${mode}`}
        label="Radius Server"
        placeholder="255.255.255.255"
        tooltip="This is the IP address of the RADIUS Server"
        defaultValue={start?.server}
        disabled={disabled}
        onChange={(server) => onChange({ server })}
      />
      <NumberInput
        name={`radiusPort_${mode}`}
        label="Radius Port"
        digits={5}
        validators={portRules}
        defaultValue={start?.port}
        disabled={disabled}
        onChange={(port) => onChange({ port })}
      />
      <SecretInput
        name={`radiusSecret_${mode}`}
        label="Radius Secret"
        hasShowPassword={!isBrevik}
        defaultValue={start?.secret}
        disabled={disabled}
        onChange={(secret) => onChange({ secret })}
      />
    </Pairs>
  );
}

export function AccountingServerFields({
  accounting,
  mode,
  isBrevik,
  isReadOnly: disabled,
}: ServerProps & { accounting?: AccountingServer }) {
  // While this is off the server inputs are not rendered, and chosenSecurity gives no accounting
  // server; the toggle itself remains, so "off" can be told from "not shown". Switching it on
  // again mounts the inputs with the stored values, not with what was typed before.
  const [isOn, setIsOn] = useState(Boolean(accounting?.isOn));
  return (
    <>
      <ToggleCard
        name={`accountingServerToggle_${mode}`}
        title="Use RADIUS Accounting Server"
        checked={isOn}
        disabled={disabled}
        onChange={setIsOn}
      />
      {isOn && (
        <Pairs>
          <AddressInput
            name={`accountingServer_${mode}`}
            label="Accounting Server"
            placeholder="255.255.255.255"
            tooltip="This is the IP address of the Accounting Server"
            defaultValue={accounting?.server}
            disabled={disabled}
          />
          <NumberInput
            name={`accountingPort_${mode}`}
            label="Accounting Port"
            digits={5}
            validators={portRules}
            defaultValue={accounting?.port}
            disabled={disabled}
          />
          <SecretInput
            name={`accountingSecret_${mode}`}
            label="Accounting Secret"
            hasShowPassword={!isBrevik}
            defaultValue={accounting?.secret}
            disabled={disabled}
          />
          {!isBrevik && (
            <NumberInput
              name={`accountingInterval_${mode}`}
              label="Accounting Interval (600-7,200 Seconds)"
              digits={4}
              validators={intervalRules}
              defaultValue={accounting?.interval}
              disabled={disabled}
            />
          )}
        </Pairs>
      )}
    </>
  );
}

export function SsidDhcpFields({ dhcp, deviceType, mode }: { dhcp?: DhcpRange; deviceType?: string; mode: string }) {
  // Follows the starting address as it is typed, for the sake of the order rule. The field itself
  // keeps its own text and takes the stored address as its default.
  const [startingIp, setStartingIp] = useState(dhcp?.start);
  // Built anew on each render, so that the ending address is compared with the starting address as
  // it now stands. A rule made once would go on judging by the stored start.
  const orderRule = { method: (address: string) => !isBeforeStart(address, { startingIp }), message: BEFORE_START };
  // On a router the range is shown but can't be edited; on an access point it can.
  const disabled = deviceType === "ROUTER_HUB";
  return (
    <Card noBorder background="lighter">
      <Pairs>
        <AddressInput name={`gatewayIP_${mode}`} label="Gateway IP" defaultValue={dhcp?.gateway} disabled={disabled} />
        <AddressInput name={`subnetMask_${mode}`} label="Subnet Mask" defaultValue={dhcp?.subnet} disabled={disabled} />
        <AddressInput
          name={`startingIP_${mode}`}
          label="Starting IP"
          defaultValue={dhcp?.start}
          disabled={disabled}
          onChange={setStartingIp}
        />
        <AddressInput
          name={`endingIP_${mode}`}
          label="Ending IP"
          defaultValue={dhcp?.end}
          disabled={disabled}
          validators={[...addressRules, orderRule]}
        />
      </Pairs>
    </Card>
  );
}
