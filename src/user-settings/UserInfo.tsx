/*
 * Draws the signed-in user's details as a card, taking them from the session contexts; the props
 * only hide single entries. The account, phone and technician ID also drop out when they have no
 * value, while the name and email are drawn unless hidden.
 */
import type { MouseEvent } from "react";
import { openExternal } from "~/services/phone/openExternal";
import { mailtoAddress } from "~/services/session/addresses";
import { useCompany } from "~/services/session/CompanyContext";
import { useUserDetails } from "~/services/session/UserDetailsContext";
import { Card } from "~/ui/older/Card";
import { Data } from "~/ui/older/Data";
import { mediaQueries, sizes } from "~/ui/theme/ThemeTokens";

type Props = {
  className?: string;
  hideAccount?: boolean;
  hideEmail?: boolean;
  hidePhone?: boolean;
  hideUser?: boolean;
  hideTechnicianId?: boolean;
};

/**
 * Equal columns of at least 15rem, as many as fit; on wider screens a wrapping row in which each
 * entry takes its own width.
 */
const layout = {
  display: "grid",
  gridTemplateColumns: "repeat(auto-fit, minmax(15rem, 1fr))",
  gap: sizes.normal,
  overflowWrap: "anywhere",
  [mediaQueries.forTabletLandscapeUp]: { display: "flex", flexWrap: "wrap", columnGap: "3rem" },
} as const;

/** Who is signed in, at the head of the older pages. */
export function UserInfo({ className, hideAccount, hideEmail, hidePhone, hideUser, hideTechnicianId }: Props) {
  // `username` serves as the email address too. A technician ID alone is not enough to show that
  // entry: `isOps` must hold as well.
  const { firstName, lastName, username, phoneNumber, technicianId, isOps } = useUserDetails();
  const company = useCompany();

  // The link keeps its `href`, so it remains a real link to the browser. Without `preventDefault`
  // the browser would follow it in addition to `openExternal`.
  function openMailProgram(event: MouseEvent) {
    event.preventDefault();
    event.stopPropagation();
    void openExternal(mailtoAddress(username));
  }

  return (
    <Card background="lighter" className={className} sx={layout}>
      {!hideAccount && company.name !== undefined && (
        <Data id="userInfo_accountName" label="Account">
          {company.name}
        </Data>
      )}
      {!hideUser && (
        <Data id="userInfo_userName" label="User">
          {firstName} {lastName}
        </Data>
      )}
      {!hideEmail && (
        <Data id="userInfo_emailAddress" label="Email">
          <a href={mailtoAddress(username)} onClick={openMailProgram}>
            {username}
          </a>
        </Data>
      )}
      {!hidePhone && phoneNumber && (
        <Data id="userInfo_phoneNumber" label="Phone">
          {phoneNumber}
        </Data>
      )}
      {!hideTechnicianId && isOps && technicianId && (
        <Data id="userInfo_technicianId" label="Technician ID">
          {technicianId}
        </Data>
      )}
    </Card>
  );
}
