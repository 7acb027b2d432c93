/*
 * Lets the user pick a security mode and shows the inputs which that mode needs. The offered modes
 * become chips, the effective mode is worked out from the user's pick or else the stored mode, and
 * the rest follows from it: passphrase, RADIUS and accounting servers, guest address range and
 * warnings. A separate form entry tells whether the mode may be saved. The inputs are keyed by
 * mode, so a change of mode mounts them afresh.
 */
import { Fragment, useState } from "react";
import { AlertBanner } from "~/ui/feedback/AlertBanner";
import { TooltipGlyph } from "~/ui/older/fields/TooltipGlyph";
import { useFormEntry } from "~/ui/older/fields/useFormEntry";
import { isBrevikModel, type ModeRestrictions } from "../brevik/BandNetworksRecord";
import { isSameMode, needsPassphrase, needsRadius, type SecurityModeOption, toSecurityCode } from "../securityModes";
import { ChipChoices } from "./ChipChoices";
import type { StoredSecurity } from "./networkFields";
import { AccountingServerFields, PassphraseField, RadiusServerFields, SsidDhcpFields } from "./securityInputs";

const BREVIK_PASSPHRASE_MODES = ["psk+ccmp", "psk2+ccmp", "psk-mixed+ccmp", "psk2", "psk-mixed"];
const BREVIK_ENTERPRISE_MODES = ["wpa", "wpa2", "wpa3", "wpa-mixed"];
const BREVIK_UNSUPPORTED_MODES = [...BREVIK_ENTERPRISE_MODES, "psk"];
/** A network in another of the unsupported modes can be saved as long as its mode is left alone. */
const BREVIK_UNSAVABLE_MODES = ["wpa", "wpa2", "wpa-mixed"];

/**
 * The plain "psk" mode counts for a network that is not a guest one; its field is then shown
 * locked.
 */
const hasPassphrase = (mode: string, isGuest: boolean) =>
  needsPassphrase(mode) || BREVIK_PASSPHRASE_MODES.includes(mode) || (mode === "psk" && !isGuest);

type Props = {
  stored: StoredSecurity;
  offeredModes: SecurityModeOption[];
  deviceType?: string;
  model?: string;
  isGuest: boolean;
  isNew?: boolean;
  isReadOnly?: boolean;
  /** One for each band of a Brevik access point. */
  restrictions?: ModeRestrictions[];
};

export function SecurityModeFields({
  stored,
  offeredModes,
  deviceType,
  model = "",
  isGuest,
  isNew,
  isReadOnly = false,
  restrictions = [],
}: Props) {
  const isBrevik = isBrevikModel(model);
  const isRouter = deviceType === "ROUTER_HUB";
  const isStored = (mode: string) => isSameMode(mode, stored.mode);
  const isUnsupported = (mode: string) => isBrevik && BREVIK_UNSUPPORTED_MODES.includes(mode);
  // Each band must allow the mode with an explicit true; a mode missing from one band's list is
  // restricted. If the first band has psk2: true and the second psk2: false, psk2 is disabled.
  // With no restrictions at all nothing is disabled, and "none" is exempt.
  const isRestricted = (mode: string) => mode !== "none" && restrictions.some((allowed) => allowed[mode] !== true);

  const offered = offeredModes.map(({ requestValue, displayName }) => ({ value: requestValue.toLowerCase(), label: displayName }));
  // One that the device names nowhere else can be kept.
  const isUnlisted = !isNew && stored.mode !== "" && !offered.some(({ value }) => isStored(value));
  // An unsupported mode is dropped unless an existing network already uses it, so that the present
  // setting stays visible. On a router's guest network the offered chips are all disabled. The
  // last step appends the unlisted stored mode, or an empty array, which adds nothing.
  const chips = offered
    .filter(({ value }) => !isUnsupported(value) || (!isNew && isStored(value)))
    .map((chip) => ({ ...chip, disabled: isReadOnly || (isRouter && isGuest) || isRestricted(chip.value) }))
    .concat(isUnlisted ? { value: stored.mode, label: toSecurityCode(stored.mode), disabled: isReadOnly } : []);

  const [picked, setPicked] = useState<string>();
  // Held here, above the part that is keyed by mode, so that a RADIUS server typed under one mode
  // is still there under the next. Passphrase and accounting inputs have no such store and start
  // again from the stored values.
  const [radius, setRadius] = useState(stored.radius);
  // Until something is picked this takes the matching chip's own value, not stored.mode, because
  // the chips mark the chosen one by strict equality and the two may be spelled differently. With
  // no match it is empty, and the entry below counts as incomplete.
  const mode = picked ?? chips.find(({ value }) => isStored(value))?.value ?? "";
  // A stored "wpa3" on a Brevik device can be saved while untouched, but once any chip has been
  // picked, going back to "wpa3" blocks saving. A stored "wpa2" blocks it from the start, until a
  // supported mode is picked.
  const blocksSave = isUnsupported(mode) && (picked !== undefined || BREVIK_UNSAVABLE_MODES.includes(mode));
  // The chips write this entry too, but earlier.
  useFormEntry("securityMode", { value: mode, isRequired: true, isComplete: mode !== "" && !blocksSave });

  const isBrevikEnterprise = isBrevik && BREVIK_ENTERPRISE_MODES.includes(mode);
  const showsRadius = isBrevik ? isBrevikEnterprise : needsRadius(mode);
  // On a Brevik device the server inputs are for reading, whatever isReadOnly says.
  const server = { mode, isBrevik, isReadOnly: isReadOnly || isBrevik };
  // The warning looks at all the offered modes, not just the chosen one, and includes those that
  // were filtered out of the chips.
  const incompatibility = offered.some(({ value }) => isRestricted(value)) && (
    <TooltipGlyph
      variant="popup-alert"
      color="danger"
      size="large"
      background="danger"
      content="Security mode and radio settings are incompatible"
    />
  );

  return (
    <>
      <ChipChoices name="securityMode" label="Security Mode" marker={incompatibility} options={chips} chosen={mode} onChange={setPicked} />
      <Fragment key={mode}>
        {hasPassphrase(mode, isGuest) && (
          <PassphraseField mode={mode} passphrase={isStored(mode) ? stored.passphrase : ""} disabled={isReadOnly} />
        )}
        {(mode === "psk" || isBrevikEnterprise) && (
          <AlertBanner
            variant="danger"
            title="Unsupported Security Mode"
            content="This security mode is not supported by Velmora. Select a different security mode, or use the local user interface of this device to configure this mode."
          />
        )}
        {isGuest && (deviceType === "WAP" || (isRouter && stored.mode === "open")) && (
          <SsidDhcpFields dhcp={stored.dhcp} deviceType={deviceType} mode={mode} />
        )}
        {showsRadius && (
          <RadiusServerFields {...server} radius={radius} onChange={(typed) => setRadius((last) => ({ ...last, ...typed }))} />
        )}
        {showsRadius && (isBrevik || (isRouter && model.includes("QV-110"))) && (
          <AccountingServerFields {...server} accounting={stored.accounting} />
        )}
      </Fragment>
      {stored.mode === "wep" && (
        <AlertBanner
          variant="danger"
          title="Unsupported Security Mode"
          content="The WEP security mode is not supported by Velmora. Select a different security mode, or use the local user interface of this device to configure WEP."
        />
      )}
    </>
  );
}
