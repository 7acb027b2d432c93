/*
 * The older form for the same contacts and logo. Contacts are saved together with one button,
 * while a picked or deleted logo is sent at once. The company from `useCompanyOnOpening` fills the
 * inputs, `LegacyForm` hands their values to `save`, and `save` turns the flat names into the
 * nested profiles. The writes pass through `storedCompany.write`. Whether there is something to
 * save is decided by counting edits, not by comparing texts.
 */
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import { use, useState } from "react";
import { CompanyActions } from "~/services/facades/CompanyActions";
import { failureText } from "~/services/failure";
import type { SupportProfile } from "~/services/session/CompanyContext";
import { useDialog } from "~/ui/dialogs/useDialog";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormActions } from "~/ui/form/FormActions";
import { Input } from "~/ui/older/fields/Input";
import { LegacyForm } from "~/ui/older/form/LegacyForm";
import { SnackbarQueueContext } from "~/ui/snackbar/SnackbarQueueProvider";
import { isEmail } from "~/ui/validators/validators";
import { type PickedFile, toCompanyLogo, uploadError } from "../../logo/useLogoPreview";
import { TabHeading } from "../../TabHeading";
import { storedCompany, useCompanyOnOpening } from "../useCompanyOnOpening";
import { LegacyLogoUploader } from "./LegacyLogoUploader";

/**
 * Stands for `company` and six keys such as `sp1phone` and `sp2email`. `ProfileInputs` builds its
 * input names by the same pattern as plain strings, so the compiler won't notice if the two drift
 * apart.
 */
type Values = Record<"company" | `sp${1 | 2}${"phone" | "ext" | "email"}`, string>;

/**
 * An empty text passes too, so phone number and extension may be left blank. "(704) 555" passes,
 * while "(704) 555x" fails because of its letter.
 */
const phoneChecks = [{ method: (text: string) => /^[\d\s.,+\-\\()]*$/.test(text), message: "Invalid" }];
const emailChecks = [{ method: isEmail, message: "Please input a valid email address" }];

/** The classic tab for what the end-user app shows of the company. */
export function LegacyConnectInfoForm() {
  const read = useCompanyOnOpening();
  const company = read.currentData;
  const { enqueue } = use(SnackbarQueueContext);
  const { open } = useDialog();
  // Equal counts mean that nothing is unsaved. Typing a letter and deleting it again makes 2 edits
  // against 0 saved, so that still counts as a change.
  const [edits, setEdits] = useState({ made: 0, saved: 0 });

  // For failures that the user has to confirm. Nothing depends on the answer, so the dialog's
  // promise is not awaited.
  function showError(content: string, confirmButtonId: string) {
    void open({ variant: "alert", color: "danger", titleContent: "Error", content, confirmButtonContent: "OK", confirmButtonId });
  }

  async function save(values: Values) {
    // Without an ID there is no company to update, so a submit before the read has ended sends
    // nothing.
    if (!company?.companyId) return;
    const contacts = {
      companyId: company.companyId,
      contactName: values.company,
      supportProfile1: { phone: values.sp1phone, phoneExt: values.sp1ext, email: values.sp1email },
      supportProfile2: { phone: values.sp2phone, phoneExt: values.sp2ext, email: values.sp2email },
    };
    try {
      // `edits` keeps the counts from the render in which this save began. With 5 edits at the
      // submit and 7 when the reply comes, `saved` becomes 5 and the button stays enabled for the
      // other two.
      await storedCompany.write(() => CompanyActions.update(contacts));
      // What was typed during the save is still unsaved.
      setEdits(({ made }) => ({ made, saved: edits.made }));
      enqueue({ content: "Velmora Connect contact information updated", color: "success", lifespan: 3000 });
      // Only success gives `true`. The early return and the failure both give undefined.
      return true;
    } catch {
      showError(
        "There was an error while updating your Velmora Connect contact information. Please try again.",
        "velmoraHomeInfo__saveInfoError__confirmButton",
      );
    }
  }

  async function saveLogo(file: PickedFile) {
    try {
      await storedCompany.write(() => CompanyActions.updateCompanyLogo(toCompanyLogo(file)));
      enqueue({ content: "Settings Saved", color: "success" });
    } catch (failure) {
      // A reason that the service gives in `internalError` takes precedence over the general
      // sentence.
      const text = failureText(failure, "There was an error while saving the logo. Please try again.", ["internalError"]);
      showError(text, "velmoraHomeInfo__saveLogoError__confirmButton");
      // Passed on so that the uploader learns of the failure as well, and doesn't take the new
      // picture as saved.
      throw uploadError(failure);
    }
  }

  async function deleteLogo() {
    try {
      // Handed over without its object, so `deleteCompanyLogo` can't count on `this` being
      // `CompanyActions`.
      await storedCompany.write(CompanyActions.deleteCompanyLogo);
    } catch (failure) {
      enqueue({ content: "There was an error while deleting the logo. Please try again.", color: "danger" });
      throw failure;
    }
  }

  // Input events bubble, so one handler on the fieldset counts the edits of all the inputs in it.
  // The logo uploader stands outside, because its changes are sent at once and must not enable the
  // save button. It waits until fetching has ended, so it doesn't start with an outdated picture.
  return (
    <LegacyForm<Values> onSubmit={save}>
      <TabHeading
        title="Velmora Connect Info"
        description="Choose the name, contacts and logo that Velmora Connect shows your customers."
      />
      {!company && <WaitOrFailure read={read} wait={null} text="The company information could not be read." />}
      <Box
        component="fieldset"
        disabled={!company}
        // Unread, it must not look like a company without contacts.
        sx={{ maxWidth: 560, minWidth: 0, m: 0, p: 0, border: 0, "&:disabled": { opacity: 0.5 } }}
        onInput={() => setEdits(({ made, saved }) => ({ made: made + 1, saved }))}
      >
        <Input
          id="velmoraHomeInfo__companyInput"
          name="company"
          label="Company / Integrator Name"
          maxLength={32}
          defaultValue={company?.contactName}
        />
        <ProfileInputs number={1} profile={company?.supportProfile1} />
        <ProfileInputs number={2} profile={company?.supportProfile2} />
      </Box>
      {!read.isFetching && (
        <LegacyLogoUploader
          id="velmoraHomeInfo__logoInput"
          name="logo"
          label="Logo"
          imgUrl={company?.logoUrl}
          onSelect={saveLogo}
          onDelete={deleteLogo}
        />
      )}
      <FormActions
        rightAligned
        showClose={false}
        confirmButtonId="velmoraHomeSave__button"
        confirmButtonDisabled={edits.made === edits.saved}
      />
    </LegacyForm>
  );
}

function ProfileInputs({ number, profile }: { number: 1 | 2; profile?: SupportProfile }) {
  // For number 1 and "phone" both are `sp1phone`. The name has to match a key of `Values`, or
  // `save` would find undefined there.
  const named = (field: string) => ({ id: `sp${number}${field}`, name: `sp${number}${field}` });
  // Only profile 1 has to have an email address. The second profile may stay entirely empty.
  return (
    <div>
      <Typography variant="h4" gutterBottom>{`Support Profile ${number}`}</Typography>
      <Box sx={{ display: "grid", gridTemplateColumns: "minmax(0, 1fr) auto 6rem", alignItems: "end", columnGap: 2 }}>
        <Input
          {...named("phone")}
          type="tel"
          label="Phone Number"
          placeholder="Enter Phone Number"
          maxLength={31}
          validators={phoneChecks}
          defaultValue={profile?.phone}
        />
        <Typography sx={{ pb: "2rem" }}>X</Typography>
        <Input
          {...named("ext")}
          type="tel"
          aria-label="Extension"
          maxLength={5}
          validators={phoneChecks}
          defaultValue={profile?.phoneExt}
        />
      </Box>
      <Input
        {...named("email")}
        type="email"
        label="Email Address"
        maxLength={254}
        required={number === 1}
        validators={emailChecks}
        defaultValue={profile?.email}
      />
    </div>
  );
}
