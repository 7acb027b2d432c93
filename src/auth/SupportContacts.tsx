import Link from "@mui/material/Link";
import type { MouseEvent } from "react";
import { getEnvironmentValue } from "~/services/environment";
import { openExternal } from "~/services/phone/openExternal";
import { mailtoAddress } from "~/services/session/addresses";

/** A sentence that begins with `lead` and names the support's telephone and e-mail. Nothing, where the settings lack either. */
export function SupportContacts({ lead }: { lead: string }) {
  const phone = getEnvironmentValue("SUPPORT_PHONE");
  const email = getEnvironmentValue("SUPPORT_EMAIL");
  if (!phone || !email) return null;

  function writeMail(event: MouseEvent) {
    event.preventDefault();
    void openExternal(mailtoAddress(email));
  }

  return (
    <>
      {lead}&nbsp;
      <Link href={`tel:${phone.replace(/[^\d+]/g, "")}`} sx={{ whiteSpace: "nowrap" }}>
        {phone}
      </Link>
      &nbsp;or email&nbsp;
      <Link href={mailtoAddress(email)} onClick={writeMail}>
        {email}
      </Link>
      .
    </>
  );
}
