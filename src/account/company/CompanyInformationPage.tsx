/*
 * Shows the company's account data, its certified partner record and, for users who may view
 * accounts, the card with what customers see. The dealer verification decides the layout: an
 * unverified dealer gets the linking dialog or a retry in the first card and no certification
 * card, while others see the S code and the partner record. `useCompanyNameEdit` holds the state
 * of the rename and of the dialog, and the first card only wires it to its rows.
 */
import Edit from "@mui/icons-material/Edit";
import InfoOutlined from "@mui/icons-material/InfoOutlined";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import Link from "@mui/material/Link";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { LinkPartnerAccountDialog } from "~/automation/partner-link/LinkPartnerAccountDialog";
import { useDealerVerification } from "~/automation/partner-link/useDealerVerification";
import { mailtoAddress } from "~/services/session/addresses";
import { useCompany } from "~/services/session/CompanyContext";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { useGetCompaniesV1Query } from "~/services/slices/companies.slice";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { PageTitleEditable } from "~/ui/page/PageTitleEditable";
import { TooltipCompat } from "~/ui/text/TooltipCompat";
import { useCompanyNameEdit } from "../frame/useCompanyNameEdit";
import { ConnectInfoCard } from "./ConnectInfoCard";

/**
 * `CertificationCard` isn't mounted for an unverified dealer, so its query isn't sent for one
 * either.
 */
export function CompanyInformationPage() {
  const { canViewAccountsNav } = useUserDetails();
  const { dealerNotVerified } = useDealerVerification();
  return (
    <Stack sx={{ maxWidth: 765, gap: 3, pt: 1, pb: 4 }}>
      <AccountInformationCard isDealerNotVerified={dealerNotVerified} />
      {!dealerNotVerified && <CertificationCard />}
      {canViewAccountsNav && <ConnectInfoCard />}
    </Stack>
  );
}

function AccountInformationCard({ isDealerNotVerified }: { isDealerNotVerified: boolean }) {
  const { email, erpCode } = useCompany();
  // The read error counts only while the dealer is taken as not verified. A retry then replaces
  // the verify button, since a failed read says nothing about the certification.
  const { errorGettingDealerMappingInformation: isStatusUnread, retryDealerMapping } = useDealerVerification();
  const edit = useCompanyNameEdit();

  // Without the right this is `false`, and the card gets no button. During an edit the button
  // stays in place but disabled, so the way out is the editor's own save or discard.
  const editButton = edit.canViewAccountsNav && (
    <IconButton
      color="primary"
      aria-label="Edit company name"
      disabled={edit.isEditing}
      sx={{ "&:disabled": { opacity: 0.5 } }}
      onClick={edit.onClickEditButton}
    >
      <Edit />
    </IconButton>
  );
  const nameEditor = (
    <PageTitleEditable
      editMode
      name="companyName"
      value={edit.companyName}
      methods={edit.methods}
      TextFieldElementProps={{ placeholder: "Company or Integrator Name", slotProps: { htmlInput: { maxLength: 50 } } }}
      disableSubmitButton={edit.isDisabledSaveButton}
      onSuccess={edit.saveCompanyInfo}
      onDiscard={() => edit.setIsEditing(false)}
    />
  );

  return (
    <CollapseCard title="Velmora Account Information" endAdornment={editButton} hasFormError={edit.isEditing}>
      <InfoRow rowName="Company or Integrator Name">{edit.isEditing ? nameEditor : edit.companyName}</InfoRow>
      <InfoRow rowName=" Account Owner">{edit.accountOwnerName}</InfoRow>
      <InfoRow rowName=" Email Address">
        <MailLink address={email} />
      </InfoRow>
      <InfoRow rowName="D Code">{edit.accountNum}</InfoRow>
      {isDealerNotVerified ? (
        <InfoRow rowName="Account Status">
          {isStatusUnread ? (
            <ReadFailure text="The certification could not be read." onReload={retryDealerMapping} />
          ) : (
            <Button variant="outlined" sx={{ width: { xs: "100%", md: "auto" } }} onClick={edit.openVerifyCertificationModal}>
              Verify Keystead Certification
            </Button>
          )}
        </InfoRow>
      ) : (
        <InfoRow rowName="S Code">{erpCode}</InfoRow>
      )}
      <LinkPartnerAccountDialog open={edit.openAddCertification} setOpen={edit.setOpenAddCertification} />
    </CollapseCard>
  );
}

function CertificationCard() {
  const { erpCode } = useCompany();
  // Asks again at each mount, so a record that Partner Support has corrected shows on the next
  // visit instead of the cached one.
  const read = useGetCompaniesV1Query({ includeKeystead: true }, { refetchOnMountOrArgChange: true });
  // Undefined both while there is no data and when `items` is empty. The rows then stay with blank
  // values, but only missing data brings up `WaitOrFailure`.
  const keystead = read.currentData?.items[0]?.keystead;

  const hint = (
    <TooltipCompat content="To edit this information, call Partner Support">
      <InfoOutlined color="primary" fontSize="small" tabIndex={0} titleAccess="About this information" />
    </TooltipCompat>
  );
  return (
    <CollapseCard title="Keystead Certified" startAdornment={hint}>
      {!read.currentData && <WaitOrFailure read={read} wait={null} text="The partner account could not be read." />}
      <InfoRow rowName="Company or Integrator Name">{keystead?.dealerName}</InfoRow>
      <InfoRow rowName="S Code">{erpCode}</InfoRow>
      <InfoRow rowName=" Account Owner">{keystead?.ownerName}</InfoRow>
      <InfoRow rowName=" Email Address">
        <MailLink address={keystead?.emailAddress} />
      </InfoRow>
    </CollapseCard>
  );
}

/**
 * Label and value share a line from the `md` width up and are stacked below it. The value is a
 * `div` because a `p` may not hold block content, and `minWidth: 0` lets a long address break
 * instead of widening the row.
 */
function InfoRow({ rowName, children }: { rowName: string; children?: ReactNode }) {
  return (
    <Stack direction={{ md: "row" }} sx={{ alignItems: { md: "baseline" }, columnGap: 2, py: 1 }}>
      <Typography variant="caption" color="textSecondary" sx={{ flex: "none" }}>
        {`${rowName}:`}
      </Typography>
      <Typography component="div" sx={{ minWidth: 0, overflowWrap: "break-word" }}>
        {children}
      </Typography>
    </Stack>
  );
}

/**
 * A missing or empty address leaves the row blank, rather than linking to a mail without a
 * recipient.
 */
function MailLink({ address }: { address?: string }) {
  return address ? <Link href={mailtoAddress(address)}>{address}</Link> : null;
}
