/*
 * Renders the contact name and two support profiles that can be switched off, and passes each
 * change to `useSupportContactAutosave`. The text itself lives in the surrounding react-hook-form
 * context. `SupportProfileFields` keeps no state: it gets its field names and visibility from
 * above and reports back that something changed. The callback given to the hook marks the form's
 * text as finished, provided that no field is invalid.
 */
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import Typography from "@mui/material/Typography";
import { Fragment, useRef } from "react";
import { useFormContext } from "react-hook-form";
import { finishText } from "~/services/session/unfinishedWork";
import { IntlTelFormTextField } from "~/ui/fields/phone/IntlTelFormTextField";
import { FormTextField } from "~/ui/form/FormTextField";
import { useAutofillDetection } from "~/ui/form/useAutofillDetection";
import { emailWithTldRegex } from "~/ui/validators/patterns";
import { profileFieldNames, useSupportContactAutosave } from "./useSupportContactAutosave";

const PROFILES = [1, 2] as const;
/**
 * Seven names: `contactName`, then phone, extension and email of both profiles. The autofill
 * detection and the check for invalid fields share the list, so a field missing here would escape
 * both.
 */
const FIELD_NAMES = ["contactName", ...PROFILES.flatMap(profileFieldNames)];

// Stricter than the field's own check: a pause after "help@bright" must not send that to every household.
const wholeEmail = { pattern: { value: emailWithTldRegex, message: "Please enter a valid email address" } };

// An emptied name is never saved, so customers go on seeing the last one.
const notEmpty = { validate: (name?: string) => Boolean(name?.trim()) || "An empty name is not saved." };

const halfWidth = { width: { xs: "100%", md: "50%" } };

/** Stands inside the form of `ConnectInfoCard`. */
export function SupportContactFields() {
  // The form element belongs to a parent component, so it is found from this ref with `closest`.
  const frame = useRef<HTMLDivElement>(null);
  const { getFieldState } = useFormContext();
  // The form is finished as a whole, so one invalid field holds it back: with "@" as the email, a
  // saved name leaves it unfinished.
  const { isShown, showProfile, onNameChange, onProfileChange } = useSupportContactAutosave(() => {
    // Half an address in another block has not been saved with this one.
    if (!FIELD_NAMES.some((name) => getFieldState(name).invalid)) finishText(frame.current?.closest("form"));
  });
  const { isUsingAutofill } = useAutofillDetection(FIELD_NAMES);
  // Forced up during autofill, so that the label can't cover the filled text. Otherwise the object
  // is empty, because `shrink: false` would pin the label down over typed text.
  const labelOptions = isUsingAutofill ? { shrink: true } : {};

  return (
    <Stack ref={frame} sx={{ gap: 2 }}>
      <FormTextField
        name="contactName"
        label="Company or Integrator Name"
        variant="outlined"
        validation={notEmpty}
        allowShrink
        slotProps={{ htmlInput: { maxLength: 32 }, inputLabel: labelOptions }}
        sx={halfWidth}
        onValueChange={onNameChange}
      />
      <Divider />
      {PROFILES.map((number) => (
        <Fragment key={number}>
          <SupportProfileFields
            title={`Support Profile ${number}`}
            names={profileFieldNames(number)}
            labelOptions={labelOptions}
            isShowSupportProfile={isShown[number]}
            setIsShowSupportProfile={(shows) => showProfile(number, shows)}
            onChange={() => onProfileChange(number)}
          />
          <Divider />
        </Fragment>
      ))}
    </Stack>
  );
}

type ProfileProps = {
  title: string;
  /**
   * The order matters, as `SupportProfileFields` takes the names by position. Two swapped names
   * would tie a field to the wrong value without a type error.
   */
  names: readonly [phone: string, extension: string, email: string];
  labelOptions: { shrink?: boolean };
  isShowSupportProfile: boolean;
  setIsShowSupportProfile: (shows: boolean) => void;
  /**
   * Carries no value. The parent adds the profile's number, which is all that `onProfileChange` is
   * given.
   */
  onChange: () => void;
};

/**
 * Switched off, the fields leave the page and only the title and switch remain. Whether the stored
 * profile is cleared as well is decided behind `setIsShowSupportProfile`, not here.
 */
function SupportProfileFields({ title, names, labelOptions, isShowSupportProfile, setIsShowSupportProfile, onChange }: ProfileProps) {
  const [phone, extension, email] = names;
  // The names also tell the profiles apart in the form, while the labels are the same in both. For
  // assistive technology the group's label makes the difference.
  return (
    <Stack role="group" aria-label={title} sx={{ gap: 2 }}>
      <Stack direction="row" sx={{ alignItems: "center", justifyContent: "space-between" }}>
        <Typography sx={{ fontWeight: 500 }}>{title}</Typography>
        <Switch
          checked={isShowSupportProfile}
          slotProps={{ input: { role: "switch", "aria-label": title } }}
          onChange={(_event, shows) => setIsShowSupportProfile(shows)}
        />
      </Stack>
      {isShowSupportProfile && (
        <Stack sx={{ gap: 4, ...halfWidth }}>
          <Stack direction="row" sx={{ alignItems: "flex-start", gap: 2 }}>
            <IntlTelFormTextField name={phone} label="Phone Number" slotProps={{ inputLabel: labelOptions }} onValueChange={onChange} />
            <FormTextField
              name={extension}
              type="tel"
              placeholder="Ext."
              slotProps={{ htmlInput: { "aria-label": "Extension" } }}
              sx={{ flex: "none", width: 76 }}
              onValueChange={onChange}
            />
          </Stack>
          <FormTextField
            name={email}
            type="email"
            label="Email Address"
            placeholder="Enter Email Address"
            validation={wholeEmail}
            allowShrink
            slotProps={{ htmlInput: { maxLength: 254 }, inputLabel: labelOptions }}
            onValueChange={onChange}
          />
        </Stack>
      )}
    </Stack>
  );
}
