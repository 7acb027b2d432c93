/*
 * Lets a company edit the contacts and logo that its customers see, without a save button. The
 * form is mounted only once `useCompanyOnOpening` has delivered the company, because its default
 * values are taken at the start. Contacts are left to `SupportContactFields`, while the logo is
 * written through `storedCompany.write` and then copied into the session's company.
 */
import Typography from "@mui/material/Typography";
import { useCompany } from "~/services/session/CompanyContext";
import { useDeleteCompaniesLogoV1Mutation, usePostCompaniesLogoV1Mutation } from "~/services/slices/companies.slice";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormV2 } from "~/ui/form/FormV2";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { LogoUploader } from "../logo/LogoUploader";
import { type PickedFile, toCompanyLogo, uploadError } from "../logo/useLogoPreview";
import { SupportContactFields } from "./SupportContactFields";
import { storedCompany, useCompanyOnOpening } from "./useCompanyOnOpening";
import { toContactForm } from "./useSupportContactAutosave";

/** What the end-user app shows of the company. Every field saves itself. */
export function ConnectInfoCard() {
  const read = useCompanyOnOpening();
  const company = read.currentData;
  return (
    <CollapseCard title="Velmora Connect Information">
      <Typography sx={{ mb: 4 }}>
        For their peace of mind, Velmora Connect helps your customer reach you with a tap of a button. Please provide you contact
        information below. If you leave this blank, Velmora Connect will display your owners preferred method.
      </Typography>
      {!company && <WaitOrFailure read={read} text="The company information could not be read." />}
      {company && (
        <FormV2 defaultValues={toContactForm(company)}>
          <SupportContactFields />
          <Typography component="p" variant="caption" color="textSecondary" sx={{ mt: 3, mb: 1 }}>
            Company Logo
          </Typography>
          <CompanyLogoField />
        </FormV2>
      )}
    </CollapseCard>
  );
}

/**
 * The picture comes from the session's company, not from the card's own read, so both handlers
 * call `update` once the service has agreed.
 */
function CompanyLogoField() {
  const { logoUrl, update } = useCompany();
  const [postLogo] = usePostCompaniesLogoV1Mutation();
  const [deleteLogo] = useDeleteCompaniesLogoV1Mutation();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar();

  async function onSaveImage(file: PickedFile) {
    try {
      const { companyLogo } = await storedCompany.write(() => postLogo(toCompanyLogo(file)).unwrap());
      // A reply without a logo takes the same way as a refused upload: an error message, and the
      // session keeps the old URL.
      if (!companyLogo) throw new Error("The service has named no logo");
      const { s3Url } = companyLogo;
      if (s3Url) update((company) => ({ ...company, logoUrl: s3Url }));
      enqueueSuccessSnackbar("Settings Saved");
    } catch (failure) {
      enqueueErrorSnackbar("There was an error while saving the logo. Please try again.");
      // Thrown on after the message, because a promise that resolved would look like a finished
      // upload to `LogoUploader`.
      throw uploadError(failure);
    }
  }

  async function onDeleteImage() {
    try {
      await storedCompany.write(() => deleteLogo().unwrap());
    } catch (failure) {
      enqueueErrorSnackbar("There was an error while deleting the logo. Please try again.");
      throw failure;
    }
    // Reached only after a successful deletion, since the `catch` throws. Until then the session
    // keeps its URL.
    enqueueSuccessSnackbar("Deleted logo successfully");
    update((company) => ({ ...company, logoUrl: null }));
  }

  return <LogoUploader id="velmoraHomeInfo__logoInput" name="logoUrl" imgUrl={logoUrl} onSelect={onSaveImage} onDelete={onDeleteImage} />;
}
