/*
 * Supplies the version-dependent inputs of the SNMP form: two communities for versions 1 and 2, or
 * a username with two pairs of method and secret for version 3. The inputs find their form through
 * the react-hook-form context, so they have to be rendered inside its provider. Within a pair, the
 * chosen method decides whether the secret can be typed and whether it is required.
 */
import { useFormContext, useWatch } from "react-hook-form";
import { FormField } from "~/ui/form/FormField";
import type { SnmpFormValues } from "./snmpSettings";

type Props = { disabled: boolean };

const AUTHENTICATION_TYPES = ["None", "MD5", "SHA", "SHA-224", "SHA-256", "SHA-384", "SHA-512"];
const ENCRYPTION_TYPES = ["None", "DES", "AES", "AES-256B", "AES-256R"];

/**
 * Ignores case, so a stored "none" counts as well. A missing type is not "None", which leaves its
 * secret required.
 */
const isNone = (type = "") => type.toLowerCase() === "none";

export function SnmpCommunityFields({ disabled }: Props) {
  return (
    <>
      <FormField name="communityRead" label="Community Read" disabled={disabled} />
      <FormField name="communityReadWrite" label="Community Read/Write" disabled={disabled} />
    </>
  );
}

export function SnmpV3Fields({ disabled }: Props) {
  return (
    <>
      <FormField
        name="username"
        label="Username"
        disabled={disabled}
        validation={{ required: "Username is required", maxLength: 254 }}
        slotProps={{ htmlInput: { maxLength: 254 } }}
      />
      <SecretFields
        typeName="authenticationType"
        typeLabel="Authentication Type"
        types={AUTHENTICATION_TYPES}
        name="password"
        label="Password"
        disabled={disabled}
      />
      <SecretFields
        typeName="encryptionType"
        typeLabel="Encryption Type"
        types={ENCRYPTION_TYPES}
        name="encryptionKey"
        label="Encryption Key"
        disabled={disabled}
      />
    </>
  );
}

type SecretProps = Props & Record<"typeName" | "name", keyof SnmpFormValues> & { typeLabel: string; types: string[]; label: string };

/** A method, and the secret that every method but "None" needs. */
function SecretFields({ typeName, typeLabel, types, name, label, disabled }: SecretProps) {
  const { setValue, trigger, getValues } = useFormContext<SnmpFormValues>();
  // Subscribes to the type so that the secret is enabled or disabled as soon as the choice
  // changes.
  const type = useWatch<SnmpFormValues>({ name: typeName });

  // Choosing "None" empties the secret, so an old one is not submitted with it. The secret is then
  // validated again because its rule depends on the type: with "SHA" and an empty password the
  // error is "Password is required", with "None" there is no error.
  function followType() {
    if (isNone(getValues(typeName))) setValue(name, "");
    trigger(name);
  }

  return (
    <>
      <FormField
        type="select"
        name={typeName}
        label={typeLabel}
        options={types.map((value) => ({ value, label: value }))}
        disabled={disabled}
        onValueChange={followType}
      />
      <FormField
        type="password"
        name={name}
        label={label}
        autoComplete="new-password"
        disabled={disabled || isNone(type)}
        validation={{ maxLength: 64, validate: (secret) => Boolean(secret) || isNone(getValues(typeName)) || `${label} is required` }}
        slotProps={{ htmlInput: { maxLength: 64 } }}
      />
    </>
  );
}
