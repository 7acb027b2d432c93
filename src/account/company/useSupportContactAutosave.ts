/*
 * Saves the support contact form without a save button: the contact name and each of the two
 * support profiles have a delayed save of their own. A change handler starts the delay, the save
 * then reads the current form values, writes them through storedCompany and copies the change into
 * the company context. The switches for the profiles share this path, because hiding a block can
 * also save it as empty. The field names follow the pattern sp1phone or sp2email, so the form
 * around the hook must use exactly these.
 */
import { getCountryCallingCode } from "libphonenumber-js/min";
import { useState } from "react";
import { useFormContext } from "react-hook-form";
import { CompanyActions } from "~/services/facades/CompanyActions";
import { type Company, type SupportProfile, useCompany } from "~/services/session/CompanyContext";
import { countryOfDialCode, INITIAL_COUNTRY } from "~/ui/fields/phone/phoneNumber";
import { useBurst, useWaitingReport } from "~/ui/fields/useWaitingReport";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { storedCompany } from "./useCompanyOnOpening";

export type ProfileNumber = 1 | 2;

type ProfileField = `sp${ProfileNumber}${"phone" | "phoneIntl" | "phoneDialCode" | "ext" | "email"}`;
type ContactForm = Partial<Record<"contactName" | ProfileField, string>>;

const SAVE_DELAY_MS = 500;
const EMPTY_PROFILE: SupportProfile = { phone: "", phoneExt: "", email: "" };

export const profileFieldNames = (number: ProfileNumber) => [`sp${number}phone`, `sp${number}ext`, `sp${number}email`] as const;

/**
 * A phone that is just a calling code counts as a value here, because toProfile never yields an
 * empty phone.
 */
const holdsValue = (profile?: SupportProfile) => Boolean(profile?.phone || profile?.phoneExt || profile?.email);

/** The phone fields split the full numbers themselves. */
export function toContactForm({ contactName, supportProfile1, supportProfile2 }: Partial<Company>): ContactForm {
  const fieldsOf = (number: ProfileNumber, profile?: SupportProfile) => ({
    [`sp${number}phone`]: "",
    [`sp${number}phoneIntl`]: profile?.phone ?? "",
    [`sp${number}ext`]: profile?.phoneExt ?? "",
    [`sp${number}email`]: profile?.email ?? "",
  });
  return { contactName: contactName ?? "", ...fieldsOf(1, supportProfile1), ...fieldsOf(2, supportProfile2) };
}

/**
 * A profile without a number still gets the calling code of its country: with US as the country
 * and an empty phoneIntl, the phone becomes "+1". An unset extension or email is sent as an empty
 * string.
 */
function toProfile(values: ContactForm, number: ProfileNumber): SupportProfile {
  const country = countryOfDialCode(values[`sp${number}phoneDialCode`], INITIAL_COUNTRY);
  const phone = values[`sp${number}phoneIntl`] || `+${getCountryCallingCode(country)}`;
  return { phone, phoneExt: values[`sp${number}ext`] ?? "", email: values[`sp${number}email`] ?? "" };
}

/** Saves each block of the surrounding contact form when the typing in it rests, or at once when the page is left. */
export function useSupportContactAutosave(onSaved: () => void) {
  const { getValues, getFieldState, setValue, clearErrors } = useFormContext<ContactForm>();
  const { companyId, supportProfile2, update } = useCompany();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();
  const nameSave = useWaitingReport(saveName, SAVE_DELAY_MS);
  const profileSaves = {
    1: useBurst(() => saveProfile(1), SAVE_DELAY_MS),
    2: useBurst(() => saveProfile(2), SAVE_DELAY_MS),
  };
  // Runs once, on the first render, so the form must hold its values by then. The second block
  // starts visible if its number, extension or email is filled.
  const [isShown, setIsShown] = useState(() => ({ 1: true, 2: getValues(["sp2phoneIntl", "sp2ext", "sp2email"]).some(Boolean) }));

  // Until the company has had a second profile, the switches only hide.
  const [switchesClear, setSwitchesClear] = useState(false);
  // Setting state while rendering is fine here because the condition turns false at once. The mark
  // never goes back, so the switches keep clearing even after the second profile has been emptied.
  if (!switchesClear && holdsValue(supportProfile2)) setSwitchesClear(true);

  async function save(change: Partial<Company>) {
    if (!companyId) return;
    try {
      // The context changes only after the write has succeeded. A failed write leaves it as it
      // was, and the typed text stays in the form.
      await storedCompany.write(() => CompanyActions.update({ companyId, ...change }));
      update((company) => ({ ...company, ...change }));
      enqueueSuccessSnackbar("Settings Saved");
      onSaved();
    } catch {
      enqueueErrorSnackbar("There was an error while saving the information. Please try again.");
    }
  }

  function saveName() {
    const contactName = getValues("contactName")?.trim();
    // A name that is empty or only spaces is not sent, so the stored name remains.
    if (contactName) void save({ contactName });
  }

  function saveProfile(number: ProfileNumber) {
    // The verdicts of the last keystroke: fields that have left the screen would pass any new check.
    if (profileFieldNames(number).some((name) => getFieldState(name).invalid)) return;
    void save({ [`supportProfile${number}`]: toProfile(getValues(), number) });
  }

  function showProfile(number: ProfileNumber, shows: boolean) {
    setIsShown({ ...isShown, [number]: shows });
    // Showing a block never saves. Hiding one goes on to clear it only once switchesClear is set;
    // before that the values stay in the form.
    if (shows || !switchesClear) return;
    const names = [...profileFieldNames(number), `sp${number}phoneIntl`] as const;
    if (!getValues(names).some(Boolean)) return;
    // A save still waiting from the last keystroke would run after the fields are emptied, and
    // toProfile would then store a bare calling code in place of the empty profile.
    profileSaves[number].cancel();
    void save({ [`supportProfile${number}`]: EMPTY_PROFILE });
    for (const name of names) setValue(name, "");
    // setValue does not check the fields again here, so errors about the old text have to be
    // removed separately.
    clearErrors(names);
  }

  return {
    isShown,
    showProfile,
    onNameChange: () => nameSave.later(),
    onProfileChange: (number: ProfileNumber) => profileSaves[number].later(),
  };
}
